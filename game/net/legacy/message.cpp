#include "game/net/legacy/message.h"

#include <chrono>
#include <deque>

#include <nlohmann/json.hpp>

#include "engine/core/component.h"
#include "engine/core/log.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/data/tables/region_tables.h"
#include "game/features.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/transport.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/server_error.h"
#include "game/save/json_helper.h"
#include "game/save/save_data.h"
#include "game/save/utility.h"
#include "game/session/game_state_manager.h"

namespace game::Network {
namespace {

constexpr double kPause = 0.5;   // before a silent retry, in seconds

// Requests take the line one after another. Those for which nobody waits let all others pass, and leave them a moment to ask for
// the next thing.
class Turn {
 public:
  Turn(bool goes_first, bool is_in_passing) : is_in_passing_(is_in_passing), has_come_(goes_first) {
    if (goes_first) return;
    auto place = line.end();
    if (!is_in_passing) while (place != line.begin() && place[-1]->is_in_passing_ && !place[-1]->has_come_) --place;
    line.insert(place, this);
  }
  ~Turn() { End(); }
  Turn(const Turn&) = delete;
  bool HasCome() {
    constexpr double kMoment = 0.05;
    if (!has_come_) has_come_ = line.front() == this && (!is_in_passing_ || engine::Clock::Real() - free_since > kMoment);
    return has_come_;
  }
  void End() {
    if (std::erase(line, this)) free_since = engine::Clock::Real();
  }

 private:
  static inline std::deque<const Turn*> line;
  static inline double free_since = 0;
  const bool is_in_passing_;
  bool has_come_;
};

// The time of its making, to the millisecond; each is later than all before.
std::string NewToken() {
  using namespace std::chrono;
  static int64_t last = 0;
  last = std::max<int64_t>(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count(), last + 1);
  char thousandths[8];
  snprintf(thousandths, sizeof thousandths, ".%03d", static_cast<int>(last % 1000));
  return Utility::DateText(last / 1000) + thousandths;
}

// "20261231 134428"
std::optional<int64_t> ReadTime(const std::string& text) {
  const bool is_whole = text.size() == 15 && text[8] == ' ' && text.find_first_not_of("0123456789 ") == text.npos;
  if (!is_whole) return {};
  const auto part = [&](int from, int length) { return text.substr(from, length); };
  return ParseDateTime(part(0, 4) + "/" + part(4, 2) + "/" + part(6, 2) + " " + part(9, 2) + ":" + part(11, 2) + ":" +
                       part(13, 2));
}

enum Failure { Silence, NoNetwork, BadLine };
std::optional<Failure> FailureOf(StatusCode status) {
  if (status == StatusCode::CLIENT_NETWORK_TIMEOUT) return Silence;
  if (status == StatusCode::DISABLE_NETWORK) return NoNetwork;
  if (status >= StatusCode::CLIENT_UNKNOWN_ERROR && status <= StatusCode::CLIENT_NETWORK_ERROR_CODE) return BadLine;
  return {};
}

bool isTimeoutAutoRetryApi(Command command) {
  switch (command) {
    case Command::GetURLRedirect:
    case Command::GetIpCountry:
    case Command::GetApplicationStatus:
    case Command::GetMasterVersions:
    case Command::Login:
    case Command::GetUserList:
    case Command::ChangeUserTerminal:
    case Command::SaveUserActiveDivision: return false;
    default: return true;
  }
}
bool isCompulsoryNoticeApi(Command command) {
  return command > Command::GetMasterVersions && command != Command::ChangeUserTerminal;
}

ServerError RetryDialog(Failure failure, StatusCode status, bool is_last) {
  ServerError error{.message = Say(failure == Silence ? "MSG_TIMEOUT_D_AGAIN" : "MSG_NORECEPTION_D_AGAIN"),
                    .button = Say("MSG_COMMON_B_RETRY"),
                    .is_legacy = true};
  if (is_last) {
    error.message = Say(failure == Silence ? "MSG_TIMEOUT_D_GIVEUP" : "MSG_NORECEPTION_D_GIVEUP");
    error.button.reset();
  } else if (failure == Silence) {
    error.code = static_cast<int>(status);
  } else if (failure == BadLine) {
    const std::string code = Say("MSG_ERROR_CODE", static_cast<int>(status));
    error.message = Say("MSG_COMMON_TEXTMERGE_NEWLINE", error.message, code);
  }
  return error;
}

// True when its button was pressed, and the dialog wasn't closed by others.
engine::Task<bool> AwaitPress(ServerError error) {
  auto is_pressed = std::make_shared<bool>(false);
  error.pressed = {engine::kAlways, [is_pressed] { *is_pressed = true; }};
  if (!co_await ShowLater(error)) co_return false;
  co_await engine::Until([is_pressed] { return *is_pressed || !ask::dialogs.is_error_open(); });
  co_return *is_pressed;
}

bool IsInPassing(const Message& message) { return message.is_in_passing || message.mCommand == Message::Command::GetBadge; }

// Older servers' records know nothing of goal tokens, nor of left matches.
struct ToldClub : UserData {
  std::optional<uint64_t> goal_token;
  std::vector<LeftMatch> left_matches;
  FIELDS_AFTER(UserData, engine::MayLack(goal_token), engine::MayLack(left_matches))
};

// What this device keeps of a club.
void KeepPlace(const UserData& user) {
  SaveData& save = SaveDataManager::Data();
  bool has_changed = save.m_GuildId != user.guild_id || save.region_id != user.region_id;
  if (save.m_GuildId != user.guild_id) {
    if (save.m_GuildId) save.m_FiredGuildName = save.m_GuildName;
    save.m_GuildId = user.guild_id;
    save.m_GuildName = user.guild_name;
  }
  save.region_id = user.region_id;
  if (save.m_languageID != user.language_id) save.SetLanguage(user.language_id), has_changed = true;
  if (has_changed) SaveDataManager::Save();
}

// Those that can be read, up to the first that is nothing of the kind.
std::vector<Versions> VersionsIn(const Json& common) {
  std::vector<Versions> all;
  auto found = common.find("check_versions");
  if (found == common.end() || !found->is_array()) return all;
  for (auto& element : *found) {
    if (!element.is_object()) break;
    if (Versions version; JsonHelper::FromJson(element, version)) all.push_back(std::move(version));
  }
  return all;
}

}  // namespace

// What becomes of one message, from its turn to its end.
struct Conversation {
  using Ptr = std::shared_ptr<Message>;
  enum class End { Told, Quiet, Left };   // Left: the player is led away, and nobody hears of it

  static engine::Task<bool> Run(Ptr message, Order order);

 private:
  struct Heard {
    StatusCode status = StatusCode::NON;
    Json reply;   // null: there is none
  };
  static engine::Task<End> Talk(Ptr message, std::shared_ptr<Heard> heard);
  static engine::Task<Heard> Transmit(Ptr message);
  static std::string BodyOf(Message& message);
  static Heard Understand(const std::string& json);

  static engine::Task<bool> AwaitRetry(Ptr message, Failure failure, StatusCode status);
  enum class Login { Done, Failed, TooOften };
  static engine::Task<Login> LogInAgain(Ptr message);
  static bool IsLate(const Message& message);

  static void Finish(Message& message, Heard& heard);
  static std::optional<StatusCode> TakeTime(Message& message, const Json& reply);   // what is wrong with it
  static void TakeCommon(Message& message, const Heard& heard);
  static void TakeClub(Message& message, ToldClub told);
  static bool Tell(Message& message, const Order& order);
  static void ShowEnd(const Ptr& message);
  static void GoOn(Message& message, StatusCallback way);
};

engine::Task<bool> SendOrder(std::shared_ptr<Message> message, Order order) {
  return Conversation::Run(std::move(message), std::move(order));
}

engine::Task<bool> Conversation::Run(Ptr message, Order order) {
  const bool is_of_session = NetworkManager::Instance().IsSession();
  const auto has_left = [is_of_session] { return is_of_session && !NetworkManager::Instance().IsSession(); };
  Turn turn(order.goes_first, IsInPassing(*message));
  if (!turn.HasCome()) {
    std::optional<Access> mark;   // else he asks again, or leaves the window that waits for the answer
    if (!IsInPassing(*message)) mark.emplace();
    co_await engine::Until([&] { return turn.HasCome() || has_left(); });
  }
  if (has_left()) co_return false;   // it would open another session for the title
  auto heard = std::make_shared<Heard>();
  const End end = co_await Talk(message, heard);
  turn.End();
  if (end == End::Left) co_return false;
  Finish(*message, *heard);
  const bool is_handled = Tell(*message, order);
  const bool is_silent = end == End::Quiet || IsInPassing(*message) || IsLate(*message);
  if (!is_handled && !is_silent) ShowEnd(message);
  co_return is_handled && message->mIsSuccess;
}

engine::Task<Conversation::End> Conversation::Talk(Ptr message, std::shared_ptr<Heard> heard) {
  message->user_ = NetworkManager::Instance().mUserId;
  if (!message->Prepare()) {
    heard->status = StatusCode::CLIENT_NETWORK_ERROR_REQUEST;
    co_return End::Told;
  }
  for (;;) {
    *heard = co_await Transmit(message);
    const StatusCode status = heard->status;
    if (status == StatusCode::SUCCESS && !IsLate(*message) && message->news_.MustAskAgain()) {
      message->token_.clear();   // else the server would repeat its answer
      continue;
    }
    if (IsInPassing(*message) || IsLate(*message)) co_return End::Told;
    if (const auto failure = FailureOf(status)) {
      if (!co_await AwaitRetry(message, *failure, status)) co_return End::Left;
      continue;
    }
    if (status == StatusCode::SESSION_ERROR) {
      const Login login = co_await LogInAgain(message);
      if (login == Login::Done) continue;
      if (login == Login::Failed) co_return End::Quiet;   // which has told the player why
    }
    if (!EndsAtOnce(status)) co_return End::Told;
    message->mStatusCode = status;
    ShowEnd(message);
    co_return End::Left;
  }
}

std::string Conversation::BodyOf(Message& message) {
  if (message.token_.empty()) message.token_ = NewToken();
  std::optional<int> user;
  if (message.user_ > 0) user = message.user_;
  std::optional<std::vector<std::string>> tables;
  if (!message.options_.version_list.empty()) tables = message.options_.version_list;
  const Body common{{"client_type", NetworkDefine::CLIENT_TYPE_OLD},
                    {"client_version", NetworkDefine::CLIENT_VERSION},
                    {"client_edition", 2},
                    {"bundle_version", NetworkDefine::BUNDLE_VERSION()},
                    {"user_id", user},
                    {"check_master_data_name", tables},
                    {"token", message.token_}};
  const std::string& own = message.body_.text();
  return "{\"common\":{" + common.text() + "}" + (own.empty() ? "" : ",") + own + "}";
}

engine::Task<Conversation::Heard> Conversation::Transmit(Ptr message) {
  if (!NetworkDefine::IsEnableNetwork()) co_return Heard{StatusCode::DISABLE_NETWORK, {}};
  message->news_.GoOut();
  const ReqWork work = co_await Process({.idnt = UrlAttributeExtensions::GetUrl(message->mCommand),
                                         .param = BodyOf(*message),
                                         .ignoreTimeout = message->options_.ignore_timeout,
                                         .is_marked = !message->is_in_passing});
  message->session_ = work.sessionId;
  if (work.isTimeout) co_return Heard{StatusCode::CLIENT_NETWORK_TIMEOUT, {}};
  if (work.error_code == StatusCode::NON) co_return Understand(work.html);
  const bool is_offline = !NetworkDefine::IsEnableNetwork();
  co_return Heard{is_offline ? StatusCode::DISABLE_NETWORK : work.error_code, {}};
}

Conversation::Heard Conversation::Understand(const std::string& json) {
  if (json.empty()) return {StatusCode::NOTHING_JSON, {}};
  Json reply = engine::ParseJson(json);
  if (!reply.is_object()) return {StatusCode::WRONG_JSON, {}};
  int code = 0;
  auto given = reply.find("result_code");
  if (given == reply.end() || !given->is_number() || !JsonUtility::GetData(reply, "result_code", code))
    return {StatusCode::NOTHING_STATUS_CODE, {}};
  const StatusCode status{StatusCodeUtil::Change(code)};
  if (status == StatusCode::NON) return {StatusCode::WRONG_STATUS_CODE, {}};
  return {status, std::move(reply)};
}

// ---- trying again

engine::Task<bool> Conversation::AwaitRetry(Ptr message, Failure failure, StatusCode status) {
  Message::Retries& retries = message->retries_[failure];
  const auto region = RegionDataManager::Get(SaveDataManager::Data().region_id);
  const bool is_silent = failure == BadLine || isTimeoutAutoRetryApi(message->mCommand);
  if (is_silent && region && ++retries.automatic <= region->retry_count) {
    std::optional<Access> mark;   // nobody leaves the window that waits for the answer
    if (!message->is_in_passing) mark.emplace();
    co_await engine::UnscaledSeconds(kPause);
    co_return !IsLate(*message);
  }
  ++retries.manual;
  const bool is_last = retries.manual >= GameConstantDataManager::Get("API_MANUAL_RETRY_MAX")->intValue &&
                       message->mCommand != Command::SignUp;
  const bool is_pressed = co_await AwaitPress(RetryDialog(failure, status, is_last));
  if (is_pressed && is_last) errorToTitle();
  retries.automatic = 0;
  co_return is_pressed && !is_last && !IsLate(*message);
}

engine::Task<Conversation::Login> Conversation::LogInAgain(Ptr message) {
  NetworkManager& network = NetworkManager::Instance();
  const std::string ended = message->session_;
  if (network.mSessionId != ended) co_return Login::Done;   // another call has logged in meanwhile
  auto& count = message->relogins_;
  count = count ? *count + 1 : 0;
  if (*count >= Message::MAX_RELOGIN_COUNT) co_return Login::TooOften;
  auto login = std::make_shared<MessageLogin>(*count);
  if (!co_await Run(login, {.callback = [](Message& sent) { return sent.mIsSuccess; }, .goes_first = true}))
    co_return Login::Failed;
  if (network.mSessionId != ended) co_return Login::Done;
  network.StartSession(login->mSessionId);
  GameStateManager::mWebsocketJwt = login->mJwt;
  co_return Login::Done;
}

// Since it was sent, the player has gone back to the title, or even gone on with another club.
bool Conversation::IsLate(const Message& message) {
  const NetworkManager& network = NetworkManager::Instance();
  return !message.session_.empty() &&
         (!network.IsSession() || (message.user_ && message.user_ != network.mUserId));
}

// ---- the end

void Conversation::Finish(Message& message, Heard& heard) {
  message.mStatusCode = IsLate(message) ? StatusCode::SESSION_ERROR : heard.status;
  if (heard.reply.is_object() && !IsLate(message)) {
    if (const auto fault = TakeTime(message, heard.reply)) message.mStatusCode = *fault;
    else TakeCommon(message, heard);
  }
  message.mIsSuccess = message.mStatusCode == StatusCode::SUCCESS;
  message.mIsDone = true;
  const auto& also = message.options_.read_also;
  if (!message.mIsSuccess && std::ranges::find(also, message.mStatusCode) == also.end()) return;
  try {
    message.Read(Reply(heard.reply, static_cast<int>(message.mStatusCode)));
  } catch (const std::exception& e) {
    engine::LogError(UrlAttributeExtensions::GetUrl(message.mCommand), e.what());
    if (message.mIsSuccess) message.mStatusCode = StatusCode::WRONG_JSON;
    message.mIsSuccess = false;
  }
}

std::optional<StatusCode> Conversation::TakeTime(Message& message, const Json& reply) {
  std::string text;
  if (!JsonUtility::GetData(reply, "time", text) || !JsonUtility::IsKeyData(reply, "time"))
    return StatusCode::NOTHING_SERVER_TIME;
  const auto time = ReadTime(text);
  if (!time) return StatusCode::WRONG_SERVER_TIME;
  message.mServerTime = *time;
  const NetworkManager& network = NetworkManager::Instance();
  if (network.mIsServerTimeCheck) {
    const double gap = GameTime::GetCurrentTime() - static_cast<double>(*time) - network.mGetServerTimeGap;
    if (gap > NetworkDefine::LIMIT_SERVER_TIME_GAP) return StatusCode::SERVER_TIME_OVER_GAP_ERROR;
    GameTime::UpdateServerTime(Utility::DateText(*time));
  }
  return {};
}

void Conversation::TakeCommon(Message& message, const Heard& heard) {
  auto found = heard.reply.find("common");
  const Json none = Json::object();
  const Json& common = found != heard.reply.end() && found->is_object() ? *found : none;

  std::string notice;
  JsonUtility::GetData(common, "compulsory_notice", notice);
  const bool is_news = isCompulsoryNoticeApi(message.mCommand) && notice != GameStateManager::mCompulsoryNotice;
  if (is_news) GameStateManager::mCompulsoryNotice = notice, ask::menu.refresh();
  JsonUtility::GetData(common, "unreceived_loginbonus", message.mUnreceivedLoginBonus);
  const bool is_older = message.session_ != NetworkManager::Instance().mSessionId;   // than the login that has brought it
  if (message.mUnreceivedLoginBonus && !is_older) GameStateManager::mUnreceivedLoginBonus = true;
  if (JsonUtility::IsKeyData(heard.reply, "has_played_on")) message.news_.HearOfLeftMatch();
  std::vector<AwardItem> kept;
  if (JsonUtility::GetData(heard.reply, "kept_in_box", kept)) std::ranges::copy(kept, std::back_inserter(GameStateManager::mKeptInBox));

  std::optional<ToldClub> club;
  JsonUtility::GetData(common, "user", club);
  if (club) TakeClub(message, std::move(*club));
  message.mMasterVersions = VersionsIn(common);
}
void Conversation::TakeClub(Message& message, ToldClub told) {
  const auto& known = GameStateManager::mUserData.mValue();
  const bool is_known = known && known->user_id == told.user_id;
  if (is_known && !message.news_.IsNewest(message.mServerTime)) {
    message.mUserData = *known;
    return;
  }
  GameStateManager::mLeftMatches = std::move(told.left_matches);
  message.mUserData = told;
  message.mUserData->goal_token = told.goal_token.value_or(is_known ? known->goal_token : 0);
  KeepPlace(told);
}

bool Conversation::Tell(Message& message, const Order& order) {
  const bool is_heard = order.callback && (!order.is_owned || order.owner);
  bool is_handled = message.mIsSuccess;
  try {
    if (is_heard) is_handled = order.callback(message);
  } catch (const std::exception& e) {
    engine::LogError("after " + UrlAttributeExtensions::GetUrl(message.mCommand), e.what());
  }
  if (!is_handled || !message.mUserData || IsLate(message)) return is_handled;
  GameStateManager::mUserData.UpdateData(GameStateManager::ToShare(*message.mUserData));
  if (IsUpdateMenuUserParam(message.mCommand)) ask::menu.refresh();
  return true;
}

void Conversation::ShowEnd(const Ptr& message) {
  const ErrorEnd end = ErrorOf(message->mCommand, message->mStatusCode);
  if (end.text.empty()) return;
  ShowLater({.message = end.text,
             .code = static_cast<int>(message->mStatusCode),
             .closes = end.way != StatusCallback::GO_TO_STORE,
             .pressed = {engine::kAlways, [message, way = end.way] { GoOn(*message, way); }},
             .is_legacy = true,
             .has_sound = end.has_sound});
}
void Conversation::GoOn(Message& message, StatusCallback way) {
  if (message.OnErrorDialog(message, message.mStatusCode)) return;
  switch (way) {
    case StatusCallback::RETURN_TITLE: return errorToTitle(message.mStatusCode == StatusCode::MAINTENANCE);
    case StatusCallback::GO_TO_STORE: return ask::scenes.go_to_store();
    case StatusCallback::RETURN_TOP_MENU: return ask::scenes.go_home();
    default: return;
  }
}

}  // namespace game::Network
