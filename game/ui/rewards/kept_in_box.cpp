#include "game/ui/rewards/kept_in_box.h"

#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/session/game_state_manager.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

static auto Is(const AwardItem& thing) {
  return [&](const AwardItem& other) { return other.target_type == thing.target_type && other.target_value == thing.target_value; };
}

int KeptInBox::CountOf(const AwardItem& given) {
  int count = 0;
  for (const AwardItem& kept : GameStateManager::mKeptInBox) if (Is(given)(kept)) count += kept.cnt;
  return count;
}
std::string KeptInBox::Tell(const AwardItem& given) {
  const int count = CountOf(given);
  std::erase_if(GameStateManager::mKeptInBox, Is(given));
  const std::string name = AwardIcon::NameOf(given);
  return count == 0 || name.empty() || given.cnt == 1 ? name : Say("MSG_COMMON_T_ITEMNAME_NUM", name, GameCommonManager::GetCommaString(count));
}
std::string KeptInBox::After(std::string words, const std::vector<AwardItem>& given, std::string_view between) {
  std::vector<std::string> names;
  for (const AwardItem& award : given) if (CountOf(award)) names.push_back(Tell(award));
  if (!names.empty()) words.append(between).append(Say("MSG_RESULT_D_IN_BOX", ListOf(names)));
  return words;
}

std::string ListOf(const std::vector<std::string>& names) {
  constexpr size_t kFew = 6;
  const size_t shown = names.size() > kFew ? kFew - 1 : names.size();
  std::string list;
  for (size_t i = 0; i < shown; ++i) list = i ? Say("MSG_RESULT_T_AND", list, names[i]) : names[i];
  return shown < names.size() ? Say("MSG_RESULT_T_AND_MORE", list, names.size() - shown) : list;
}

}  // namespace game
