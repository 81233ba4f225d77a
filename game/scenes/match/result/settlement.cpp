#include "game/scenes/match/result/settlement.h"

#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/career/last_match.h"
#include "game/app/cup_news.h"
#include "game/app/match/cup_reports.h"
#include "game/app/match/league_reports.h"
#include "game/app/match/match_scene_data.h"
#include "game/app/match/raid_reports.h"
#include "game/app/match/the_game.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/models/cup_info.h"
#include "game/platform/sound.h"
#include "game/save/utility.h"
#include "game/session/game_state_manager.h"
#include "game/session/growth_watch.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/result/level_up_report_list.h"

namespace game {

using engine::Task;
using State = GameStateManager;

// ---- who has grown

static void KeepChanges(const OwnedFootballers& footballers) {
  for (auto& [key, footballer] : footballers) State::OverwriteOwnedFootballerData(*footballer);
  State::UpdateTeamData();
}
// Who has scored, then who has played best.
static std::vector<OwnedFootballerInfo> BestOf(const Team& side) {
  Team::PlayerList players = side.Players();
  std::ranges::stable_sort(players, std::greater(), [](const Player* one) { return std::pair(one->mScore, one->mRatingOnThePlay); });
  std::vector<OwnedFootballerInfo> best;
  for (const Player* one : players) best.push_back(one->mOwnedFootballerInfo);
  return best;
}
Task<> TakeOverGrowth(std::shared_ptr<TheGame> game) {
  const auto changed = game->reports ? game->reports->changed : std::nullopt;   // none: nobody has learnt anything
  if (game->reports && !changed) GrowthWatch::End();
  if (!changed || std::exchange(game->has_told_growth, true)) co_return;   // he has looked elsewhere, and is back
  LevelUpReportList risen;
  risen.SetTitle(Say("MSG_MATCH_RESULT_D_LAYOUT_02"));
  risen.AutoAddClubLevelUp(game->club_before.get(), State::mUserData.mValue().get());
  risen.AutoAddFootballerLevelUp(State::mOwnedFootballerData.mValue(), *changed, true, BestOf(*game->match.mPlayerTeam));
  KeepChanges(*changed);
  co_await risen.StartReport();
  if (State::mUserData.mValue()) GrowthWatch::End();
}

// ---- what there is to take home

template <class Item> static Find FindOf(const Item& item) {
  return {{{item.target_type, item.target_value, item.cnt}, item.is_new_footballer != 0}, item.get_result};
}
// What campaigns have added lies beside the match's own.
static void AddFinds(Settlement& settlement, std::vector<Find> finds, const std::vector<Find>& extras = {}) {
  finds.insert(finds.end(), extras.begin(), extras.end());
  if (Gift gift = GiftOf(finds, !extras.empty()); !gift.awards.empty()) settlement.gifts.push_back(std::move(gift));
}

// Whoever is back replaces his record.
static void Welcome(const OwnedFootballers& newcomers) {
  if (newcomers.empty()) return;
  OwnedFootballers squad = newcomers;
  squad.insert(State::mOwnedFootballerData.mValue().begin(), State::mOwnedFootballerData.mValue().end());
  State::mOwnedFootballerData.UpdateData(std::move(squad));
}

// ---- by the match's mode

static int ThanksOfLeague(const GameResult& result) {
  auto league = LeaguesDataManager::Get(CareerDataManager::Instance().GetLeagueId());
  return league ? league->ThanksFor(result.playerTeamScore - result.opposingTeamScore) : 0;
}
static Task<Settlement> SettleLeague(std::shared_ptr<TheGame> game, std::shared_ptr<LeagueReports> reports) {
  const GameResult& result = game->match.mGameResult;
  const bool is_given_up = reports->settled != nullptr;   // that has settled it already
  const ReportAnswer answer = is_given_up ? ReportAnswer{.is_accepted = true} : co_await reports->Settle(result.playerTeamScore, result.opposingTeamScore);
  if (!answer.is_accepted) co_return Settlement{.refused = answer.message, .is_final = answer.is_gone};
  Settlement settlement{.goal_tokens = ThanksOfLeague(result), .is_of_league = true};
  std::vector<Find> own, extras;
  if (auto& find = reports->settled->m_ResultDropItems) own.push_back(FindOf(*find));
  for (auto& find : reports->settled->m_ResultCampaignDropItems) extras.push_back(FindOf(find));
  AddFinds(settlement, own, extras);
  Welcome(reports->settled->m_UserFootballers);
  co_await CareerRoad::AfterMatch(reports->settled);
  co_return settlement;
}

static Task<Settlement> SettleRaid(std::shared_ptr<RaidReports> reports) {
  const ReportAnswer answer = reports->settled ? ReportAnswer{.is_accepted = true} : co_await reports->Settle();
  if (!answer.is_accepted) co_return Settlement{.refused = answer.message, .is_final = reports->has_left || answer.is_gone};
  const MessageSaveCareerRaidMatch& reply = *reports->settled;
  Settlement settlement;
  std::vector<Find> own, extras;
  if (auto& find = reply.mResultDropItems) own.push_back(FindOf(*find));
  for (auto& find : reply.mResultCampaignDropItems) if (find) extras.push_back(FindOf(*find));
  AddFinds(settlement, own, extras);
  AwardDialog::Awards awards;
  for (auto& award : reply.mResultRaidAwards) if (award) awards.push_back({*award});
  if (!awards.empty()) settlement.gifts.push_back({Say("MSG_MATCH_RESULT_T_RAIDAWARD_02"), std::move(awards)});
  Welcome(reply.mUserFootballers);
  if (reply.mUserTeams) State::UpdateTeamData(*reply.mUserTeams);
  CareerDataManager::Instance().SetCareerStatusResonse(reply, CareerDataManager::Instance().mCareerStatusResponse.mChallengeRaid);
  co_return settlement;
}

// It has counted since its end.
static Settlement SettleCup(const CupReports& reports) {
  Settlement settlement;
  if (!reports.saved) return settlement;
  const MessageSaveCupMatch& reply = *reports.saved;
  State::mCurrentCupData.mCurrentResult = reply.mCurrentCupResult;
  if (auto& find = reply.mResultDropItems) AddFinds(settlement, {FindOf(*find)});
  for (auto& item : reply.mGetCampaignItems)
    if (item && !item->award_items.empty()) settlement.gifts.push_back(GiftOf(*item));
  settlement.of_cups = reply.mGetCampaignItems;
  return settlement;
}

static Settlement SettleGuildCup(const GuildCupReports& reports) {
  Settlement settlement;
  if (!reports.saved) return settlement;
  std::vector<Find> finds;
  for (auto& find : reports.saved->mGetItems) if (find) finds.push_back(FindOf(*find));
  AddFinds(settlement, std::move(finds));
  settlement.week_awards = reports.saved->mWeekTotalPointAwards;
  for (auto& award : settlement.week_awards) if (award) settlement.of_cups.push_back(std::make_shared<CupGift>(CupGift{{}, award->number}));
  return settlement;
}

Task<Settlement> Settle(std::shared_ptr<TheGame> game) {
  if (auto guilds = std::dynamic_pointer_cast<GuildCupReports>(game->reports)) co_return SettleGuildCup(*guilds);
  if (auto cup = std::dynamic_pointer_cast<CupReports>(game->reports)) co_return SettleCup(*cup);
  if (auto league = std::dynamic_pointer_cast<LeagueReports>(game->reports)) co_return co_await SettleLeague(game, league);
  if (auto raid = std::dynamic_pointer_cast<RaidReports>(game->reports)) co_return co_await SettleRaid(raid);
  co_return Settlement{};   // nobody keeps count of it
}

Task<> HandOver(Settlement settlement) {
  if (settlement.goal_tokens > 0)
    co_await Answer({.text = Say("MSG_PVE_D_LEAGUE_RANKUP", Utility::GetGoalTokenStr(settlement.goal_tokens))});
  if (!settlement.gifts.empty()) Sound::Play(Sound::SE::ID_021);
  co_await CallGetItemDialog(settlement.gifts, Say("MSG_MATCH_RESULT_T_DROPAWARD_01"));
  co_await CallWeekTotalPointAwardDialog(settlement.week_awards);
}
void RememberAsTold(const Settlement& settlement) {
  if (settlement.is_of_league) LastMatch::Heard();
  CupNews::Heard(settlement.of_cups);
}

}  // namespace game
