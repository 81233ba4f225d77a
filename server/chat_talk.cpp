#include "server/chat_talk.h"

#include "engine/core/json.h"
#include "game/models/chat_message.h"
#include "server/call.h"
#include "server/devices.h"

namespace game::server {
namespace {

constexpr int kKept = 100;             // of the newest messages
constexpr size_t kLongest = 3 * 99;    // bytes of 99 wide characters

ChatMessages ReadHistory(const Call& call) {
  ChatMessages history;
  Rows rows = call.db.Ask("SELECT id, user_id, comment, short_club_name, said_at FROM chat_messages ORDER BY id");
  while (rows.Next())
    history.messages.push_back({rows.Int(0), std::to_string(rows.Int(1)), {rows.Text(2), rows.Text(3), rows.Text(4)}});
  return history;
}
ChatMessage Keep(Call& call, const std::string& comment) {
  Rows club = call.db.Ask("SELECT short_club_name FROM users WHERE id = ?", call.user);
  club.Next();
  const std::string name = club.Text();
  call.db.Run("INSERT INTO chat_messages(user_id, comment, short_club_name, said_at) VALUES(?, ?, ?, ?)", call.user, comment,
              name, call.now);
  const int64_t id = call.db.Number("SELECT max(id) FROM chat_messages");
  call.db.Run("DELETE FROM chat_messages WHERE id <= ?", id - kKept);
  return {id, std::to_string(call.user), {comment, name, std::to_string(call.now)}};
}
std::optional<std::string> CommentOf(const std::string& text) {
  ChatMessage said;
  if (!engine::FromJson(text, said) || said.message.empty()) return std::nullopt;
  const std::string& comment = said.message.front();
  return comment.empty() || comment.size() > kLongest ? std::nullopt : std::optional(comment);
}

void As(int user, State& state, const std::function<void(Call&)>& speak) {   // also once its session has ended
  Serve(state, {kNewestClientVersion, "", {}}, For::Anyone, [&](Call& call) {
    call.user = user;
    speak(call);
  });
}

}  // namespace

bool Talker::ShowSession(const std::string& session) {
  return Serve(state_, {kNewestClientVersion, session, {}}, For::Session, [this](Call& call) {
    user_ = call.user;
    since_ = call.now;
  }).result == ResultCode::Success;
}
std::string Talker::History() {
  std::string history;
  As(user_, state_, [&](Call& call) { history = engine::ToJson(ReadHistory(call)); });
  return history;
}
std::optional<std::string> Talker::Say(const std::string& text) {
  const auto comment = CommentOf(text);
  ChatMessages news;
  bool has_gone = false;
  As(user_, state_, [&](Call& call) {
    has_gone = TimesOf(call, user_).moved_at >= since_ || !call.db.Number("SELECT count(*) FROM users WHERE id = ?", user_);
    if (comment && !has_gone) news.messages.push_back(Keep(call, *comment));
  });
  if (has_gone) return std::nullopt;
  return news.messages.empty() ? "" : engine::ToJson(news);
}

std::chrono::seconds TalkingPace::PauseOf(int club, int64_t now) {
  constexpr int kAtOnce = 5;
  std::erase_if(paid_until_, [now](auto& one) { return one.second <= now; });
  const int64_t until = ++paid_until_.try_emplace(club, now).first->second;
  return std::chrono::seconds(std::max<int64_t>(0, until - now - kAtOnce));
}

}  // namespace game::server
