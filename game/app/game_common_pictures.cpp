// Pictures on the objects of screens.
#include "engine/render/sprites.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/club_tables.h"
#include "game/data/tables/footballer_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/models/common_footballer_data.h"
#include "game/models/guild_item_tables.h"

namespace game {

using engine::GameObject;
using engine::Image;
using engine::RawImage;

bool GameCommonManager::ChangeImage(GameObject* obj, const Picture& texture) {
  auto* image = obj && !texture.sprite.empty() ? obj->Get<Image>() : nullptr;
  auto* raw = obj && texture.texture ? obj->Get<RawImage>() : nullptr;
  if (image) image->SetSprite(texture.sprite);
  if (raw) raw->SetTexture(texture.texture);
  return image || raw;
}
bool GameCommonManager::ChangeImage(GameObject* obj, std::string_view sprite) {
  if (!obj || sprite.empty() || !engine::Sprites::Find(sprite)) return false;
  return ChangeImage(obj, Picture{std::string(sprite), obj->Get<RawImage>() ? LoadPicture(sprite) : nullptr});
}
void GameCommonManager::ImageDestroy(GameObject* obj) {
  if (auto* raw = obj ? obj->Get<RawImage>() : nullptr) raw->SetTexture(nullptr);
}
GameCommonManager::Picture GameCommonManager::GetTexture(const GameObject* obj) {
  auto* image = obj ? obj->Get<Image>() : nullptr;
  auto* raw = obj ? obj->Get<RawImage>() : nullptr;
  return {image ? image->sprite : std::string(), raw ? raw->texture : nullptr};
}

// ---- from tables

bool GameCommonManager::SetItemImage(GameObject* obj, int itemId) {
  auto item = ItemDataManager::Get(itemId);
  return item && ChangeImage(obj, item->LoadIcon());
}
static bool ShowIf(bool is_set, GameObject* obj) {
  if (auto* image = obj ? obj->Get<Image>() : nullptr) image->Enable(is_set);
  if (auto* raw = obj ? obj->Get<RawImage>() : nullptr) raw->Enable(is_set);
  return is_set;
}
bool GameCommonManager::SetEmblemItemImage(GameObject* obj, int itemId) {
  return ShowIf(SetItemImage(obj, itemId), obj);
}
bool GameCommonManager::SetGuildEmblemImage(GameObject* obj, int guildItemId) {
  const auto emblem = guildItemId ? GuildItemsDataManager::Get(guildItemId) : nullptr;
  const bool has_emblem = emblem && ChangeImage(obj, emblem->LoadImage());
  if (obj) obj->SetActive(has_emblem);
  return has_emblem;
}
bool GameCommonManager::SetNationalityImage(GameObject* obj, int nationalityId) {
  auto nationality = NationalityDataManager::Get(nationalityId);
  return nationality && ChangeImage(obj, nationality->LoadIcon());
}

static bool ShowBadge(GameObject* obj, const engine::Sprite* badge) {
  if (badge) return GameCommonManager::ChangeImage(obj, badge->name);
  if (obj) obj->SetActive(false);
  return false;
}
bool GameCommonManager::SetRarityShortImage(GameObject* obj, int specialtyId) {
  auto specialty = PcFootballerSpecialtiesDataManager::Get(specialtyId);
  return ShowBadge(obj, specialty ? specialty->LoadShortIcon() : nullptr);
}
bool GameCommonManager::SetRarityFullImage(GameObject* obj, int specialtyId) {
  auto specialty = PcFootballerSpecialtiesDataManager::Get(specialtyId);
  return ShowBadge(obj, specialty ? specialty->LoadFullIcon() : nullptr);
}

// ---- that ship with the game

static bool ShowNumbered(GameObject* obj, const char* format, int number, int first, int last) {
  return number >= first && number <= last &&
         GameCommonManager::ChangeImage(obj, Utility::StringFormat(format, number));
}
bool GameCommonManager::SetPositionImage(GameObject* obj, int position) {
  return ShowNumbered(obj, "Common/Window/Position{0:D2}", position - 1, 0, 3);
}
bool GameCommonManager::SetPositionImage(GameObject* obj, FootballerPositionType position) {
  return SetPositionImage(obj, static_cast<int>(position));
}
bool GameCommonManager::SetRarityImage(GameObject* obj, int rarityId) {
  return ShowNumbered(obj, "Common/GUI/Icon/IconRare/rarity_{0:D2}", rarityId, 1, 7);
}
bool GameCommonManager::SetRarityBackgroundImage(GameObject* obj, int rarityId) {
  return ShowNumbered(obj, "Common/GUI/PlayerCard/background_{0:D2}", rarityId, 1, 7);
}
bool GameCommonManager::SetRarityNameBackgroundImage(GameObject* obj, int rarityId) {
  return ShowNumbered(obj, "Common/GUI/PlayerCard/bar_{0:D2}", rarityId, 1, 7);
}
bool GameCommonManager::SetFormationRarityImage(GameObject* obj, int rarityId) {
  return ShowNumbered(obj, "Common/GUI/Icon/FormationRarity/FormationRarity_{0:D2}", rarityId, 1, 7);
}
bool GameCommonManager::SetRankingIconImage(GameObject* obj, int ranking) {
  return ShowNumbered(obj, "Common/Window/RankingIcon{0:D2}", ranking - 1, 0, 2) ||
         ((ranking < 1 || ranking > 3) && ChangeImage(obj, "Common/Window/RankingIconBase"));
}
bool GameCommonManager::SetProtectButtonImage(GameObject* obj, bool protect) {
  return ChangeImage(obj, protect ? "Common/Player/Sprite/star_on" : "Common/Player/Sprite/star_off");
}
bool GameCommonManager::SetDivisionImage(GameObject* obj, int division) {
  const std::string name = Utility::StringFormat("divbase{0:D2}", division);
  const bool is_set = ChangeImage(obj, "bundles/divisions/" + name) || ChangeImage(obj, "Common/Window/" + name);
  GameObject* label = obj ? obj->Find("Text") : nullptr;
  if (auto* text = label ? label->Get<engine::Text>() : nullptr)
    text->SetText(Say("MSG_COMMON_T_DIVISION", division));
  return is_set;
}

// ---- for lists

bool GameCommonManager::SetImageByDict(TextureCache& cache, GameObject* obj, int id, const Setter& setter) {
  if (auto known = cache.find(id); known != cache.end()) return ChangeImage(obj, known->second);
  if (!setter || !setter(obj, id)) return false;
  cache[id] = GetTexture(obj);
  return true;
}
#define CACHED(Set)                                                                      \
  bool GameCommonManager::Set(TextureCache& cache, GameObject* obj, int id) {            \
    return SetImageByDict(cache, obj, id, [](GameObject* o, int i) { return Set(o, i); }); \
  }
CACHED(SetItemImage)
CACHED(SetNationalityImage)
CACHED(SetRarityShortImage)
CACHED(SetRarityImage)
bool GameCommonManager::SetEmblemItemImage(TextureCache& cache, GameObject* obj, int id) {
  return ShowIf(SetItemImage(cache, obj, id), obj);   // the cell may have hidden the picture of another club
}
bool GameCommonManager::SetPositionImage(TextureCache& cache, GameObject* obj, FootballerPositionType position) {
  return SetImageByDict(cache, obj, static_cast<int>(position),
                        [](GameObject* o, int i) { return SetPositionImage(o, i); });
}

}  // namespace game
