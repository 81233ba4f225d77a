/*
 * Checks how a deck moves between its saved form, an id field for each place, and its work form,
 * the lists for pitch, bench and reserves. ParamToWork and AfterSetup fill the lists from the
 * fields and the squad, players are moved within the lists, and WorkToParam writes them back.
 * Copies, comparison, deck flags, role numbers and partner ids are checked as well.
 */
#include "game/models/owned_footballer_data.h"
#include "game/models/team_data.h"

#include <gtest/gtest.h>

#include "game/data/constants.h"
#include "tests/support/real_tables.h"

namespace game {
namespace {

// Footballers 1 to `count`, of whom `traded` is offered for trade.
OwnedFootballers Squad(int count, int traded = 0) {
  OwnedFootballers squad;
  for (int id = 1; id <= count; ++id) {
    auto footballer = std::make_shared<OwnedFootballerData>(id, 7, OwnedFootballerType::Pc, 100 + id);
    footballer->other_trade = id == traded;
    squad.emplace(footballer->OwnedFootballerInfo(), footballer);
  }
  return squad;
}
template <class Places> std::vector<int> Ids(const Places& places) {
  std::vector<int> ids;
  for (const OwnedFootballerInfo& place : places) ids.push_back(int(place.userFootballerId));
  return ids;
}

struct Decks : testing::Test {
  TeamData deck;
  void SetUp() override {
    deck.m_isUser = true;
    // There are gaps before bench places 2 and 5, so the tests can tell a bench that moves up from
    // one that stays put.
    deck.user_footballer_id1 = {3};
    deck.user_footballer_id_keeper = {1};
    deck.user_footballer_id_bench2 = {4};
    deck.user_footballer_id_bench5 = {5};
  }
};

TEST_F(Decks, MoveTheirBenchUpAndListWhoHasNoPlace) {
  deck.ParamToWork(false, Squad(8, 7));
  EXPECT_EQ(Ids(deck.PlayersOnThePitch()), (std::vector{3, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1}));
  EXPECT_EQ(Ids(deck.subPlayers), (std::vector{4, 5, 0, 0, 0, 0, 0}));
  EXPECT_EQ(Ids(deck.reserves), (std::vector{2, 6, 7, 8}));
  // With true, footballer 7 is left out because he is offered for trade; with false he was among
  // the reserves.
  deck.ParamToWork(true, Squad(8, 7));
  EXPECT_EQ(Ids(deck.reserves), (std::vector{2, 6, 8}));
  deck.m_isUser = false;
  deck.AfterSetup(Squad(8));
  EXPECT_TRUE(deck.reserves.empty()) << "an opponent's";
}

TEST_F(Decks, FillTheirBenchForACup) {
  deck.ParamToWorkCup(true, Squad(11, 7));
  // For a cup the bench doesn't move up: 4 and 5 keep places 2 and 5, and the gaps take the free
  // footballers by id, 2, 6, 8, 9 and 10. Footballer 7 is offered for trade, and 11 finds no gap.
  EXPECT_EQ(Ids(deck.subPlayers), (std::vector{2, 4, 6, 8, 5, 9, 10}));
  EXPECT_EQ(Ids(deck.reserves), std::vector{11});
}

TEST_F(Decks, KeepWhatWasChangedInTheirWorkForm) {
  deck.AfterSetup(Squad(8));
  // AfterSetup has moved the bench up to 4, 5, so this swaps 3 with 5. Written back, bench place 2
  // holds 3 instead of the 4 it was saved with.
  std::swap(deck.fieldPlayers[0], deck.subPlayers[1]);
  deck.WorkToParam();
  EXPECT_EQ(deck.user_footballer_id1->userFootballerId, 5);
  EXPECT_EQ(deck.user_footballer_id_bench2->userFootballerId, 3);
  EXPECT_EQ(deck.user_footballer_id_bench7->userFootballerId, 0);
  EXPECT_EQ(deck.cup_number, 0);
}

TEST_F(Decks, EqualTheirCopiesUntilSomethingThatIsSavedChanges) {
  deck.AfterSetup(Squad(8));
  const TeamData clone = deck.Clone();
  EXPECT_TRUE(clone.reserves.empty());
  // Equal although the deck has reserves and the copy has none: the reserves aren't part of what
  // is compared.
  EXPECT_TRUE(TeamData::Equals(&deck, &clone));
  EXPECT_FALSE(TeamData::Equals(&deck, nullptr));
  // A value set to 0 or to an empty place differs from one that was not set, as the cases for role
  // and place show.
  const std::pair<const char*, void (*)(TeamData&)> changes[] = {
      {"name", [](TeamData& d) { d.deck_name = "Away"; }},
      {"flag", [](TeamData& d) { d.spare_deck_flag6 = 1; }},
      {"formation", [](TeamData& d) { d.formation_id = 2; }},
      {"place", [](TeamData& d) { d.user_footballer_id_bench7 = OwnedFootballerInfo(); }},
      {"role", [](TeamData& d) { d.role_kicker_pk_num = 0; }},
      {"another kind of footballer", [](TeamData& d) { d.goalKeeper.nftType = 3; }},
      {"owner", [](TeamData& d) { d.m_isUser = false; }},
  };
  for (auto& [what, change] : changes) {
    TeamData changed = clone;
    change(changed);
    EXPECT_FALSE(TeamData::Equals(&deck, &changed)) << what;
  }
}

TEST_F(Decks, KnowWhatTheyAreUsedFor) {
  testing_support::SetUpTables({"game_constants"});
  struct Case {
    const char* type;
    int TeamData::*flag;
  };
  const Case cases[] = {{"DECK_TYPE_MAIN", &TeamData::main_deck_flag},
                        {"DECK_TYPE_GUILD_CUP", &TeamData::guild_cup_deck_flag},
                        {"DECK_TYPE_REGULATION_CUP", &TeamData::regulation_cup_deck_flag},
                        {"DECK_TYPE_SPARE_1", &TeamData::spare_deck_flag1},
                        {"DECK_TYPE_SPARE_3", &TeamData::spare_deck_flag3}};
  for (auto& [type, flag] : cases) {
    TeamData used;
    const int value = GameConstantDataManager::Get(type)->intValue;
    EXPECT_FALSE(used.CheckDeckType(value)) << type;
    used.*flag = 1;
    EXPECT_TRUE(used.CheckDeckType(value)) << type;
  }
  // With 2 the deck counts as a sub deck of the arena and not as its main one.
  deck.spare_deck_flag1 = 2;
  EXPECT_TRUE(deck.IsArenaMainOrSubDeck() && !deck.IsArenaMainDeck());
}

TEST_F(Decks, GiveRolesOnlyToPlacesOnThePitch) {
  // 1 and 10 move down by one, to 0 and 9, while 11 stays 11; unset, zero, negative and larger
  // numbers give -1.
  const std::pair<TeamData::Role, int> cases[] = {{{}, -1}, {-1, -1}, {0, -1}, {1, 0}, {10, 9}, {11, 11}, {12, -1},
                                                  {-7, -1}, {1ll << 32, -1}};
  for (auto& [number, position] : cases) EXPECT_EQ(TeamData::RolePosition(number), position) << number.value_or(-99);
}

TEST_F(Decks, LearnThePartnersIdsOfTheirFootballers) {
  OwnedFootballers squad;
  // Both have the same id and differ in kind, so a search by id alone could find either. Kind 3
  // passes on its partner id and kind 1 doesn't; one that is already known, "old", stays.
  for (int kind : {1, 3}) {
    auto footballer = std::make_shared<OwnedFootballerData>(9, 7, OwnedFootballerType::Pc, 101);
    footballer->nft_type = kind;
    footballer->zq_id = "new";
    squad.emplace(footballer->OwnedFootballerInfo(), footballer);
  }
  deck.user_footballer_id1 = {9, 3};
  deck.user_footballer_id2 = {9, 3, "old"};
  deck.user_footballer_id3 = {9, 1};
  deck.user_footballer_id_bench1 = {9, 3};
  deck.user_footballer_id_bench2 = {8, 3};
  deck.OverrideZqId(squad);
  EXPECT_EQ(deck.user_footballer_id1->UserFootballerZqId, "new");
  EXPECT_EQ(deck.user_footballer_id2->UserFootballerZqId, "old");
  EXPECT_EQ(deck.user_footballer_id3->UserFootballerZqId, "");
  EXPECT_EQ(deck.user_footballer_id_bench1->UserFootballerZqId, "new");
  EXPECT_EQ(deck.user_footballer_id_bench2->UserFootballerZqId, "");
}

}  // namespace
}  // namespace game
