#include "game/app/fresh_tables.h"

#include "game/app/ahead.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/net/start_requesters.h"

namespace game {

engine::Task<bool> FetchNewest(std::vector<std::string> tables) {
  co_return co_await FetchNewer(std::move(tables)) != Fetched::FAILED;
}
engine::Task<Fetched> FetchNewer(std::vector<std::string> tables) {
  if (tables.empty()) co_return Fetched::NOTHING;
  auto newest = std::make_shared<GetMasterVersionsApiRequester>(tables);
  if (!co_await Ask(newest, true)) co_return Fetched::FAILED;
  auto& all = GameTotalDataManager::GetInstance();
  co_await all.Idle();   // others may be fetching, too
  if (!all.CheckUpdate(newest->mVersionsList)) co_return Fetched::NOTHING;
  if (!co_await all.SetupAll(newest->mVersionsList, true)) co_return Fetched::FAILED;
  Newness::EndAll();
  if (!all.mIsDlAstMaster()) co_return Fetched::SOMETHING;
  ask::dialogs.tell(Say("MSG_COMMON_D_VER_UP_02"), [] { ask::session.go_to_title(); });
  co_return Fetched::FAILED;
}

}  // namespace game
