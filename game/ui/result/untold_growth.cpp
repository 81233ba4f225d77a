#include "game/ui/result/untold_growth.h"

#include <algorithm>

#include "game/app/cup_news.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/session/game_state_manager.h"
#include "game/session/growth_watch.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/on_the_way.h"
#include "game/ui/news/belongings.h"
#include "game/ui/result/level_up_report_list.h"
#include "game/ui/rewards/reward_sequences.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using State = GameStateManager;
using Learnt = ClubGrowth::Learnt;

static std::shared_ptr<OwnedFootballerData> At(const Learnt& learnt, const OwnedFootballerData& footballer) {
  auto one = std::make_shared<OwnedFootballerData>(footballer);
  one->level = learnt.level, one->level_experience = learnt.level_experience, one->experience = learnt.experience;
  return one;
}

static std::string WordsOf(const LeftMatch& match) {
  const char* key = match.difference > 0 ? "MSG_CAREER_D_LAST_WON" : match.difference < 0 ? "MSG_CAREER_D_LAST_LOST" : "MSG_CAREER_D_LAST_DRAWN";
  return Say(key, NameOfClub(match.rival), std::abs(match.difference));
}
engine::Task<> TellHowItEnded(LeftMatch match) {
  const std::string title = Say("MSG_MATCH_RESULT_D_LAYOUT_01");
  std::vector<Find> finds;
  for (auto& [find, get_result] : match.finds) finds.push_back({{find}, get_result});
  const std::string places = WhereToLook(finds), words = WordsOf(match) + (places.empty() ? "" : "\n" + places);
  if (finds.empty()) co_return (void)co_await Answer({.text = title + "\n" + words});
  co_await CallGetItemDialog({{words, {finds.begin(), finds.end()}}}, title);
}

static void Add(ClubGrowth& growth, const ClubGrowth& other) {
  if (other.level) growth.level = growth.level ? std::min(growth.level, other.level) : other.level;
  growth.new_level = std::max(growth.new_level, other.new_level);
  for (auto& one : other.squad) {
    const auto known = std::ranges::find(growth.squad, one.id, &ClubGrowth::Footballer::id);
    if (known == growth.squad.end()) {
      growth.squad.push_back(one);
      continue;
    }
    if (one.before.level < known->before.level) known->before = one.before;
    if (one.now.level > known->now.level) known->now = one.now;
  }
}
engine::Task<> TellUntoldGrowth() {
  static bool is_telling = false;
  co_await engine::Until([] { return !is_telling; });   // on another screen's behalf
  const OnTheWay telling(is_telling);
  const std::vector<LeftMatch> matches = CupNews::UntoldMatches();
  UntoldGrowth growth = GrowthWatch::Read();
  const int club = State::mUserId();
  if ((matches.empty() && !growth.club) || !State::mUserData.mValue()) co_return;
  for (const LeftMatch& match : matches) {
    if (!match.is_of_league || !match.rival.empty()) co_await TellHowItEnded(match);
    if (State::mUserId() != club) co_return;
    Add(growth, match.growth);
  }
  UserData before = *State::mUserData.mValue(), now = before;
  before.level = growth.level, now.level = growth.new_level;
  OwnedFootballers were, are;
  for (auto& one : growth.squad) {
    const OwnedFootballerInfo key{one.id, one.nft_type, {}};
    const auto found = State::mOwnedFootballerData.mValue().find(key);
    if (found == State::mOwnedFootballerData.mValue().end()) continue;   // he has left since
    were[key] = At(one.before, *found->second), are[key] = At(one.now, *found->second);
  }
  LevelUpReportList risen;
  risen.SetTitle(Say("MSG_MATCH_RESULT_D_LAYOUT_02"));
  risen.AutoAddClubLevelUp(&before, &now);
  risen.AutoAddFootballerLevelUp(were, are, true);
  co_await risen.StartReport();
  if (State::mUserId() != club) co_return;
  if (growth.club) GrowthWatch::End();
  CupNews::Heard(matches);
}
static engine::Task<> TellWhenFree() {
  if (!GrowthWatch::Read().club && CupNews::UntoldMatches().empty()) co_return;
  co_await engine::Until([club = State::mUserId()] {
    const bool is_free = !SceneChanger::Instance().IsSceneChanging() && !ask::waiting.is_busy();
    return State::mUserId() != club || (is_free && !DialogManager::Instance().IsExistDialogAll());
  });
  co_await TellUntoldGrowth();
}
engine::Task<> HearOfLeftMatch() {
  co_await RenewAfterLeftMatch();
  TellWhenFree();
}

}  // namespace game
