#include "game/ui/dialogs/dialog_manager.h"

#include <climits>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/touch.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/net/legacy/result_sound.h"
#include "game/platform/singleton.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/ui/dialogs/secretary_manager.h"
#include "game/ui/dialogs/warning_dialog.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/loading/now_loading_image.h"

namespace game {

using CallType = DialogCallType;
using engine::GameObject;

COMPONENT(DialogManager, engine::Component, objectScreenMaskBack, objectScreenMaskBack2, objectScreenMaskSystem,
          objectScreenMaskAppli, objectScreenMaskDisable, objectScreenMaskSecretary, objectScreenMaskError,
          objectScreenMaskBetween, objectScreenMaskLeaving, objectMarkNetworkAccess)

static constexpr std::array<std::string_view, 7> CANVAS_NAME_TABLE{
    "CanvasDialog", "CanvasError", "CanvasBackDialog", "CanvasSecretary", "CanvasSkillDialog", "CanvasTutorialSkip",
    "CanvasBack2Dialog"};

// ---- the manager

DialogManager& DialogManager::Instance() {
  if (!m_instance) engine::Create("Common/GUI/DialogManager", &CommonObject::Instance().object());
  return *m_instance;
}
void DialogManager::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  UpdateModal();
  UpdateNetworkAccess();
}
void DialogManager::OnFrame() {
  HoldDark();
  mIsThisFrameInExistedSecretary = IsExist(CallType::Secretary);
  if (!mIsThisFrameInExistedSecretary) m_isClearSecretary = false;
  else if (IsTouchBegan() && !IsExistErrorDialog()) CloseSecretary();   // that one is touched first
}
GameObject& DialogManager::GetCanvas(DialogCanvas canvas) const {
  return *object().Find(CANVAS_NAME_TABLE.at(static_cast<int>(canvas)));
}

// ---- slots

void DialogManager::RequireFree(CallType type) const {
  if (IsExist(type))
    throw std::logic_error("DialogManager#StartDialog exist type=" + std::string(engine::EnumName(type)));
}

void DialogManager::StartDialog(CallType type, Dialog& dialog, Dialog::Callback callback) {
  if (IsExist(type)) dialog.object().Destroy();
  RequireFree(type);
  Toasts::Leave();   // it would lie over the title
  engine::Vec3 position = dialog.object().placement().position;
  dialog.object().SetPosition(engine::Vec3(position.xy(), type == CallType::Secretary ? position.z : 0) + ForceOffset);
  dialog.SetCallType(type);
  Fill(type, dialog, std::move(callback));
  dialog.SetCallback([](Dialog& reporting, int result) { Instance().CallbackDialog(reporting, result); });
  dialog.Enter();
}
void DialogManager::Fill(CallType type, Dialog& dialog, Dialog::Callback callback) {
  objectDialog[static_cast<int>(type)] = &dialog.object();
  callbackDialog[static_cast<int>(type)] = std::move(callback);
  AddModal();
}
void DialogManager::Empty(CallType type) {
  auto forgotten = std::exchange(callbackDialog[static_cast<int>(type)], nullptr);   // may itself open the next one
  objectDialog[static_cast<int>(type)] = nullptr;
  if (countModal > 0) SubModal();
}

// The slot is free before the caller hears of it, so that the next dialog can be of the same kind.
void DialogManager::CallbackDialog(Dialog& dialog, int result) {
  CallType type = dialog.call_type();
  if (!(objectDialog[static_cast<int>(type)] == engine::Ref(&dialog.object()))) return;   // closed by others meanwhile
  bool closes = dialog.GetClose();
  Dialog::Callback callback = callbackDialog[static_cast<int>(type)];
  if (closes) Empty(type);
  engine::Ref<Dialog> reporting(&dialog);
  try {
    callback(dialog, result);
  } catch (const std::exception& e) {
    engine::LogError("callback of the dialog " + std::string(engine::EnumName(type)), e.what());
  }
  if (!reporting || closes == reporting->GetClose()) return;
  if (closes) PutBack(dialog, std::move(callback));
  else if (objectDialog[static_cast<int>(type)] == engine::Ref(&dialog.object())) Empty(type);
}
// The caller wants to keep a dialog that was about to go.
void DialogManager::PutBack(Dialog& dialog, Dialog::Callback callback) {
  if (IsExist(dialog.call_type())) return dialog.SetClose(true);
  Fill(dialog.call_type(), dialog, std::move(callback));
}

void DialogManager::DestroyDialog(CallType type) {
  if (!IsExist(type)) return;
  BackButtonManager::Instance().DeleteList(objectDialog[static_cast<int>(type)].Get());
  objectDialog[static_cast<int>(type)]->Destroy();
  Empty(type);
}
void DialogManager::Forget(Dialog& dialog) {
  int slot = static_cast<int>(dialog.call_type());
  if (object().destroyed() || !(objectDialog[slot] == engine::Ref(&dialog.object()))) return;
  Empty(dialog.call_type());
}
void DialogManager::AllClose() {
  for (int i = 0; i < kKinds; ++i) DestroyDialog(static_cast<CallType>(i));
}

// ---- masks

namespace {
enum class Behind { Nothing, Back, Back2, System, Appli, Secretary, Error };
}

static Behind MaskOf(CallType type, bool is_selection_raised) {
  switch (type) {
    case CallType::Error:
    case CallType::Warning: return Behind::Error;
    case CallType::Secretary: return Behind::Secretary;
    case CallType::SpecialBonus: return Behind::Back2;
    case CallType::SelectWindow: return is_selection_raised ? Behind::Appli : Behind::Back;
    case CallType::ItemList:
    case CallType::ShopList:
    case CallType::News:
    case CallType::Division:
    case CallType::YoungProtect:
    case CallType::Search:
    case CallType::SimpleTutorial:
    case CallType::UnionInfoWindow:
    case CallType::ArenaRankingDetail:
    case CallType::Notices: return Behind::Back;
    case CallType::System:
    case CallType::Appli:
    case CallType::Base:
    case CallType::Award:
    case CallType::WebView:
    case CallType::Level:
    case CallType::MissionAward:
    case CallType::ItemBuy:
    case CallType::TrainingResult:
    case CallType::QzrCoinBuy:
    case CallType::Chat: return Behind::Appli;
    case CallType::AchievementList:
    case CallType::GrpcInitLogin:
    case CallType::NewsList:
    case CallType::Kind: return Behind::Nothing;
    default: return Behind::System;
  }
}

void DialogManager::UpdateModal() {
  std::array<bool, 7> needed{};
  for (int i = 0; i < kKinds; ++i) {
    auto type = static_cast<CallType>(i);
    if (IsExist(type)) needed[static_cast<int>(MaskOf(type, m_isPriorityUp))] = true;
  }
  auto show = [&](GameObject& mask, Behind group) { mask.SetActive(needed[static_cast<int>(group)]); };
  show(*objectScreenMaskBack, Behind::Back);
  show(*objectScreenMaskBack2, Behind::Back2);
  show(*objectScreenMaskSystem, Behind::System);
  show(*objectScreenMaskAppli, Behind::Appli);
  show(*objectScreenMaskSecretary, Behind::Secretary);
  show(*objectScreenMaskError, Behind::Error);
  if (m_isClearSecretary) needed[static_cast<int>(Behind::Secretary)] = false;
  const bool is_dark = std::find(needed.begin() + 1, needed.end(), true) != needed.end();   // needed[0]: Behind::Nothing
  if (is_dark != std::exchange(is_dark_, is_dark)) objectScreenMaskLeaving->SetActive(!is_dark);
  objectScreenMaskSecretary->Get<engine::Image>()->SetAlpha(m_isClearSecretary ? 0 : 1);
  PartDialogs();
  objectScreenMaskDisable->SetActive(IsScreenBlocked());
  if (IsNetworkAccess()) UpdateNetworkAccess();
}

// The screen that an answer leads away from doesn't brighten once more: the dark behind the dialog stays while the server is
// asked and while the cover comes.
void DialogManager::HoldDark() {
  GameObject& mask = *objectScreenMaskLeaving;
  if (!mask.active_self() || !Fader::IsInstance()) return;
  const auto cover = Fader::Instance().GetState();
  auto& leaving = *mask.Get<engine::Animator>();
  if (cover == Fader::State::FADE_OUT_END) mask.SetActive(false);
  else if ((IsScreenBlocked() || cover == Fader::State::FADE_OUT) && !leaving.finished()) leaving.Play("Out");
}

// Dialogs of one canvas share the mask behind it: another one keeps fingers from those under the front one.
void DialogManager::PartDialogs() {
  GameObject* front = FrontDialog();
  const bool has_others = front && front->IsBelow(object()) && std::ranges::any_of(objectDialog, [&](auto& other) {
    return other && other.Get() != front && other->parent() == front->parent();
  });
  objectScreenMaskBetween->SetActive(has_others);
  if (!has_others) return;
  objectScreenMaskBetween->SetParent(front->parent(), engine::Keep::Local);
  objectScreenMaskBetween->SetSiblingIndex(INT_MAX);
  objectScreenMaskBetween->SetSiblingIndex(front->SiblingIndex());
}
GameObject* DialogManager::FrontDialog() const {
  auto place = [](const GameObject& dialog) {
    auto* canvas = engine::Canvas::Of(dialog);
    return std::pair(canvas ? canvas->order : 0, dialog.SiblingIndex());
  };
  GameObject* front = nullptr;
  for (auto& dialog : objectDialog)
    if (dialog && (!front || place(*dialog) > place(*front))) front = dialog.Get();
  return front;
}
// One that its button will close: a message that has been answered and stays is no longer asking.
bool DialogManager::IsMessageInFront() const {
  const GameObject* front = FrontDialog();
  const auto* dialog = front ? front->Get<Dialog>() : nullptr;
  if (!dialog) return false;
  const CallType type = dialog->call_type();
  return type == CallType::Error || type == CallType::Warning || (type == CallType::Base && dialog->GetClose());
}

void DialogManager::AddModal() {
  ++countModal;
  UpdateModal();
}
void DialogManager::SubModal() {
  if (countModal == 0) throw std::logic_error("DialogManager#SubModal wrong count=-1");
  --countModal;
  UpdateModal();
}

// ---- requests

void DialogManager::AddNetworkAccess() {
  ++countNetworkAccess;
  AddModal();
  UpdateNetworkAccess();
}
void DialogManager::SubNetworkAccess() {
  if (countNetworkAccess == 0) throw std::logic_error("DialogManager#SubNetworkAccess wrong count=-1");
  --countNetworkAccess;
  UpdateNetworkAccess();
  SubModal();
}
void DialogManager::UpdateNetworkAccess() { SetObjectMarkNetworkAccessActive(IsScreenBlocked()); }
void DialogManager::SetObjectMarkNetworkAccessActive(bool active) {
  SetLoadingCircleActive(active && !NowLoadingImage::IsEnable());
}
void DialogManager::SetLoadingCircleActive(bool active) { objectMarkNetworkAccess->SetActive(active); }
bool DialogManager::IsEnable() const { return objectMarkNetworkAccess->active_self(); }

// ---- the navigator

bool DialogManager::IsTouchBegan() {
  auto touches = engine::Touches::Now();
  return !touches.empty() && touches.front().began;
}
void DialogManager::CloseSecretary() {
  if (!IsExist(CallType::Secretary)) return;
  if (auto* dialog = objectDialog[static_cast<int>(CallType::Secretary)]->Get<Dialog>()) dialog->Close();
}
void DialogManager::SetClearSecretary(bool clear) {
  m_isClearSecretary = clear;
  UpdateModal();
}

// ---- messages

static std::string NameOr(const std::optional<std::string>& name, std::string_view usual) {
  return name ? *name : Say(usual);
}
static bool IsOk(BaseDialog::ButtonType type) {
  return type == BaseDialog::ButtonType::Ok || type == BaseDialog::ButtonType::OkClose;
}
static bool IsYesNo(BaseDialog::ButtonType type) {
  return type == BaseDialog::ButtonType::YesNo || type == BaseDialog::ButtonType::YesNoClose;
}
static void NameOk(BaseDialog& dialog, BaseDialog::ButtonType type, const std::optional<std::string>& name) {
  if (IsOk(type)) dialog.SetOkButtonName(NameOr(name, "MSG_COMMON_B_OK"));
  if (IsYesNo(type)) dialog.SetYesButtonName(NameOr(name, "MSG_COMMON_B_YES"));
}

GameObject& DialogManager::CallMessage(std::string_view path, CallType type, DialogCanvas canvas,
                                       Dialog::Callback callback, const std::function<void(BaseDialog&)>& prepare) {
  return Open<BaseDialog>(type, canvas, path, std::move(callback), prepare).object();
}

static void Begin(BaseDialog& dialog, const std::string& message, BaseDialog::ButtonType type) {
  dialog.SetMessage(message);
  dialog.SetButtonType(type);
  dialog.SetDisableInputField();
  dialog.SetTitle({});
}
static void FillIn(BaseDialog& dialog, const std::string& message, BaseDialog::ButtonType type,
                   const MessageOptions& options) {
  if (options.is_for_good) dialog.AgreeInRed();
  Begin(dialog, message, type);
  dialog.SetRichText(options.is_rich);
  dialog.SetAlignment(options.align, options.vertical);
  dialog.SetTapHere(options.is_tap_here);
  dialog.SetTitle(options.title);
  NameOk(dialog, type, options.ok_name);
  if (IsYesNo(type)) dialog.SetNoButtonName(NameOr(options.no_name, "MSG_COMMON_B_NO"));
}

static constexpr std::string_view kMessage = "Common/GUI/MessageDialog", kError = "Common/GUI/ErrorDialog";

GameObject& DialogManager::CallAppliDialogBase(const std::string& message, ButtonType type, Dialog::Callback callback,
                                               const MessageOptions& options) {
  return CallMessage(kMessage, CallType::Base, DialogCanvas::Dialog, std::move(callback),
                     [&](BaseDialog& dialog) { FillIn(dialog, message, type, options); });
}
GameObject& DialogManager::CallAppliDialogChangeButtonBase(const std::string& message, const std::string& left,
                                                           const std::string& right, Dialog::Callback callback,
                                                           ButtonType type) {
  return CallMessage(kMessage, CallType::Base, DialogCanvas::Dialog, std::move(callback), [&](BaseDialog& dialog) {
    Begin(dialog, message, type);
    dialog.SetButtonName(left, right);
  });
}
GameObject& DialogManager::CallAppliDialogBaseInput(const std::string& message, const std::string& text,
                                                    const std::string& placeholder, ButtonType type, int length,
                                                    Dialog::Callback callback) {
  return CallMessage(kMessage, CallType::Base, DialogCanvas::Dialog, std::move(callback), [&](BaseDialog& dialog) {
    FillIn(dialog, message, type, {});
    dialog.SetInputFieldParam(text, placeholder, length);
  });
}

GameObject& DialogManager::CallError(const std::string& message, ButtonType type, Dialog::Callback callback,
                                     bool calls_for_sound, const ErrorOptions& options) {
  return CallMessage(kError, CallType::Error, DialogCanvas::Error, std::move(callback), [&](BaseDialog& dialog) {
    if (options.has_sound && calls_for_sound) Sound::Play(Sound::SE::ID_002);
    if (options.is_for_good) dialog.AgreeInRed();
    Begin(dialog, message, type);
    dialog.SetClose(options.closes);
    NameOk(dialog, type, options.ok_name);
  });
}
GameObject& DialogManager::CallAppliDialogError(const std::string& message, ButtonType type, Dialog::Callback callback,
                                                int status_code, const ErrorOptions& options) {
  const bool calls_for_sound = ResultSoundManager::IsResultSound(Network::StatusCode(status_code));
  return CallError(message, type, std::move(callback), calls_for_sound, options);
}
GameObject& DialogManager::CallAppliDialogGrpcError(const std::string& message, ButtonType type,
                                                    Dialog::Callback callback, int result_code,
                                                    const ErrorOptions& options) {
  return CallError(message, type, std::move(callback), ResultSoundManager::IsResultSound(result_code), options);
}

// ---- other kinds

void DialogManager::CallAppliDialog(Dialog& dialog, Dialog::Callback callback) {
  StartDialog(CallType::Appli, dialog, std::move(callback));
}
GameObject& DialogManager::CallSecretaryDialog(const std::string& title, const std::string& message,
                                               Dialog::Callback callback, bool is_clear, bool is_down_enable) {
  SetClearSecretary(is_clear);
  auto& dialog = Open<SecretaryManager>(CallType::Secretary, DialogCanvas::Secretary, "Common/GUI/SecretaryDialog",
                                        std::move(callback), [&](SecretaryManager& secretary) {
                                          secretary.mIsDialog = true;
                                          secretary.SetIsDownEnable(is_down_enable);
                                          secretary.SetMessage(title, message);
                                        });
  if (mIsThisFrameInExistedSecretary) dialog.Get<engine::Animator>()->Play("In", 1);   // she goes on talking
  return dialog.object();
}
WebViewDialog* DialogManager::CallWebViewDialog(WebViewDialog::ButtonType type, const std::string& title,
                                                const std::string& button, const std::string& url, bool is_secretary,
                                                Dialog::Callback callback, bool is_news, bool has_check_box) {
  if (url.empty()) return nullptr;
  return &Open<WebViewDialog>(CallType::WebView, DialogCanvas::Dialog, "Common/GUI/WebViewDialog", std::move(callback),
                              [&](WebViewDialog& dialog) {
                                dialog.SetParam(title, button, type, is_secretary, is_news, has_check_box);
                                dialog.Open(url);
                              });
}
GameObject& DialogManager::CallWarningDialog(const std::string& message, Dialog::Callback callback) {
  return Open<WarningDialog>(CallType::Warning, DialogCanvas::Error, "Common/GUI/WarningDialog", std::move(callback),
                             [&](WarningDialog& dialog) { dialog.SetParameterWarning(message); })
      .object();
}
GameObject& DialogManager::CallSelectDialog(const std::vector<SelectWindowDialog::DataParam>& entries, int selected,
                                            SelectWindowDialog::TitleType title_type,
                                            SelectWindowDialog::ButtonType button_type, Dialog::Callback callback,
                                            bool is_priority_up, const std::optional<std::string>& title,
                                            const std::optional<std::string>& sub_title) {
  RequireFree(CallType::SelectWindow);
  m_isPriorityUp = is_priority_up;
  bool is_few = title_type == SelectWindowDialog::TitleType::Language ||
                title_type == SelectWindowDialog::TitleType::DeviceChangeSelect;
  return Open<SelectWindowDialog>(
             CallType::SelectWindow, is_priority_up ? DialogCanvas::Dialog : DialogCanvas::BackDialog,
             is_few ? "Common/GUI/SelectLanguageDialog" : "Common/GUI/SelectWindowDialog", std::move(callback),
             [&](SelectWindowDialog& dialog) {
               dialog.SetButtonType(button_type);
               dialog.SetTitleType(title_type, title, sub_title);
               for (size_t i = 0; i < entries.size(); ++i)
                 dialog.AddObjectParam(entries[i], static_cast<int>(i) == selected);
               dialog.ShowSelected(selected);
             })
      .object();
}

}  // namespace game
