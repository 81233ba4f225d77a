#pragma once
// Gives an Image or a RawImage a picture out of a bundle, which differs by language or campaign.
#include <memory>
#include <optional>
#include <string>

#include "engine/core/object.h"

namespace engine { class Texture; }

namespace game {

class ImageLocalize : public engine::Component {
 public:
  // False, and everything stays as it was, when this device doesn't have such a bundle or picture. Without a name it is
  // the one that is shown now, or else the given default. The number belongs to the bundle's name: "campaign1".
  bool LoadTexture(const std::optional<std::string>& picture = {}, std::optional<int> bundle_number = {});

  std::string eLocalizeImageAssetBundleFileName = "campaign";
  std::string e_AssetTextureFileName;
  bool e_IsStartLoadTexture = true;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  std::string ShownNow() const;
  bool Show(const std::shared_ptr<engine::Texture>& picture);
  std::string shown_;   // out of a bundle
};

}  // namespace game
