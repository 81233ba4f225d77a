#include "game/app/career/career_road.h"

#include "game/app/career/career_data_manager.h"
#include "game/app/career/last_match.h"
#include "game/app/fade_while.h"
#include "game/app/scene_changer.h"
#include "game/data/record_list.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/net/league_requesters.h"
#include "game/net/legacy/requests/career.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/team/npc_param_correction.h"

namespace game {

using engine::Task;
using Network::StatusCode;
using Type = CareerDataManager::Type;

static CareerDataManager& Career() { return CareerDataManager::Instance(); }
static bool HasClub() { return GameStateManager::mUserData.mValue() != nullptr; }   // false: he has gone to the title

// ---- where it leads

// From the list itself one gets back to it through the relay.
void CareerRoad::GotoCareerBlankToBack() {
  Career().mIsLeagueClear = Career().mIsEventLeagueTimeUp = true;
  const bool is_there = SceneChanger::Instance().GetNowScene() == SceneName::CAREER;
  ask::scenes.enter(is_there ? SceneName::CAREER_BLANK : SceneName::CAREER);
}
static void TellThatItHasClosed() {
  ask::dialogs.tell_error(Say("MSG_GAME_D_FINISHEVENT_02"), CareerRoad::GotoCareerBlankToBack);
}
// After a refusal, of which the player has been told. The relay has nothing to show.
static void GoWhereOneCanChoose() {
  const bool stays = !HasClub() || SceneChanger::Instance().GetNowScene() == SceneName::CAREER;
  if (!stays) ask::scenes.enter(SceneName::CAREER);
}
void CareerRoad::GoOn() {
  Career().mIsLeagueClear = true;
  Career().mIsResultRanking = !Career().mNextMatchUser;
  const bool plays_on = Career().mNextMatchUser && !Career().mIsLeagueResult;
  ask::scenes.enter(plays_on ? SceneName::CAREER_BLANK : SceneName::CAREER);
}

// ---- what the server knows

static void RetireRaid();
static void TakeOver(const CareerOverview& reply, std::optional<UserCareerRaidResult> raid) {
  Career().SetCareerStatusResonse(reply, raid);
  if (raid) RetireRaid();
}
// A touring club that has left by itself needs no goodbye.
static Task<> SayGoodbye(int raid_id) {
  auto goodbye = std::make_shared<MessageRetireRaid>(raid_id);
  const bool is_gone = co_await Network::Ask(goodbye, {StatusCode::CAREER_EVENT_AREA_EXPIRED, StatusCode::CAREER_RAID_EXPIRED,
                                                       StatusCode::CAREER_RAID_STAY_TIME_OVER});
  if (is_gone) TakeOver(*goodbye, {});
  else if (HasClub()) Career().mCareerStatusResponse.mChallengeRaid.reset();
}
static void RetireRaid() { SayGoodbye(Career().GetLeagueRaidId()); }

Task<bool> CareerRoad::AskForAreas() {
  auto status = std::make_shared<MessageGetCareerStats>();
  if (!co_await Network::Ask(status)) co_return false;
  if (status->mFormationIds) GameStateManager::mFomationData.UpdateData(*status->mFormationIds);
  TakeOver(*status, status->mChallengeRaid);
  co_return true;
}
static Type TypeOf(int area_id) {
  auto area = CareerAreasDataManager::Get(area_id);
  return area && area->IsEventArea() ? Type::EVENT : Type::NORMAL;
}
static Type TypeOfLeague(int league_id) {
  auto league = CareerLeaguesDataManager::Get(league_id);
  return TypeOf(league ? league->career_area_id : 0);
}
Task<bool> CareerRoad::AskForLeagues(int area_id) {
  auto status = std::make_shared<MessageGetAreaStats>(area_id);
  if (!co_await Network::Ask(status)) co_return false;
  Career().SetAreaStatus(*status);
  Career().setEntriedLeague(Career().mAreaStatusResponse.current_league_id, TypeOf(area_id));
  co_return true;
}
static Task<std::shared_ptr<MessageGetLeagueStats>> FetchStandings(int league_id) {
  auto status = std::make_shared<MessageGetLeagueStats>(league_id);
  const bool is_known = co_await Network::Ask(status, {StatusCode::CAREER_LEAGUE_NOT_ENTRY, StatusCode::CAREER_EVENT_AREA_EXPIRED});
  if (is_known) Career().SetLeagueState(*status);
  co_return status;
}
Task<bool> CareerRoad::AskForStandings(int league_id) { co_return (co_await FetchStandings(league_id))->mIsSuccess; }

// ---- to the next match

// Which league it is, when nobody here knows, and what the club has won in it.
static Task<bool> AskForPoints() {
  auto stats = std::make_shared<GetLeagueStatsApiRequester>();
  if (!co_await Ask(stats, true)) co_return false;
  Career().m_nowPlayingLeagueId = stats->m_leagueId;
  Career().m_leaguePoint = stats->m_point;
  if (auto& club = GameStateManager::mUserData.mValue()) Career().m_userMatchPoint = club->match_point;
  co_return true;
}
static Task<> FindNextMatch() {
  if (!Career().GetLeagueId() && !co_await AskForPoints()) co_return GoWhereOneCanChoose();
  const auto standings = co_await FetchStandings(Career().GetLeagueId());
  if (standings->mStatusCode == StatusCode::CAREER_EVENT_AREA_EXPIRED) co_return TellThatItHasClosed();
  if (!standings->mIsSuccess) co_return GoWhereOneCanChoose();
  if (!Career().mNextMatchUser) co_return CareerRoad::GoOn();
  if (!co_await AskForPoints()) co_return GoWhereOneCanChoose();
  co_await CareerRoad::GotoMatchScene();
}
static Task<bool> LeadToNextMatch() {
  co_await FindNextMatch();
  co_return SceneChanger::Instance().IsSceneChanging();
}
Task<> CareerRoad::GetLeagueInfo() { co_await FadeWhile(LeadToNextMatch()); }

static void PrepareMatch(GetLeagueMatchOpponentApiRequester& reply) {
  CareerDataManager& career = Career();
  career.SetOpponentData(std::move(reply.m_nextMatchUser), reply.m_TransactionKey, kLeagueSeed);
  career.SetOpponentCareerMatchInfo(reply.m_opponentLeagueResult);
  career.SetIsPlayStatus();
  GameStateManager::mGameMode = GameStateManager::GameMode::Career;
  GameStateManager::mIsCareerMatchType = GameStateManager::CareerMatchType::Official;
  auto league = CareerLeaguesDataManager::Get(career.GetLeagueId());
  auto area = CareerAreasDataManager::Get(league ? league->career_area_id : 0);
  TeamManager::GetInstance().mCareerFieldEffectGroup = area ? area->field_effect_group : 0;
}
Task<> CareerRoad::GotoMatchScene() {
  static constexpr auto kClosed = static_cast<ResultCode>(StatusCode::CAREER_EVENT_AREA_EXPIRED);
  auto reply = std::make_shared<GetLeagueMatchOpponentApiRequester>();
  Listeners<GetLeagueMatchOpponentApiRequester> listeners{.onSuccessListener = [](auto&) {},
                                                          .onFailureListener = [](ResultCode code) { return code == kClosed; },
                                                          .showConnection = true};
  const bool is_known = co_await Send(nullptr, reply, std::move(listeners));
  if (!is_known) co_return reply->mResultCode == kClosed ? TellThatItHasClosed() : GoWhereOneCanChoose();
  PrepareMatch(*reply);
  ask::scenes.enter(SceneName::MATCH);
}

// ---- into a league, and out of it

Task<bool> CareerRoad::SendRetireLeague(int league_id) {
  if (!co_await Network::Ask(std::make_shared<MessageRetireLeague>(league_id))) co_return false;
  Career().clearEntriedLeague(TypeOfLeague(league_id));
  co_return true;
}
// The status names the area alone.
static Task<std::optional<int>> LeagueUnderWay(Type type) {
  const std::optional<int> area = Career().EntriedAreaId(type);
  if (area && !Career().EntriedLeagueId(type)) co_await CareerRoad::AskForLeagues(*area);
  co_return Career().EntriedLeagueId(type);
}
Task<bool> CareerRoad::EnterLeague(AreaParam league) {
  const std::optional<int> former = co_await LeagueUnderWay(TypeOfLeague(league.mId));
  if (former && !co_await SendRetireLeague(*former)) co_return false;
  auto entry = std::make_shared<MessageSaveEntryLeague>(league.mId);
  if (!co_await Network::Ask(entry)) co_return false;
  GameStateManager::mUserBadge = entry->mUserBadges;
  Career().SetLeagueState(*entry);
  Career().PlayIn(std::move(league));
  co_return true;
}

// ---- after a match

// The prizes of the stars that have come.
static std::vector<ResultCareerAward> PrizesOf(int stars, const auto& awards, auto type, auto items) {
  std::vector<ResultCareerAward> prizes;
  for (auto& award : awards) {
    if (!(stars & 1 << (award.*type - 1))) continue;
    ResultCareerAward& prize = prizes.emplace_back(ResultCareerAward{.evaluation_type = award.*type});
    for (const AwardItem& item : award.*items) prize.result_bonus_item.push_back({item});
  }
  return prizes;
}
static int StarsOfLeague(int league_id) {
  auto* league = Career().GetResponseLeagueData(league_id);
  return league ? league->clear : 0;
}

struct Stars { int league = 0, area = 0; };
// Before the match, even if the game has been closed since.
static Stars StarsBefore(const CareerLeaguesData& league) {
  const UntoldMatch& match = SaveDataManager::Data().m_UntoldMatch;
  if (LastMatch::IsUntold() && match.league_id == league.id) return {match.league_stars, match.area_stars};
  return {StarsOfLeague(league.id), Career().StarsOfArea(league.career_area_id)};
}
static Task<> HearOfStars(MasterRow<CareerLeaguesData> league) {
  using LeagueAwards = CareerRecords::LeagueAwards;
  using AreaAward = CareerRecords::AreaAward;
  const Stars before = StarsBefore(*league);
  if (!co_await CareerRoad::AskForLeagues(league->career_area_id)) co_return;
  const int stars = StarsOfLeague(league->id) & ~before.league;
  Career().mResultLeagueAwards = PrizesOf(stars, ReadRecords<LeagueAwards>(league->league_awards),
                                          &LeagueAwards::league_evaluation_type, &LeagueAwards::league_award_items);
  Career().mIsLeagueResult |= stars != 0;
  if ((!stars && Career().mNextMatchUser) || !co_await CareerRoad::AskForAreas()) co_return;
  auto area = CareerAreasDataManager::Get(league->career_area_id);
  const int area_stars = Career().StarsOfArea(league->career_area_id) & ~before.area;
  Career().mResultAreaAwards = PrizesOf(area_stars, ReadRecords<AreaAward>(area ? area->area_awards : ""),
                                        &AreaAward::area_evaluation_type, &AreaAward::area_award_items);
}
Task<> CareerRoad::AfterMatch(std::shared_ptr<SaveLeagueMatchApiRequester> settled) {
  const int league_id = Career().GetLeagueId();
  auto league = CareerLeaguesDataManager::Get(league_id);
  Career().SetSaveCareerMatchResponse(*settled);
  co_await AskForStandings(league_id);
  if (league && HasClub()) co_await HearOfStars(league);
}

Task<> CareerRoad::GotoCareerScene() {
  CareerDataManager& career = Career();
  const int area_id = career.EntriedAreaId(static_cast<Type>(career.mSelectTypeNo)).value_or(career.GetAreaId());
  const bool is_known = area_id && co_await AskForLeagues(area_id);
  if (!HasClub()) co_return;
  const std::optional<int> league = Career().mAreaStatusResponse.current_league_id;
  if (!is_known || !league || !co_await AskForStandings(*league)) co_return GoWhereOneCanChoose();
  Career().m_nowPlayingLeagueId = *league;
  GoOn();
}

}  // namespace game
