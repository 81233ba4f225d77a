#include "game/scenes/career/result/league_drop_item.h"

#include <algorithm>

#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/net/tutorial_event_data.h"
#include "game/session/game_state_manager.h"
#include "game/team/formation.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/dialogs/secretary_manager.h"
#include "game/ui/guidance/secretary_window.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

using engine::Task;
using ButtonType = SecretaryWindow::ButtonType;
using State = GameStateManager;

static Task<> Hand(std::string title_key, std::string words, std::vector<AwardItem> awards) {
  co_await Closed(DialogCallType::SecretaryWindow);
  SecretaryWindow::Open(Say(title_key), words, awards.empty() ? ButtonType::TOUCH : ButtonType::OK, awards, {});
  co_await Closed(DialogCallType::SecretaryWindow);
}
static Task<> AnnounceFormation(std::string title_key, AwardItem award) {
  const auto formation = FormationDataManager::Get(award.target_value);
  co_await Hand(title_key, Utility::StringFormat(State::GetAssistantMessage("MSG_AREA_S_OPENFUNCTION"), formation ? formation->name : ""), {award});
}

struct Prizes {
  std::vector<AwardItem> things, formations;
  int stars = 0;   // the highest
  explicit Prizes(const std::vector<ResultCareerAward>& awards) {
    for (auto& award : awards) {
      stars = std::max(stars, award.evaluation_type);
      for (const AwardItem& item : award.result_bonus_item)
        (item.target_type == static_cast<int>(TARGET_TYPE::FORMATIONS) ? formations : things).push_back(item);
    }
  }
};
// One window for all that there is, with her last word on the stars. A new club hears besides what its first league or area
// has led to.
static std::string Comment(std::vector<const char*> thanks, const char* on_stars, const std::vector<std::string>& first_steps) {
  std::string words;
  for (const char* key : thanks) words += State::GetAssistantMessage(key) + "\n";
  words += State::GetAssistantMessage(on_stars);
  if (!HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE))
    words.append(SecretaryManager::CODE_NEW_PAGE).append(GameCommonManager::SecretaryMessageConcat(first_steps));
  return words;
}

Task<> LeagueDropItem::GiveLeaguePrizes(std::vector<ResultCareerAward> awards, std::vector<AwardItem> for_taking_part) {
  static constexpr const char* RESULT_LEAGUE_MESSAGE[] = {"MSG_RESULT_S_LEAGUEAWARD_PRIZE", "MSG_RESULT_S_LEAGUEAWARD1STAR",
                                                          "MSG_RESULT_S_LEAGUEAWARD2STAR", "MSG_RESULT_S_LEAGUEAWARD3STAR"};
  const char* title = "MSG_RESULT_T_LEAGUEBONUS";
  Prizes prizes(awards);
  std::vector<const char*> thanks;
  if (!prizes.things.empty()) thanks.push_back("MSG_RESULT_S_LEAGUEAWARD");
  if (!for_taking_part.empty()) thanks.push_back("MSG_RESULT_S_PRIZE_FOR_PARTICIPATION");
  prizes.things.insert(prizes.things.end(), for_taking_part.begin(), for_taking_part.end());
  for (const AwardItem& formation : prizes.formations) co_await AnnounceFormation(title, formation);
  co_await Hand(title, Comment(thanks, RESULT_LEAGUE_MESSAGE[std::clamp(prizes.stars, 0, 3)], {"MSG_TUTORIAL_S_SECRETARY00430"}), prizes.things);
}
Task<> LeagueDropItem::GiveAreaPrizes(std::vector<ResultCareerAward> awards) {
  static constexpr const char* RESULT_AREA_MESSAGE[] = {"MSG_RESULT_S_AREAAWARD1STAR", "MSG_RESULT_S_AREAAWARD1STAR",
                                                        "MSG_RESULT_S_AREAAWARD2STAR", "MSG_RESULT_S_AREAAWARD3STAR"};
  const char* title = "MSG_RESULT_T_AREABONUS";
  const Prizes prizes(awards);
  for (const AwardItem& formation : prizes.formations) co_await AnnounceFormation(title, formation);
  co_await Hand(title, Comment({"MSG_RESULT_S_AREAAWARD"}, RESULT_AREA_MESSAGE[std::clamp(prizes.stars, 0, 3)],
                               {"MSG_TUTORIAL_S_SECRETARY00440", "MSG_TUTORIAL_S_SECRETARY00441"}), prizes.things);
}

}  // namespace game
