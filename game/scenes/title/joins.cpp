// What the session asks of the title.
#include "game/app/session/game_state_manager.h"
#include "game/app/session/session_features.h"
#include "game/data/bundles/async_asset_bundle_download.h"
#include "game/data/table_screens.h"
#include "game/net/surroundings.h"
#include "game/save/edition.h"
#include "game/scenes/title/deep_links.h"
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
// Of the link that started the game, if it is one of ours.
static std::optional<std::string> BootParam() {
  if (UrlSchemeReceiver::Scheme() != GetStringValue(Network::APP_URL_SCHEME::QUILL)) return {};
  const Link link = Link::Read(UrlSchemeReceiver::Url());
  auto found = link.values.find("param");
  return found == link.values.end() ? std::nullopt : std::optional(found->second);
}
static const bool joined = [] {
  Surroundings::Instance().GetBootParam = BootParam;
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
