// The roots of all cut scenes.
#include "game/app/scene_base.h"
#include "game/data/scene_name.h"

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
ROOT(LtoC_CrossScene, LTOC_CROSS)
ROOT(LtoC_Cross_backpassScene, LTOC_CROSS_BACKPASS)
ROOT(LtoC_EarlyCrossScene, LTOC_EARLYCROSS)
ROOT(LtoL_ShortPassScene, LTOL_SHORTPASS)
ROOT(CtoL_OneTwoScene, CTOL_ONETWO)
ROOT(CtoL_PostPlayScene, CTOL_POSTPLAY)
ROOT(LtoC_CutInDribbleScene, LTOC_CUTINDRIBBLE)
ROOT(LtoC_CutInShotScene, LTOC_CUTINSHOT)
ROOT(LtoL_SideBackAttackScene, LTOL_SIDEBACKATTACK)
ROOT(R_CornerKickScene, R_CORNERKICK)
ROOT(R_ShortCornerScene, R_SHORTCORNER)
ROOT(LtoR_FarSideVolleyScene, LTOR_FARSIDE_VOLLEY)
ROOT(LtoC_GrounderCrossScene, LTOC_GROUNDER_CROSS)
ROOT(LtoC_VolleyScene, LTOC_VOLLEY)
ROOT(LtoL_OneTwoThreeScene, LTOL_ONETWOTHREE)
ROOT(CtoL_TwoTopCounterScene, CTOL_TWOTOP_COUNTER)
ROOT(LtoC_TikiTakaScene, LTOC_TIKITAKA)
ROOT(LtoC_DecoyScene, LTOC_DECOY)
ROOT(RtoC_FourPlayersCounter, RTOC_FOUR_PLAYERS_COUNTER)
ROOT(LtoR_SideChangeAttackScene, LTOR_SIDE_CHANGE_ATTACK)
ROOT(L_FreeKickScene, L_FREEKICK)
ROOT(ShortRange_FreeKickScene, SHORTRANGE_FREEKICK)
ROOT(PenaltyKickScene, PENALTYKICK)
ROOT(L_IndirectFreeKickScene, L_INDIRECT_FREEKICK)
ROOT(FoulScene, FOUL)
ROOT(FoulNearPenaltyAreaScene, FOULNEARPENALTYAREA)
ROOT(ResultDrawScene, RESULT_DRAW)
ROOT(ResultLoseScene, RESULT_LOSE)
ROOT(ResultWinScene, RESULT_WIN)
ROOT(PerformanceCollectBallsScene, PERFORMANCE_COLLECTBALL)
ROOT(PerformanceHeadSlidingScene, PERFORMANCE_HEAD_SLIDING)
ROOT(PerformanceKneeSlidingScene, PERFORMANCE_KNEE_SLIDING)
ROOT(PerformanceOverlapScene, PERFORMANCE_OVERLAP)
ROOT(PerformanceVictoryPoseScene, PERFORMANCE_VICTORY_POSE)

}  // namespace game
