#include "game/ui/widgets/image_localize.h"

#include "engine/core/component.h"
#include "engine/render/texture.h"
#include "engine/ui/image.h"
#include "game/data/bundles/asset_bundle_loader.h"

namespace game {

COMPONENT(ImageLocalize, engine::Component, eLocalizeImageAssetBundleFileName, e_AssetTextureFileName,
          e_IsStartLoadTexture)

void ImageLocalize::OnStart() {
  if (e_IsStartLoadTexture) LoadTexture();
}

std::string ImageLocalize::ShownNow() const {
  auto* image = Get<engine::Image>();
  if (!shown_.empty()) return shown_;
  return image && !image->sprite.empty() ? image->sprite : e_AssetTextureFileName;
}
bool ImageLocalize::LoadTexture(const std::optional<std::string>& picture, std::optional<int> bundle_number) {
  std::string name = eLocalizeImageAssetBundleFileName;
  if (bundle_number) name += std::to_string(*bundle_number);
  const AssetBundleRef bundle = AssetBundleLoader::Instance().LoadAssetBundleFromLocal(name);
  const std::string wanted = picture.value_or(ShownNow());
  if (!bundle || !Show(bundle->LoadTexture(wanted))) return false;
  shown_ = wanted;
  return true;
}
bool ImageLocalize::Show(const std::shared_ptr<engine::Texture>& picture) {
  auto* image = Get<engine::Image>();
  auto* raw = Get<engine::RawImage>();
  if (!picture || (!image && !raw)) return false;
  if (image) image->SetPicture(picture);
  if (raw) raw->SetTexture(picture);
  return true;
}

}  // namespace game
