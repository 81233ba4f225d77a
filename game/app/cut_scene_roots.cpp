// The roots of those cut scenes that only show what their files hold.
#include "game/app/scene_base.h"

namespace game {

#define ROOT(Class, scene)                                  \
  struct Class : SceneBaseForCut {                          \
    Class() : SceneBaseForCut(SceneName::scene) {}          \
    void Describe(engine::Fields& fields) override;         \
  };                                                        \
  COMPONENT(Class, SceneBaseForCut)

ROOT(CtoC_CounterScene, CTOC_COUNTER)
ROOT(CtoC_ThroughScene, CTOC_THROUGH)
ROOT(CtoC_DribbleScene, CTOC_DRIBBLE)
ROOT(CtoC_MiddleScene, CTOC_MIDDLE)
ROOT(CtoC_PostPlayScene, CTOC_POSTPLAY)
ROOT(R_CornerKickScene, R_CORNERKICK)
ROOT(R_ShortCornerScene, R_SHORTCORNER)
ROOT(LtoR_FarSideVolleyScene, LTOR_FARSIDE_VOLLEY)
ROOT(RtoC_FourPlayersCounter, RTOC_FOUR_PLAYERS_COUNTER)
ROOT(LtoR_SideChangeAttackScene, LTOR_SIDE_CHANGE_ATTACK)
ROOT(PenaltyKickScene, PENALTYKICK)
ROOT(FoulScene, FOUL)
ROOT(ResultDrawScene, RESULT_DRAW)
ROOT(ResultLoseScene, RESULT_LOSE)
ROOT(ResultWinScene, RESULT_WIN)
ROOT(PerformanceCollectBallsScene, PERFORMANCE_COLLECTBALL)
ROOT(PerformanceHeadSlidingScene, PERFORMANCE_HEAD_SLIDING)
ROOT(PerformanceKneeSlidingScene, PERFORMANCE_KNEE_SLIDING)
ROOT(PerformanceOverlapScene, PERFORMANCE_OVERLAP)
ROOT(PerformanceVictoryPoseScene, PERFORMANCE_VICTORY_POSE)

}  // namespace game
