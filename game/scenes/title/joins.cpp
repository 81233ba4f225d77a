// What the session asks of the title.
#include "game/app/session/game_state_manager.h"
#include "game/app/session/session_features.h"
#include "game/data/bundles/async_asset_bundle_download.h"
#include "game/data/table_screens.h"
#include "game/scenes/title/title_features.h"
#include "game/scenes/title/title_scene.h"

namespace game {

static_assert(static_cast<int>(TitleState::TITLE) == static_cast<int>(TitleScene::State::TITLE));
static_assert(static_cast<int>(TitleState::CHANGE_LANGUAGE) == static_cast<int>(TitleScene::State::CHANGE_LANGUAGE));

static void ResetTitle(TitleState state, bool delete_caches) {
  if (auto title = GameStateManager::mTitleScene)
    title->Get<TitleScene>()->ResetState(static_cast<TitleScene::State>(state), delete_caches);
}
static void DownloadMeanwhile() {   // what the title has left for later
  if (AsyncAssetBundleDownload::IsExistInstance())
    AsyncAssetBundleDownload::Instance().DLStart(AsyncAssetBundleDownload::Stage::COMPLETE);
}
static const bool joined = [] {
  SessionFeatures::is_opening_end = [] { return TitleScene::IsOpeningEnd; };
  SessionFeatures::reset_title = ResetTitle;
  SessionFeatures::release_bundle = AssetBundleLoader::UnLoadCurrentAssetBundle;
  SessionFeatures::download_for_tutorial = DownloadMeanwhile;
  TableScreens::Present().report = [](TablePhase phase) {
    TitleFeatures::report(phase == TablePhase::PreDownload ? "PreDownload" : "PostDownload");
  };
  return true;
}();

}  // namespace game
