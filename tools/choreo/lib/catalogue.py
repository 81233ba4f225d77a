"""The 39 scenes: file, scene name, number, root, director, first pattern, results and shot types that can occur."""
SSG = "ShotFailed ShotSaved Goaled"
SCENES = {}
for row in """CtoC_Counter CTOC_COUNTER 14 CtoC_CounterScene CS_CtoC_Counter 0
CtoC_Through CTOC_THROUGH 15 CtoC_ThroughScene CS_CtoC_Through 1
CtoC_Dribble CTOC_DRIBBLE 16 CtoC_DribbleScene CS_CtoC_Dribble 2
CtoC_Middle CTOC_MIDDLE 17 CtoC_MiddleScene CS_CtoC_Middle 3 ShotSaved,Goaled
CtoC_PostPlay CTOC_POSTPLAY 18 CtoC_PostPlayScene CS_CtoC_PostPlay 4
LtoC_Cross LTOC_CROSS 19 LtoC_CrossScene CS_LtoC_Cross 5 - Head,DirectShot
LtoC_Cross_backpass LTOC_CROSS_BACKPASS 20 LtoC_Cross_backpassScene CS_LtoC_Cross_backpass 7
LtoC_EarlyCross LTOC_EARLYCROSS 21 LtoC_EarlyCrossScene CS_LtoC_EarlyCross 9 - DivingHead,DirectShot
LtoL_ShortPass LTOL_SHORTPASS 22 LtoL_ShortPassScene LtoL_ShortPass 11 ShotFailed,ShotSaved,Goaled,Fouled
CtoL_OneTwo CTOL_ONETWO 23 CtoL_OneTwoScene CS_CtoL_OneTwo 14
CtoL_PostPlay CTOL_POSTPLAY 24 CtoL_PostPlayScene CtoL_PostPlay 15
LtoC_CutInDribble LTOC_CUTINDRIBBLE 25 LtoC_CutInDribbleScene CS_LtoC_CutInDribble 17
LtoC_CutInShot LTOC_CUTINSHOT 26 LtoC_CutInShotScene CS_LtoC_CutInShot 19
LtoL_SideBackAttack LTOL_SIDEBACKATTACK 27 LtoL_SideBackAttackScene CS_LtoL_SideBackAttack 21
R_CornerKick R_CORNERKICK 28 R_CornerKickScene CS_R_CornerKick 24
R_ShortCorner R_SHORTCORNER 29 R_ShortCornerScene CS_R_ShortCorner 26
LtoR_FarSideVolley LTOR_FARSIDE_VOLLEY 30 LtoR_FarSideVolleyScene CS_LtoR_FarSideVolley 27 ShotFailed,ShotSaved,Goaled,Fouled
LtoC_GrounderCross LTOC_GROUNDER_CROSS 31 LtoC_GrounderCrossScene CS_LtoC_GrounderCross 29
LtoC_Volley LTOC_VOLLEY 32 LtoC_VolleyScene CS_LtoC_Volley 31
LtoL_OneTwoThree LTOL_ONETWOTHREE 33 LtoL_OneTwoThreeScene CS_LtoL_OneTwoThree 33
CtoL_TwoTopCounter CTOL_TWOTOP_COUNTER 34 CtoL_TwoTopCounterScene CS_CtoL_TwoTopCounter 35
LtoC_TikiTaka LTOC_TIKITAKA 35 LtoC_TikiTakaScene CS_LtoC_TikiTaka 37
LtoC_Decoy LTOC_DECOY 36 LtoC_DecoyScene CS_LtoC_Decoy 39
RtoC_FourPlayersCounter RTOC_FOUR_PLAYERS_COUNTER 37 RtoC_FourPlayersCounter CS_RtoC_FourPlayersCounter 41 - Kick,DivingHead
LtoR_SideChangeAttack LTOR_SIDE_CHANGE_ATTACK 38 LtoR_SideChangeAttackScene CS_LtoR_SideChangeAttack 43 ShotFailed,ShotSaved,Goaled,Fouled
L_FreeKick L_FREEKICK 39 L_FreeKickScene L_FreeKick 101 ShotSaved,Goaled
ShortRange_FreeKick SHORTRANGE_FREEKICK 40 ShortRange_FreeKickScene ShortRange_FreeKick 102 ShotSaved,Goaled ShortRangeFK,FreeKick
PenaltyKick PENALTYKICK 41 PenaltyKickScene CS_PenaltyKick 103 ShotSaved,Goaled
L_IndirectFreeKick L_INDIRECT_FREEKICK 42 L_IndirectFreeKickScene CS_L_IndirectFreeKick 104 ShotSaved,Goaled
Foul FOUL 43 FoulScene Foul 201 * any
FoulNearPenaltyArea FOULNEARPENALTYAREA 44 FoulNearPenaltyAreaScene FoulNearPenaltyArea 202 * any
Result_Draw RESULT_DRAW 45 ResultDrawScene Result_Draw - *
Result_Lose RESULT_LOSE 46 ResultLoseScene Result_Lose - *
Result_Win RESULT_WIN 47 ResultWinScene Result_Win - *
PerformanceCollectBalls PERFORMANCE_COLLECTBALL 48 PerformanceCollectBallsScene CS_PerformanceCollectBalls - Goaled
PerformanceHeadSliding PERFORMANCE_HEAD_SLIDING 49 PerformanceHeadSlidingScene CS_PerformanceHeadSliding - Goaled
PerformanceKneeSliding PERFORMANCE_KNEE_SLIDING 50 PerformanceKneeSlidingScene CS_PerformanceKneeSliding - Goaled
PerformanceOverlap PERFORMANCE_OVERLAP 51 PerformanceOverlapScene CS_PerformanceOverlap - Goaled
PerformanceVictoryPose PERFORMANCE_VICTORY_POSE 52 PerformanceVictoryPoseScene CS_PerformanceVictoryPose - Goaled""".split("\n"):
    file, scene, number, root, director, pattern, *rest = row.split()
    results = rest[0] if rest else "-"
    SCENES[file] = dict(
        scene=scene, number=int(number), root=root, director=director,
        pattern=None if pattern == "-" else int(pattern),
        results=SSG.split() if results == "-" else ["any"] if results == "*" else results.split(","),
        shots=rest[1].split(",") if len(rest) > 1 else ["any" if pattern == "-" else "Kick"])


# Who is there without an `extra` line. Attacks: whoever the duels bind; these are the others.
CAST = {
    "PenaltyKick": "Keeper Shooter Initiator xInitiator Passer xPasser xShooter",
    "Foul": "Keeper Passer xPasser Shooter xShooter xA", "FoulNearPenaltyArea": "Keeper Passer xPasser Shooter xShooter xA",
    "L_FreeKick": "Keeper Shooter", "ShortRange_FreeKick": "Keeper Shooter Second xPasser xShooter",
    "L_IndirectFreeKick": "Keeper Passer Shooter xShooter",
    "Result_Win": "Keeper", "Result_Draw": "Keeper", "Result_Lose": "Keeper",
    "PerformanceCollectBalls": "Keeper Shooter Initiator Passer xA xB",
    "PerformanceHeadSliding": "Keeper Shooter Initiator A xA xB",
    "PerformanceKneeSliding": "Keeper Shooter Initiator Passer xA xB",
    "PerformanceOverlap": "Keeper Shooter Initiator Passer xInitiator xShooter",
    "PerformanceVictoryPose": "Keeper Shooter Initiator Passer xShooter xC"}
NO_EXTRAS = ("PenaltyKick",)            # its director fills nobody in


def possible(name, result, shot):
    """A diving header ends the counter of four only as a goal that a skill forces; it is A's."""
    return not (name == "RtoC_FourPlayersCounter" and shot == "DivingHead" and result != "Goaled")
