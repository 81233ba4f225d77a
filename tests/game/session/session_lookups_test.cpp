// Questions about a club with three decks and a bag.
#include "game/session/game_state_manager.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "game/data/tables/item_tables.h"
#include "game/features.h"
#include "game/models/cup_info.h"
#include "game/net/owned_footballer.h"
#include "game/save/save_data.h"
#include "proto/footballer.pb.h"
#include "tests/support/real_tables.h"

namespace game {

using Game = GameStateManager;

struct SessionLookup : testing::Test {
  engine::TemporaryFolder device;
  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    testing_support::SetUpTables({"game_constants", "pc_footballers", "footballer_levels", "rarities", "limit_breaks",
                                  "assistants", "assistant_texts", "region_groups", "items"});
    SaveDataManager::SetData({});
    std::vector<TeamData> decks(3);
    for (int i = 0; i < 3; ++i) decks[i].deck_num = i + 1;
    decks[1].main_deck_flag = decks[2].guild_cup_deck_flag = 1;
    Game::UpdateTeamData(decks);
    Game::mUserData.InitialData(std::make_shared<UserData>());
  }
};

TEST_F(SessionLookup, FindsTheDeckForEachCup) {
  SaveData& save = SaveDataManager::Data();
  EXPECT_EQ(Game::GetCurrentMainDeckNum(), 2);
  EXPECT_EQ(Game::GetCurrentUnionMainDeckNum(), 3);
  EXPECT_EQ(Game::GetCurrentArenaMainDeckNum(), 1) << "none is meant for it";
  save.m_Challenge_cup_main_deck_num = 9;
  EXPECT_EQ(Game::GetChallengeCupDeckNum(), 2) << "there is no ninth deck";
  save.m_Challenge_cup_main_deck_num = 3;
  EXPECT_EQ(Game::GetChallengeCupDeckNum(), 3);
  save.m_Regist_deck_num_cup_schedule_id = 40;
  save.m_Cup_main_deck_num = 1;
  EXPECT_EQ(Game::GetCupDeckNum(40), 1);
  EXPECT_EQ(Game::GetCupDeckNum(41), 2);

  TeamData changed;
  changed.deck_num = 1;
  changed.main_deck_flag = 1;
  Game::UpdateUserDeckFlag({changed});
  EXPECT_EQ(Game::GetCurrentMainDeckNum(), 1);
  Game::mTeamData.ClearData();
  EXPECT_EQ(Game::GetCurrentMainDeckNum(), 1);
}

TEST_F(SessionLookup, ReplacesAFootballerOnlyByHimself) {
  auto keeper = std::make_shared<OwnedFootballerData>(5, 7, OwnedFootballerType::Pc, 101);
  keeper->level = 30;
  keeper->ability_saving = 4;
  Game::OwnedFootballerDataReSetup({{keeper->OwnedFootballerInfo(), keeper}});
  OwnedFootballerData trained = *keeper;
  trained.level = 31;
  ASSERT_TRUE(Game::OverwriteOwnedFootballerData(trained));
  EXPECT_EQ(Game::SearchOwnedFootballerData(OwnedFootballerType::Pc, {5})->level, 31);
  EXPECT_FALSE(Game::SearchOwnedFootballerData(OwnedFootballerType::Npc, {5}));
  trained.footballer_id = 102;
  EXPECT_FALSE(Game::OverwriteOwnedFootballerData(trained));
  EXPECT_EQ(Game::SearchOwnedFootballerData(OwnedFootballerType::Pc, {5})->footballer_id, 101);
}

TEST_F(SessionLookup, NamesAFootballerToTheServerWithHisAbilities) {
  const auto row = PcFootballerDataManager::AllData()[0];
  auto captain = std::make_shared<OwnedFootballerData>(5, 7, OwnedFootballerType::Pc, row.id);
  captain->level = 10;
  captain->ability_stamina = 3;   // allocated points
  captain->AfterSetup();
  Game::OwnedFootballerDataReSetup({{captain->OwnedFootballerInfo(), captain}});
  auto message = GetGrpcUserFootballer({5});
  ASSERT_TRUE(message);
  EXPECT_EQ(message->id(), 5);
  EXPECT_EQ(message->level(), 10);
  EXPECT_GT(captain->AbilityStamina(), row.ability_stamina) << "he has grown";
  EXPECT_EQ(message->ability_stamina(), captain->AbilityStamina());
  EXPECT_FALSE(GetGrpcUserFootballer({6}));
}

TEST_F(SessionLookup, NeverKeepsAnEmptyStack) {
  Game::IncItemStack(7, 3);
  EXPECT_EQ(Game::HaveItemStack(7), 0) << "the server has not told what there is";
  Game::mItemStack.InitialData(std::make_shared<ItemStacks>(ItemStacks{{8, {8, 11, 1}}, {9, {9, 4, 2}}}));
  Game::IncItemStack(7, 3);
  Game::DecItemStack(7, 1);
  EXPECT_EQ(Game::HaveItemStack(7), 2);
  Game::DecItemStack(7, 5);
  Game::IncItemStack(2001, 1);
  EXPECT_EQ(Game::mItemStack.mValue()->at(2001).category, int(ItemDataManager::Get(2001)->category));
  Game::DecItemStack(2001, 1);
  Game::DecItemStack(6, 1);
  EXPECT_EQ(Game::mItemStack.mValue()->size(), 2u);
  EXPECT_EQ(Game::GetHaveCategoryItemStack(ItemCategoryId::SKILL_BALL).at(0).item_id, 8);
  EXPECT_TRUE(Game::GetHaveCategoryItemStack(99).empty());
}

TEST_F(SessionLookup, TakesTheStacksOfRepliesOver) {
  Game::mItemStack.ClearData();
  int told = 0;
  engine::Subscriptions hearing;
  Game::mItemStack.mOnSetup().Subscribe(hearing, [&](auto&) { ++told; });
  Game::mItemStack.UpdateData({{8, 11, 1}, {9, 4, 0}, {10, 4, 2}});
  EXPECT_EQ(told, 1);
  Game::mItemStack.UpdateData({{8, 11, 0}, {7, 4, -1}, {12, 11, 5}});
  EXPECT_EQ(Game::HaveItemStack(8) + Game::HaveItemStack(9) + Game::HaveItemStack(7), 0);
  EXPECT_EQ(Game::mItemStack.mValue()->size(), 2u);
  Game::mItemStack.Refresh({}, ItemCategoryId::EXP_UP_TICKET);
  EXPECT_EQ(Game::HaveItemStack(10), 0);
  EXPECT_EQ(Game::HaveItemStack(12), 5) << "of another category";
  EXPECT_EQ(told, 1);
  Game::mItemStack.Refresh({{9, 4, 3}});
  EXPECT_EQ(Game::HaveItemStack(12), 0);
  EXPECT_EQ(Game::HaveItemStack(9), 3);
  EXPECT_EQ(told, 2);
}

TEST_F(SessionLookup, KnowsWhatAClubCanHold) {
  UserData& club = *Game::mUserData.mValue();
  club.game_point = 999'999'990;
  EXPECT_FALSE(Game::IsOverMoney(9));
  EXPECT_TRUE(Game::IsOverMoney(2'000'000'000));
  EXPECT_FALSE(Game::IsMoneyMax());
  club.medal = 999'999;
  EXPECT_TRUE(Game::IsMedalMax());
}

TEST_F(SessionLookup, LetsTheAssistantSpeak) {
  const std::string key = "MSG_USER_REGISTRATION_GUIDE";
  const std::string said = Game::GetAssistantMessage(key);
  EXPECT_NE(said, key);
  EXPECT_NE(said.find('\n'), said.npos);
  ask::assistant.chosen = [] { return 8002; };
  EXPECT_NE(Game::GetAssistantMessage(key), key);
  EXPECT_EQ(Game::GetAssistantMessage("MSG_NOBODY_SAYS_THIS"), "MSG_NOBODY_SAYS_THIS");
  ask::assistant.chosen = [] { return -1; };
}

TEST_F(SessionLookup, RemembersEnteredCups) {
  Game::SetEntryCupData(std::vector<EntryCup>{{.cup_type = 1, .target_schedule_value = 40}});
  ASSERT_EQ(Game::GetEntryCupData().size(), 1u);
  EXPECT_TRUE(Game::GetEntryCupData()[0].is_login_api);
  Game::SetCurrentCupData({.current_cups = {{.cup_type = 2}}, .cup_schedule_ids = {41}});
  EXPECT_EQ(Game::GetEntryCupData()[0].cup_type, 2);
  EXPECT_EQ(Game::mCurrentCupData.mPossibilityCup.cup_schedule_ids, std::vector{41});
  Game::SetRegionGroup(1);
  EXPECT_EQ(Game::mUserRegionGroup, (std::vector{1, 15}));
}

}  // namespace game
