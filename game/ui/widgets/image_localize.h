#pragma once
// Gives an Image or a RawImage the picture of the same name from a bundle, which differs by language or campaign.
#include <optional>
#include <string>

#include "engine/core/object.h"

namespace game {

class ImageLocalize : public engine::Component {
 public:
  // False, and everything stays as it was, when there is no such bundle or picture in it. Without a name it is the one
  // that is shown now, or else the given default. The number belongs to the bundle's name: "campaign1".
  bool LoadTexture(const std::optional<std::string>& picture = {}, std::optional<int> bundle_number = {});

  std::string eLocalizeImageAssetBundleFileName = "campaign";
  std::string e_AssetTextureFileName;
  bool e_IsStartLoadTexture = true;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game
