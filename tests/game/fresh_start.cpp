// Each test finds the game as it is when the program starts, also when many run in one process: what its rooms ask of
// each other, no tables, and the phone and the settings of a first start.
#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "game/data/bundles/asset_packs.h"
#include "game/data/bundles/bundle_surroundings.h"
#include "game/data/data_define.h"
#include "game/data/manager_base.h"
#include "game/data/table_screens.h"
#include "game/data/tables/web_tables.h"
#include "game/net/surroundings.h"
#include "game/save/save_data.h"

namespace game {

class FreshStart : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override {
    Keep(TableScreens::Present());
    Keep(BundleSurroundings::Present());
    Keep(AssetPacks::Present());
    Keep(Surroundings::Instance());
    Keep(PageValues::present);
  }
  void OnTestEnd(const testing::TestInfo&) override {
    for (auto& put_back : kept_) put_back();
    for (IManagerBase* table : DataDefine::AllManager()) table->Clear();
    SaveDataManager::SetData({});
    engine::Device::Set({});
  }
  template <class T> void Keep(T& state) {
    kept_.push_back([&state, at_start = state] { state = at_start; });
  }
  std::vector<std::function<void()>> kept_;
};
static const bool listens = (testing::UnitTest::GetInstance()->listeners().Append(new FreshStart), true);

}  // namespace game
