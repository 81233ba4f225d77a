#pragma once
// For developers: fetches bundles from the store's packs, one by one or all of them, and shows a picture of each.
#include <map>
#include <string>

#include "engine/core/component.h"
#include "game/data/bundles/asset_packs.h"

namespace engine { class RawImage; class Text; }

namespace game {

class PlayAssetDeliveryTest : public engine::Component {
 public:
  void OnClick();           // the next bundle of the list
  void OnClickDownload();   // all of them

  engine::Step<> LoadAssetBundleAsync(std::string name);
  engine::Step<> checkWifiAsync(std::shared_ptr<AssetBundleRequest> request);   // waits while only mobile data would do
  engine::Step<> AllDownload();

  engine::Ref<engine::Text> _progressText;
  engine::Ref<engine::RawImage> _image;
  std::string begins, is_missing;   // what it says: "{0}" is the bundle's name
  void Describe(engine::Fields& fields) override;

 private:
  void ShowProgress(const AssetBundleRequest& request);
  void ShowPicture();

  int currentIndex = 0;
  AssetBundleRef _assetBundle;
  std::map<std::string, AssetBundleRef> playAssetDeliveryAssetBundles;
};

}  // namespace game
