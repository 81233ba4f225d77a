#include "game/scenes/top/banner_link.h"

#include <algorithm>

#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/data/tables/web_tables.h"
#include "game/features.h"
#include "game/scenes/top/one_day_way.h"
#include "game/session/unlock_content_stage.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/web/browser.h"

namespace game {

static void Tell(const char* key) {
  DialogManager::Instance().CallAppliDialogBase(Say(key), BaseDialog::ButtonType::Ok, {},
                                                {.vertical = engine::VerticalAlign::Top});
}

// ---- screens

static bool IsOfMenu(SceneName scene) {
  return scene == SceneName::PVP_1DAY || (Has(scene, scene_traits::MenuPoses) && scene != SceneName::RETURN_TO_TITLE);
}
static void GoTo(SceneName scene) {
  switch (scene) {
    case SceneName::CUP: return;   // cups are entered by their own way
    case SceneName::CAREER: return ask::menu.press_career();
    case SceneName::PVP_1DAY: return (void)OneDayWay::Enter();
    case SceneName::DAILY_TRAINING: return ask::menu.press_daily_training();
    default: SceneChanger::Instance().SceneChange(scene, true);
  }
}
static void EnterScene(const TopBannerData& banner) {
  const auto found = std::ranges::find(SCENE_NAME_TBL, banner.link);
  const auto scene = static_cast<SceneName>(found - SCENE_NAME_TBL.begin());
  if (found == SCENE_NAME_TBL.end() || !IsOfMenu(scene)) return;
  using Stages = UnlockContentStageManager;
  if (Stages::IsLocked(static_cast<Stages::UnlockStage>(banner.unlock_content_id))) return Tell("MSG_TOP_BANNER_D_LOCKED");
  GoTo(scene);
}

// ---- pages

static constexpr std::string_view EXTERNAL_URL_SCHEME = "external://";
static void OpenOutside(std::string address) {
  for (size_t at; (at = address.find(EXTERNAL_URL_SCHEME)) != address.npos;) address.erase(at, EXTERNAL_URL_SCHEME.size());
  OpenInBrowser(address);   // which opens nothing but pages
}
static void OpenPage(const std::string& link) {
  WebViewUrlData page;
  page.url = link;
  DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::Close,
                                              Say("MSG_WEBNEWS_T_TITLE_TOP"), "", page.GetURL(), false,
                                              {}, true);
}

void FollowLink(const TopBannerData& banner) {
  const std::string& link = banner.link;
  if (!GameTime::IsBeforeTime(banner.time_zone_type, banner.end_at)) return Tell("MSG_TOP_ERROR_BANNER");
  if (link.starts_with(EXTERNAL_URL_SCHEME)) return OpenOutside(link);
  if (link.starts_with("https://") || link.starts_with("<url>")) return OpenPage(link);
  EnterScene(banner);
}

}  // namespace game
