// A tournament's match of one's own club, seen: the opponent comes from the server, and the result goes back there.
#include "game/app/match/tournament_reports.h"
#include "game/data/date_text.h"
#include "game/models/pvp_tables.h"
#include "game/net/pvp_requesters.h"
#include "game/team/team_manager.h"
#include "tests/game/scenes/seen_match.h"

namespace game {

struct SeenTournament : SeenMatch {
  void GoTo(const std::string& time) {   // the phone follows with the next reply
    const int64_t wanted = *ParseDateTime(time) + 60 - std::time(nullptr);
    server->MoveClock(wanted - ahead_);
    ahead_ = wanted;
  }
  template <class Call> std::shared_ptr<Call> Sent(std::shared_ptr<Call> call) {
    const auto task = Ask(call);
    EXPECT_TRUE(Comes([&] { return task.finished(); })) << Told();
    EXPECT_TRUE(call->mIsSuccess) << Told();
    return call;
  }
  void EnterTournament() {
    GoHome();
    server->RaiseClubs(5);
    for (auto& row : PvpScheduleDataManager::AllData())
      if (!row.regulation_id && !row.entry_token_cost && row.EntryStartAt() > std::time(nullptr)) {
        schedule = row;
        break;
      }
    GoTo(schedule.entry_start_at);
    Sent(std::make_shared<SavePvpEntryApiRequester>(schedule.id, *TeamManager::GetInstance().mEditTeam.m_CurrentTeamData(), 0));
    GoTo(schedule.start_at);
  }
  void MeetOpponent() {
    auto opponent = Sent(std::make_shared<GetPvpMatchOpponentApiRequester>(schedule.id));
    auto& info = GameStateManager::mCurrentPvpTournamentData;
    info.mSelectCupScheId = schedule.id;
    info.mOpponentData = opponent->mOpponent;
    info.mTransactionKey = opponent->mTransactionKey;
    GameStateManager::mGameMode = GameStateManager::GameMode::PvpTournament;
    Enter(SceneName::MATCH);
  }

  PvpScheduleData schedule;

 private:
  int64_t ahead_ = 0;
};

TEST_F(SeenTournament, IsPlayedFromItsOpponentToItsResult) {
  EnterTournament();
  MeetOpponent();
  Look("tournament_match");
  PressWhenThere("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  Look("tournament_formation");
  for (SceneName after : {SceneName::FORMATION, SceneName::MATCH}) {
    PressWhenThere("Start/Button");
    if (after == SceneName::FORMATION) PressWhenThere("MessageDialog/Frame/Buttons/Yes");   // nothing can be changed afterwards
    ASSERT_TRUE(Comes([] { return Shown() != nullptr; })) << Told();
    WatchTo(after, "tournament");
  }
  EXPECT_TRUE(TheGame::Current()->IsOver());
  EXPECT_EQ(GameStateManager::mCurrentPvpTournamentData.GetCurrentMyMatchNum(), 1);
  Look("tournament_result");
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game
