// The server is killed right after it has done what a phone asked, or in the midst of it, and started again. Nothing is lost
// and nothing counts twice: where the game sends the same once more, the answer is the same; otherwise it leads the player to
// the title, and the login tells how his club stands.
//
// Each call that changes something is in a table here, or in that of the older ones, which tools/check_house.py looks after.
// But for Login and CreateDummyUser, which open another session each time; SignIn and JqxLoginBonus, which only tell; and
// RetireArenaMatch, as nobody can begin such a match.
#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

#include <random>
#include <thread>

#include "game/net/rpc.h"
#include "proto/pvp.pb.h"
#include "proto/team.pb.h"
#include "proto/training.pb.h"
#include "server/state.h"
#include "tests/server/phone.h"
#include "tests/server/program.h"
#include "tests/support/held_port.h"
#include "tests/support/kept_rows.h"

namespace game::server {
namespace {

using google::protobuf::Message;
using testing_support::NewRows, testing_support::ReadKeptRows;

constexpr const char* kHalf = R"(
  scene_results { user_possession: 1 user_score: 1 } scene_results { user_possession: 1 } scene_results { user_possession: 1 }
  scene_results { opponent_possession: 1 } scene_results { opponent_possession: 1 })";

// The content, but for tournaments: there is one of each kind, which can be entered and played today.
struct TodaysContent {
  engine::TemporaryFolder folder;
  const std::string path = folder.path() + "/content";
  TodaysContent() {
    using namespace std::filesystem;
    create_directories(path + "/tables");
    for (const char* rooms : {"", "/tables"})
      for (auto& entry : directory_iterator(absolute("content") += rooms))
        if (entry.path().filename() != "tables") create_symlink(entry, path + rooms + "/" + entry.path().filename().string());
    Write("pvp_schedules", "entry_token_cost,required_user_count,regulation_id,pvp_award_pattern_id", "50,8,0,1");
    Write("big_pvp_schedules", "entry_token_cost,required_user_count,regulation_id,field_effect_group,big_pvp_present_pattern_id,"
          "big_pvp_award_pattern_id", "0,5,0,0,1,1");
  }
  void Write(const std::string& table, const std::string& columns, const std::string& values) const {
    const std::string begin = TimeText(time(nullptr) - 86400), end = TimeText(time(nullptr) + 86400);
    for (const char* language : {".en.csv", ".ja.csv"}) {
      const std::string file = path + "/tables/" + table + language;
      engine::DeleteFile(file);
      engine::WriteFile(file, "id,entry_start_at,entry_end_at,start_at,end_at," + columns + "\n1," + begin + "," + end + "," + begin + "," + end + "," + values + "\n");
    }
  }
};

struct KilledServers : testing::Test {
  engine::TemporaryFolder folder;
  const std::string data = folder.path() + "/server";
  const TodaysContent content;
  const testing_support::HeldPort port;   // where phones find it again
  std::optional<Program> program{std::in_place, data, content.path, port};
  std::optional<Phone> phone{std::in_place, program->address()};
  user::SignUpResponse founded;

  void SetUp() override {
    ASSERT_EQ(phone->Found(founded), ResultCode::Success);
    const int club = phone->user;
    program->End(SIGKILL);
    Database db(data + "/server.db");
    Transaction change(db);
    db.Run("UPDATE users SET goal_token = 500, game_point = 100000, v260_tutorial_status = 999, level = 8 WHERE id = ?", club);
    db.Run("UPDATE footballers SET ability_bonus_point = 5 WHERE id = ?", him());
    for (int item : {1001, 4001, 7401, 11002}) db.Run("REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 9)", club, item);
    for (int i = 0; i < 2; ++i)
      db.Run("INSERT INTO presents(user_id, present_reason_id, target_type, target_value, cnt, created_at) VALUES(?, 2, 2, 1001, 1, ?)",
             club, time(nullptr));
    change.Commit();
  }
  int him() const { return founded.user_footballers(3).id(); }
  std::string Eleven() const {   // as reports of matches name it
    const team::UserTeam& deck = founded.user_teams(0);
    std::string text = "user_formation: " + std::to_string(deck.formation_id()) + " ";
    for (int i = 0; i < deck.GetDescriptor()->field_count(); ++i) {
      auto* place = deck.GetDescriptor()->field(i);
      if (place->message_type() && deck.GetReflection()->HasField(deck, place))
        text += place->name() + " { " + deck.GetReflection()->GetMessage(deck, place).ShortDebugString() + " } ";
    }
    return text;
  }
  void Start() {
    const Phone before = std::move(*phone);
    program.emplace(data, content.path, port);
    phone.emplace(program->address(), before.uuid);
    phone->session = before.session, phone->user = before.user;
  }

  struct Told {
    int status = 0, code = -1;
    std::string reply, key;   // without what all replies have in common
    common::UserData club;
  };
  Told Tell(const std::string& name, const std::string& what) {
    auto* method = google::protobuf::DescriptorPool::generated_pool()->FindMethodByName(name);
    auto make = [](auto* type) { return std::unique_ptr<Message>(google::protobuf::MessageFactory::generated_factory()->GetPrototype(type)->New()); };
    const auto ask = make(method->input_type()), reply = make(method->output_type());
    const std::string common = "common { request_data { client_version: 3 session_id: '" + phone->session + "' uuid: '" + phone->uuid +
                               "' user_id: " + std::to_string(phone->user) + " } } ";
    if (!google::protobuf::TextFormat::ParseFromString(common + what, ask.get())) throw std::logic_error(name + ": " + what);
    RpcCall call(program->address(), "/" + method->service()->full_name() + "/" + method->name(), "", 20000);
    Told told{call.Run(*ask, *reply).code};
    if (told.status) return told;
    auto* envelope = reply->GetDescriptor()->FindFieldByName("common");
    const auto& data = static_cast<const common::CommonResponse&>(reply->GetReflection()->GetMessage(*reply, envelope)).response_data();
    told.code = data.result_code(), told.club = data.common().user();
    reply->GetReflection()->ClearField(reply.get(), envelope);
    told.reply = reply->DebugString();
    if (auto* key = reply->GetDescriptor()->FindFieldByName("transaction_key")) told.key = reply->GetReflection()->GetString(*reply, key);
    return told;
  }

  // What comes of it when the game hears nothing, and asks again. Never: it doesn't, but leads to the title.
  enum Again { Same, Refused, Never };
  struct Deed {
    std::string call, what;
    Again again;
  };
  void Try(const std::vector<Deed>& deeds) {
    std::string key;
    for (Deed deed : deeds) {
      SCOPED_TRACE(deed.call);
      if (size_t at = deed.what.find("$KEY"); at != std::string::npos) deed.what.replace(at, 4, key);
      const auto before = ReadKeptRows(data);
      Start();
      const Told first = Tell(deed.call, deed.what);
      program->End(SIGKILL);
      ASSERT_EQ(first.code, 0);
      if (!first.key.empty()) key = first.key;
      const auto after = ReadKeptRows(data);
      EXPECT_NE(after, before) << "it does nothing";
      if (deed.again == Never) continue;

      Start();
      const Told second = Tell(deed.call, deed.what);
      program->End(SIGKILL);
      EXPECT_EQ(second.code == 0, deed.again == Same);
      if (deed.again == Same) EXPECT_EQ(second.reply, first.reply);
      EXPECT_EQ(NewRows(after, ReadKeptRows(data)), std::vector<std::string>()) << "it was done twice";
    }
  }
};

TEST_F(KilledServers, KeepWhatTheyHaveDoneAndDoItOnce) {
  const std::string he = "user_footballer { id: " + std::to_string(him()) + " } ";
  const std::string match = "transaction_key: '$KEY' league_id: 3000001 ";
  team::UserTeam spare = founded.user_teams(0);
  spare.set_deck_num(2);
  Try({
      {"user.UserService.SaveUser", "club_name: 'Wet Socks United'", Same},
      {"user.UserService.SaveUseAgreement", "", Same},
      {"gacha.GachaService.PlayGacha", "gacha_schedule_id: 1", Never},
      {"gacha.GachaService.PlayItemGacha", "gacha_schedule_id: 61", Never},
      {"team.TeamService.SaveUserTeam", "user_team { " + spare.ShortDebugString() + " }", Same},
      {"footballer.FootballerService.AssignBonusPoints", he + "ability_finish: 2", Never},
      {"item.ItemService.UseItemResetStatus", he, Never},
      {"item.ItemService.UseItemOverwriteSkill", he + "target: 'skill_id3' overwrite_skill_id: 10101", Never},
      {"item.ItemService.UseItemExpGain", he + "items { item_id: 1001 cnt: 2 }", Never},
      {"training.TrainingService.StartDailyTraining", "training_id: 1", Never},
      {"training.TrainingService.SaveDailyTraining", he + "transaction_key: '$KEY' training_id: 1 training_results { earn_point: 10 }", Same},
      {"mission.MissionService.GetUserMissionPresents", "user_mission_id: 2", Never},
      {"notice.NoticeService.SaveUserNotices", "id: 1", Never},
      {"notice.NoticeService.SaveUserAllNotice", "", Never},
      {"league.LeagueService.GetLeagueMatchOpponent", "", Never},
      {"league.LeagueService.StartLeagueMatch", match + "user_score: 1" + kHalf, Same},
      {"league.LeagueService.SaveDummyLeagueMatch", match + "user_score: 2" + kHalf, Same},
      {"league.LeagueService.SaveLeagueMatch", match, Same},
      {"user.UserService.AccountDelete", "", Never},
  });
}

TEST_F(KilledServers, KeepEntriesAndMatchesOfTournaments) {
  const std::string deck = "{ " + founded.user_teams(0).ShortDebugString() + " } ";
  team::UserTeam spare = founded.user_teams(0);
  spare.set_deck_num(3);
  const std::string entry = "target_schedule_value: 1 ", another = "is_save_deck: 1 user_team { " + spare.ShortDebugString() + " }";
  const std::string half = entry + "transaction_key: '$KEY' " + Eleven() + kHalf;
  Try({
      {"pvp.PvPService.SavePvpEntry", entry + "user_teams " + deck, Refused},
      {"pvp.PvPService.SaveUserPvpTeam", entry + another, Same},
      {"pvp.PvPService.GetPvpMatchOpponent", entry, Never},
      {"pvp.PvPService.StartPvpMatch", half + "user_score: 1", Same},
      {"pvp.PvPService.SavePvpMatch", half + "user_score: 2", Same},
      {"big_pvp.BigPvPService.SaveBigPvpEntry", entry + "user_team " + deck, Refused},
      {"big_pvp.BigPvPService.GetBigPvpMatchOpponent", entry, Never},
      {"big_pvp.BigPvPService.StartBigPvpMatch", half + "user_score: 1", Same},
      {"big_pvp.BigPvPService.SaveBigPvpMatch", half + "user_score: 2", Same},
  });
}

TEST_F(KilledServers, KeepTheClubThatTheyHaveFounded) {
  const std::string form = "club_name: 'Tea Urn Rovers' short_club_name: 'TUR' hometown_id: 73 nationality_id: 3";
  Start();
  phone->uuid = "0a1b2c3d-0000-4000-8000-000000000002";
  ASSERT_EQ(phone->Begin(), ResultCode::Success);
  const int owner = phone->user;
  program->End(SIGKILL);
  Start();
  ASSERT_EQ(phone->LogIn(), ResultCode::Success) << "somebody who hasn't founded his club yet";
  EXPECT_EQ(phone->user, owner);
  ASSERT_EQ(Tell("user.UserService.SignUp", form).code, 0);
  program->End(SIGKILL);
  const auto after = ReadKeptRows(data);

  Start();
  EXPECT_EQ(Tell("user.UserService.SignUp", form).code, int(ResultCode::UserAlreadyExists));
  program->End(SIGKILL);
  EXPECT_EQ(NewRows(after, ReadKeptRows(data)), std::vector<std::string>());
  Start();
  user::LoginResponse club;
  ASSERT_EQ(phone->LogIn(club), ResultCode::Success);
  EXPECT_EQ(phone->club.club_name(), "Tea Urn Rovers");
  EXPECT_EQ(club.user_footballers_size(), founded.user_footballers_size());
}

TEST_F(KilledServers, LetNobodyPayTwiceForATrainingThatHeNeverPlayed) {
  Start();
  const Told lost = Tell("training.TrainingService.StartDailyTraining", "training_id: 1");
  program->End(SIGKILL);
  std::this_thread::sleep_for(std::chrono::milliseconds(1100));   // the clubs' clocks know only seconds
  Start();
  ASSERT_EQ(phone->LogIn(), ResultCode::Success);
  const Told again = Tell("training.TrainingService.StartDailyTraining", "training_id: 1");
  EXPECT_EQ(again.key, lost.key);
  EXPECT_EQ(again.club.match_point(), lost.club.match_point());
  const Told another = Tell("training.TrainingService.StartDailyTraining", "training_id: 1");
  EXPECT_EQ(another.club.match_point(), lost.club.match_point() - 1) << "whoever gives up has played";
}

// Killed between its last whistle and the end of the league's day.
TEST_F(KilledServers, TellWhoHasRisenInALeftMatch) {
  const std::string next = "league.LeagueService.GetLeagueMatchOpponent";
  Start();
  const std::string match = "transaction_key: '" + Tell(next, "").key + "' league_id: 3000001 ";
  ASSERT_EQ(Tell("league.LeagueService.StartLeagueMatch", match + "user_score: 1" + kHalf).code, 0);
  program->End(SIGKILL);
  Database(data + "/server.db").Run("UPDATE footballers SET level = 1, level_experience = 29");
  const auto before = ReadKeptRows(data);
  Start();
  std::thread phone_call([&] { Tell(next, ""); });
  while (NewRows(before, ReadKeptRows(data)).empty()) std::this_thread::yield();
  program->End(SIGKILL);
  phone_call.join();
  Start();
  ASSERT_EQ(Tell(next, "").code, 0);
  program->End(SIGKILL);
  const auto rows = ReadKeptRows(data);
  EXPECT_TRUE(std::ranges::any_of(rows, [](auto& row) { return row.find(R"("squad":[{)") != row.npos; }));
}

// At any moment: before the call has come, while it is being answered, or afterwards.
struct ServersKilledAtAnyMoment : KilledServers {
  Told TellTwice(const std::string& name, const std::string& what) {
    std::thread phone_call([&] { Tell(name, what); });
    std::this_thread::sleep_for(std::chrono::microseconds(random_() % 12'000));
    program->End(SIGKILL);
    phone_call.join();
    Start();
    Told told = Tell(name, what);
    EXPECT_EQ(told.code, 0) << name << ", status " << told.status;
    return told;
  }
  int64_t Kept(const std::string& sql) const {   // by a server that is no longer there
    Database db(data + "/server.db");
    const Transaction reading(db);
    return db.Number(sql);
  }

 private:
  std::minstd_rand random_{1867};
};

TEST_F(ServersKilledAtAnyMoment, CountEachTrainingOnce) {
  Start();
  const int kRounds = 6;
  int64_t earned = 0;
  for (int round = 0; round < kRounds; ++round) {
    const std::string key = Tell("training.TrainingService.StartDailyTraining", "training_id: 1").key;
    const Told told = TellTwice("training.TrainingService.SaveDailyTraining", "user_footballer { id: " + std::to_string(him()) +
                                " } transaction_key: '" + key + "' training_id: 1 training_results { earn_point: 1 }");
    training::SaveDailyTrainingResponse reply;
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(told.reply, &reply));
    earned += reply.get_exp();
  }
  program->End(SIGKILL);
  EXPECT_EQ(Kept("SELECT cnt FROM deeds WHERE type = 3"), kRounds);
  EXPECT_EQ(Kept("SELECT experience FROM footballers WHERE id = " + std::to_string(him())), earned);
}

TEST_F(ServersKilledAtAnyMoment, CountEachMatchOnce) {
  Start();
  const std::string entry = "target_schedule_value: 1 ", deck = "{ " + founded.user_teams(0).ShortDebugString() + " } ";
  ASSERT_EQ(Tell("pvp.PvPService.SavePvpEntry", entry + "user_teams " + deck).code, 0);
  ASSERT_EQ(Tell("big_pvp.BigPvPService.SaveBigPvpEntry", entry + "user_team " + deck).code, 0);
  const int kRounds = 4;
  for (int round = 0; round < kRounds; ++round)
    for (const std::string kind : {"pvp.PvPService. PvpMatch", "big_pvp.BigPvPService. BigPvpMatch", "league.LeagueService. LeagueMatch"}) {
      const size_t gap = kind.find(' ');
      const auto call = [&](const std::string& verb) { return kind.substr(0, gap) + verb + kind.substr(gap + 1); };
      const bool is_league = kind.starts_with("league");
      const std::string key = Tell(call("Get") + "Opponent", is_league ? "" : entry).key;
      const std::string match = "transaction_key: '" + key + "' " + (is_league ? "league_id: 3000001 " : entry + Eleven());
      TellTwice(call("Start"), match + kHalf + "user_score: 1");
      TellTwice(is_league ? "league.LeagueService.SaveDummyLeagueMatch" : call("Save"), match + kHalf + "user_score: 2");
      if (is_league) TellTwice(call("Save"), match);
    }
  program->End(SIGKILL);
  EXPECT_EQ(Kept("SELECT count(*) FROM matches WHERE stage = 3"), 3 * kRounds);
  EXPECT_EQ(Kept("SELECT sum(win) FROM entrants WHERE kind = 2"), 2 * kRounds);
  EXPECT_EQ(Kept("SELECT sum(cnt) FROM deeds WHERE type IN (1, 4)"), 3 * kRounds);
}

}  // namespace
}  // namespace game::server
