#include "game/ui/footballers/sort.h"

#include <algorithm>

#include "game/team/field_player.h"
#include "game/team/goal_keeper.h"
#include "game/ui/footballers/filter.h"

namespace game::PlayerSort {

using Define::SortType;

// ---- the order

static int64_t ValueOf(const Player& player, SortType type) {
  using enum SortType;
  using F = FieldPlayer;
  using G = GoalKeeper;
  auto of_field = [&](auto ability) { return static_cast<const F&>(player).Value(ability); };
  auto of_keeper = [&](auto ability) { return static_cast<const G&>(player).Value(ability); };
  switch (type) {
    case Nft: return player.mOwnedFootballerInfo.nftType;
    case Position: return player.mPositionCategory;
    case Time: return player.IsHelper() ? 0 : player.mOwnedFootballerInfo.userFootballerId;
    case Rare: return player.mRarityCount;
    case Lv: return player.mCurrentLevel;
    case PlayerPower: return player.PlayerPower();
    case Weight: return player.mWeight;
    case Mental: return player.mMental;
    case Toughness: return player.IsKeeper() ? of_keeper(G::Toughness) : of_field(F::Toughness);
    case Finish: return of_field(F::Agility);
    case Heading: return of_field(F::Header);
    case Control: return of_field(F::Control);
    case Assist: return of_field(F::Assist);
    case Vision: return of_field(F::Vision);
    case Deffensive: return of_field(F::Defence);
    case Tackle: return of_field(F::Tackle);
    case KickPower: return of_field(F::KickPower);
    case KickAccuracy: return of_field(F::KickAccuracy);
    case Speed: return of_field(F::Speed);
    case Stamina: return of_field(F::Stamina);
    case Saving: return of_keeper(G::Saving);
    case Jump: return of_keeper(G::Jump);
    case Positioning: return of_keeper(G::Positions);
    case Reaction: return of_keeper(G::Reaction);
    case Coaching: return of_keeper(G::Coaching);
  }
  return 0;
}

// Abilities that only field players have, or only keepers: all others come last, or first from below.
enum class Owners { All, Field, Keepers };
static Owners OwnersOf(SortType type) {
  if (type < SortType::Finish || type == SortType::Toughness || type == SortType::Mental) return Owners::All;
  return type >= SortType::Saving ? Owners::Keepers : Owners::Field;
}
static int Order(int64_t a, int64_t b, bool falls) { return a == b ? 0 : (a < b) != falls ? -1 : 1; }

int Sort::ComparePlayer(const Player& a, const Player& b, const SettingData& setting) {
  const bool falls = setting.mRole == Define::SortRole::Down;
  const Owners owners = OwnersOf(setting.mType);
  if (owners != Owners::All) {
    const bool has_a = a.IsKeeper() == (owners == Owners::Keepers), has_b = b.IsKeeper() == (owners == Owners::Keepers);
    if (!has_a || !has_b) return Order(has_a, has_b, falls);
  }
  auto keys = Define::TypeSet(setting.mType);
  for (auto key = keys.rbegin(); key != keys.rend(); ++key) {
    const bool is_first = key == keys.rbegin();
    const int order = Order(ValueOf(a, *key), ValueOf(b, *key), is_first ? falls : *key != SortType::Position);
    if (order) return order;
  }
  return 0;
}

// ---- who is left

static bool HasPlace(const Player& player, const SettingData& setting) {
  auto* field = dynamic_cast<const FieldPlayer*>(&player);
  if (!field) return setting.mKeeper;
  for (size_t place = 0; place < field->mAptitude.size(); ++place)
    if (setting.m_Position[place] && field->mAptitude[place] >= 1) return true;
  return false;
}
Sort::List Sort::GetFiltering(List players, SettingData& setting) {
  const auto choice = Filter::Find(setting);
  if (!choice) setting.ResetUniqueFilter();
  std::erase_if(players, [&](const Player* player) {
    return (setting.mFootType != -1 && player->mFoot != setting.mFootType) ||
           (setting.IsPositionFilter() && !HasPlace(*player, setting)) || (choice && !Filter::Passes(*player, *choice));
  });
  return players;
}
Sort::List Sort::Get(List players, SettingData& setting) {
  std::erase(players, nullptr);
  if (setting.IsFiltering()) players = GetFiltering(std::move(players), setting);
  std::ranges::sort(players, {}, [](const Player* player) { return player->m_PcFootballerID; });
  std::ranges::stable_sort(players, [&](auto* a, auto* b) { return ComparePlayer(*a, *b, setting) < 0; });
  return players;
}
const char* Sort::WhyEmpty(const SettingData& setting) {
  return setting.IsFiltering() ? "MSG_SORT_NOT_FOUND_02" : "MSG_SQUAD_T_NOBODY";
}

}  // namespace game::PlayerSort
