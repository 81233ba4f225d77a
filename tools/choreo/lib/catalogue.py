"""The 39 scenes: file, root, director, first pattern, results and shot types that can occur."""
SSG = "ShotFailed ShotSaved Goaled"
SCENES = {}
for row in """CtoC_Counter CtoC_CounterScene CS_CtoC_Counter 0
CtoC_Through CtoC_ThroughScene CS_CtoC_Through 1
CtoC_Dribble CtoC_DribbleScene CS_CtoC_Dribble 2
CtoC_Middle CtoC_MiddleScene CS_CtoC_Middle 3 ShotSaved,Goaled
CtoC_PostPlay CtoC_PostPlayScene CS_CtoC_PostPlay 4
LtoC_Cross LtoC_CrossScene CS_LtoC_Cross 5 - Head,DirectShot
LtoC_Cross_backpass LtoC_Cross_backpassScene CS_LtoC_Cross_backpass 7
LtoC_EarlyCross LtoC_EarlyCrossScene CS_LtoC_EarlyCross 9 - DivingHead,DirectShot
LtoL_ShortPass LtoL_ShortPassScene LtoL_ShortPass 11 ShotFailed,ShotSaved,Goaled,Fouled Kick,ControlShot
CtoL_OneTwo CtoL_OneTwoScene CS_CtoL_OneTwo 14
CtoL_PostPlay CtoL_PostPlayScene CtoL_PostPlay 15
LtoC_CutInDribble LtoC_CutInDribbleScene CS_LtoC_CutInDribble 17
LtoC_CutInShot LtoC_CutInShotScene CS_LtoC_CutInShot 19
LtoL_SideBackAttack LtoL_SideBackAttackScene CS_LtoL_SideBackAttack 21
R_CornerKick R_CornerKickScene CS_R_CornerKick 24
R_ShortCorner R_ShortCornerScene CS_R_ShortCorner 26
LtoR_FarSideVolley LtoR_FarSideVolleyScene CS_LtoR_FarSideVolley 27 ShotFailed,ShotSaved,Goaled,Fouled
LtoC_GrounderCross LtoC_GrounderCrossScene CS_LtoC_GrounderCross 29
LtoC_Volley LtoC_VolleyScene CS_LtoC_Volley 31
LtoL_OneTwoThree LtoL_OneTwoThreeScene CS_LtoL_OneTwoThree 33
CtoL_TwoTopCounter CtoL_TwoTopCounterScene CS_CtoL_TwoTopCounter 35
LtoC_TikiTaka LtoC_TikiTakaScene CS_LtoC_TikiTaka 37
LtoC_Decoy LtoC_DecoyScene CS_LtoC_Decoy 39
RtoC_FourPlayersCounter RtoC_FourPlayersCounter CS_RtoC_FourPlayersCounter 41 - Kick,DivingHead
LtoR_SideChangeAttack LtoR_SideChangeAttackScene CS_LtoR_SideChangeAttack 43 ShotFailed,ShotSaved,Goaled,Fouled
L_FreeKick L_FreeKickScene L_FreeKick 101 ShotSaved,Goaled
ShortRange_FreeKick ShortRange_FreeKickScene ShortRange_FreeKick 102 ShotSaved,Goaled ShortRangeFK,FreeKick
PenaltyKick PenaltyKickScene CS_PenaltyKick 103 ShotSaved,Goaled
L_IndirectFreeKick L_IndirectFreeKickScene CS_L_IndirectFreeKick 104 ShotSaved,Goaled
Foul FoulScene Foul 201 * any
FoulNearPenaltyArea FoulNearPenaltyAreaScene FoulNearPenaltyArea 202 * any
Result_Draw ResultDrawScene Result_Draw - *
Result_Lose ResultLoseScene Result_Lose - *
Result_Win ResultWinScene Result_Win - *
PerformanceCollectBalls PerformanceCollectBallsScene CS_PerformanceCollectBalls - Goaled
PerformanceHeadSliding PerformanceHeadSlidingScene CS_PerformanceHeadSliding - Goaled
PerformanceKneeSliding PerformanceKneeSlidingScene CS_PerformanceKneeSliding - Goaled
PerformanceOverlap PerformanceOverlapScene CS_PerformanceOverlap - Goaled
PerformanceVictoryPose PerformanceVictoryPoseScene CS_PerformanceVictoryPose - Goaled""".split("\n"):
    file, root, director, pattern, *rest = row.split()
    results = rest[0] if rest else "-"
    SCENES[file] = dict(
        root=root, director=director,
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


# Lines for what no match leads to.
NEVER_SAID = {"CtoL_PostPlay": "Intercept Fauled", "L_IndirectFreeKick": "ShotFailed", "ShortRange_FreeKick": "LastPass ShotCleared"}


# Shots that a skill turns into goals by itself: A's in the counter of four, the passer's own among short passes.
FORCED = {"RtoC_FourPlayersCounter": "DivingHead", "LtoL_ShortPass": "ControlShot"}


def possible(name, result, shot):
    return shot != FORCED.get(name) or result == "Goaled"
