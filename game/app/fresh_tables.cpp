#include "game/app/fresh_tables.h"

#include "game/app/scene_changer.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/net/start_requesters.h"
#include "game/render/fader.h"

namespace game {

engine::Task<bool> FetchNewest(std::vector<std::string> tables) {
  if (tables.empty()) co_return true;
  auto newest = std::make_shared<GetMasterVersionsApiRequester>(tables);
  if (!co_await Ask(newest, true)) co_return false;
  auto& all = GameTotalDataManager::GetInstance();
  co_await all.Idle();   // others may be fetching, too
  if (!all.CheckUpdate(newest->mVersionsList)) co_return true;
  if (!co_await all.SetupAll(newest->mVersionsList, true)) co_return false;
  if (!all.mIsDlAstMaster()) co_return true;
  ask::dialogs.tell(Say("MSG_COMMON_D_VER_UP_02"), [] { ask::session.go_to_title(); });
  co_return false;
}

engine::Task<> StayHere() {
  auto& fader = Fader::Instance();
  co_await engine::Until([&fader] { return !fader.IsFade(); });
  if (fader.GetState() == Fader::State::FADE_OUT_END && !SceneChanger::Instance().IsSceneChanging())
    fader.FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, false);
}
engine::Task<bool> FetchNewestWhileFading(std::vector<std::string> tables) {
  const engine::Task<bool> fetching = FetchNewest(std::move(tables));
  if (fetching.running()) Fader::Instance().FadeStart(Fader::Type::FADE_OUT, Fader::DEFAULT_FADE_TIME, false);
  co_await engine::Until([fetching] { return !fetching.running() || ask::dialogs.is_open(); });
  if (fetching.running()) StayHere();
  const bool is_fresh = co_await fetching;
  if (!is_fresh) StayHere();
  co_return is_fresh;
}

}  // namespace game
