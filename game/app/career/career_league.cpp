// The league that is being played, and the next opponent in it.
#include <algorithm>

#include "game/app/career/career_data_manager.h"
#include "game/data/constants.h"
#include "game/data/tables/item_tables.h"
#include "game/models/opponent_data.h"
#include "game/net/league_requesters.h"
#include "game/net/legacy/requests/career.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"

namespace game {

// ---- how the club stands

// Whoever enters a league has seen that it is new.
static void ForgetThatItIsNew(const CareerLeaguesData& league) {
  for (auto& area : SaveDataManager::CareerNewLeagueList())
    if (area.m_AreaId == league.career_area_id) std::ranges::replace(area.m_LeagueIds, league.id, 0);
}
auto CareerDataManager::Choose(int league_id) -> Type {
  auto league = CareerLeaguesDataManager::Get(league_id);
  auto area = CareerAreasDataManager::Get(league ? league->career_area_id : 0);
  if (!area) return INVALID;
  const Type type = area->IsEventArea() ? EVENT : NORMAL;
  mSelectTypeNo = type;
  mSelectAreaNo[type] = area->id;
  mSelectLeagueNo[type] = m_nowPlayingLeagueId = league_id;
  TeamManager::GetInstance().mCareerFieldEffectGroup = area->field_effect_group;   // the line-up is made for its pitch
  return type;
}
void CareerDataManager::PlayIn(AreaParam league) {
  const Type type = Choose(league.mId);
  if (type == INVALID) return;
  SaveDataManager::Data().career_select_type = type;
  (type == EVENT ? mCareerStatusResponse.mCurrentEventAreaId : mCareerStatusResponse.mCurrentNormalAreaId) = GetAreaId();
  setEntriedLeague(league.mId, type);
  ForgetThatItIsNew(*CareerLeaguesDataManager::Get(league.mId));
  mSelectLeague = std::move(league);
  SaveDataManager::Save();
}

void CareerDataManager::SetLeagueState(const LeagueState& reply) {
  mUserCareerLeagueResult = reply.mUserCareerLeagueResult;
  std::vector<LeagueRanking> rows;
  for (auto& row : reply.mLeagueRankings) if (row) rows.push_back(*row);
  SetLeagueRanking(std::move(rows));
  mNextMatchUser = reply.mNextMatchUser;
}
void CareerDataManager::SetLeagueRanking(std::vector<LeagueRanking> rows) {
  auto& club = GameStateManager::mUserData.mValue();
  if (!rows.empty() && club) rows[MY_RANKING_NO].club_name = club->club_name;
  mLeagueRanking = std::move(rows);
}

static int FriendliesBetween(int league_id) {
  auto league = CareerLeaguesDataManager::Get(league_id);
  return league ? league->friendly_game_num : 0;
}
int CareerDataManager::PlayedGames() const {
  if (!mUserCareerLeagueResult) return 0;
  auto& result = *mUserCareerLeagueResult;
  return result.win.value_or(0) + result.lose.value_or(0) + result.draw.value_or(0);
}
bool CareerDataManager::IsCareerLeagueOfficalGame() const {
  return mUserCareerLeagueResult && PlayedGames() % (FriendliesBetween(GetLeagueId()) + 1) == 0;
}
bool CareerDataManager::IsPrevCareerLeagueOfficalGame() const {
  return !mUserCareerLeagueResult || (PlayedGames() - 1) % (FriendliesBetween(GetLeagueId()) + 1) == 0;
}
int CareerDataManager::GetCareerLeagueOfficalGameNum() const {
  return PlayedGames() / (FriendliesBetween(GetLeagueId()) + 1) + 1;
}
int CareerDataManager::GetCareerLeagueOfficalGameNumMax() const {
  auto league = CareerLeaguesDataManager::Get(GetLeagueId());
  return league ? league->MatchCount() : 1;
}

const LeagueRanking* CareerDataManager::GetMyRankingData() const {
  return mLeagueRanking.empty() ? nullptr : &mLeagueRanking[MY_RANKING_NO];
}
static int Mine(const CareerDataManager& career, std::optional<int> UserCareerLeagueResult::*field, int LeagueRanking::*column) {
  if (career.mUserCareerLeagueResult) return ((*career.mUserCareerLeagueResult).*field).value_or(0);
  const LeagueRanking* row = career.GetMyRankingData();
  return row ? row->*column : 0;
}
using Result = UserCareerLeagueResult;
int CareerDataManager::GetMyRanking() const { return Mine(*this, &Result::ranking, &LeagueRanking::ranking); }
int CareerDataManager::GetMyPoint() const { return Mine(*this, &Result::point, &LeagueRanking::point); }
int CareerDataManager::GetMyGoalDiff() const { return Mine(*this, &Result::goal_diff, &LeagueRanking::goal_diff); }
int CareerDataManager::GetMyWin() const { return Mine(*this, &Result::win, &LeagueRanking::win); }
int CareerDataManager::GetMyLose() const { return Mine(*this, &Result::lose, &LeagueRanking::lose); }
int CareerDataManager::GetMyDraw() const { return Mine(*this, &Result::draw, &LeagueRanking::draw); }

// What the last match has brought replaces what the one before had.
void CareerDataManager::SetSaveCareerMatchResponse(const SaveLeagueMatchApiRequester& reply) {
  const LeagueStanding& own = reply.m_UserCareerLeagueResult;
  mUserCareerLeagueResult = {.point = own.point, .goal_diff = own.goal_diff, .win = own.win, .lose = own.lose,
                             .draw = own.draw, .consecutive_victory = own.consecutive_victory};
  mNextMatchUser = reply.m_nextMatchUser;
  mResultLeagueAwards.clear();
  mResultAreaAwards.clear();
  mIsLeagueResult = !mNextMatchUser;
  m_isPromoted = reply.m_isPromoted;
  m_getRankUpAward = reply.m_leagueRankUpAward;
}

// ---- the time that is left

static MasterRow<CareerAreasData> LimitedArea(int id) {
  auto area = CareerAreasDataManager::Get(id);
  return area && area->IsEventArea() && !area->end_at.empty() ? area : nullptr;
}
bool CareerDataManager::IsExistLeagueLimitTime() const { return LimitedArea(GetAreaId()) != nullptr; }
bool CareerDataManager::GetLeagueLimitTime(double& remaining, int areaId) const {
  remaining = 0;
  auto area = LimitedArea(areaId < 1 ? GetAreaId() : areaId);
  return area && GameTime::IsWithinTheTime(area->time_zone_type, area->start_at, area->end_at, remaining);
}

// ---- the next opponent

static void Wear(int& item_id, const char* otherwise, int offset) {
  auto item = ItemDataManager::Get(item_id);
  if (!item || item->category != ItemCategoryId::AVATAR) item_id = GameConstantDataManager::Get(otherwise)->intValue + offset;
}
// Whoever has nothing to wear gets what new clubs begin in, in another colour.
static UserData checkUniform(UserData club) {
  static constexpr int INIT_UNIFORM_OFFSET = 1;
  UniformItemSet& field = club.field_uniform_items;
  Wear(field.shirt_item_id, "INIT_FIELD_SHIRT_ITEM_ID", INIT_UNIFORM_OFFSET);
  Wear(field.pants_item_id, "INIT_FIELD_PANTS_ITEM_ID", INIT_UNIFORM_OFFSET);
  Wear(field.socks_item_id, "INIT_FIELD_SOCKS_ITEM_ID", INIT_UNIFORM_OFFSET);
  Wear(field.shoes_item_id, "INIT_FIELD_SHOES_ITEM_ID", 0);
  Wear(field.gloves_item_id, "INIT_FIELD_GLOVES_ITEM_ID", 0);
  UniformItemSet& keeper = club.keeper_uniform_items;
  Wear(keeper.shirt_item_id, "INIT_KEEPER_SHIRT_ITEM_ID", INIT_UNIFORM_OFFSET);
  Wear(keeper.pants_item_id, "INIT_KEEPER_PANTS_ITEM_ID", INIT_UNIFORM_OFFSET);
  Wear(keeper.socks_item_id, "INIT_KEEPER_SOCKS_ITEM_ID", INIT_UNIFORM_OFFSET);
  Wear(keeper.shoes_item_id, "INIT_KEEPER_SHOES_ITEM_ID", 0);
  Wear(keeper.gloves_item_id, "INIT_KEEPER_GLOVES_ITEM_ID", 0);
  club.AfterSetup();
  return club;
}

// Footballers of the computer, who belong to nobody: their ids are those of their cards.
static std::shared_ptr<OwnedFootballerData> getOwndFootballerData(int64_t id, int user_id) {
  auto made = std::make_shared<OwnedFootballerData>(id, user_id, OwnedFootballerType::Npc, static_cast<int>(id));
  made->SetupOtherTeam(0);
  if (!made->commonData) return made;
  made->skill_id1 = made->commonData->skill_id1;
  made->skill_id2 = made->commonData->skill_id2;
  made->skill_id3 = made->commonData->skill_id3;
  made->setplay_skill_id = made->commonData->setplay_skill_id;
  made->passive_skill_id = made->commonData->passive_skill_id;
  return made;
}
OwnedFootballers CareerDataManager::SetNpcFootballerData(const TeamData& team, int userId) {
  OwnedFootballers eleven;
  for (size_t place = 0; place <= TeamDefine::FIELD_PLAYER_NUM; ++place)
    if (auto& slot = team.*kDeckSlots[place]) eleven[*slot] = getOwndFootballerData(slot->userFootballerId, userId);
  return eleven;
}

void CareerDataManager::SetOpponentData(LeagueRival opponent, const std::string& transactionKey, int npcSeed) {
  const bool is_npc = opponent.footballers.empty();
  if (is_npc) opponent.footballers = SetNpcFootballerData(opponent.deck, opponent.club.user_id);
  touring_club_.reset();
  mTransactionKey = transactionKey;
  m_NpcParamCorrectionSeed = npcSeed;
  mOpponentType = is_npc ? OpponentType::NpcTeam : OpponentType::UserTeam;
  mNpcOpponent = is_npc ? NpcClubDataManager::Get(opponent.club.user_id) : nullptr;
  mOpponentData = std::make_shared<OpponentData>(checkUniform(opponent.club.GetConvertUserData()), std::move(opponent.deck),
                                                 std::move(opponent.footballers));
  mNextMatchUser = std::move(opponent.club);
}
void CareerDataManager::SetOpponentCareerMatchInfo(const LeagueStanding& standing) {
  m_opponentCareerLeagueResults = {.point = standing.point, .goal_diff = standing.goal_diff, .win = standing.win,
                                   .lose = standing.lose, .draw = standing.draw,
                                   .consecutive_victory = standing.consecutive_victory};
}
int CareerDataManager::mEmblemNo() const {
  static constexpr int DEFAULT_EMBLEM_NO = 1;
  return mNextMatchUser && mNextMatchUser->emblem_item_id > 0 ? mNextMatchUser->emblem_item_id : DEFAULT_EMBLEM_NO;
}

// It plays with the eleven and the strength that the reply tells, under its own name and in its own shirts.
static std::shared_ptr<NpcClubData> AsNpcClub(const CareerRaidsData& club, const TeamData& deck) {
  auto made = std::make_shared<NpcClubData>();
  made->id = club.id, made->emblem_item_id = club.emblem_item_id;
  made->club_name = club.club_name, made->short_club_name = club.short_club_name;
  made->nationality_id = club.nationality_id, made->club_phrase_id = club.club_phrase_id, made->nickname_id = club.nickname_id;
  made->field_uniform_items = club.field_uniform_items, made->keeper_uniform_items = club.keeper_uniform_items;
  made->formation_id = deck.formation_id;
  int* const eleven[] = {&made->pc_footballer_id1, &made->pc_footballer_id2, &made->pc_footballer_id3, &made->pc_footballer_id4,
                         &made->pc_footballer_id5, &made->pc_footballer_id6, &made->pc_footballer_id7, &made->pc_footballer_id8,
                         &made->pc_footballer_id9, &made->pc_footballer_id10, &made->pc_footballer_id_keeper};
  for (size_t place = 0; place < std::size(eleven); ++place)
    if (auto& slot = deck.*kDeckSlots[place]) *eleven[place] = static_cast<int>(slot->userFootballerId);
  const auto role = [](const TeamData::Role& holder) { return static_cast<int>(holder.value_or(0)); };
  made->role_kicker_fk_short_num = role(deck.role_kicker_fk_short_num), made->role_kicker_fk_long_num = role(deck.role_kicker_fk_long_num);
  made->role_kicker_ck_left_num = role(deck.role_kicker_ck_left_num), made->role_kicker_ck_right_num = role(deck.role_kicker_ck_right_num);
  made->role_kicker_pk_num = role(deck.role_kicker_pk_num), made->role_captain_num = role(deck.role_captain_num);
  made->AfterSetup();
  return made;
}
void CareerDataManager::SetRaidOpponent(const MessageGetCareerRaidMatchOpponent& reply) {
  auto row = CareerRaidsDataManager::Get(GetLeagueRaidId());
  if (!row || !reply.mUserTeam) return;
  auto club = AsNpcClub(*row, *reply.mUserTeam);
  OtherUser user = club->GetConvertOtherUser();
  user.user_id = row->id;
  SetOpponentData({.club = std::move(user), .deck = *reply.mUserTeam}, reply.mTransactionKey, reply.mParamCorrectionSeed);
  mNpcOpponent = std::move(club);
  OfficialGameNpcClubId& wanted = touring_club_.emplace();
  wanted.npc_club_id = row->id, wanted.club_power = reply.mClubPower;
  wanted.skill1_level = reply.mSkill1Level, wanted.skill2_level = reply.mSkill2Level, wanted.skill3_level = reply.mSkill3Level;
  wanted.setplay_skill_level = reply.mSetplaySkillLevel;
}
OfficialGameNpcClubId CareerDataManager::GetNpcClubStatus() const {
  if (touring_club_) return *touring_club_;
  const int club = mOpponentData ? mOpponentData->user.user_id : 0;
  if (auto league = CareerLeaguesDataManager::Get(GetLeagueId()))
    for (auto& wanted : league->official_game_npc_club_id_data)
      if (wanted.npc_club_id == club) return wanted;
  OfficialGameNpcClubId as_it_is;
  as_it_is.npc_club_id = club;
  as_it_is.club_power = -1;
  as_it_is.club_level = 1;
  return as_it_is;
}

}  // namespace game
