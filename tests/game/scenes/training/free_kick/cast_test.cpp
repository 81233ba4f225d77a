#include "game/scenes/training/free_kick/cast.h"

#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/pc_footballer_data.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/session/game_state_manager.h"
#include "game/session/training_choice.h"
#include "game/team/game_random.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct TrainingCast : DialogTest {
  const std::function<double()> clock = GameTime::device_clock;
  ~TrainingCast() { GameTime::device_clock = clock; }
};

TEST_F(TrainingCast, OfGuestsIsTwoDifferentOnes) {
  testing_support::SetUpTables();
  GameTime::device_clock = [now = *ParseDateTime("2026-11-10 12:00:00")] { return now; };   // visitors are here
  GameRandom random(1);
  for (int i = 0; i < 20; ++i) {
    engine::GameObject &one = engine::GameObject::Make("One"), &other = engine::GameObject::Make("Other");
    const std::string name = FreeKick::Cast::MakeKicker(one, random).object().name;
    EXPECT_NE(name, FreeKick::Cast::MakeHelper(other, random).object().name);
    EXPECT_NE(name, "DummyPlayer");
    one.Destroy(), other.Destroy();
    player->Run();
  }
}

TEST_F(TrainingCast, HasAnotherKeeperForOneWhoTrainsHimself) {
  testing_support::SetUpTables();
  std::map<OwnedFootballerInfo, std::shared_ptr<OwnedFootballerData>> club;
  for (const PcFootballerData& row : PcFootballerDataManager::AllData()) {
    if (row.position_id != FootballerPositionType::GK || club.size() == 2) continue;
    auto keeper = std::make_shared<OwnedFootballerData>(int(club.size()) + 1, 1, OwnedFootballerType::Pc, row.id);
    keeper->SetupMyTeam(0);
    club[keeper->OwnedFootballerInfo()] = keeper;
  }
  GameStateManager::mOwnedFootballerData.InitialData(club);
  for (auto& [who, trained] : club) {
    TrainingChoice::sSelectPlayerInfo = who;
    GameRandom random(1);
    for (auto* keeper : FreeKick::Cast::MakeKeepers(engine::GameObject::Make("Goal"), 3, random))
      EXPECT_NE(keeper->mInfomation().GetPersonAvatarInfomation(), trained->commonData->GetPersonAvatarInfomation());
  }
  TrainingChoice::Forget();
  GameStateManager::mOwnedFootballerData.ClearData();
}

}  // namespace game
