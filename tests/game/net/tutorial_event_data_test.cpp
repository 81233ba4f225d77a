// What the save remembers of the tutorial, and what the server hears of it.
#include "game/net/tutorial_event_data.h"

#include "game/data/tables/tutorial_tables.h"
#include "game/net/rpc.h"
#include "game/net/user_requesters.h"
#include "tests/game/session/club.h"

namespace game {

using TutorialData::EventData;
using Step = TutorialData::Define::EventFlag;

struct TutorialMarks : testing_session::ClubTest {
  static int Id(const char* step) { return TutorialsDataManager::GetIdFromName(step); }
  EventData& marks = SaveDataManager::Data().m_TutorialEventData;
};

TEST_F(TutorialMarks, AreSetByNumberAndNameAndLeaveTheOthers) {
  marks.SetEventFlag(0);
  marks.SetEventFlag(Step::FLAG_120);
  marks.SetEventFlag("V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED");
  EXPECT_EQ(marks.m_EventFlag, (std::array<uint32_t, 3>{0b100001, 0, 0b100}));
  EXPECT_EQ(marks.GetSendEventId(), Id("V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED"));
  for (int unknown : {-1, 72}) marks.SetEventFlag(unknown), marks.ResetEventFlag(unknown);
  marks.SetEventFlag("V260_TUTORIAL_STATUS_TEA");
  marks.ResetEventFlag(Step::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED);
  EXPECT_EQ(marks.m_EventFlag, (std::array<uint32_t, 3>{0b100001, 0, 0}));
  marks.EventFlagResetAll();
  EXPECT_EQ(marks.GetSendEventId(), Id("TUTORIAL_STATUS_START"));
  EXPECT_FALSE(marks.GetFirstFlag(15));
}

TEST_F(TutorialMarks, ComeBackAsAllStepsUpToTheLast) {
  marks.ReceiveUserSaveData(Id("V260_TUTORIAL_STATUS_SIGN_UP"));
  EXPECT_TRUE(marks.GetEventFlag(Step::FLAG_0) && marks.GetEventFlag(Step::V260_TUTORIAL_STATUS_SIGN_UP));
  EXPECT_FALSE(marks.GetEventFlag(Step::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED));
  marks.ReceiveUserSaveData(0);
  EXPECT_EQ(marks.m_EventFlag, (std::array<uint32_t, 3>{}));
  marks.ReceiveFirstFlagData(0x1'0000'0041);
  EXPECT_TRUE(marks.GetFirstFlag("use_coach_end") && marks.GetFirstFlag(0));
  EXPECT_EQ(marks.m_FirstFlag[0], 0x41u);
}

TEST_F(TutorialMarks, AreKeptByTheServer) {
  Found();
  GameStateManager::mUserData.InitialData(std::make_shared<UserData>(*LogIn().mUserData));
  marks.SetEventFlag(Step::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED);
  const auto save = TutorialData::SendUserSaveData(marks);
  RunFrames([&] { return save.finished(); });
  marks.SetFirstFlag("use_coach_end");
  RunFrames([] { return !RpcCall::UnderWay(); });
  const auto user = LogIn().mUserData;
  EXPECT_EQ(user->v260_tutorial_status, Id("V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED"));
  EXPECT_EQ(user->game_status, 64);
}

}  // namespace game
