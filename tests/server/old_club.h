#pragma once
// A club that has been playing for years, and everything that phones can ask about it.
//
//   OldClub club(3);
//   club.AskEverything([](const std::string& call, double ms) { ... });
#include "engine/device/http.h"
#include "game/net/command.h"
#include "game/net/legacy/ciphers.h"
#include "proto/user.pb.h"
#include "server/matches.h"
#include "server/schema_calls.h"
#include "server/web.h"
#include "tests/server/phone.h"
#include "tests/support/served_tables.h"

#include <google/protobuf/descriptor.h>

namespace game::server {

class OldClub {
 public:
  explicit OldClub(int years) {
    {
      LocalServer server({.data = folder_.path(), .tables = ServedTables()});
      Phone phone(server);
      phone.Found();
      user_ = phone.user, session_ = phone.session;
    }
    state_.emplace(folder_.path(), "content");
    state_->tables_folder = ServedTables();
    state_->request_key = *engine::ReadFile("keys.local/requests.key");
    Transaction change(state_->db);
    for (int year = 0; year < years; ++year) PassYear(state_->Now() - (year + 1) * int64_t(365 * 86400));
    change.Commit();
  }
  // Who asks, and 1 for all numbers: the first page, say.
  void Ask(const google::protobuf::MethodDescriptor& method) {
    user::GetMyDataRequest who;
    auto* data = who.mutable_common()->mutable_request_data();
    data->set_client_version(kNewestClientVersion);
    data->set_session_id(session_);
    data->set_user_id(user_);
    const std::unique_ptr<google::protobuf::Message> ask(
        google::protobuf::MessageFactory::generated_factory()->GetPrototype(method.input_type())->New());
    for (int i = 0; i < method.input_type()->field_count(); ++i) {
      const auto* field = method.input_type()->field(i);
      const bool is_number = field->cpp_type() == field->CPPTYPE_INT32 && !field->is_repeated() && field->name() != "user_id";
      if (is_number) ask->GetReflection()->SetInt32(ask.get(), field, 1);
    }
    AnswerCall(*state_, "/" + method.service()->full_name() + "/" + method.name(), ask->SerializeAsString() + who.SerializeAsString());
  }
  void AskOlder(const std::string& name) {
    const auto sealed = Network::Seal("{\"common\":{\"client_version\":3,\"token\":\"" + name + "\",\"user_id\":" + std::to_string(user_) +
                                      "},\"page\":1,\"limit\":30,\"cup_type\":5,\"target_schedule_value\":1}");
    AnswerWeb(*state_, {.method = "POST", .path = "/api/v100/" + name, .values = {{"key", sealed.key}, {"session_id", session_}},
                        .body = sealed.body, .is_secure = true});
  }

  // But for what would end the club.
  void AskEverything(const std::function<void(const std::string& call, double ms)>& told) {
    const auto measure = [&](const std::string& call, const auto& ask) {
      const auto before = std::chrono::steady_clock::now();
      ask(call);
      told(call, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - before).count());
    };
    for (auto& entry : engine::ListFolder("proto")) {
      const auto* file = google::protobuf::DescriptorPool::generated_pool()->FindFileByName("proto/" + entry.name);
      for (int s = 0; file && s < file->service_count(); ++s)
        for (int m = 0; m < file->service(s)->method_count(); ++m)
          if (auto* method = file->service(s)->method(m); method->name() != "AccountDelete")
            measure(method->full_name(), [&](auto&) { Ask(*method); });
    }
    for (int i = 0; i < int(Network::Command::Kind); ++i) {
      try {
        const auto& name = UrlAttributeExtensions::GetUrl(Network::Command{i});
        if (Network::Command{i} != Network::Command::AccountDelete) measure(name, [this](auto& call) { AskOlder(call); });
      } catch (const std::out_of_range&) {   // a number without a command
      }
    }
  }

 private:
  // Matches, scouts, presents and news of each day; and what is kept for others meanwhile.
  void PassYear(int64_t from) {
    Database& db = state_->db;
    const auto each_day = [&](int times, const std::string& insert) {
      db.Run("WITH RECURSIVE days(day) AS (SELECT 0 UNION ALL SELECT day + 1 FROM days WHERE day < 364), "
             "times(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM times WHERE n < ?3) " + insert, user_, from, times);
    };
    const std::string at = "?2 + day * 86400 + n * 600";
    each_day(15, "INSERT INTO matches(transaction_key, user_id, contest, contest_id, opponent_type, opponent_id, stage, first_half, "
                 "whole_match, user_score, opponent_score, created_at) SELECT hex(randomblob(32)), ?1, max(1, n - 10), 1 + day / 7, 1, n, 3, "
                 "'{\"user_score\":1,\"opponent_score\":0}', '{}', 2, 1, " + at + " FROM days, times");
    each_day(15, "INSERT INTO draws(user_id, gacha_schedule_id, of_items, place, target_type, target_value, target_count, cost_type, "
                 "cost_value, ticket_item_id, ticket_value, created_at) SELECT ?1, n % 5, n % 5 = 4, n / 5, 2, 1, 1, 1, 1, 0, 0, " + at + " FROM days, times");
    each_day(8, "INSERT INTO presents(user_id, present_reason_id, target_type, target_value, cnt, created_at, received_at) "
                "SELECT ?1, 2, 2, 1, 1, " + at + ", " + at + " FROM days, times");
    each_day(5, "INSERT INTO notices(user_id, notice_type, notice_value1, target_club_name, target_guild_name, read_flag, created_at) "
                "SELECT ?1, 1, 1, 'Tea Urn Rovers', '', 1, " + at + " FROM days, times");
    each_day(1, "INSERT OR IGNORE INTO entrants(contest, schedule_id, group_id, kind, club_id, team_strength, is_settled, deck) "
                "SELECT 7, ?2 / 86400 + day, -1, 2, ?1, 5000 + n, 1, '' FROM days, times");
    each_day(100, "INSERT OR IGNORE INTO replies(caller, command, token, reply, ends_at) "
                  "SELECT 'club ' || n, 'get_badge', ?2 + day, '1000 {}', unixepoch() + 3600 + day FROM days, times WHERE ?1");
  }

  engine::TemporaryFolder folder_;
  std::optional<State> state_;
  int user_ = 0;
  std::string session_;
};

}  // namespace game::server
