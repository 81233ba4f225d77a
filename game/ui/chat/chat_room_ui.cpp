#include "game/ui/chat/chat_room_ui.h"

#include "engine/core/component.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/net/bonus_requesters.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/chat/validate_ng_word.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(ChatRoomUi, engine::Component, e_line, e_scrollRect, e_inputField, e_sendButton, e_noteText, OnEndEdit,
          OnClickSendButton)

// ---- coming in

void ChatRoomUi::Setup() {
  e_line->object().SetActive(false);
  StayConnected();
  WaitForChannel();
}
engine::Task<> ChatRoomUi::StayConnected() {
  constexpr double kPause = 5;
  while (true) {
    m_chatClient.Connect("PUBLIC_KWT");
    co_await engine::Until([this] { return !m_chatClient.IsConnecting() && !m_chatClient.CanChat(); });
    const bool has_session = m_chatClient.IsSessionOver() &&   // any call opens another one
        co_await AskQuietly(std::make_shared<GetUserNoticesApiRequester>(1, 0, NoticeFilterType::ALL), false);
    co_await engine::UnscaledSeconds(has_session ? 0.5 : kPause);
  }
}
// The mark keeps fingers away: not for long, whatever the server does.
engine::Task<> ChatRoomUi::WaitForChannel() {
  constexpr double kPatience = 3;
  const double end = engine::Clock::unscaled + kPatience;
  MarkNetworkAccess(true);
  co_await engine::Until([this, end] { return m_chatClient.CanChat() || engine::Clock::unscaled > end; });
  MarkNetworkAccess(false);
}
void ChatRoomUi::MarkNetworkAccess(bool on) {
  if (std::exchange(is_marked_, on) == on || !DialogManager::IsExistInstance()) return;
  on ? DialogManager::Instance().AddNetworkAccess() : DialogManager::Instance().SubNetworkAccess();
}

// ---- reading

void ChatRoomUi::OnFrame() {
  if (std::exchange(scrolls_, false)) e_scrollRect->SetNormalizedPosition({0, 0});   // the lines have their places now
  ShowChannel();
  ShowState();
}
void ChatRoomUi::ShowState() {
  const bool is_there = m_chatClient.CanChat();
  e_sendButton->Refuse(is_there ? "" : Say("MSG_CHAT_T_NO_CONNECTION"));
  e_noteText->object().SetActive(m_chatTextObjectPool.size() == 0 && !is_marked_);
  e_noteText->SetText(Say(is_there ? "MSG_CHAT_T_SILENCE" : "MSG_CHAT_T_NO_CONNECTION"));
}
static bool IsMine(const ChatMessage& message) { return message.sender == std::to_string(GameStateManager::mUserId()); }
void ChatRoomUi::ShowChannel() {
  const bool was_there = m_lastMessage > 0;   // what was written before isn't news
  for (auto& message : m_chatClient.Service()) {
    if (message.id <= m_lastMessage) continue;   // it was there before the connection was lost
    m_lastMessage = message.id;
    ShowMessage(message);
    if (was_there && !IsMine(message)) Sound::Play(Sound::SE::ID_035);
    scrolls_ = !e_scrollRect->dragged();
  }
}

// On one line, as people write, however long it is.
static std::string ReplaceText(const std::string& text) {
  constexpr std::string_view kWideBlank = "\u3000";
  std::string line;
  for (size_t i = 0; i < text.size(); ++i) {
    const bool is_wide = text.compare(i, kWideBlank.size(), kWideBlank) == 0;
    if (is_wide) i += kWideBlank.size() - 1;
    const char c = is_wide ? ' ' : text[i];
    const bool is_left_out = c == '\r' || c == '\n' || c == '\t' || (c == ' ' && line.ends_with(' '));
    if (!is_left_out) line += c;
  }
  return GameCommonManager::ConvertChatCommentString(line, ChatRoomUi::MAX_TEXT_LENGTH);
}
void ChatRoomUi::ShowMessage(const ChatMessage& message) {
  const std::string written = ReplaceText(message.Get(EDataOfIndex::COMMENT));
  std::string comment = ValidateNGWord::Instance().ReplaceNgWords(written, "");
  comment.erase(0, comment.find_first_not_of(' '));
  m_chatTextObjectPool.Get(*e_line).Setup(message, comment, IsMine(message));
}

// ---- writing

void ChatRoomUi::OnEndEdit(std::string text) {
  m_inputString = ValidateNGWord::Instance().ReplaceNgWords(ReplaceText(text), "#");
  e_inputField->SetText(m_inputString);
}
void ChatRoomUi::OnClickSendButton() {
  if (m_inputString.empty() || !m_chatClient.PublishMessage(m_inputString)) return;
  m_inputString.clear();
  e_inputField->SetText("");
}

}  // namespace game
