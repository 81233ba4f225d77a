// Pictures that rows of tables name. Apart from the tables, as a server has none.
#include "engine/render/sprites.h"
#include "game/data/bundles/asset_bundle_loader.h"
#include "game/data/string_format.h"
#include "game/data/tables/exchange_tables.h"
#include "game/data/tables/footballer_tables.h"

namespace game {

// Both kinds of exchange product load their icon through here: the number in the row completes the
// bundle's name, and the row's image is then taken from that bundle. The result is null when the
// bundle can't be had locally, so callers must be ready to show no icon.
static std::shared_ptr<engine::Texture> LoadFrom(std::string_view bundles, const ExchangeMedalData& product) {
  const std::string name = Utility::StringFormat(bundles, product.assetbundle_no);
  auto bundle = AssetBundleLoader::Instance().LoadAssetBundleFromLocal(name);
  return bundle ? bundle->LoadTexture(product.image) : nullptr;
}
std::shared_ptr<engine::Texture> ExchangeMedalData::LoadIcon() const { return LoadFrom(EXCHANGE_BUNDLE_NAME, *this); }
std::shared_ptr<engine::Texture> ExchangeTicketsData::LoadIcon() const { return LoadFrom(EXCHANGE_BUNDLE_NAME, *this); }

// An empty column means the specialty has no badge and gives null without asking for a sprite.
static const engine::Sprite* LoadBadge(const std::string& name) {
  return name.empty() ? nullptr
                      : engine::Sprites::Load(std::string(PcFootballerSpecialtiesData::FILE_PATH) + name);
}
const engine::Sprite* PcFootballerSpecialtiesData::LoadShortIcon() const { return LoadBadge(short_name_base_image); }
const engine::Sprite* PcFootballerSpecialtiesData::LoadFullIcon() const { return LoadBadge(full_name_base_image); }

}  // namespace game
