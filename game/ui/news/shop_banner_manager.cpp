#include "game/ui/news/shop_banner_manager.h"

#include "engine/ui/image.h"
#include "game/data/bundles/asset_bundle_loader.h"

namespace game {

COMPONENT(ShopBannerManager, engine::Component, e_BackgroundImage, displayType)

void ShopBannerManager::OnStart() {
  if (!e_BackgroundImage) return;
  e_BackgroundImage->object().SetActive(false);
  const auto banner = ShopBannerDataManager::GetShown(displayType);
  const auto bundle = banner ? AssetBundleLoader::Instance().LoadAssetBundleFromLocal(banner->assetbundle) : nullptr;
  const auto picture = bundle ? bundle->LoadTexture(banner->image) : nullptr;
  if (!picture) return;
  e_BackgroundImage->SetTexture(picture);
  e_BackgroundImage->object().SetActive(true);
}

}  // namespace game
