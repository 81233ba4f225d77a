#include "game/app/fresh_tables.h"

#include "game/app/ahead.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/net/start_requesters.h"

namespace game {

engine::Task<bool> FetchNewest(std::vector<std::string> tables) {
  if (tables.empty()) co_return true;
  auto newest = std::make_shared<GetMasterVersionsApiRequester>(tables);
  if (!co_await Ask(newest, true)) co_return false;
  auto& all = GameTotalDataManager::GetInstance();
  co_await all.Idle();   // others may be fetching, too
  if (!all.CheckUpdate(newest->mVersionsList)) co_return true;
  if (!co_await all.SetupAll(newest->mVersionsList, true)) co_return false;
  Newness::EndAll();
  if (!all.mIsDlAstMaster()) co_return true;
  ask::dialogs.tell(Say("MSG_COMMON_D_VER_UP_02"), [] { ask::session.go_to_title(); });
  co_return false;
}

}  // namespace game
