#include "game/ui/web/web_view_dialog.h"

#include <algorithm>
#include <array>

#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/app/alpha_animation.h"
#include "game/app/back_button.h"
#include "game/app/scene_changer.h"
#include "game/features.h"
#include "game/platform/sound.h"
#include "game/save/edition.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/web/web_view.h"
#include "game/ui/widgets/label.h"

namespace game {

COMPONENT(WebViewDialog, Dialog, e_closeButton, e_upperCloseButton, e_upperButton, e_secretaryWebView, e_webView,
          e_newsWebView, e_titleText, e_btnText, e_secretary, e_titlePouup, e_checkButton, e_checkObject, e_lowerRoom,
          OnButtonClickClose, OnButtonClickUp, OnBottomButtonClickClose, OnCheckButton)

// ---- what it shows

static void Show(const engine::Ref<engine::GameObject>& part, bool on) {
  if (part) part->SetActive(on);
}

void WebViewDialog::SetParam(const std::string& title, const std::string& button, ButtonType type, bool isSecretary,
                             bool isNews, bool isShowCheckBox) {
  if (e_titleText) e_titleText->SetText(title);
  if (e_btnText) e_btnText->SetText(button);
  SetButtonType(type);
  Show(e_checkButton, isShowCheckBox);
  m_webView = isNews ? e_newsWebView : isSecretary ? e_secretaryWebView : e_webView;
  for (auto& view : {e_newsWebView, e_secretaryWebView, e_webView}) view->object().SetActive(view == m_webView);
  Show(e_titlePouup, isNews);
  Show(e_secretary, m_webView == e_secretaryWebView);
  FitView();
}
void WebViewDialog::SetButtonType(ButtonType type) {
  mButtonType = type;
  UpdateButtonType();
}
void WebViewDialog::SetLowerButtonName(const std::string& text_key) {
  auto* label = e_closeButton ? e_closeButton->GetBelow<Label>() : nullptr;
  if (!label) return;
  label->textId = text_key;
  label->UpdateView();
}
void WebViewDialog::UpdateButtonType() {
  const ButtonType type = mButtonType;
  Show(e_closeButton, type == ButtonType::BottomCloseOnly || type == ButtonType::BothClose);
  Show(e_upperCloseButton, type == ButtonType::Close || type == ButtonType::UpClose || type == ButtonType::BothClose);
  Show(e_upperButton, type == ButtonType::UpClose);
  FitView();
}
// The views hang from their upper edges.
void WebViewDialog::FitView() {
  if (!m_webView) return;
  const auto is_shown = [](const engine::Ref<engine::GameObject>& part) { return part && part->active_self(); };
  const bool is_free = !is_shown(e_closeButton) && !is_shown(e_checkButton);
  if (is_free == has_lower_room_) return;
  has_lower_room_ = is_free;
  const engine::Vec2 size = m_webView->object().placement().size;
  m_webView->object().SetSize({size.x, size.y + (is_free ? e_lowerRoom : -e_lowerRoom)});
}
void WebViewDialog::Open(const std::string& url) {
  m_url = url;
  object().SetActive(true);
}
bool WebViewDialog::IsOpen() const { return m_webView && m_webView->object().active(); }
void WebViewDialog::Close(bool visibility) {
  if (m_webView) m_webView->SetVisibility(visibility);
  object().SetActive(false);
}

// ---- its life

void WebViewDialog::OnStart() {
  Dialog::OnStart();
  m_Anim = Get<engine::Animator>();
  m_AnimCtrl = Get<AnimationControler>();
  if (m_AnimCtrl) m_AnimCtrl->m_IsFinish = false;
  object().name = "WebViewDialog";
  object().SetPosition({0, 0, object().placement().position.z});
  state = Status::In;
  if (m_Anim) m_Anim->SetTrigger("In");
  Show(e_checkObject, false);
  if (!m_webView) return;
  m_webView->on_link = {this, [this](const std::string& link) { TriggerOpenURL(link); }};
  m_webView->SetVisibility(true);
  m_webView->LoadURL(m_url);
  is_watching_ = true;
  DialogManager::Instance().SetLoadingCircleActive(true);
}
void WebViewDialog::OnDestroy() {
  EndWatch();
  Dialog::OnDestroy();
}

void WebViewDialog::WatchProgress() {
  static constexpr int kEnough = 70;   // percent
  if (is_watching_ && m_webView->Progress() > kEnough) EndWatch();
}
void WebViewDialog::EndWatch() {
  if (!std::exchange(is_watching_, false) || !DialogManager::IsExistInstance()) return;
  auto& dialogs = DialogManager::Instance();
  if (!dialogs.object().destroyed()) dialogs.SetObjectMarkNetworkAccessActive(dialogs.IsNetworkAccess());
}

void WebViewDialog::OnFrame() {
  if (!IsOpen()) return;
  WatchProgress();
  const bool has_moved = !m_AnimCtrl || m_AnimCtrl->m_IsFinish;
  switch (state) {
    case Status::None: return;
    case Status::In:
      if (has_moved) state = Status::Normal;
      return;
    case Status::Normal:
      if (mButtonType == ButtonType::Close || mButtonType == ButtonType::UpClose)
        BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickClose(); });
      return;
    case Status::Out:
      if (has_moved) Finish(mResult);
  }
}

void WebViewDialog::SetResult(Result result) {
  if (m_AnimCtrl) m_AnimCtrl->m_IsFinish = false;
  mResult = static_cast<int>(result);
  state = Status::Out;
  if (m_Anim) m_Anim->SetTrigger("Out");
  m_resultSubject.Emit(mResult);
}
void WebViewDialog::Finish(int result) {
  auto& hidden = SaveDataManager::Data().mHideNewsIdList;
  if (e_checkObject && e_checkObject->active_self() && std::ranges::find(hidden, m_webViewUrlDataId) == hidden.end()) {
    hidden.push_back(m_webViewUrlDataId);
    SaveDataManager::Save();
  }
  Dialog::Finish(result);
}

// ---- buttons

void WebViewDialog::OnButtonClickClose() {
  Sound::PlayCancelSE();
  SetResult(Result::Close);
}
void WebViewDialog::OnButtonClickUp() {
  Sound::PlayDecideSE();
  SetResult(Result::Up);
}
void WebViewDialog::OnBottomButtonClickClose() {
  Sound::PlayCancelSE();
  SetResult(Result::BottomClose);
}
void WebViewDialog::CloseSceneChangeFromScheme() {
  Sound::PlayDecideSE();
  SetResult(Result::CloseSceneChange);
}
void WebViewDialog::OnCheckButton() {
  Sound::PlayDecideSE();
  e_checkObject->SetActive(!e_checkObject->active_self());
}

// ---- links into the game

namespace {

struct SchemeInfo {
  int m_Id;
  std::string_view m_Scheme;
  SceneName m_Scene;
};
constexpr SchemeInfo SCHEME[]{{0, "career", SceneName::CAREER},
                              {1, "cup", SceneName::CUP},
                              {4, "daily_training", SceneName::DAILY_TRAINING},
                              {5, "training", SceneName::TOP},
                              {6, "achievement", SceneName::TOP}};
// By m_Id: whether the home screen is to open the training, or the achievements.
constexpr std::array<std::array<bool, 2>, 7> SCHEME_SET_FLAG{{{}, {}, {}, {}, {}, {true, false}, {false, true}}};

}  // namespace

void WebViewDialog::TriggerOpenURL(const std::string& host) {
  if (state == Status::Out) return;   // the page stays while its window fades
  const std::string prefix = *GetStringValue(Network::APP_URL_SCHEME::QUILL) + "://";
  std::string word = host;
  for (size_t at; (at = word.find(prefix)) != word.npos;) word.erase(at, prefix.size());
  checkSchemeNormal(word);
}
// As the menu's buttons do, with their locks.
static void GoTo(SceneName scene) {
  if (scene == SceneName::CAREER && ask::menu.press_career) ask::menu.press_career();
  else if (scene == SceneName::DAILY_TRAINING && ask::menu.press_daily_training) ask::menu.press_daily_training();
  else MenuCommon::Instance().SceneChange(scene);
}
void WebViewDialog::checkSchemeNormal(std::string_view word) {
  const auto* scheme = std::ranges::find(SCHEME, word, &SchemeInfo::m_Scheme);
  if (scheme == std::end(SCHEME)) return;
  auto& changer = SceneChanger::Instance();
  if (changer.GetNowScene() == SceneName::TITLE) return CloseSceneChangeFromScheme();   // nobody is in the game yet
  if (changer.GetNowScene() != scheme->m_Scene && scheme->m_Scene != SceneName::CUP) GoTo(scheme->m_Scene);
  const auto [training, achievement] = SCHEME_SET_FLAG[scheme->m_Id];
  if (training || achievement) ask::home.open(training, achievement);
  CloseSceneChangeFromScheme();
}

}  // namespace game
