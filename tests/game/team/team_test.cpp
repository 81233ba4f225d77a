#include <numeric>

#include <gtest/gtest.h>

#include "game/models/cup_helper.h"
#include "game/models/team_data.h"
#include "game/team/line_up.h"
#include "tests/game/team/sides.h"

namespace game {

using namespace testing_team;

static Rules WithLimit(int most) { return Rules({}, {.FP_MAX_TACTICAL_BONUS = most}, {}); }

TEST(Bonuses, GrowWithAbilityAptitudeAndPlace) {
  EXPECT_EQ(GetBonusPoint(WithLimit(100), 80, 100, 0.5f), 49);
  EXPECT_EQ(GetBonusPoint(WithLimit(30), 80, 100, 0.5f), 30);
  EXPECT_EQ(GetBonusPoint(WithLimit(100), 0, 50, 0.5f), 1);
  EXPECT_EQ(GetBonusPoint(WithLimit(100), 80, 100, 0), 0);
}

TEST(Bonuses, OfTheCaptainGoToTheHighestAbilityThenToTheBestPlaced) {
  FieldAbilities values{};
  FieldPlayer::Bonuses bonuses{};
  values[FieldPlayer::Agility] = values[FieldPlayer::Speed] = 90;
  bonuses[FieldPlayer::Agility] = 5;
  bonuses[FieldPlayer::Speed] = 7;
  EXPECT_EQ(FindForCaptaincy(values, bonuses), FieldPlayer::Speed);
  bonuses[FieldPlayer::Agility] = 7;
  EXPECT_EQ(FindForCaptaincy(values, bonuses), FieldPlayer::Agility);
}

TEST(ASide, KnowsItsRolesMembersAndParts) {
  auto side = MakeSide();
  EXPECT_EQ(side->mRolePositions, (std::array{5, 4, -1, 11, 9, 0}));
  EXPECT_EQ(side->GetRolePlayerData(Team::LeftCornerKick), side->GetGoalKeeperData());
  EXPECT_EQ(side->GetGoalKeeperData()->mTeamRoleIds, std::vector<int>{Team::LeftCornerKick});
  side->SetupRole(0, 12, -7, 99, 11, 1);
  EXPECT_EQ(side->mRolePositions, (std::array{-1, 0, 11, -1, -1, -1})) << "nobody has a number that isn't one";

  side->SetupMemberID(false, false);
  side->SetupMemberID(true, false);
  EXPECT_EQ(side->GetGoalKeeperData()->mMemberID, 1);
  side->SetupMemberID(true, true);
  EXPECT_EQ(side->GetGoalKeeperData()->mMemberID, 101);
  EXPECT_EQ(side->SearchPlayerData(118), side->GetSubPlayerData(6));
  EXPECT_EQ(side->SearchPlayerData(0), nullptr);

  EXPECT_EQ(side->LastLineNum(), 4);
  EXPECT_EQ(side->SlotsOf(Team::All).size(), 10u);
  EXPECT_EQ(side->PlayersOnThePitch(Player::GK), Team::PlayerList{side->GetGoalKeeperData()});
}

TEST(ASide, IsWorthItsAbilitiesWithAllBonuses) {
  auto side = MakeSide();
  int abilities = 0, bonuses = 0;
  for (Player* player : side->PlayersOnThePitch()) {
    abilities += player->OrgPlayerPower();
    bonuses += player->SumOfBonuses();
  }
  EXPECT_GT(bonuses, 0);
  EXPECT_EQ(side->mTotalParameter, abilities + bonuses);
  EXPECT_EQ(side->mTotalBonus, bonuses);

  const int with_captain = side->mTotalBonus;
  side->SetRole(Team::Captain, TeamDefine::ROLE_NONE);
  side->UpdateTheTotal();
  EXPECT_LT(side->mTotalBonus, with_captain);
  side->SetRole(Team::Captain, 5);
  side->UpdateTheTotal();
  side->UpdateTheTotal();
  EXPECT_EQ(side->mTotalBonus, with_captain) << "however often it's worked out";

  side->GetFieldPlayerData(3)->SetFieldEffectRate(110);
  side->SetupAll();
  const int gained = side->GetFieldPlayerData(3)->PlayerPower() - side->GetFieldPlayerData(3)->OrgPlayerPower();
  EXPECT_GT(gained, 0);
  EXPECT_EQ(side->mTotalFieldEffectBonus, gained);
}

TEST(ASide, CanBeIncomplete) {
  Team nobody(RealRules());
  nobody.mFormationID = 1;
  nobody.SetupRole(1, 2, 3, 4, 5, 11);
  nobody.SetupAll();
  nobody.SetupMemberID(false, true);
  nobody.UpdateFieldAndSubUniformNumber();
  EXPECT_EQ(nobody.mTotalParameter + nobody.GetMaxTotalWeight() + nobody.GetMinRearity(), 0);
  auto side = MakeSide();
  side->mGoalKeeper = nullptr;
  side->mFieldPlayers[5] = nullptr;   // the captain
  side->SetupAll();
  EXPECT_EQ(side->PlayersOnThePitch().size(), 9u);
}

// ---- exchanges

static std::vector<Player*> Everybody(const Team& side) {
  auto all = side.Players();
  std::ranges::sort(all);
  return all;
}

TEST(Exchanges, KeepRolesOnThePitchAndLoseNobody) {
  auto side = MakeSide();
  const auto all = Everybody(*side);
  int edits = 0;
  side->on_edit = [&] { ++edits; };

  Player *captain = side->GetFieldPlayerData(5), *other = side->GetFieldPlayerData(2), *sub = side->GetSubPlayerData(3);
  EXPECT_TRUE(side->ChangePlayer(captain, other, true));
  EXPECT_EQ(side->mRolePositions[Team::Captain], 2) << "he stays captain in another slot";
  EXPECT_EQ(captain->mPositionID, 2);
  EXPECT_TRUE(side->ChangePlayer(captain, sub, true));
  EXPECT_EQ(side->GetRolePlayerData(Team::Captain), sub) << "who comes in takes the place and its roles";
  EXPECT_TRUE(captain->mTeamRoleIds.empty());
  EXPECT_EQ(captain->mPositionID, 13);
  EXPECT_EQ(captain->SumOfBonuses(), 0);

  Player *keeper = side->GetGoalKeeperData(), *second = side->GetSubPlayerData(0);
  EXPECT_FALSE(side->ChangePlayer(keeper, sub, true)) << "nobody else plays in goal";
  EXPECT_FALSE(side->ChangePlayer(other, second, true));
  EXPECT_TRUE(side->ChangePlayer(keeper, second, true));
  EXPECT_EQ(side->GetGoalKeeperData(), second);
  EXPECT_EQ(side->GetRolePlayerData(Team::LeftCornerKick), second);
  EXPECT_EQ(Everybody(*side), all);
  EXPECT_EQ(edits, 3);
}

TEST(Exchanges, FillTheFirstFreePlaceOnTheBench) {
  auto side = MakeSide();
  const auto all = Everybody(*side);
  Player *first = side->GetSubPlayerData(1), *second = side->GetSubPlayerData(4);
  EXPECT_TRUE(side->ChangePlayer(first, nullptr, false));
  EXPECT_TRUE(side->ChangePlayer(second, nullptr, false));
  EXPECT_EQ(first->mPositionID, 17);
  EXPECT_EQ(second->mPositionID, 18);
  EXPECT_TRUE(side->ChangePlayer(nullptr, second, false));
  EXPECT_EQ(side->GetSubPlayerData(1), second);
  EXPECT_EQ(first->mPositionID, 17);
  side->Refresh();
  EXPECT_EQ(side->GetSubPlayerData(4), first);
  EXPECT_FALSE(side->ChangePlayer(nullptr, first, false));
  EXPECT_EQ(Everybody(*side), all);
}

TEST(Exchanges, AreStoredInTheDeck) {
  auto side = MakeSide();
  TeamData deck;
  deck.subPlayers.fill({99, 1, ""});
  side->GetSubPlayerData(1)->mHelperData = std::make_shared<CupHelper>();   // only here for a match
  side->ChangePlayer(side->GetSubPlayerData(4), nullptr, true);
  side->UpdateTeamData(deck);
  EXPECT_EQ(deck.role_captain_num, 6);
  EXPECT_EQ(deck.role_kicker_ck_left_num, 11);
  EXPECT_EQ(deck.role_kicker_ck_right_num, -1);
  EXPECT_EQ(deck.user_footballer_id1, side->GetFieldPlayerData(0)->mOwnedFootballerInfo);
  EXPECT_EQ(deck.user_footballer_id_bench2, side->GetSubPlayerData(2)->mOwnedFootballerInfo) << "the bench moves up";
  EXPECT_EQ(deck.subPlayers[5].userFootballerId, 99) << "who has made room for a guest, has his place again";
  EXPECT_EQ(deck.subPlayers[6].userFootballerId, 0) << "and nobody else stays behind";

  Player *guest = side->GetSubPlayerData(1), *own = side->GetFieldPlayerData(2);
  side->ChangePlayer(own, guest, true);
  side->UpdateTeamData(deck);
  EXPECT_EQ(deck.fieldPlayers[2], own->mOwnedFootballerInfo) << "where a guest plays for a match";
  EXPECT_EQ(std::ranges::count(deck.subPlayers, own->mOwnedFootballerInfo), 0);

  const auto roles = side->mRolePositions;
  side->SetupRole(deck);
  EXPECT_EQ(side->mRolePositions, roles);
}

// ---- tactics

struct Tactics : testing::Test {
  std::unique_ptr<Team> side = MakeSide();
  // Rows 1 to 3 of the table: a strong and a weak skill with the same trigger.
  static constexpr int kStrong = 90100, kWeak = 90200;
  void SetUp() override {
    for (Player* player : side->PlayersOnThePitch()) player->SetSkill({}, 0);
    side->UpdateActiveTacticsSkillList();
    side->IsUpdatedTacticsSkill = false;
  }
  std::vector<const TacticsSkillData*> Working() const {
    return side->FindActiveTacticsSkillList(TacticsSkillData::TriggerTacticsType::CENTER_ATTACK, true, true);
  }
};

TEST_F(Tactics, WorkOnceTheStrongest) {
  side->GetFieldPlayerData(1)->SetSkill({kWeak, 0, 0, 0}, 0);
  side->GetFieldPlayerData(2)->SetSkill({0, kStrong, 0, 0}, 0);
  side->UpdateActiveTacticsSkillList();
  ASSERT_EQ(Working().size(), 1u);
  EXPECT_EQ(Working()[0]->gain, 11);
  EXPECT_TRUE(std::exchange(side->IsUpdatedTacticsSkill, false));
  side->UpdateActiveTacticsSkillList();
  EXPECT_FALSE(side->IsUpdatedTacticsSkill) << "nothing is new";
}

TEST_F(Tactics, AmongEqualsBelongToTheHigherFootballerAndOnesOwn) {
  auto working = [&] {
    side->UpdateActiveTacticsSkillList();
    std::vector<Player*> players;
    for (auto& skill : side->mEditTacticsSkillList)
      if (skill.enable && skill.tacticsSkill->id == 1) players.push_back(skill.player);
    return players;
  };
  Player &one = *side->GetFieldPlayerData(1), &other = *side->GetFieldPlayerData(2);
  one.SetSkill({kStrong, 0, 0, 0}, 0);
  other.SetSkill({kStrong, 0, 0, 0}, 0);
  Player& higher = one.m_PcFootballerID > other.m_PcFootballerID ? one : other;
  EXPECT_EQ(working(), std::vector<Player*>{&higher});

  other.m_PcFootballerID = one.m_PcFootballerID;
  other.mHelperData = std::make_shared<CupHelper>(
      CupHelper{.other_user = std::make_shared<OtherUser>(OtherUser{.user_id = 55})});
  EXPECT_EQ(working(), std::vector<Player*>{&one});
  one.mHelperData = std::make_shared<CupHelper>(
      CupHelper{.other_user = std::make_shared<OtherUser>(OtherUser{.user_id = 44})});
  side->mHelperUserIds = {55, 44};
  EXPECT_EQ(working(), std::vector<Player*>{&other}) << "who was borrowed first";
}

TEST_F(Tactics, OfTheComputersFootballersKnowWhomTheyOverride) {
  for (int slot : {1, 2}) {
    Player& player = *side->GetFieldPlayerData(slot);
    player.m_NpcFootballerID = std::exchange(player.m_PcFootballerID, 0);
    player.SetSkill({kStrong, 0, 0, 0}, 0);
  }
  side->UpdateActiveTacticsSkillList();
  EXPECT_EQ(Working().size(), 1u);
  EXPECT_EQ(std::ranges::count_if(side->mEditTacticsSkillList, &EditTacticsSkill::duplicate), 2) << "for each thing that it does";
}

TEST_F(Tactics, WorkOnceAlsoWhenTwoClubsLendTheSameFootballer) {
  Helpers helpers;
  for (int lender : {55, 44}) {
    const auto footballer = Footballer(side->GetFieldPlayerData(1)->m_PcFootballerID, {.user_id = lender, .skills = {kStrong}});
    helpers.push_back(std::make_shared<CupHelper>(
        CupHelper{.other_user = std::make_shared<OtherUser>(OtherUser{.user_id = lender}),
                  .user_footballer = std::make_shared<OwnedFootballerData>(footballer)}));
  }
  LineUp(*side, {}, {}, helpers);
  for (int i : {0, 1}) side->mFieldPlayers[i] = std::static_pointer_cast<FieldPlayer>(side->mSubPlayers[i]);
  side->UpdateActiveTacticsSkillList();
  EXPECT_EQ(Working().size(), 1u);
}

// ---- shirts

TEST(Shirts, HaveTheirOwnNumbers) {
  auto side = MakeSide();
  side->UpdateFieldAndSubUniformNumber();
  std::vector<int> usual(18);
  std::iota(usual.begin(), usual.end(), 1);
  EXPECT_EQ(side->mUniformNumberList, usual);
  side->GetFieldPlayerData(3)->mOtherUniformNumber = side->GetFieldPlayerData(7)->mOtherUniformNumber = 10;
  side->GetSubPlayerData(2)->mOtherUniformNumber = 77;
  side->GetSubPlayerData(2)->mHelperData = std::make_shared<CupHelper>();
  side->UpdateFieldAndSubUniformNumber();
  EXPECT_EQ(side->GetFieldPlayerData(3)->mUniformNumber, 10);
  EXPECT_EQ(side->GetFieldPlayerData(7)->mUniformNumber, 8) << "somebody has it";
  EXPECT_NE(side->GetSubPlayerData(2)->mUniformNumber, 77) << "a guest doesn't choose";
}

TEST(Shirts, OfReservesAreGivenWhenSomebodyAsks) {
  auto side = MakeSide();
  side->GetSubPlayerData(2)->mOtherUniformNumber = 30;
  side->ChangePlayer(side->GetSubPlayerData(2), nullptr, false);
  side->UpdateFieldAndSubUniformNumber();
  auto list = side->GetUniformNumberList();
  ASSERT_EQ(list.size(), 19u);
  list[3] = 30;   // somebody has it
  const int id = side->GetReserveData(0)->m_PcFootballerID;
  EXPECT_EQ(side->GetUniformNumber(id, list), 4);
  EXPECT_EQ(side->GetUniformNumber(id, list), 4) << "and keeps it";
  EXPECT_EQ(side->GetUniformNumber(side->GetFieldPlayerData(6)->m_PcFootballerID, list), 8);
  EXPECT_EQ(Team::GetUniformNumber(FootballerPositionType::FW), 11);
}

}  // namespace game
