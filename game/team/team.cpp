#include "game/team/team.h"

#include <numeric>

#include "game/models/owned_footballer_data.h"
#include "game/models/team_data.h"

namespace game {

Team::~Team() {
  for (Player* player : Players()) if (player->mHisTeam == this) player->mHisTeam = nullptr;
}

// ---- who is there

void Team::Place() {
  auto place = [this](Player* player, int position) {
    if (!player) return;
    player->mHisTeam = this;
    player->mPositionID = position;
  };
  place(mGoalKeeper.get(), 0);
  for (int i = 0; i < int(mFieldPlayers.size()); ++i) place(mFieldPlayers[i].get(), i);
  for (int i = 0; i < int(mSubPlayers.size()); ++i) place(mSubPlayers[i].get(), TeamDefine::INDEX_START_BENCH + i);
  for (int i = 0; i < GetReserveNum(); ++i) place(mReserves[i].get(), TeamDefine::INDEX_START_RESERVER + i);
}

template <class List> static void Add(Team::PlayerList& to, const List& from, int category) {
  for (auto& player : from)
    if (player && (category == Player::CATEGORY_ALL || player->mPositionCategory == category)) to.push_back(player.get());
}
Team::PlayerList Team::PlayersOnThePitch(int category) const {
  PlayerList players;
  Add(players, mFieldPlayers, category);
  if (mGoalKeeper && (category == Player::GK || category == Player::CATEGORY_ALL)) players.push_back(mGoalKeeper.get());
  return players;
}
Team::PlayerList Team::SubstitutePlayers(int category) const {
  PlayerList players;
  Add(players, mSubPlayers, category);
  return players;
}
Team::PlayerList Team::ReservePlayers(int category) const {
  PlayerList players;
  Add(players, mReserves, category);
  return players;
}
Team::PlayerList Team::Players(int category) const {
  PlayerList players = PlayersOnThePitch(category);
  Add(players, mSubPlayers, category);
  Add(players, mReserves, category);
  return players;
}
Team::PlayerList Team::MatchPlayers() const {
  PlayerList players;
  if (mGoalKeeper) players.push_back(mGoalKeeper.get());
  Add(players, mFieldPlayers, Player::CATEGORY_ALL);
  Add(players, mSubPlayers, Player::CATEGORY_ALL);
  return players;
}

bool Team::IsInPitchFootballerId(int id) const {
  return std::ranges::any_of(PlayersOnThePitch(), [=](Player* player) { return player->m_PcFootballerID == id; });
}
bool Team::CheckBelongOwnedFootballer(const OwnedFootballerInfo& info) const {
  return std::ranges::any_of(PlayersOnThePitch(), [&](Player* player) { return player->mOwnedFootballerInfo == info; });
}
std::string Team::GetAwardPlayerName(int footballer_id) const {
  if (footballer_id <= 0) return "";
  for (Player* player : MatchPlayers()) {
    const bool is_on_bench = player->mPositionID >= TeamDefine::INDEX_START_BENCH;
    if (player->m_PcFootballerID == footballer_id && (is_on_bench || player->mFootballerType == OwnedFootballerType::Pc))
      return player->mName;
  }
  return "";
}

// ---- roles

// The same roles in a deck.
static constexpr TeamData::Role TeamData::*kDeckRoles[] = {
    &TeamData::role_captain_num,          &TeamData::role_kicker_pk_num,      &TeamData::role_kicker_ck_right_num,
    &TeamData::role_kicker_ck_left_num,   &TeamData::role_kicker_fk_long_num, &TeamData::role_kicker_fk_short_num};

void Team::SetupRole(const TeamData& deck) {
  for (int role = 0; role < TeamDefine::MAX_TEAM_ROLE; ++role)
    mRolePositions[role] = TeamData::RolePosition(deck.*kDeckRoles[role]);
  MarkRoles();
}
void Team::SetupRole(int captain, int fk_short, int fk_long, int ck_left, int ck_right, int pk) {
  const int numbers[] = {captain, pk, ck_right, ck_left, fk_long, fk_short};
  std::ranges::transform(numbers, mRolePositions.begin(), TeamData::RolePosition);
  MarkRoles();
}
void Team::SetRole(TeamRole role, int position) {
  mRolePositions[role] = position;
  MarkRoles();
}
void Team::MarkRoles() {
  for (Player* player : Players()) player->mTeamRoleIds.clear();
  for (int role = 0; role < TeamDefine::MAX_TEAM_ROLE; ++role)
    if (Player* holder = GetRolePlayerData(TeamRole(role))) holder->mTeamRoleIds.push_back(role);
}
void Team::ResetPlayerRole() {
  for (Player* player : Players()) player->mTeamRoleIds.clear();
}
Player* Team::GetRolePlayerData(TeamRole role) const {
  const int position = role == None ? TeamDefine::ROLE_NONE : mRolePositions[role];
  if (position == TeamDefine::ROLE_GK_POSITION_ID) return GetGoalKeeperData();
  return GetFieldPlayerData(position);
}
int Team::GetRolePlayerMemberID(TeamRole role) const { return MemberID(GetRolePlayerData(role)); }

// The first who has no place in the deck by now; nobody when all have one.
template <class Places> static OwnedFootballerInfo Displaced(const TeamData& deck, const Places& places) {
  for (auto& info : places) if (info.userFootballerId && !deck.IsPlayerInTeam(info)) return info;
  return {};
}
// Lent footballers go home after the match: whoever made room for them has his place again.
static void WritePlaces(const Team& team, TeamData& deck) {
  const TeamData before = deck;
  const auto info = [](const Player* player) {
    return player && !player->IsHelper() ? player->mOwnedFootballerInfo : OwnedFootballerInfo();
  };
  deck.goalKeeper = info(team.GetGoalKeeperData());
  for (int i = 0; i < TeamDefine::FIELD_PLAYER_NUM; ++i) deck.fieldPlayers[i] = info(team.GetFieldPlayerData(i));
  deck.subPlayers = {};
  for (int i = 0; i < TeamDefine::FIELD_PLAYER_NUM; ++i)
    if (auto* player = team.GetFieldPlayerData(i); player && player->IsHelper())
      deck.fieldPlayers[i] = Displaced(deck, before.fieldPlayers);
  if (team.mGoalKeeper && team.mGoalKeeper->IsHelper()) deck.goalKeeper = before.goalKeeper;

  auto place = deck.subPlayers.begin();
  for (Player* player : team.SubstitutePlayers())
    if (!player->IsHelper() && !deck.IsPlayerInTeam(info(player))) *place++ = info(player);
  for (int lent = team.GetFriendPlayerNum(); lent > 0 && place != deck.subPlayers.end(); --lent)
    *place++ = Displaced(deck, before.subPlayers);
}

void Team::UpdateTeamData(TeamData& deck) const {
  deck.formation_id = mFormationID;
  WritePlaces(*this, deck);
  for (int role = 0; role < TeamDefine::MAX_TEAM_ROLE; ++role) {
    const int position = mRolePositions[role];
    deck.*kDeckRoles[role] = position == TeamDefine::ROLE_NONE || position == TeamDefine::ROLE_GK_POSITION_ID ? position
                                                                                                         : position + 1;
  }
  deck.WorkToParam();
}

// ---- formation

void Team::DefineTheRole(int formation_index) {
  mRoleIndex.assign(All + 1, {});
  for (auto& row : rules_->team_tactics)
    if (row.formation_id == formation_index && row.position_role_id >= 0 && row.position_role_id < All)
      mRoleIndex[row.position_role_id].push_back(row.number);
  mRoleIndex[All].resize(mFieldPlayers.size());
  std::iota(mRoleIndex[All].begin(), mRoleIndex[All].end(), 0);
}
const std::vector<int>& Team::SlotsOf(Roles role) const {
  static const std::vector<int> nobody;
  return mRoleIndex.empty() ? nobody : mRoleIndex[role];
}

void Team::SetupPosition() {
  Place();
  for (Player* player : Players())
    if (auto* field = dynamic_cast<FieldPlayer*>(player)) {
      field->mFormationID = SelectedFormationIndex();
      field->Positioning();
    }
}
void Team::UpdateDefenseLines() {
  for (int slot : SlotsOf(LastLine)) if (auto* player = GetFieldPlayerData(slot)) player->Positioning();
}

// ---- members of a match

void Team::SetupMemberID(bool is_opposing, bool force) {
  if (m_IsSetupedMemberID && !force) return;
  m_IsSetupedMemberID = true;
  const int first = is_opposing ? OFFSET_OPPONENT_MEMBER_ID + 1 : 1;
  if (mGoalKeeper) mGoalKeeper->mMemberID = first;
  for (int i = 0; i < int(mFieldPlayers.size()); ++i)
    if (auto* player = GetFieldPlayerData(i)) player->mMemberID = first + 1 + i;
  for (int i = 0; i < int(mSubPlayers.size()); ++i)
    if (auto* player = GetSubPlayerData(i)) player->mMemberID = first + 11 + i;
}
void Team::ResetMemberID() {
  m_IsSetupedMemberID = false;
  for (Player* player : Players()) player->mMemberID = 0;
}
Player* Team::SearchPlayerData(int member_id) const {
  if (member_id == TeamDefine::NO_MEMBER_ID) return nullptr;
  Player* found = MemberID(mGoalKeeper.get()) == member_id ? mGoalKeeper.get() : nullptr;
  auto look = [&](const auto& players) {   // matches ask often: no lists are made for it
    for (auto& player : players) if (!found && MemberID(player.get()) == member_id) found = player.get();
  };
  look(mFieldPlayers), look(mSubPlayers), look(mReserves);
  return found;
}
std::vector<int> Team::GetFieldPlayersMemberIDs() const {
  std::vector<int> ids;
  for (auto& player : mFieldPlayers) ids.push_back(MemberID(player.get()));
  return ids;
}

// ---- what regulations count

int Team::GetMaxTotalWeight() const {
  int weight = 0;
  for (Player* player : PlayersOnThePitch()) weight += player->mWeight;
  return weight;
}
int Team::GetMaxRearity() const {
  int highest = 0;
  for (Player* player : PlayersOnThePitch()) highest = std::max(highest, player->mRarityCount);
  return highest;
}
int Team::GetMinRearity() const {
  const PlayerList eleven = PlayersOnThePitch();
  return eleven.empty() ? 0 : std::ranges::min(eleven, {}, &Player::mRarityCount)->mRarityCount;
}
int Team::GetNationalityNum(int nationality_id) const {
  return std::ranges::count(PlayersOnThePitch(), nationality_id, &Player::mNationalityID);
}
int Team::GetNftPlayersNum() const {
  return std::ranges::count_if(PlayersOnThePitch(), [this](Player* player) {
    auto* row = rules_->pc_footballers.Find(player->m_PcFootballerID);
    return row && row->nft_type == rules_->NFT_FOOTBALLER;
  });
}
int Team::GetFriendPlayerNum() const { return std::ranges::count_if(MatchPlayers(), &Player::IsHelper); }
int Team::GetSettingFriendPlayerNum() const { return std::ranges::count_if(Players(), &Player::IsHelper); }

// ---- half time, and the end

void Team::SaveParametersAndTacticalPointsInFirstHalf() {
  for (Player* player : PlayersOnThePitch()) player->SaveParametersInFirstHalf();
}
int Team::GetFirstHalfKeeperFromSubPlayers() const {
  for (Player* keeper : SubstitutePlayers(Player::GK)) if (keeper->IsCreatedEvaluationLog()) return keeper->mMemberID;
  return 0;
}
int Team::GetFirstHalfPlayerFromSubPlayersNum() const {
  return std::ranges::count_if(SubstitutePlayers(), &Player::IsCreatedEvaluationLog);
}
void Team::ResetEvaluationLog() {
  for (Player* player : Players()) player->DeleteEvaluationLog();
}
void Team::ResetPlayersParamInGame() {
  for (Player* player : MatchPlayers()) {
    player->mScore = player->mEXPinTheGame = player->mPvpEXPinTheGame = 0;
    player->mRatingOnThePlay = 0;
  }
}
void Team::ResetPlayersStamina() {
  for (Player* player : Players()) player->ResetEnergy();   // a reserve may still come in
}
std::vector<PlayerGameBackUpData> Team::GetPlayerGameBackUpDataList() const {
  std::vector<PlayerGameBackUpData> list;
  for (Player* player : MatchPlayers()) list.emplace_back(*player);
  return list;
}
int Team::SetPlayerGameBackUpDataList(const std::vector<PlayerGameBackUpData>& list) {
  return std::ranges::count_if(MatchPlayers(), [&](Player* player) { return !player->SetBackupData(list); });
}

}  // namespace game
