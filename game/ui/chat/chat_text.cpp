#include "game/ui/chat/chat_text.h"

#include <charconv>
#include <optional>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/models/chat_message.h"
#include "game/ui/chat/chat_room_dialog.h"

namespace game {

COMPONENT(ChatText, engine::Component, e_teamText, e_timeText, e_commentText, e_ownGround, OnClickClub)

template <class T> static std::optional<T> Number(const std::string& text) {
  T number = 0;
  const auto read = std::from_chars(text.data(), text.data() + text.size(), number);
  return read.ec == std::errc() ? std::optional(number) : std::nullopt;
}

void ChatText::Setup(const ChatMessage& message, const std::string& comment, bool is_mine) {
  user_ = Number<int>(message.sender).value_or(0);
  const auto said_at = Number<int64_t>(message.Get(EDataOfIndex::UNIX_TIME_STAMP));
  const int64_t here = LocalTimeZone::ConvertToLocalTime(said_at.value_or(GameTime::GetCurrentTime()));
  e_teamText->SetText(Say("MSG_CHAT_T_SENDER", message.Get(EDataOfIndex::CLUB_NAME)));
  e_timeText->SetText(FormatDate(here, Say("MSG_COMMON_TIME_02")));
  e_commentText->weight = is_mine ? engine::Weight::ExtraBold : engine::Weight::Medium;
  e_commentText->SetText(comment);
  e_ownGround->SetActive(is_mine);
}
void ChatText::OnClickClub() {
  if (auto* dialog = object().GetAbove<ChatRoomDialog>()) dialog->Visit(user_);
}

ChatText& ChatTextObjectPool::Get(const ChatText& original) {
  engine::GameObject& list = *original.object().parent();
  if (m_textData.size() < m_maxSize) {
    m_textData.push_back(original.object().Clone(&list).Get<ChatText>());
  } else {
    m_textData.push_back(m_textData.front());
    m_textData.pop_front();
  }
  ChatText& line = *m_textData.back();
  line.object().SetSiblingIndex(list.ChildCount());
  line.object().SetActive(true);
  return line;
}

}  // namespace game
