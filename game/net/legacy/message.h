#pragma once
// One request of the older kind and back: JSON over HTTPS, a class for each command. requests/ has them.
//
//   auto notices = std::make_shared<MessageGetUserNotices>(30, 1, 0);
//   Send(this, notices, [this](MessageGetUserNotices& sent) { return sent.mIsSuccess && Show(sent.mUserNotices); });
//
//   if (co_await Ask(notices)) Show(notices->mUserNotices);   // or in a step
//
// Whoever returns false leaves a failure to its usual words, whose button leads on. Requests go one after another, those
// of a new login first. Silence and bad lines are tried again, first by themselves and then by the player; a session that
// the server has ended is opened anew, and so is the question when its answer is older than the club's last change
// (club_news.h). Nobody hears of a request that ends so that the player is led to the title or to the store.
//
// A class names its command and what it says, and reads what comes back:
//
//   struct MessageGetUserNotices : Network::Message {
//     MessageGetUserNotices(std::optional<int> limit) : Message(Command::GetUserNotices, {{"limit", limit}}) {}
//     std::vector<UserNoticeRecord> mUserNotices;
//     void Read(const Network::Reply& reply) override { reply.Strict("user_notices", mUserNotices); }
//   };
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "game/data/versions.h"
#include "game/models/user_data.h"
#include "game/net/club_news.h"
#include "game/net/legacy/body.h"
#include "game/net/legacy/errors.h"

namespace game::Network {

struct RequestOptions {
  std::vector<std::string> version_list = {};   // tables whose versions the server is to tell
  std::vector<StatusCode> read_also = {};       // refusals that carry a reply
  std::optional<int> relogin_count = {};
  bool ignore_timeout = false;
};

class Message {
 public:
  using Command = Network::Command;
  static constexpr int MAX_RELOGIN_COUNT = 3;

  virtual ~Message() = default;
  Message(const Message&) = delete;

  const Command mCommand;
  // Once it has ended. A refusal may have brought a reply, too: see the classes.
  bool mIsDone = false, mIsSuccess = false;
  StatusCode mStatusCode = StatusCode::NON;
  int64_t mServerTime = 0;                  // seconds since 1970; 0 without a reply
  int mUnreceivedLoginBonus = 0;
  std::optional<UserData> mUserData;        // the club, as the server has it now
  std::vector<Versions> mMasterVersions;    // of the tables that were asked for
  StatusCallback mStatusCallback() const { return ErrorOf(mCommand, mStatusCode).way; }

  bool is_in_passing = false;   // nobody waits for it: no loading mark, and not a word when it fails
  engine::Callback<bool(Message&, StatusCode)> OnErrorDialog;   // true: what the error's button does is done

 protected:
  explicit Message(Command command, Body body = {}, RequestOptions options = {})
      : mCommand(command), body_(std::move(body)), options_(std::move(options)), relogins_(options_.relogin_count),
        news_(command) {}
  virtual void Read(const Reply&) {}        // std::runtime_error: the reply isn't as it should be
  virtual bool Prepare() { return true; }   // false: it can't be sent, and has failed
  Body body_;

 private:
  friend struct Conversation;
  struct Retries { int automatic = 0, manual = 0; };
  const RequestOptions options_;
  std::array<Retries, 3> retries_;
  std::optional<int> relogins_;   // none before the first
  ClubNews news_;
  std::string token_, session_;   // the session that it was last sent in
  int user_ = 0;
};

struct Order {
  engine::Ref<engine::Component> owner;
  bool is_owned = false;
  std::function<bool(Message&)> callback;
  bool goes_first = false;        // it repairs the request that is under way
};
engine::Task<bool> SendOrder(std::shared_ptr<Message> message, Order order);

// `callback` is called once at most, on the main thread, and never when its owner is gone. The end tells what it said.
template <std::derived_from<Message> M>
engine::Task<bool> Send(engine::Component* owner, std::shared_ptr<M> message,
                        std::type_identity_t<std::function<bool(M&)>> callback) {
  auto heard = [callback = std::move(callback)](Message& sent) { return callback(static_cast<M&>(sent)); };
  return SendOrder(std::move(message), {.owner = owner, .is_owned = owner != nullptr, .callback = std::move(heard)});
}
// For steps and tasks. `known` are refusals for which whoever awaits this has words of his own; the end is then false.
template <std::derived_from<Message> M>
engine::Task<bool> Ask(std::shared_ptr<M> message, std::vector<StatusCode> known = {}) {
  auto claims = [known = std::move(known)](Message& sent) {
    return sent.mIsSuccess || std::find(known.begin(), known.end(), sent.mStatusCode) != known.end();
  };
  return SendOrder(std::move(message), {.callback = std::move(claims)});
}

}  // namespace game::Network
