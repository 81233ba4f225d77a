#include "game/ui/dialogs/pass_setting.h"

#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/calendar.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/net/legacy/requests/account.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

using Network::StatusCode;

COMPONENT(PassSetting, engine::Component, e_InputField, e_userNumber, e_ScrollRect, OnClickOk, OnClickClose)

PassSetting& PassSetting::Instance() {
  if (!m_instance) engine::Create<PassSetting>(RESOURCE)->object().SetActive(false);
  return *m_instance;
}
void PassSetting::DeleteInstance() {
  if (m_instance) m_instance->object().Destroy();
}

void PassSetting::OnEnable() {
  BackButtonManager::Instance().AddList(&object(), false);
  if (e_ScrollRect) e_ScrollRect->SetNormalizedPosition({0, 1});
  const auto& club = GameStateManager::mUserData.mValue();
  if (club && e_userNumber)
    e_userNumber->SetText(Say("MSG_COMMON_T_USERNUMBER", club->invitation_id));
}
void PassSetting::OnDisable() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
}
void PassSetting::OnFrame() {
  if (!GameStateManager::mUserData.mValue()) return DeleteInstance();   // the player was led to the title
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickClose(); });
}

void PassSetting::Close() {
  e_InputField->SetText("");
  sent_.clear();
  object().SetActive(false);
}
void PassSetting::OnClickClose() {
  Sound::PlayCancelSE();
  Close();
}

// ---- the password

namespace {
struct Fault {
  const char* text;
  StatusCode status;
};
}  // namespace
static std::optional<Fault> FaultOf(const std::string& password) {
  constexpr Fault kLetters{"MSG_ERC_D_CHECK07", StatusCode::USER_PASSWORD_FORMAT_ERROR};
  bool has_small = false, has_capital = false, has_digit = false;
  for (char c : password) {
    const bool is_small = c >= 'a' && c <= 'z', is_capital = c >= 'A' && c <= 'Z', is_digit = c >= '0' && c <= '9';
    if (!is_small && !is_capital && !is_digit) return kLetters;
    has_small |= is_small, has_capital |= is_capital, has_digit |= is_digit;
  }
  if (password.size() < 8 || password.size() > 16)
    return Fault{"MSG_ERC_D_CHECK06", StatusCode::TERMINAL_CHANGE_USER_PASSWORD_NOT_SET};
  if (!has_small || !has_capital || !has_digit) return kLetters;
  return {};
}

static void Tell(const std::string& text, StatusCode status, Dialog::Callback closed = {}) {
  DialogManager::Instance().CallAppliDialogError(text, BaseDialog::ButtonType::Ok, std::move(closed),
                                                 static_cast<int>(status));
}
static void Tell(const std::string& text) {
  DialogManager::Instance().CallAppliDialogBase(text, BaseDialog::ButtonType::Ok);
}

void PassSetting::OnClickOk() {
  if (const auto fault = FaultOf(e_InputField->text)) return Tell(Say(fault->text), fault->status);
  Sound::PlayDecideSE();
  sent_ = e_InputField->text;
  Send(this, std::make_shared<MessageSaveUserPassword>(sent_),
       [this](MessageSaveUserPassword& sent) { return callbackMessage(sent); });
}

int MinutesUntil(int64_t end) {
  const auto seconds = static_cast<int>(end - static_cast<int64_t>(GameTime::GetCurrentTime()));
  return std::max(1, (seconds + 59) / 60);
}
std::string WhenItCanMove(const std::string& moved_at) {
  constexpr int CHANGE_USER_TERMINAL_ERROR_ADD_HOURS = 1;
  const int64_t moved = ParseDateTime(moved_at).value_or(static_cast<int64_t>(GameTime::GetCurrentTime()));
  return Say("MSG_CHANGEUSERTERMINALERROR_D_009", MinutesUntil(moved + CHANGE_USER_TERMINAL_ERROR_ADD_HOURS * Calendar::kHour));
}

bool PassSetting::callbackMessage(MessageSaveUserPassword& sent) {
  const StatusCode status = sent.mStatusCode;
  if (sent.mIsSuccess) {
    Tell(Say("MSG_ERC_D_CHECK08", std::string(sent_.size(), '*')));
    return Close(), true;
  }
  switch (status) {
    case StatusCode::TERMINAL_CHANGE_BLACKLIST:
      Tell(Say("MSG_ERROR_94", static_cast<int>(status)), status, {this, [this] {
        Close();
        GameStateManager::GotoTitle(false);
      }});
      return true;
    case StatusCode::TERMINAL_CHANGE_USER_BANNED:
      Tell(WhenItCanMove(sent.mTerminalChangedAt));
      return true;
    case StatusCode::USER_PASSWORD_FORMAT_ERROR: Tell(Say("MSG_ERC_D_CHECK07"), status); return true;
    default: return false;
  }
}

}  // namespace game
