// Every road out of the green button, with every answer that a server can give to it.
#include "game/scenes/formation/start/start_button.h"

#include <grpcpp/grpcpp.h>

#include "engine/scene/scenes.h"
#include "engine/testing/player.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/match/the_game.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/models/cup_info.h"
#include "game/models/cup_schedules.h"
#include "game/models/pvp_tables.h"
#include "game/save/save_data.h"
#include "game/scenes/formation/start/game_start_button.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "proto/big_pvp.grpc.pb.h"
#include "proto/common.pb.h"
#include "proto/pvp.grpc.pb.h"
#include "proto/team.grpc.pb.h"
#include "tests/game/net/peer.h"
#include "tests/game/team/sides.h"
#include "tests/support/real_tables.h"

namespace game {

using Type = FormationMenu::Type;
using Mode = GameStateManager::GameMode;

struct AnyAnswer {   // of all calls alike
  int code = 0;
  bool is_gone = false;
  std::vector<std::string> calls;
  static constexpr int kSaved = 7;   // the formation that all decks come back with
  template <class Reply> grpc::Status Take(const char* call, Reply* reply) {
    calls.push_back(call);
    if constexpr (requires { reply->add_user_teams(); }) {
      auto& deck = *reply->add_user_teams();
      deck.set_deck_num(1), deck.set_main_deck_flag(1), deck.set_formation_id(kSaved);
    }
    reply->mutable_common()->mutable_response_data()->set_result_code(code);
    return is_gone ? grpc::Status(grpc::StatusCode::UNAVAILABLE, "gone") : grpc::Status::OK;
  }
};
#define ANSWERS(package, call)                                                                                       \
  grpc::Status call(grpc::ServerContext*, const package::call##Request*, package::call##Response* reply) override { \
    return answer.Take(#call, reply);                                                                                \
  }
struct Tournaments : pvp::PvPService::Service {
  AnyAnswer& answer;
  explicit Tournaments(AnyAnswer& answer) : answer(answer) {}
  ANSWERS(pvp, SaveUserPvpTeam) ANSWERS(pvp, SavePvpEntry) ANSWERS(pvp, CheckPvpRegulation)
};
struct SingleDays : big_pvp::BigPvPService::Service {
  AnyAnswer& answer;
  explicit SingleDays(AnyAnswer& answer) : answer(answer) {}
  ANSWERS(big_pvp, SaveBigPvpEntry)
};
struct Decks : team::TeamService::Service {
  AnyAnswer& answer;
  explicit Decks(AnyAnswer& answer) : answer(answer) {}
  ANSWERS(team, SaveUserTeam)
};

// A match whose server says no.
struct NoReports : MatchReports {
  ReportAnswer answer;
  const std::string key;
  const std::string& mTransactionKey() const override { return key; }
  engine::Task<ReportAnswer> Start(HalfReport) override { co_return answer; }
  engine::Task<ReportAnswer> Save(HalfReport) override { co_return answer; }
  engine::Task<ReportAnswer> GiveUp(int, int) override { co_return answer; }
};

struct StartButtons : testing_net::ClientTest, FormationMenu {
  AnyAnswer answer;
  Tournaments tournaments{answer};
  SingleDays days{answer};
  Decks decks{answer};
  testing_net::Peer peer{{&tournaments, &days, &decks}};
  std::unique_ptr<engine::Player> player;
  StartButton* start = nullptr;
  std::shared_ptr<NoReports> reports = std::make_shared<NoReports>();
  const std::function<double()> clock = GameTime::device_clock;
  std::string pressed = "Yes";                    // on every question; where it lacks that, Yes

  // ---- the screen around it
  std::optional<State> ended;
  std::optional<SceneName> left;
  bool takes_input = true, has_twins = false;
  std::vector<std::string> broken_rules;
  void ForceEnd(State state) override { ended = state; }
  void UpdateScene(bool leaves, SceneName next) override { if (leaves) left = next; }
  bool CheckDuplicateFootballer() const override { return has_twins; }
  void ShowRegulationErrorDialog(const std::vector<std::string>& errors, engine::Callback<void()> closed) override {
    broken_rules = errors;
    closed();
  }
  void TakeInput(bool takes) override { takes_input = takes; }

  void SetUp() override {
    ClientTest::SetUp();
    ConnectTo(peer.host());
    player = std::make_unique<engine::Player>();
    engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    ASSERT_TRUE(PvpScheduleDataManager::Instance().Setup(
        "id,name,entry_token_cost,entry_start_at,entry_end_at,start_at,end_at,regulation_id,description,badge_type,"
        "required_user_count,group_user_count,field_effect_group,have_limit_rarity_5,have_limit_rarity_6,have_limit_rarity_7,"
        "gm_token_rate,pvp_award_pattern_id\n"
        "1,The Kettle,7,2026-03-01 00:00:00,2026-03-05 00:00:00,2026-03-05 00:00:00,2026-03-08 00:00:00,21,,1,8,64,0,0,0,0,0,1\n", 1));
    SetClub({.club_name = "Rovers", .level = 5, .goal_token = 7});
    GameStateManager::UpdateTeamData({TeamData{.deck_num = 1, .deck_name = "Sunday <b>best</b>", .main_deck_flag = 1, .formation_id = 1}});
    auto& teams = TeamManager::GetInstance();
    teams.mPlayerTeam = testing_team::MakeSide();
    teams.mEditTeam.ChangeCurrentDeck(1);
    GameStateManager::mCurrentPvpTournamentData.mSelectCupScheId = 1;
    GoTo("2026-03-06 00:00:00");
  }
  void TearDown() override {
    TheGame::End();
    ButtonExclusiveControl::GetInstance().Unlock(ButtonExclusiveControl::Layer::Global);
    TeamManager::DestroyManager();
    GameStateManager::mGameMode = Mode::None;
    GameStateManager::mIsFirstEntry = GameStateManager::mIsStartGame = GameStateManager::mIsDeckSignUp = false;
    GameStateManager::mTeamData.ClearData();
    GameTime::device_clock = clock;
    player = nullptr;
    ClientTest::TearDown();
  }
  static void GoTo(std::string_view moment) {
    GameTime::device_clock = [now = double(*ParseDateTime(moment))] { return now; };
  }

  void Open(Mode mode, Type type) {
    GameStateManager::mGameMode = mode;
    takes_input = true;
    ButtonExclusiveControl::GetInstance().Unlock(ButtonExclusiveControl::Layer::Global);
    ended.reset(), left.reset(), errors.clear(), done.clear(), answer.calls.clear();
    GameStateManager::mIsDeckSignUp = type == Type::PVP_ENTRY || type == Type::PVP_1DAY_ENTRY;
    const bool is_match = type != Type::EDIT && !GameStateManager::mIsDeckSignUp;
    std::shared_ptr<TheGame> game;
    if (is_match) {
      game = TheGame::Begin(TeamManager::GetInstance().mPlayerTeam, testing_team::MakeSide(6), 5);
      game->mMatchType = mode == Mode::PvpTournament ? TheGame::MatchType::PvpTournament : TheGame::MatchType::CareerMatch;
      game->match.mIsSecondHalf = IsHalfTime(type);
    }
    if (!start) start = player->Show("Formation/StartButton").GetBelow<StartButton>();
    start->Init(*this, game, type);
    player->Run(2);
  }
  static bool IsFree() {
    auto& lock = ButtonExclusiveControl::GetInstance();
    const bool is_free = lock.Lock(ButtonExclusiveControl::Layer::Global);
    if (is_free) lock.Unlock(ButtonExclusiveControl::Layer::Global);
    return is_free;
  }
  bool HasMovedOn() const { return ended || left || !errors.empty() || !done.empty(); }
  // Answers whatever is asked, until the screen can be used again, or another one is open.
  std::string Press() {
    std::string told;
    player->Tap("StartButton/Button");
    const bool is_over = player->Until([&] {
      if (player->Sees("Dialog_Text")) {
        told = player->Read("Dialog_Text");
        player->Tap(player->Sees("Buttons/Ok") ? "Ok" : player->Sees(pressed) ? pressed : "Yes");
      }
      return !player->Sees("Dialog_Text") && (IsFree() || HasMovedOn());
    }, 3000);
    EXPECT_TRUE(is_over) << "the player is stuck behind: " << told;
    EXPECT_TRUE(HasMovedOn() || takes_input);
    return told;
  }
};

TEST_F(StartButtons, GiveTheScreenBackOrLeadOnWhateverTheServerSays) {
  struct Road {
    Mode mode;
    Type type;
    const char *moment, *call;
    bool is_first_entry = false;
  };
  const Road roads[] = {
      {Mode::Career, Type::EDIT, "2026-03-06 00:00:00", "SaveUserTeam"},
      {Mode::Career, Type::SELECT, "2026-03-06 00:00:00", "SaveUserTeam"},
      {Mode::PvpTournament, Type::PVP_SELECT, "2026-03-06 00:00:00", "SaveUserPvpTeam"},
      {Mode::PvpTournament, Type::PVP_SCORE, "2026-03-06 00:00:00", "CheckPvpRegulation"},
      {Mode::PvpTournament, Type::PVP_ENTRY, "2026-03-04 00:00:00", "SaveUserPvpTeam"},
      {Mode::PvpTournament, Type::PVP_ENTRY, "2026-03-04 00:00:00", "SavePvpEntry", true},
  };
  for (const Road& road : roads)
    for (int code : {0, 130, 300, 304, 308, 309, 310, 1, -1}) {
      SCOPED_TRACE(std::string(road.call) + " answers " + std::to_string(code));
      GoTo(road.moment);
      GameStateManager::mIsFirstEntry = road.is_first_entry;
      SetClub({.club_name = "Rovers", .level = 5, .goal_token = 7});
      answer.code = std::max(0, code);
      answer.is_gone = code < 0;
      TeamManager::GetInstance().mEditTeam.m_isEditing = road.type != Type::PVP_ENTRY;
      Open(road.mode, road.type);
      const std::string told = Press();
      EXPECT_FALSE(answer.calls.empty());
      if (!answer.calls.empty()) EXPECT_EQ(answer.calls.back(), road.call);
      if (code == 300 || code == 304) {
        EXPECT_NE(told.find("The Kettle"), told.npos) << told;
        if (road.mode == Mode::PvpTournament) EXPECT_EQ(left, SceneName::PVP_TOURNAMENT_DETAILS);
      }
      if (code == 0 && road.type != Type::EDIT) EXPECT_TRUE(ended == State::GAMEEND || left) << told;
      if (code == 0 && road.type != Type::PVP_SCORE)
        EXPECT_EQ(GameStateManager::GetTeamData(1)->formation_id, AnyAnswer::kSaved) << "cups and leagues would play the old one";
      const bool is_match = road.type == Type::SELECT || road.type == Type::PVP_SELECT || road.type == Type::PVP_SCORE;
      if (is_match) EXPECT_TRUE(errors.empty()) << "an error would lead to the title, away from his match";
      GameStateManager::UpdateTeamData({TeamData{.deck_num = 1, .main_deck_flag = 1, .formation_id = 1}});
      TeamManager::GetInstance().mEditTeam.Reset();
    }
}

// After closing hour as well, and whatever contest it is: he hears why, and is back where it was chosen.
TEST_F(StartButtons, TellWhyAHalfCouldNotBegin) {
  const ReportAnswer trouble{.message = "No bus today."}, late{.message = "Time’s up.", .is_gone = true, .is_late = true},
      gone{.message = "It has gone on.", .is_gone = true};
  const struct {
    Mode mode;
    Type type;
    ReportAnswer answer;
    const char* told;
    std::optional<SceneName> leads_to;   // INVALID: the mode's own screen; none: he stays, and may press again
  } cases[] = {{Mode::PvpTournament, Type::PVP_SELECT, late, "The Kettle", SceneName::PVP_TOURNAMENT_DETAILS},
               {Mode::PvpTournament, Type::PVP_SCORE, late, "the second half without you", SceneName::PVP_TOURNAMENT_DETAILS},
               {Mode::PvpTournament, Type::PVP_SELECT, trouble, "No bus", SceneName::PVP_TOURNAMENT_DETAILS},
               {Mode::PvpTournament, Type::PVP_SCORE, trouble, "No bus", std::nullopt},
               {Mode::Cup, Type::SCORE, late, "Time’s up", SceneName::INVALID},
               {Mode::Guild, Type::SCORE, late, "Time’s up", SceneName::CUP},
               {Mode::Career, Type::SCORE, gone, "gone on", SceneName::INVALID},
               {Mode::Career, Type::SCORE, trouble, "No bus", std::nullopt},
               {Mode::Career, Type::SELECT, trouble, "No bus", SceneName::INVALID}};
  for (auto& [mode, type, answer, told, leads_to] : cases) {
    SCOPED_TRACE(std::string(told) + " in mode " + std::to_string(int(mode)));
    Open(mode, type);
    reports->answer = answer;
    TheGame::Current()->reports = reports;
    EXPECT_NE(Press().find(told), std::string::npos);
    EXPECT_EQ(left, leads_to);
  }
}

// Saved in the sign-up of a tournament that the club is in: its entry follows, if he wants that, and he hears which.
TEST_F(StartButtons, SayWhetherATournamentsEntryHasChanged) {
  GoTo("2026-03-04 00:00:00");
  for (const bool plays : {true, false}) {
    Open(Mode::PvpTournament, Type::PVP_ENTRY);
    const auto save = start->SaveTeam();
    std::string told;
    EXPECT_TRUE(player->Until([&] {
      if (player->Sees("Dialog_Text")) {
        told = player->Read("Dialog_Text");
        player->Tap(player->Sees("Buttons/Ok") ? "Ok" : plays ? "Yes" : "No");
      }
      return save.finished();
    }, 3000));
    EXPECT_EQ(answer.calls.back(), plays ? "SaveUserPvpTeam" : "SaveUserTeam");
    EXPECT_EQ(told.find("entry has changed") != std::string::npos, plays) << told;
  }
}

// The guide of a new club saves by itself, also at half time.
TEST_F(StartButtons, KeepAMatchWhoseTeamCannotBeSaved) {
  Open(Mode::Career, Type::SCORE);
  answer.is_gone = true;
  const auto save = start->UpdateDeck();
  EXPECT_TRUE(player->Until([&] {
    if (player->Sees("Buttons/Ok")) player->Tap("Ok");
    return save.finished();
  }, 3000));
  EXPECT_TRUE(errors.empty()) << "an error would lead to the title";
}

TEST_F(StartButtons, AskBeforeTheyStart) {
  auto& edit = TeamManager::GetInstance().mEditTeam;
  pressed = "No";
  edit.m_isEditing = true;
  Open(Mode::Career, Type::SELECT);
  EXPECT_NE(Press().find("“\u2068Sunday <b>best</b>\u2069”"), std::string::npos) << "what people type is no mark";
  EXPECT_EQ(ended, State::GAMEEND) << "he plays with his changes all the same";
  EXPECT_TRUE(answer.calls.empty());

  GoTo("2026-03-07 23:55:01");
  Open(Mode::PvpTournament, Type::PVP_SELECT);
  EXPECT_NE(Press().find("less than five minutes"), std::string::npos);
  EXPECT_FALSE(HasMovedOn());

  pressed = "Yes";
  has_twins = edit.m_isEditing = true;
  Open(Mode::Career, Type::SELECT);
  EXPECT_NE(Press().find("twice"), std::string::npos);
  EXPECT_FALSE(HasMovedOn());
  EXPECT_TRUE(answer.calls.empty());
}

TEST_F(StartButtons, RememberWhereAMatchWasPlayed) {
  SaveData& saved = SaveDataManager::Data();
  CareerDataManager::Instance().mSelectTypeNo = CareerDataManager::EVENT;
  Open(Mode::Career, Type::SELECT);
  Press();
  EXPECT_FALSE(saved.m_EventAreaLastPlayed.empty());
  EXPECT_EQ(saved.m_EventAreaLastPlayed, saved.m_CareerLastPlayed);

  saved.m_EntryCupType = saved.m_EntryTargetScheduleValue = 1;
  GameStateManager::mCurrentCupData.mCurrentResult = CupResult{.target_phase_id = 12};
  Open(Mode::Cup, Type::BRIEFING);
  TheGame::Current()->mMatchType = TheGame::MatchType::RepresentationGame;
  Press();
  EXPECT_EQ(saved.m_CupLastPhaseId, 12);
}

// At half time, too: the server would refuse what has been played, and lead him away from his line-up.
TEST_F(StartButtons, KeepWhomTheRulesOfACupDoNotAdmit) {
  constexpr int kFromLevelTwelve = 105;
  auto& chosen = GameStateManager::mCurrentCupData;
  chosen.mSelectCupType = CUP_TYPE::PVP_CUP;
  for (auto& cup : CupScheduleDataManager::AllData()) if (cup.regulation_id == kFromLevelTwelve) chosen.mSelectCupScheId = cup.id;
  for (Type type : {Type::BRIEFING, Type::SCORE}) {
    broken_rules.clear();
    Open(Mode::Cup, type);
    TheGame::Current()->mMatchType = TheGame::MatchType::RepresentationGame;
    Press();
    EXPECT_EQ(broken_rules.size(), 1u);
    EXPECT_FALSE(HasMovedOn());
  }
}

// The cross means the same everywhere: he has changed his mind.
TEST_F(StartButtons, KeepWhoeverClosesTheQuestion) {
  GameStateManager::UpdateTeamData({TeamData{.deck_num = 1, .main_deck_flag = 1, .formation_id = 1}});
  auto& edit = TeamManager::GetInstance().mEditTeam;
  edit.Reload();
  pressed = "OnPanel";   // the cross
  for (auto [mode, type] : {std::pair(Mode::Career, Type::SELECT), {Mode::PvpTournament, Type::PVP_SELECT}}) {
    edit.m_isEditing = true;
    Open(mode, type);
    EXPECT_NE(Press().find("“Sunday best”"), std::string::npos) << "which nobody has ever given a name";
    EXPECT_FALSE(HasMovedOn());
    EXPECT_TRUE(edit.m_isEditing && answer.calls.empty());
  }
}

TEST_F(StartButtons, TakeNobodyIntoATournamentThatHeCannotPlay) {
  GoTo("2026-03-04 00:00:00");
  GameStateManager::mIsFirstEntry = true;
  SetClub({.level = 5, .goal_token = 6});
  Open(Mode::PvpTournament, Type::PVP_ENTRY);
  EXPECT_NE(Press().find("enough goal tokens"), std::string::npos);
  SetClub({.level = 11, .goal_token = 7});
  Press();
  EXPECT_EQ(broken_rules.size(), 1u);
  EXPECT_TRUE(answer.calls.empty());

  GoTo("2026-03-05 00:00:01");
  Open(Mode::PvpTournament, Type::PVP_ENTRY);
  EXPECT_NE(player->Read("Dialog_Text").find("The Kettle"), std::string::npos);
  player->Tap("Ok");
  player->Run(3);
  EXPECT_EQ(left, SceneName::PVP_TOURNAMENT_DETAILS);
}

}  // namespace game
