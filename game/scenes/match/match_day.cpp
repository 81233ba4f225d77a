#include "game/scenes/match/match_day.h"

#include <algorithm>

#include "game/app/career/career_data_manager.h"
#include "game/app/match/cup_reports.h"
#include "game/app/match/league_reports.h"
#include "game/app/match/raid_reports.h"
#include "game/app/match/tournament_reports.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/data/tables/small_tables.h"
#include "game/models/cup_helper.h"
#include "game/models/cup_info.h"
#include "game/models/guild_cups.h"
#include "game/models/npc_clubs.h"
#include "game/models/pvp_tables.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/tutorial_event_data.h"
#include "game/render/avatar/kits.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/stage/stadium_manager.h"
#include "game/team/current_rules.h"
#include "game/team/deck_power.h"
#include "game/ui/dialogs/answer.h"

namespace game {

using State = GameStateManager;
using Mode = State::GameMode;
using Type = MatchDay::Type;

static CareerDataManager& Career() { return CareerDataManager::Instance(); }
static CupInfoAll& Cup() { return State::mCurrentCupData; }

// ---- both clubs

static MatchDay::Side SideOf(const UserData& club) {
  NickNameDataManager::LoadIfEmpty();
  auto nickname = club.nickname_id ? NickNameDataManager::Get(*club.nickname_id) : nullptr;
  auto hometown = HometownDataManager::Get(club.hometown_id);
  return {.name = club.club_name, .nickname = nickname ? nickname->text : "", .guild = club.guild_name,
          .hometown = hometown ? hometown->name : "", .level = club.level, .emblem = club.emblem_item_id.value_or(0),
          .nationality = club.nationality_id.value_or(0)};
}
static std::shared_ptr<const OpponentData> Opponent() {
  switch (State::mGameMode) {
    case Mode::Career: return Career().mOpponentData;
    case Mode::Cup: case Mode::Guild: return Cup().mOpponentData;
    case Mode::PvpTournament: case Mode::Pvp1Day: return State::mCurrentPvpTournamentData.mOpponentData;
    default: return MatchSceneData::m_FriendlyMatchOpponentData;
  }
}

// ---- the modes

static Type FindType() {
  switch (State::mGameMode) {
    case Mode::Career: return Type(int(Type::CAREER_OFFICIAL) + (State::mIsCareerMatchType == State::CareerMatchType::Raid ? 1 : State::mIsCareerMatchType == State::CareerMatchType::Friend ? 2 : 0));
    case Mode::Cup: return Cup().GetCupGrade() == CUP_STEP::IN_COUNTRY ? Type::CUP : Type::CUP_WORLD;
    case Mode::Guild: return Type::GUILD;
    case Mode::PvpTournament: return Type::PVP_TOURNAMENT;
    case Mode::Pvp1Day: return Type::PVP_1DAY;
    case Mode::Arena:
      switch (State::mArenaMatchType) {
        case State::ArenaMatchType::Promotion: return Type::ARENA_PROMOTION;
        case State::ArenaMatchType::Ranking: return Type::ARENA_RANKING;
        case State::ArenaMatchType::Practice: return Type::ARENA_PRACTICE;
        default: return Type::ARENA_LEAGUE;
      }
    default: return State::mIsFriendlyMatchType == State::FriendlyMatchType::Free ? Type::FREE : Type::FRIENDLY_MATCH;
  }
}
static bool IsCup(Type type) { return type == Type::CUP || type == Type::CUP_WORLD; }
static const char* TitleOf(Type type) {
  switch (type) {
    case Type::CAREER_RAID: return "MSG_MATCH_BEFORE_T_MATCHCLASS_02";
    case Type::CAREER_FRIEND: return "MSG_MATCH_BEFORE_T_EXPLAIN_01_EX";
    case Type::FREE: return "MSG_MATCH_BEFORE_T_MATCHCLASS_06";
    case Type::CUP: case Type::CUP_WORLD: return "MSG_MATCH_BEFORE_T_EXPLAIN_06";
    case Type::GUILD: return "MSG_MATCH_BEFORE_T_EXPLAIN_07";
    case Type::ARENA_LEAGUE: return "MSG_MATCH_BEFORE_T_EXPLAIN_08";
    case Type::ARENA_PROMOTION: return "MSG_MATCH_BEFORE_T_EXPLAIN_09";
    case Type::ARENA_RANKING: return "MSG_MATCH_BEFORE_T_EXPLAIN_10";
    case Type::ARENA_PRACTICE: return "MSG_MATCH_BEFORE_T_EXPLAIN_11";
    default: return "MSG_MATCH_BEFORE_T_MATCHCLASS_05";
  }
}

static MatchDay::Standing StandingOf(const UserCareerLeagueResult& row) {
  return {row.ranking.value_or(0), row.win.value_or(0), row.draw.value_or(0), row.lose.value_or(0), row.point.value_or(0),
          row.goal_diff.value_or(0)};
}
static std::string LeagueAbove(int league_id) {
  const auto next = LeaguesDataManager::GetNext(league_id);
  return next ? next->name : Say("MSG_COMMON_T_HYPHEN");
}
// Clubs of players and of the tables may bear the same number.
static int RankOf(int club, OpponentType type) {
  auto& table = Career().mLeagueRanking;
  auto row = std::ranges::find_if(table, [=](auto& row) { return row.opponent_id == club && row.opponent_type == int(type); });
  return row == table.end() ? 0 : row->ranking;
}
static void ReadLeague(MatchDay& day) {
  auto& career = Career();
  if (career.mUserCareerLeagueResult) day.ours.standing = StandingOf(*career.mUserCareerLeagueResult);
  if (career.m_opponentCareerLeagueResults) day.theirs.standing = StandingOf(*career.m_opponentCareerLeagueResults);
  if (day.theirs.standing && career.mOpponentData) day.theirs.standing->rank = RankOf(career.mOpponentData->user.user_id, career.mOpponentType);
  if (career.mNpcOpponent) day.theirs.level = career.GetNpcClubStatus().club_level;
  auto league = LeaguesDataManager::Get(career.GetLeagueId());
  if (!league) return;
  day.title = league->name;
  day.next = Say("MSG_PVE_T_NEXT_LEAGUE", LeagueAbove(league->id));
  day.cost = league->match_point_cost;
  day.points = career.m_leaguePoint;
  day.needed_points = league->promotion_point;
  auto area = career.GetSelectArea();
  if (area && area->IsEventArea()) day.zone = area->time_zone_type, day.end_at = area->end_at;
}
static void ReadRaid(MatchDay& day) {
  auto& raid = Career().mCareerStatusResponse.mChallengeRaid;
  day.cost = raid ? raid->match_point_cost : 0;
  day.end_at = Career().GetCareerRaidEndAt();
}
static void ReadTournament(MatchDay& day) {
  const PvpTournamentInfo& info = State::mCurrentPvpTournamentData;
  day.ours.standing = {info.GetCurrentMyRank(), info.GetCurrentMyWin(), info.GetCurrentMyDraw(), info.GetCurrentMyLose(),
                       info.GetCurrentMyPoints(), info.GetCurrentMyGoalDiff(), true};
  if (info.mOpponentResult)   // on a single day nobody tells it
    day.theirs.standing = {info.GetOppnentRank(), info.GetOppnentWin(), info.GetOppnentDraw(), info.GetOppnentLose(),
                           info.GetOppnentPoints(), info.GetOppnentGoalDiff(), true};
  const auto take = [&](const auto& schedule) {
    if (schedule) day.title = schedule->name, day.end_at = schedule->end_at;
  };
  if (day.type == Type::PVP_1DAY) take(BigPvpScheduleDataManager::Get(info.mSelectCupScheId));
  else take(PvpScheduleDataManager::Get(info.mSelectCupScheId));
  const int matches = int(info.mCurrentPvpRanking.size()) - 1;   // one against everybody else in the group
  if (day.type != Type::PVP_TOURNAMENT || matches < 1) return;
  day.round = day.title;
  day.match = Say("MSG_CUP_T_MATCH_OF", std::min(info.GetCurrentMyMatchNum() + 1, matches), matches);
}

static void ReadCup(MatchDay& day) {
  const CupInfoAll& cup = Cup();
  if (!cup.mCurrentResult || !cup.mCurrentResult->cup_type) return;
  day.title = cup.GetCupName();
  if (day.type == Type::CUP_WORLD) day.grade = int(cup.GetCurrentGrade());
  day.ours.standing = {cup.GetCurrentMyRank(), cup.GetCurrentMyWin(), cup.GetCurrentMyDraw(), cup.GetCurrentMyLose()};
  if (cup.mOpponentResult)
    day.theirs.standing = {cup.GetOppnentRank(), cup.GetOppnentWin(), cup.GetOppnentDraw(), cup.GetOppnentLose(),
                           cup.GetOppnentPoints(), cup.GetOppnentGoalDiff()};
  day.cost = cup.GetMatchPointCost();
  day.zone = GameTime::TimeZoneType(cup.GetTimeZoneType());
  day.end_at = cup.GetPhaseEndTimeStr().value_or("");
  const int matches = cup.mCurrentResult->GetMatchMax(), phase = cup.mCurrentResult->GetCurrentPhase();
  day.round = cup.GetCupPhaseName().empty() ? day.title : cup.GetCupPhaseName();
  day.match = Say("MSG_CUP_T_MATCH_OF", cup.mCurrentResult->GetDispGameCount(phase, matches, true), matches);
}

static int PowerOf(const TeamData& deck) {
  const DeckPower power = GetPower(*CurrentRules(), deck, State::mOwnedFootballerData.mValue(), false);
  return power.parameter + power.boost;
}
static void ReadGuild(MatchDay::Side& side, const UserData& club, const GuildScore& score) {
  if (!club.guild_id) return;
  side.guild_emblem = club.guild_emblem_guild_item_id;
  side.guild_score = score;
}
static void ReadGuildCup(MatchDay& day) {
  if (auto& club = State::mUserData.mValue()) ReadGuild(day.ours, *club, MatchSceneData::mOurGuildScore);
  if (const auto opponent = Opponent()) ReadGuild(day.theirs, opponent->user, MatchSceneData::mTheirGuildScore);
  day.theirs.hometown.clear();
  if (const auto deck = State::GetTeamData(State::GetCurrentUnionMainDeckNum())) day.ours.power = PowerOf(*deck);
  const auto week = GuildCupSchedulesDataManager::Get(Cup().mSelectCupScheId);
  if (!week || !MatchSceneData::mGuildCupDay) return;
  day.round = week->name;
  day.cost = week->guild_point_cost;
  day.match = Say("MSG_CUP_T_GUILD_DAY", MatchSceneData::mGuildCupDay);
  day.zone = week->time_zone_type;
  day.end_at = week->Window(MatchSceneData::mGuildCupDay).second;
}

MatchDay MatchDay::Read() {
  MatchDay day{.type = FindType()};
  day.title = Say(TitleOf(day.type));
  if (auto& club = State::mUserData.mValue()) day.ours = SideOf(*club);
  if (const auto opponent = Opponent()) day.theirs = SideOf(opponent->user);
  if (day.type == Type::CAREER_OFFICIAL) ReadLeague(day);
  if (day.type == Type::CAREER_RAID) ReadRaid(day);
  if (day.type == Type::PVP_TOURNAMENT || day.type == Type::PVP_1DAY) ReadTournament(day);
  if (IsCup(day.type)) ReadCup(day);
  if (day.type == Type::GUILD) ReadGuildCup(day);
  return day;
}

bool MatchDay::HasPrice() const {
  return type != Type::FRIENDLY_MATCH && type != Type::FREE && type != Type::PVP_TOURNAMENT && type != Type::PVP_1DAY;
}

// ---- its time

std::optional<double> MatchDay::SecondsLeft() const {
  const auto end = GameTime::MomentOf(zone, end_at);
  return end ? std::optional(*end - GameTime::GetCurrentTime()) : std::nullopt;
}
std::string MatchDay::EndsSoon() const {
  switch (type) {
    case Type::CAREER_OFFICIAL: return Say("MSG_MATCH_RESULT_D_JUSTBEFORE_01");
    case Type::CAREER_RAID: return Say("MSG_MATCH_RESULT_D_JUSTBEFORE_02");
    case Type::GUILD: return Say("MSG_MATCH_BEFORE_D_JUSTBEFORE_03_UNION");
    case Type::ARENA_RANKING: return Say("MSG_MATCH_BEFORE_D_JUSTBEFORE_03_ARENA");
    default: return Say("MSG_MATCH_BEFORE_D_JUSTBEFORE_03", title);
  }
}
SceneName MatchDay::Home() const {
  switch (State::mGameMode) {
    case Mode::Career: return SceneName::CAREER;
    case Mode::Cup: case Mode::Guild: return SceneName::CUP;
    case Mode::PvpTournament: return SceneName::PVP_TOURNAMENT_DETAILS;
    case Mode::Pvp1Day: return SceneName::PVP_1DAY;
    default: return SceneName::TOP;
  }
}

// ---- who helps

static void Welcome(const Records<LentFootballer>& helpers) {
  for (auto& lent : helpers) if (lent) Cup().mCupFriendList.push_back(CupHelper::Of(*lent));
}
// A guild without a shirt of its own leaves its clubs in theirs.
static void DressForGuilds(const MessageGetGuildCupHelpers& reply) {
  Kit::LayOutGuilds(reply.mFieldGuildUniformItems, reply.mKeeperGuildUniformItems);
  const auto rival = TeamManager::GetInstance().mOpposingTeam;
  if (rival && reply.mOpponentFieldGuildUniformItems && reply.mOpponentKeeperGuildUniformItems)
    rival->mGuildKit = {*reply.mOpponentFieldGuildUniformItems, *reply.mOpponentKeeperGuildUniformItems};
}
static engine::Task<bool> FetchGuildHelpers() {
  auto reply = std::make_shared<MessageGetGuildCupHelpers>(MatchSceneData::mGuildCupDay, std::nullopt, Cup().mTransactionKey);
  if (!co_await Network::Ask(reply)) co_return false;
  Welcome(reply->mHelpers);
  DressForGuilds(*reply);
  co_return true;
}
engine::Task<bool> MatchDay::FetchHelpers() const {
  const auto& result = Cup().mCurrentResult;
  Cup().mCupFriendList.clear();
  State::ClearGuildUniform();
  if (type == Type::GUILD) co_return co_await FetchGuildHelpers();
  if (!IsCup(type) || !result || !result->cup_type) co_return true;
  auto reply = std::make_shared<MessageGetCupHelpers>(CupKey{*result->cup_type, result->target_schedule_value, result->target_phase_id},
                                                      std::nullopt, Cup().mTransactionKey);
  if (!co_await Network::Ask(reply, {Network::StatusCode::CUP_SCHEDULE_NOT_FOUND})) {
    if (reply->mStatusCode != Network::StatusCode::CUP_SCHEDULE_NOT_FOUND) co_return false;
    co_await Answer({.text = Say("MSG_CUPMENU_D_06"), .buttons = BaseDialog::ButtonType::OkClose});
    SceneChanger::Instance().SceneChange(SceneName::CUP, true);
    co_return false;
  }
  Welcome(reply->mHelpers);
  co_return true;
}

// ---- the match itself

std::shared_ptr<Team> MatchDay::MakeOpponent() {
  auto& teams = TeamManager::GetInstance();
  const auto opponent = Opponent();
  if (!opponent) {
    teams.DestroyOpposingTeam();   // of another day
    return nullptr;
  }
  const bool is_cup = State::mGameMode == Mode::Cup || State::mGameMode == Mode::Guild;
  if (is_cup && Cup().mTutorialClubData) {
    const auto club = Cup().mTutorialClubData;
    teams.m_NpcParamCorrectionSeed = club->id;   // the same side each time that one meets it
    return teams.InstantiateNPCTeam(club, *Cup().mTutorialClubStrength, club->formation_id);
  }
  auto& career = Career();
  const bool is_npc = State::mGameMode == Mode::Career && career.mOpponentType == OpponentType::NpcTeam && career.mNpcOpponent;
  if (!is_npc) return teams.InstantiateOpposingTeam(opponent, OpponentType::UserTeam);
  teams.m_NpcParamCorrectionSeed = career.m_NpcParamCorrectionSeed;
  return teams.InstantiateNPCTeam(career.mNpcOpponent, career.GetNpcClubStatus(), career.mNpcOpponent->formation_id);
}

static TheGame::MatchType MatchTypeOf(Type type) {
  using enum TheGame::MatchType;
  switch (type) {
    case Type::CAREER_OFFICIAL: case Type::CAREER_FRIEND: return CareerMatch;
    case Type::CAREER_RAID: return CareerRaidMatch;
    case Type::CUP: case Type::CUP_WORLD: return RepresentationGame;
    case Type::GUILD: return GuildMatch;
    case Type::PVP_TOURNAMENT: return PvpTournament;
    case Type::PVP_1DAY: return Pvp1Day;
    case Type::FRIENDLY_MATCH: case Type::FREE: return FriendlyMatch;
    default: return ArenaMatch;
  }
}
static void PrepareLeague(TheGame& game) {
  auto& career = Career();
  const bool is_npc = career.mOpponentType == OpponentType::NpcTeam;
  game.reports = std::make_shared<LeagueReports>(
      career.mTransactionKey, LeagueOpponent{career.GetLeagueId(), int(career.mOpponentType), career.mOpponentData->user.user_id});
  game.match.mIsSameLanguage = is_npc || career.mOpponentData->user.language_id == State::mUserData.mValue()->language_id;
  if (auto league = LeaguesDataManager::Get(career.GetLeagueId())) {
    game.match.mWinExp = league->award_win_footballer_exp;
    game.match.mLoseExp = league->award_lose_footballer_exp;
    game.match.mDrawExp = league->award_draw_footballer_exp;
  }
}
static void PrepareCup(TheGame& game, bool is_guilds) {
  const CupInfoAll& cup = Cup();
  if (is_guilds) game.reports = std::make_shared<GuildCupReports>(cup.mTransactionKey, MatchSceneData::mGuildCupDay);
  else game.reports = std::make_shared<CupReports>(cup.mTransactionKey, CupKey{int(cup.mSelectCupType), cup.mSelectCupScheId, cup.mCurrentResult->target_phase_id});
  game.match.mIsSameLanguage = cup.mTutorialClubData || cup.mOpponentData->user.language_id == State::mUserData.mValue()->language_id;
  game.match.mWinExp = cup.mAwardWinExp, game.match.mLoseExp = cup.mAwardLoseExp, game.match.mDrawExp = cup.mAwardDrawExp;
  game.mStadiumId = cup.mStadiumType;
  TeamManager::GetInstance().mMatch->helpers = cup.mCupFriendList;
}
void MatchDay::Prepare(TheGame& game) const {
  game.mMatchType = MatchTypeOf(type);
  game.mMatchTitle = title;
  game.match.mPlayerTeam->mIsUseGuildUniform = State::mFieldGuildUniform() != nullptr;
  if (const auto& now = theirs.standing)
    game.match.mOpposingTeam->mResult = {.mWin = now->win, .mLoose = now->lose, .mDraw = now->draw, .mWinPts = now->points,
                                         .mGoalPts = now->goal_diff};
  const bool is_tournament = type == Type::PVP_TOURNAMENT || type == Type::PVP_1DAY;
  game.mStadiumId = StadiumManager::GetRandomStadiumId(is_tournament ? StadiumManager::STADIUM_RANDOM_SELECT_PVP
                                                                     : StadiumManager::STADIUM_RANDOM_SELECT_PVE);
  game.match.mIsTutorialMatch = !HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_MATCH_END);
  if (is_tournament) TournamentReports::Prepare(game);
  if (type == Type::CAREER_OFFICIAL) PrepareLeague(game);
  if (IsCup(type) || type == Type::GUILD) PrepareCup(game, type == Type::GUILD);
  if (type == Type::CAREER_RAID)
    game.reports = std::make_shared<RaidReports>(Career().mTransactionKey, Career().GetLeagueRaidId());
}

}  // namespace game
