#include "game/data/bundles/async_asset_bundle_download.h"
#include "game/features.h"
#include "game/save/edition.h"
#include "game/scenes/title/deep_links.h"
#include "game/scenes/title/title_scene.h"
#include "game/session/game_state_manager.h"

namespace game {

static_assert(static_cast<int>(TitleState::TITLE) == static_cast<int>(TitleScene::State::TITLE));
static_assert(static_cast<int>(TitleState::CHANGE_LANGUAGE) == static_cast<int>(TitleScene::State::CHANGE_LANGUAGE));

static void Reset(TitleState state, bool delete_caches) {
  if (auto title = GameStateManager::mTitleScene)
    title->Get<TitleScene>()->ResetState(static_cast<TitleScene::State>(state), delete_caches);
}
static void DownloadTheRest() {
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

void JoinTitle() {
  ask::title.boot_param = BootParam;
  ask::title.reset = Reset;
  ask::title.download_the_rest = DownloadTheRest;
}

}  // namespace game
