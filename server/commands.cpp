// The way in for the older requests: deciphers them, lets their service answer, and adds what every reply tells.
#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/data/versions.h"
#include "game/models/user_data.h"
#include "game/net/legacy/ciphers.h"
#include "game/net/user_data.h"
#include "proto/common.pb.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/guilds.h"
#include "server/login_bonus.h"
#include "server/master_files.h"
#include "server/replies.h"
#include "server/untold.h"
#include "server/web.h"

namespace game::server {
namespace {

std::vector<CommandHandler>& Handlers() {
  static std::vector<CommandHandler> all;
  return all;
}
const CommandHandler* Find(const std::string& name) {
  static const auto by_name = [] {
    std::map<std::string, const CommandHandler*> names;
    for (auto& handler : Handlers()) names.emplace(UrlAttributeExtensions::GetUrl(handler.command), &handler);
    return names;
  }();
  auto found = by_name.find(name);
  return found == by_name.end() ? nullptr : found->second;
}

struct Common {
  int client_version = 0, user_id = 0;
  std::vector<std::string> check_master_data_name;
  std::string token;
  FIELDS(client_version, user_id, check_master_data_name, token)
};
struct Envelope {
  Common common;
  FIELDS(common)
};
struct ToldClub : UserData {
  std::vector<LeftMatch> left_matches;
  FIELDS_AFTER(UserData, goal_token, left_matches)
};
struct CommonReply {
  std::string compulsory_notice;
  int unreceived_loginbonus = 0;
  std::optional<ToldClub> user;
  std::vector<Versions> check_versions;
  FIELDS(compulsory_notice, unreceived_loginbonus, user, check_versions)
};

// ---- what every reply tells

std::string ReplyTime(int64_t time) {   // "20261231 134428"
  std::string text = TimeText(time);
  std::erase_if(text, [](char c) { return c == '-' || c == ':'; });
  return text;
}

// The first line of what its owner has to say.
std::string NoticeFor(const Call& call) {
  const auto read = [&call](const char* file) { return engine::ReadFile(call.state.data + file).value_or(""); };
  std::string text = LanguageOf(call) == "ja" ? read("/notice.ja.txt") : "";
  if (text.empty()) text = read("/notice.txt");
  return text.substr(0, text.find_first_of("\r\n"));
}

ToldClub Club(Call& call) {
  common::UserData record;
  ReadUser(call, record);
  ToldClub club;
  CopyPlain(club, record);
  club.region_id = record.region_id();
  club.helper_pc_footballer_id = record.helper_pc_footballer_id();
  club.played_at = TimeText(record.played_at());
  club.total_login_day = record.total_login_day();
  club.total_raid_win = record.total_raid_win();
  club.total_raid_lose = record.total_raid_lose();
  club.total_raid_draw = record.total_raid_draw();
  club.assistant_item_id = record.assistant_item_id();
  club.guild_id = MembershipOf(call, call.user).guild;
  club.guild_name = record.guild_name();
  club.guild_point = record.guild_point();
  club.guild_emblem_guild_item_id = record.guild_emblem_guild_item_id();
  club.guild_nationality_id = record.guild_nationality_id();
  if (record.teacher_user_id()) club.teacher_user_id = record.teacher_user_id();
  club.left_matches = UntoldMatches(call);
  return club;
}
std::vector<Versions> VersionsOf(Call& call, const std::vector<std::string>& names) {
  std::vector<Versions> all;
  if (names.empty()) return all;
  for (const PackedTable* table : MasterFiles(call.state)->In("en"))
    if (std::ranges::find(names, table->name) != names.end())
      all.push_back({table->name, call.state.files_address + "/tables/" + table->file, table->version});
  return all;
}

// `before` is an object that isn't closed yet.
std::string Join(const std::string& before, const std::string& own) {
  return before + (own.size() > 2 ? "," + own.substr(1) : "}");
}
std::string Compose(State& state, ResultCode result, const CommonReply& common, const std::string& own) {
  return Join("{\"result_code\":" + std::to_string(static_cast<int>(result)) + ",\"time\":\"" + ReplyTime(state.Now()) +
                  "\",\"common\":" + engine::ToJson(common), own);
}

// ---- one request

struct Request {
  std::string name, session, device, body;
};

class Answering {
 public:
  Answering(const Request& request, const CommandHandler& handler) : request_(request), handler_(handler) {
    is_json = engine::FromJson(request.body, envelope_);
  }
  bool is_json = false;
  Outcome Run(State& state) {
    const Common& common = envelope_.common;
    Outcome outcome = Serve(state, {common.client_version, request_.session, {common.user_id}}, handler_.who,
                            [this](Call& call) { Answer(call); });
    if (!outcome.has_reply) reply = Compose(state, outcome.result, {}, "{}");
    if (outcome.why.empty()) outcome.why = why_;
    return outcome;
  }
  std::string reply;

 private:
  void Answer(Call& call) {
    const Common& common = envelope_.common;
    const bool is_short = common.token.size() <= 100 && request_.device.size() <= 64;   // both are kept
    Require(is_short, StatusCode::INVALID_REQUEST_PARAMETER, "a long token, or a long name of a device");
    const Question question{call.user ? std::to_string(call.user) : request_.device, request_.name, common.token};
    if (!common.check_master_data_name.empty()) call.Aside([&call] { MasterFiles(call.state); });
    std::string own;
    if (!Repeat(call, question, own)) {
      own = Ask(call);
      if (call.has_played_on) own = Join("{\"has_played_on\":1", own);   // whoever asks again hears it, too
      if (!call.kept_in_box.empty()) own = Join("{\"kept_in_box\":" + engine::ToJson(call.kept_in_box), own);
      if (call.result != ResultCode::Success) call.db.Undo();   // the club is told as it stays
      // Refused because it has come twice, and the other one was quicker?
      const bool is_late = call.result != ResultCode::Success && Repeat(call, question, own);
      if (!is_late) Keep(call, question, own);
    }
    CommonReply told{.compulsory_notice = NoticeFor(call),
                     .check_versions = VersionsOf(call, common.check_master_data_name)};
    if (call.user) {
      told.user = Club(call);
      told.unreceived_loginbonus = IsStampWaiting(call);
    }
    reply = Compose(call.state, call.result, told, own);
  }
  // A refusal is answered here, so that it can be kept.
  std::string Ask(Call& call) {
    try {
      return handler_.answer(call, request_.body);
    } catch (Refusal& refusal) {
      call.result = refusal.code;
      why_ = refusal.why;
      return "{}";
    }
  }
  // What is kept is "1000 {...}": the result, and what the service told. The time and the club are always the present ones.
  bool Repeat(Call& call, const Question& question, std::string& own) {
    const auto known = FindReply(call, question);
    if (!known) return false;
    call.result = static_cast<ResultCode>(std::stoi(*known));
    own = known->substr(known->find(' ') + 1);
    why_ = "the same reply again";
    return true;
  }
  void Keep(Call& call, const Question& question, const std::string& own) {
    const bool has_secret = handler_.command == Command::Login || handler_.command == Command::CreateDummyUser;
    if (has_secret || question.token.empty()) return;
    const std::string told = std::to_string(static_cast<int>(call.result)) + " " + own;
    if (call.result == ResultCode::Success) KeepReply(call, question, told);
    else call.kept.push_back([&call, question, told] { KeepReply(call, question, told); });
  }

  const Request& request_;
  const CommandHandler& handler_;
  Envelope envelope_;
  std::string why_;
};

WebReply Send(std::string json) { return {.type = "application/json", .body = std::move(json), .is_logged = true}; }

void Log(const std::string& command, ResultCode result, const std::string& what) {
  engine::LogInfo(command + " " + Network::StatusCodeUtil::Name(static_cast<int>(result)) + " (" + what + ")");
}
WebReply Refuse(State& state, const std::string& command, ResultCode code, const std::string& why) {
  Log(command, code, why);
  return Send(Compose(state, code, {}, "{}"));
}

WebReply AnswerCommand(State& state, const WebAsk& ask) {
  const CommandHandler* handler = Find(ask.rest);
  if (!ask.is_secure || !handler) return WebReply::Missing();
  if (ask.refuse) return Refuse(state, ask.rest, *ask.refuse, "as it was told");
  Request request{ask.rest, ask.Value("session_id"), ask.Header("x-uuid"), {}};
  try {
    request.body = Network::Unseal({ask.Value("key"), ask.body}, state.request_key);
  } catch (const std::exception& e) {
    return Refuse(state, ask.rest, static_cast<ResultCode>(StatusCode::INVALID_REQUEST_KEY), e.what());
  }
  Answering answering(request, *handler);
  if (!answering.is_json) return Refuse(state, ask.rest, ResultCode(StatusCode::INVALID_JSON), "no JSON object");
  const Outcome outcome = answering.Run(state);
  const std::string size = std::to_string(request.body.size()) + " bytes deciphered";
  Log(ask.rest, outcome.result, size + (outcome.why.empty() ? "" : "; " + outcome.why));
  return Send(std::move(answering.reply));
}

const WebRoom commands("/api/v100/", AnswerCommand);

}  // namespace

Commands::Commands(std::initializer_list<CommandHandler> handlers) {
  Handlers().insert(Handlers().end(), handlers);
}

}  // namespace game::server
