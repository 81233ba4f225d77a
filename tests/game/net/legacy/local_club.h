#pragma once
// A club of the local server, and requests of both kinds.
#include "engine/core/log.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/match/match_report.h"
#include "game/models/cup_schedules.h"
#include "game/net/account_requesters.h"
#include "game/net/legacy/message.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/save/local_login_data.h"
#include "game/save/save_data.h"
#include "server/database.h"
#include "server/local_server.h"
#include "server/state.h"
#include "tests/game/net/peer.h"

namespace testing_net {

using namespace game;

struct LocalClub : ClientTest {
  engine::TemporaryFolder folder;
  std::optional<game::server::LocalServer> server;
  std::mutex mutex;
  std::string log;

  void SetUp() override {
    ClientTest::SetUp();
    device_ = NetworkManager::Instance().mUUID;
    StartServer();
    WaitAtMost(20'000);
    GameConstantDataManager::Instance().Setup("id,name,value\n1,API_MANUAL_RETRY_MAX,2\n", 1);
    engine::ListenToLog([this](engine::LogLevel, std::string_view line) {
      std::lock_guard lock(mutex);
      log.append(line).append("\n");
    });
    Begin("first phone");
    Found();
  }
  void TearDown() override {
    NetworkManager::Instance().mUUID = device_;
    engine::ListenToLog({});
    ClientTest::TearDown();
  }
  void StartServer() {   // or starts it again: what it has kept is there
    server.reset();
    server.emplace(game::server::Options{.data = folder.path(), .content = content});
    server->MoveClock(ahead);
    ConnectTo(server->calls_address());
    game::Network::NetworkDefine::URL_API_BASE = server->commands_address() + "api/v100/";
  }
  void Change(const std::function<void(game::server::Database&)>& change) {   // behind the server's back
    server.reset();
    {
      game::server::Database db(folder.path() + "/server.db");
      game::server::Transaction transaction(db);
      change(db);
      transaction.Commit();
    }
    StartServer();
  }
  void GoTo(const std::string& date) {   // "2027-02-01 08:00:00", and an hour more: the server's clock
    const int64_t wanted = *ParseDateTime(date) + 3600 - ::time(nullptr);
    server->MoveClock(wanted - std::exchange(ahead, wanted));
  }
  int64_t ahead = 0;
  std::string content = "content";   // the server's, from its next start on
  // The next cup with this regulation, on the first day on which one can enter.
  CupKey GoToCup(int regulation) {
    const game::server::Tables tables("content");
    const CupScheduleData* next = nullptr;
    const auto cups = tables.All<CupScheduleData>("cup_schedules");
    for (const CupScheduleData& cup : cups)
      if (cup.IsInCountry() && cup.regulation_id == regulation && cup.entry_start_at > game::server::TimeText(time(nullptr) + ahead) &&
          (!next || cup.entry_start_at < next->entry_start_at))
        next = &cup;
    GoTo(next->entry_start_at);
    return {1, next->id};
  }
  void GoToRound(const CupKey& cup, int number) {
    for (const CupPhaseData& phase : game::server::Tables("content").All<CupPhaseData>("cup_phases"))
      if (phase.cup_schedule_id == cup.target_schedule_value && phase.phase_number == number) return GoTo(phase.start_at);
  }
  struct Week {
    int id = 0;
    std::string day_1_start_at;
    FIELDS(id, day_1_start_at)
  };
  void GoToGuildWeek() {   // the first day of the next one
    std::string next = "9";
    const game::server::Tables tables("content");
    const auto weeks = tables.All<Week>("guild_cup_schedules");
    for (const Week& week : weeks)
      if (week.day_1_start_at > game::server::TimeText(time(nullptr) + ahead)) next = std::min(next, week.day_1_start_at);
    GoTo(next);
  }

  // The whole match, with three chances for the club in each half and two for the others. Of the main deck, somebody learns.
  MatchReport Report(const std::string& key, int own, int other) {
    MatchReport report;
    report.transaction_key = key;
    report.user_score = own, report.opponent_score = other;
    report.user_possession = 6, report.opponent_possession = 4;
    auto deck = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserTeams->at(0);
    report.user_formation = deck.formation_id;
    report.request.emplace();
    report.request->m_GoalKeeperID = deck.user_footballer_id_keeper;
    report.request->m_FieldPlayerID_1 = deck.user_footballer_id1;
    report.experiences = {{*deck.user_footballer_id1, 30}};
    return report;
  }
  MatchReport FirstHalf(const std::string& key, int own, int other) {
    MatchReport report = Report(key, own, other);
    report.user_possession = 3, report.opponent_possession = 2;
    return report;
  }
  // The main deck's eleven, for a half that the server is to play.
  MatchReport Eleven(const std::string& key) {
    const TeamData deck = Wait<MessageGetUserTeam>(std::nullopt, 1)->mUserTeams->at(0);
    MatchReport report;
    report.transaction_key = key;
    report.request = MatchRequestData{
        deck.formation_id, deck.user_footballer_id_keeper, deck.user_footballer_id1, deck.user_footballer_id2, deck.user_footballer_id3,
        deck.user_footballer_id4, deck.user_footballer_id5, deck.user_footballer_id6, deck.user_footballer_id7, deck.user_footballer_id8,
        deck.user_footballer_id9, deck.user_footballer_id10};
    return report;
  }
  void Begin(const std::string& device) {
    NetworkManager& network = NetworkManager::Instance();
    network.mUUID = device;
    network.EndSession();
    network.mUserId = 0;
    game::GameStateManager::mUserData.ClearData();
  }
  void Found() {
    SaveDataManager::Data().region_id = 3;
    SaveDataManager::Data().m_languageID = 2;
    auto created = std::make_shared<CreateDummyUserApiRequester>(NetworkManager::Instance().mUUID, "", "");
    RunFrames(Ask(created));
    ASSERT_TRUE(created->mIsSuccess);
    Enter(created->mSessionId, created->m_UserData->user_id);
    UserData form{.club_name = "Tea Urn Rovers", .short_club_name = "TUR", .nationality_id = 3, .hometown_id = 73};
    RunFrames(Ask(std::make_shared<SignUpApiRequester>(form)));
    SaveDataManager::Data().region_id = 1;   // whose time-outs the test has set
  }
  void Enter(const std::string& session, int user) {
    NetworkManager::Instance().StartSession(session);
    NetworkManager::Instance().mUserId = user;
  }
  template <class M, class... A> std::shared_ptr<M> Wait(A&&... arguments) {
    auto message = std::make_shared<M>(std::forward<A>(arguments)...);
    RunFrames(Send(nullptr, message, [](M&) { return true; }));
    return message;
  }

 private:
  std::string device_;   // this one's own number
};

}  // namespace testing_net
