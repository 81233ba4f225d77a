#pragma once
// For tests of what is shown after a match or a training: the same footballer before and after.
#include "game/models/owned_footballer_data.h"
#include "game/session/game_state_manager.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct GrownFootballer : DialogTest {
  GrownFootballer() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    GameStateManager::mUserData.InitialData(std::make_shared<UserData>());
  }
  void TearDown() override {
    GameStateManager::mUserData.ClearData();
    GameStateManager::mOwnedFootballerData.ClearData();
    DialogTest::TearDown();
  }
  static std::shared_ptr<OwnedFootballerData> Footballer(int level, int experience) {
    auto made = std::make_shared<OwnedFootballerData>(7, 1, OwnedFootballerType::Pc, 12);
    made->level = level, made->level_experience = experience;
    made->SetupMyTeam(0);
    return made;
  }
};

}  // namespace game
