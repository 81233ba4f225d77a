#include "game/ui/widgets/image_localize.h"

#include "engine/core/component.h"
#include "engine/render/pixels.h"
#include "engine/render/texture.h"
#include "engine/ui/image.h"

namespace game {

using engine::Sprites;

COMPONENT(ImageLocalize, engine::Component, eLocalizeImageAssetBundleFileName, e_AssetTextureFileName,
          e_IsStartLoadTexture)

void ImageLocalize::OnStart() {
  if (e_IsStartLoadTexture) LoadTexture();
}

// Pictures in bundles are sprites named "bundles/<bundle>/<picture>".
static std::string LastPart(const std::string& name) { return name.substr(name.rfind('/') + 1); }

bool ImageLocalize::LoadTexture(const std::optional<std::string>& picture, std::optional<int> bundle_number) {
  std::string folder = "bundles/" + eLocalizeImageAssetBundleFileName;
  if (bundle_number) folder += std::to_string(*bundle_number);
  auto* image = Get<engine::Image>();
  auto* raw = Get<engine::RawImage>();
  std::string shown = image && !image->sprite.empty() ? LastPart(image->sprite) : e_AssetTextureFileName;
  std::string name = folder + "/" + picture.value_or(shown);
  if ((!image && !raw) || !Sprites::Find(name)) return false;
  if (image) image->SetSprite(name);
  if (raw) raw->SetTexture(engine::Texture::Make(Sprites::Read(name)));
  return true;
}

}  // namespace game
