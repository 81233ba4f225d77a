// Each test finds the game as it is when the program starts, also when many run in one process: all features joined, no
// tables, and the phone and the settings of a first start.
#include <gtest/gtest.h>

#include "engine/core/hook.h"
#include "engine/device/device.h"
#include "game/data/bundles/asset_packs.h"
#include "game/data/data_define.h"
#include "game/data/manager_base.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/start/joins/joins.h"

namespace game {

class FreshStart : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override {
    JoinFeatures();
    for (engine::AnyHook* hook : engine::AnyHook::All()) kept_.push_back(hook->Remember());
    kept_.push_back([store = AssetPacks::Present()] { AssetPacks::Present() = store; });
  }
  void OnTestEnd(const testing::TestInfo&) override {
    for (auto& put_back : kept_) put_back();
    for (IManagerBase* table : DataDefine::AllManager()) table->Clear();
    SaveDataManager::SetData({});
    GameStateManager::mUserData.ClearData();
    GameStateManager::IsOpeningEnd = false;
    engine::Device::Set({});
  }
  std::vector<std::function<void()>> kept_;
};
static const bool listens = (testing::UnitTest::GetInstance()->listeners().Append(new FreshStart), true);

}  // namespace game
