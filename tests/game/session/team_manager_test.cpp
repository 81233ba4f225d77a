// Both sides from a real login: the player's from his decks, the other from a rival's, or led by the computer.
#include "game/session/team_manager.h"

#include <numeric>
#include <sstream>

#include "game/models/npc_clubs.h"
#include "game/net/team_requesters.h"
#include "game/team/deck_power.h"
#include "game/team/own_strength.h"
#include "tests/game/session/club.h"

namespace testing_session {

struct Sides : ClubTest {
  void SetUp() override {
    ClubTest::SetUp();
    Found();
    GameStateManager::StartGame(LogIn());
  }
  void TearDown() override {
    TeamManager::DestroyManager();
    GameStateManager::ExitGame(true);
    ClubTest::TearDown();
  }
  TeamManager& teams() { return TeamManager::GetInstance(); }
  Team& own() { return *teams().mPlayerTeam; }

  std::shared_ptr<OpponentData> Rival() {
    NetworkManager& network = NetworkManager::Instance();
    const auto [uuid, user, session] = std::tuple(network.mUUID, network.mUserId, network.mSessionId);
    network.mUUID = "a rival's phone";
    Found();
    const StartGameInfo club = LogIn();
    network.mUUID = uuid;
    network.mUserId = user;
    network.StartSession(session);
    return std::make_shared<OpponentData>(*club.mUserData, club.mTeamDataList[0], club.mOwnedFootballers);
  }
  void Save() {
    ASSERT_TRUE(teams().UpdateTeamData());
    auto& edit = teams().mEditTeam;
    auto save = Wait(std::make_shared<SaveUserTeamApiRequester>(edit.GetCurrentEditDeckNum(), *edit.m_CurrentTeamData()));
    GameStateManager::UpdateTeamData(save->mUserTeams);
    edit.Reload();
  }
  void StartAgain() {
    TeamManager::DestroyManager();
    GameStateManager::ExitGame(true);
    GameStateManager::StartGame(LogIn());
  }
};

static std::string Print(const Team& team) {
  std::ostringstream text;
  text << team.mTeamName << ", formation " << team.mFormationID << ", total " << team.mTotalParameter << " with "
       << team.mTotalBonus << " of bonuses\n";
  for (Player* player : team.MatchPlayers()) {
    text << player->mMemberID << " #" << player->mUniformNumber << " " << player->mName << " " << player->PlayerPower();
    for (int role : player->mTeamRoleIds) text << (role == Team::Captain ? " captain" : " kicker");
    text << "\n";
  }
  for (auto& skill : team.mEnabledPassiveSkillList) text << "habit: " << skill.passiveSkill->name << "\n";
  for (auto& skill : team.mEnabledNationalityBoostSkillList) text << "friendship " << skill.mNationalityBoostSkillData->id << "\n";
  for (auto& skill : team.mEditTacticsSkillList) if (skill.enable) text << "tactics " << skill.tacticsSkill->id << "\n";
  return text.str();
}
static std::vector<int> Members(const Team& team) {
  std::vector<int> ids;
  for (Player* player : team.MatchPlayers()) ids.push_back(player->mMemberID);
  return ids;
}
static std::vector<int> From(int first) {
  std::vector<int> ids(18);
  std::iota(ids.begin(), ids.end(), first);
  return ids;
}
// The eleven, the bench and the roles, by the names of the footballers.
static std::vector<int64_t> WhoIsWhere(const Team& team) {
  std::vector<int64_t> ids;
  for (Player* player : team.MatchPlayers()) ids.push_back(player->mOwnedFootballerInfo.userFootballerId);
  for (int role = 0; role < TeamDefine::MAX_TEAM_ROLE; ++role) {
    const Player* holder = team.GetRolePlayerData(Team::TeamRole(role));
    ids.push_back(holder ? holder->mOwnedFootballerInfo.userFootballerId : 0);
  }
  return ids;
}
static std::set<int64_t> Everybody(const Team& team) {
  std::set<int64_t> ids;
  for (Player* player : team.Players()) ids.insert(player->mOwnedFootballerInfo.userFootballerId);
  return ids;
}

TEST_F(Sides, AreReadyForKickOffAfterALogin) {
  auto captain = TeamManager::GetOwnedFootballer(*own().GetRolePlayerData(Team::Captain));
  captain->passive_skill_id = 70401;   // defenders play better with four at the back
  captain->skill_id3 = 90100;          // a tactic
  teams().mMatch.emplace();
  teams().LoadPlayerTeam();
  teams().InstantiateOpposingTeam(Rival(), OpponentType::UserTeam);
  Team& other = *teams().mOpposingTeam;
  own().SetupMemberID(false, true);
  other.SetupMemberID(true, true);
  const std::string both = Print(own()) + Print(other);
  std::cout << both;
  EXPECT_EQ(Members(own()), From(1));
  EXPECT_EQ(Members(other), From(101));
  EXPECT_TRUE(own().GetRolePlayerData(Team::Captain));
  EXPECT_TRUE(other.GetRolePlayerData(Team::PK));
  EXPECT_GT(own().mTotalParameter, other.mTotalParameter) << "the same footballers, but for what the captain knows";
  EXPECT_EQ(own().mEnabledPassiveSkillList.size(), 1u);
  EXPECT_FALSE(own().FindActiveTacticsSkillList(TacticsSkillData::TriggerTacticsType::CENTER_ATTACK, true, true).empty());
  EXPECT_EQ(Everybody(own()).size(), GameStateManager::mOwnedFootballerData.mValue().size());

  teams().ApplyEffects();
  teams().ApplyEffects();
  EXPECT_EQ(Print(own()) + Print(other), both) << "however often it's done";
}

TEST_F(Sides, ComeBackAsTheyWereSaved) {
  const auto everybody = Everybody(own());
  Player* captain = own().GetRolePlayerData(Team::Captain);
  auto substitutes = own().SubstitutePlayers(captain->mPositionCategory);
  ASSERT_FALSE(substitutes.empty());
  ASSERT_TRUE(own().ChangePlayer(captain, substitutes[0], true));
  EXPECT_EQ(own().GetRolePlayerData(Team::Captain), substitutes[0]);
  EXPECT_FALSE(teams().mEditTeam.ChangeCurrentDeck(2)) << "the change isn't saved yet";
  Save();
  const auto changed = WhoIsWhere(own());

  ASSERT_TRUE(teams().mEditTeam.IsEqualsOriginalTeamData());
  TeamData away = teams().mEditTeam.m_CurrentTeamData()->Clone();
  away.user_footballer_id1.reset();
  away.user_footballer_id_keeper.swap(away.user_footballer_id_bench7);   // the second keeper
  GameStateManager::UpdateTeamData(Wait(std::make_shared<SaveUserTeamApiRequester>(2, away))->mUserTeams);
  ASSERT_TRUE(teams().mEditTeam.ChangeCurrentDeck(2));
  Player* keeper = own().GetGoalKeeperData();
  teams().SwitchPlayerTeam();
  EXPECT_FALSE(own().GetFieldPlayerData(0)) << "a free place keeps nobody";
  EXPECT_NE(own().GetGoalKeeperData(), keeper);
  EXPECT_EQ(own().GetSubPlayerData(6), keeper) << "with his body";
  EXPECT_EQ(Everybody(own()), everybody);

  StartAgain();
  EXPECT_EQ(WhoIsWhere(own()), changed);
  EXPECT_EQ(Everybody(own()), everybody);
}

TEST_F(Sides, PlayWhatTheClubHasLearntSinceTheLogin) {
  std::vector<int> known = own().mFormationList;
  known.push_back(2);
  GameStateManager::mFomationData.UpdateData(known);
  teams().LoadDefaultPlayerTeam();
  EXPECT_EQ(own().mFormationList, known);
}

TEST_F(Sides, HelpTheirKeeperOnlyWhileHeStandsInGoal) {
  TeamManager::GetOwnedFootballer(*own().GetRolePlayerData(Team::Captain))->level = 50;
  teams().LoadPlayerTeam();
  const auto keeper = own().mGoalKeeper;
  EXPECT_GT(keeper->SumOfBonuses(), 0) << "what the captain adds";
  TeamData& deck = *teams().mEditTeam.m_CurrentTeamData();
  deck.user_footballer_id_keeper.swap(deck.user_footballer_id_bench7);
  teams().SwitchPlayerTeam();
  ASSERT_NE(own().mGoalKeeper, keeper);
  EXPECT_EQ(keeper->SumOfBonuses(), 0);
}

TEST_F(Sides, AreWorthWhatTheHomeScreenSays) {
  auto deck = GameStateManager::GetTeamData(1);
  TeamManager::GetOwnedFootballer(deck->goalKeeper)->dynamicData->coarching = 159;   // what the captain adds to it helps the defence
  TeamManager::GetOwnedFootballer(*own().GetRolePlayerData(Team::Captain))->level = 50;
  teams().LoadPlayerTeam();
  const DeckPower power = GetPower(own().rules(), *deck, GameStateManager::mOwnedFootballerData.mValue(), true);
  EXPECT_EQ(power.Total(), own().mTotalParameter);
  EXPECT_EQ(power.bonus, own().mTotalBonus);
  EXPECT_EQ(teams().GetTotalTeamPower(*deck), power.Total());
}

TEST_F(Sides, AreNotTheBestWhileSomebodyBetterWaits) {
  auto deck = GameStateManager::GetTeamData(1);
  const auto eleven = deck->PlayersOnThePitch();
  const OwnedFootballers& squad = GameStateManager::mOwnedFootballerData.mValue();
  const auto train = [&](int level, int level_of_others) {
    for (auto& [info, footballer] : squad) {
      footballer->level = std::ranges::find(eleven, info) != eleven.end() ? level : level_of_others;
      footballer->AfterSetup();
    }
  };
  train(40, 1);
  EXPECT_FALSE(LeavesBetterOut(*deck, squad));
  train(1, 40);
  EXPECT_TRUE(LeavesBetterOut(*deck, squad));
}

TEST_F(Sides, LeaveThePlaceEmptyOfWhoeverHasLeftTheClub) {
  auto deck = *GameStateManager::GetTeamData(1);
  deck.user_footballer_id3->userFootballerId = 999999;
  GameStateManager::mUserData.mValue()->emblem_item_id.reset();
  GameStateManager::UpdateTeamData({deck});
  ASSERT_TRUE(teams().IsTeamManagerSettingFinish());
  EXPECT_FALSE(own().GetFieldPlayerData(2));
  EXPECT_EQ(own().PlayersOnThePitch().size(), 10u);
}

TEST_F(Sides, BorrowFootballersForAMatchOnly) {
  const auto before = WhoIsWhere(own());
  const auto rival = Rival();
  TeamManager::Match match;
  for (int slot : {0, 9}) {
    auto helper = std::make_shared<CupHelper>();
    helper->user_footballer = rival->GetFieldPlayerData(slot);
    match.helpers.push_back(helper);
  }
  teams().mMatch = match;
  teams().LoadPlayerTeam();
  ASSERT_TRUE(own().GetSubPlayerData(1)->IsHelper());
  EXPECT_EQ(own().GetReserveData(1)->mOwnedFootballerInfo.userFootballerId, before[17]) << "he has lent his place";
  ASSERT_TRUE(own().ChangePlayer(own().GetFieldPlayerData(4), own().GetSubPlayerData(1), true));
  Save();
  teams().mMatch.reset();
  teams().LoadPlayerTeam();
  EXPECT_EQ(std::set<int64_t>(before.begin(), before.begin() + 18),
            [now = WhoIsWhere(own())] { return std::set<int64_t>(now.begin(), now.begin() + 18); }());
  EXPECT_EQ(WhoIsWhere(own())[5], before[5]);
}

TEST_F(Sides, OfTheComputerAreAsStrongAsTheirLeagueWants) {
  auto club = NpcClubDataManager::Get(1);
  OfficialGameNpcClubId wanted;
  wanted.skill1_level = wanted.skill2_level = wanted.skill3_level = 2;
  for (int power : {6000, 9000, -1}) {
    wanted.club_power = power;
    teams().m_NpcParamCorrectionSeed = 1;
    Team& other = *teams().InstantiateNPCTeam(club, wanted, club->formation_id);
    int total = 0;
    for (Player* player : other.PlayersOnThePitch()) total += player->OrgPlayerPower();
    EXPECT_EQ(total, power > 0 ? power : club->GetTotalPower());
    EXPECT_EQ(other.GetRolePlayerData(Team::Captain), other.GetGoalKeeperData());
    EXPECT_EQ(other.GetFieldPlayerData(0)->mUniformNumber, 2);
    EXPECT_FALSE(other.mEditTacticsSkillList.empty()) << "tactics have no levels";
  }
}

TEST_F(Sides, LendTheirKeeperToWhoeverIsShownByHimself) {
  auto alone = std::static_pointer_cast<FieldPlayer>(own().GetFieldPlayerData(0)->Clone());
  alone->mHisTeam = nullptr;
  alone->Positioning();
  const int unguarded = alone->Bonus(FieldPlayer::Defence);
  teams().SetNoGame(*alone);
  alone->Positioning();
  EXPECT_GT(alone->Bonus(FieldPlayer::Defence), unguarded);
}

TEST_F(Sides, FeelWhereTheyPlayOnceTheMatchIsOn) {
  const auto helped = [this] { return std::ranges::count_if(own().Players(), &Player::IsFieldEffect); };
  GameStateManager::mGameMode = GameStateManager::GameMode::Career;
  teams().mCareerFieldEffectGroup = 3;
  teams().ApplyEffects();
  EXPECT_EQ(helped(), 0);
  teams().mMatch.emplace();
  teams().ApplyEffects();
  EXPECT_GT(helped(), 0);
  EXPECT_EQ(teams().GetTotalTeamPower(*GameStateManager::GetTeamData(1)), own().mTotalParameter);
  const auto rival = Rival();
  for (bool is_visit : {false, true}) {   // a club that is only looked at plays nothing here
    TeamManager::mOtherClubInfo = is_visit;
    const auto others = teams().InstantiateOpposingTeam(rival, OpponentType::UserTeam)->Players();
    EXPECT_EQ(std::ranges::any_of(others, &Player::IsFieldEffect), !is_visit);
  }
  TeamManager::mOtherClubInfo = false;
  GameStateManager::mGameMode = GameStateManager::GameMode::Top;
  teams().ApplyEffects();
  EXPECT_EQ(helped(), 0);
}

// Opponents still wait when he has gone home from the screen before a match.
TEST_F(Sides, FeelTheHabitsOfOthersOnceTheMatchIsOn) {
  constexpr int kUnpleasant = 47;
  const int alone = own().mTotalParameter;
  NpcClubDataManager::LoadIfEmpty();
  const auto others = NpcClubDataManager::Get(kUnpleasant);
  teams().InstantiateNPCTeam(others, {}, others->formation_id);
  teams().ApplyEffects();
  EXPECT_EQ(own().mTotalParameter, alone);
  teams().mMatch.emplace();
  teams().ApplyEffects();
  EXPECT_LT(own().mTotalParameter, alone);
  EXPECT_EQ(StrengthByItself(own()), alone) << "he is admitted whoever comes";
  const int theirs = teams().mOpposingTeam->mTotalParameter;
  EXPECT_EQ(teams().GetTotalTeamPower(*GameStateManager::GetTeamData(1)), own().mTotalParameter) << "another line-up would, too";
  teams().mOpposingTeam->UpdateTheTotal();
  EXPECT_EQ(teams().mOpposingTeam->mTotalParameter, theirs);
}

TEST_F(Sides, TakeInWhoeverJoinsTheClub) {
  auto joining = std::make_shared<OwnedFootballerData>(88888, 7, OwnedFootballerType::Pc, 101);
  joining->AfterSetup();
  const int reserves = own().GetReserveNum();
  EXPECT_TRUE(teams().AddPlayerReserves({joining}));
  EXPECT_FALSE(teams().AddPlayerReserves({joining})) << "he is there already";
  EXPECT_EQ(own().GetReserveData(reserves)->mPositionID, 17 + reserves);
  teams().RemovePlayerReserves(teams().mEditTeam.m_CurrentTeamData()->reserves);
  EXPECT_EQ(own().GetReserveNum(), reserves);
}

}  // namespace testing_session
