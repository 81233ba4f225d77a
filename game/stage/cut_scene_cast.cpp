// Who plays in a cut scene, and what is written over it: all from the chance as it was decided.
#include <random>

#include "engine/render/shadow.h"
#include "engine/scene/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/match/the_game.h"
#include "game/data/say.h"
#include "game/match/match.h"
#include "game/platform/debug_menu.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/stage/atmosphere.h"
#include "game/stage/boards/result_board.h"
#include "game/stage/boards/score_board.h"
#include "game/stage/cut_scene.h"
#include "game/stage/ground.h"
#include "game/stage/player_body.h"
#include "game/stage/stadium_manager.h"
#include "game/ui/kit/club_colors.h"
#include "game/ui/menu/menu_common.h"

namespace game {

using Role = FinishPattern::PlayerRole;
using Result = FinishPattern::Result;

template <class... T> static void Write(const engine::Ref<engine::Text>& text, const char* key, const T&... values) {
  if (text) text->SetText(Say(key, values...));
}
CutScene::Actor CutScene::ActorOf(int member_id) const {
  PlayerBody* body = PlayerBody::Of(mChance ? mChance->GetPlayer(member_id) : nullptr);
  return body ? &body->object() : nullptr;
}

static int MemberOf(const CutScene::Actor& footballer) {
  auto* body = footballer ? footballer->Get<PlayerBody>() : nullptr;
  return body ? Team::MemberID(body->GetPlayer().get()) : 0;
}

// On the score of a template; a club without one leaves the place empty.
static void ShowEmblems(engine::GameObject& score, const FinishPattern& chance) {
  for (auto& [place, team] : {std::pair("Home/Emblem", chance.mPlayerTeam), {"Away/Emblem", chance.mOpposingTeam}})
    if (auto* emblem = score.Find(place)) emblem->SetActive(GameCommonManager::SetEmblemItemImage(emblem, team->mEmblermID));
}
static void ShowContest(engine::GameObject& score, const std::string& title, float played) {
  if (auto* text = score.Find("Title")) text->Get<engine::Text>()->SetText(title);
  if (auto* gauge = score.Find("Clock/Gauge/Full")) gauge->Get<engine::Image>()->fill = played;
}

// Until the next screen asks for it.
static void HideMenu() {
  if (!MenuCommon::IsInstance()) return;
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::HIDE);
  MenuCommon::Instance().SetActive(false);
}

bool CutScene::SetUpFromMatch() {
  const auto& game = TheGame::Current();
  if (!game) return false;
  const GameResult& result = game->match.mGameResult;
  mIsSecondHalf = game->match.mIsSecondHalf;
  mIsSameLanguage = game->match.mIsSameLanguage;
  mIsResultStage = game->mPlayingChanceIndex >= GameResult::kChances;
  const auto& chances = mIsSecondHalf ? result.SecondHalfResults : result.FirstHalfResults;
  mChance = chances[std::clamp(game->mPlayingChanceIndex, 0, GameResult::kChances - 1)];
  if (!mChance) return false;
  mChance->UpdateReverseFlag();
  mResult = mChance->mResult;
  mShotType = mChance->mShotType;
  ReadyBodies();
  if (!mIsResultStage) CastFromChance();
  constexpr int MATCH_MINUTES = 90;
  const int minute = mIsResultStage ? MATCH_MINUTES : mChance->mMinute;
  if (mSides) {
    mSides->SetActive(true);
    ShowEmblems(*mSides, *mChance);
    ShowContest(*mSides, game->mMatchTitle, float(minute) / MATCH_MINUTES);
  }
  Write(mScoreText, "MSG_MATCH_NOW_T_SCORE_01", result.playerTeamScoreInCutScenes, result.opposingTeamScoreInCutScenes);
  Write(mPlayerTeamNameText, "MSG_MATCH_NOW_T_PARAMETER_09", mChance->mPlayerTeam->m_ShortTeamName);
  Write(mOpposingTeamNameText, "MSG_MATCH_NOW_T_PARAMETER_10", mChance->mOpposingTeam->m_ShortTeamName);
  Write(mTimeText, "MSG_MATCH_NOW_T_TIME_03", minute);
  if (DebugMenu::IsDebugEnable(DebugMenu::ParamName::DebugStadiumID)) game->mStadiumId = DebugMenu::carrer_stadium_id;
  SetUpStadium(game->mStadiumId);
  HideMenu();
  return true;
}
static std::optional<ShirtColors> ColorsOf(const Team* side) {
  for (const Player* player : side ? side->PlayersOnThePitch() : Team::PlayerList()) {
    const PlayerBody* body = player->IsKeeper() ? nullptr : PlayerBody::Of(player);
    const auto* avatar = body ? body->AvatarCtrl() : nullptr;
    if (avatar && avatar->mInfomation().bodyTextureArray) return ShirtColors::Of(*avatar->mInfomation().bodyTextureArray);
  }
  return std::nullopt;
}
void CutScene::SetUpStadium(int& id) {
  StadiumManager::InstantiateStadium(id);
  FogManager::GetInstance().SetFogFromStadiumID(id);
  AmbientLightManager::GetInstance().SetAmbientLightFromStadiumID(id);
  TurnStadium(StadiumManager::GetStadiumObj());
  const auto ours = ColorsOf(mChance->mPlayerTeam.get()), theirs = ColorsOf(mChance->mOpposingTeam.get());
  boards.their_colors = theirs;
  if (mOpposingTeamNameText) boards.Dress(*mOpposingTeamNameText->object().parent());
  auto* ground = StadiumManager::GetStadiumObj() ? StadiumManager::GetStadiumObj()->Get<Ground>() : nullptr;
  if (ground && ours && theirs) ground->Dress({ours->first, ours->second}, {theirs->first, theirs->second});
}

// ---- the parts

// With those who have been exchanged: a chance may be seen again later.
void CutScene::ReadyBodies() {
  for (auto& side : {mChance->mPlayerTeam, mChance->mOpposingTeam})
    for (Player* player : side ? side->MatchPlayers() : Team::PlayerList())
      if (PlayerBody* body = PlayerBody::Of(player)) {
        body->ReadyForCutScene();
        if (DebugMenu::IsDebugEnable(DebugMenu::ParamName::UseShadowParam))
          for (auto* shadow : body->object().AllBelow<engine::Shadow>(false)) shadow->color.a = DebugMenu::shadow_strength;
      }
}
void CutScene::CastFromChance() {
  const FinishPattern& chance = *mChance;
  const bool ends_in_foul = chance.mResult == Result::Fouled;
  const bool is_cut_short = ends_in_foul && type().Is("CS_LtoR_FarSideVolley");
  for (int i = static_cast<int>(Role::Keeper); i <= static_cast<int>(Role::OtherOpponentC); ++i) {
    const Role role = Role(i);
    if (role == Role::SecondFreeKicker) continue;
    const bool before_foul = (IsFoul() && role <= Role::ShooterOpponent) || (is_cut_short && role <= Role::OtherOpponentA);
    const bool from_foul = before_foul && role != Role::Keeper;
    SetRoleObject(role, ActorOf(from_foul ? chance.GetRoleFoulScenePlayerId(role) : chance.GetRolePlayerId(role)));
  }
  if (chance.mShooterPKId) mShooter = ActorOf(chance.mShooterPKId);
  if (ends_in_foul && IsPenaltyKickPattern()) {   // the one who was fouled plays here, and the taker waits for his scene
    mShooter = ActorOf(chance.mPreviousShooterId);
    mPenaltyKicker = ActorOf(chance.mShooterPKId);
  }
  constexpr int kShortRangeFreeKick = 102;
  if (chance.mFinishPatternId != kShortRangeFreeKick) return;
  mIsSecondKickersShot = chance.mIsSecondKickersShot;
  mSecondFreeKicker = ActorOf(chance.mSecondFreeKickerId);   // he lays the ball when the other one shoots
}

// The first who is free: of those who play in that part of the formation, or else of all.
CutScene::Actor CutScene::Pick(bool is_attacker, Team::Roles part, int order) {
  const Team* side = is_attacker != IsOpponentAttacking() ? mChance->mPlayerTeam.get() : mChance->mOpposingTeam.get();
  std::vector<int> slots = side->SlotsOf(part);
  static std::mt19937 random{std::random_device{}()};
  if (order == 0) std::shuffle(slots.begin(), slots.end(), random);
  if (order == 2) std::reverse(slots.begin(), slots.end());
  for (int slot : slots) {
    const Player* player = side->GetFieldPlayerData(slot);
    const Actor actor = player ? ActorOf(player->mMemberID) : Actor();
    if (actor && !IsCast(actor)) return actor;
  }
  return part == Team::All ? Actor() : Pick(is_attacker, Team::All, 0);
}
bool CutScene::IsCast(const Actor& footballer) const {
  for (int i = static_cast<int>(Role::Keeper); i < static_cast<int>(Role::Max); ++i)
    if (GetRoleObject(Role(i)) == footballer) return true;
  return footballer == mPenaltyKicker;
}
// The chance remembers them, so that a scene shown again has the same cast.
void CutScene::FillOtherRoles(CutSceneType kind) {
  if (mIsStandalone || !mChance || mOtherPlayerSelections.empty()) return;
  const int table = static_cast<int>(kind);
  const bool is_known = mChance->HasSceneActors(table);
  for (auto& row : mOtherPlayerSelections) {
    if (GetRoleObject(row.playerRole)) continue;
    if (is_known) {
      SetRoleObject(row.playerRole, ActorOf(mChance->GetSceneActor(table, row.playerRole)));
      continue;
    }
    const Actor actor = Pick(row.isOffenceTeam, mIsReversed ? row.revPositionRole : row.positionRole, mIsReversed ? row.revOrder : row.order);
    SetRoleObject(row.playerRole, actor);
    mChance->SetSceneActor(table, row.playerRole, MemberOf(actor));
  }
}

static std::vector<Role> AllRoles() {
  std::vector<Role> roles;
  for (int i = static_cast<int>(Role::Keeper); i < static_cast<int>(Role::Max); ++i) roles.push_back(Role(i));
  return roles;
}
void CutScene::PutInShooterSlot(const Actor& footballer) {
  if (!footballer || footballer == mShooter) return;
  for (Role role : AllRoles()) if (GetRoleObject(role) == footballer) SetRoleObject(role, mShooter);
  mShooter = footballer;
}
void CutScene::KeepCast(std::initializer_list<Change> parts) {
  std::vector<Actor> kept;
  for (auto& part : parts) kept.push_back(GetRoleObject(part.from));
  for (Role role : AllRoles()) if (role != Role::Keeper) SetRoleObject(role, {});
  for (size_t i = 0; i < kept.size(); ++i) SetRoleObject(parts.begin()[i].to, kept[i]);
}

void CutScene::CelebrateGoal(std::initializer_list<Change> parts, bool with_own_keeper) {
  if (mIsStandalone || !TheGame::Current()) return;
  PutInShooterSlot(ActorOf(GoalFacts::Of(*this, TheGame::Current()->match.mGameResult).scorer_id));
  KeepCast(parts);
  if (with_own_keeper) mKeeper = ActorOf(Team::MemberID(mChance->OffenceTeam()->GetGoalKeeperData()));
  ShowGoalBoard();
}
void CutScene::ShowGoalBoard() {
  const GoalFacts goal = GoalFacts::Of(*this, TheGame::Current()->match.mGameResult);
  auto* board = mBoards ? engine::Create<ScoreBoardManager>("Match/ScoreBoard", mBoards.Get()) : nullptr;
  if (!board) return;
  if (mSides) mSides->SetActive(false);   // the board has the score
  if (auto* rate = boards.RateOf(*this)) rate->object().SetActive(false);
  boards.Dress(board->object());
  if (auto* sides = board->object().Find("Sides")) ShowEmblems(*sides, *mChance);
  auto* scarf = board->object().Find("Scarf");   // in the colours of those who have scored
  if (scarf && !goal.is_ours && boards.their_colors) scarf->Add<ClubPalette>().Set(boards.their_colors->first, boards.their_colors->second);
  board->Show(goal);
}

void CutScene::ShowResultBoard() {
  auto* board = mBoards ? engine::Create<ResultBordManager>("Match/ResultBoard", mBoards.Get()) : nullptr;
  if (!board) return;
  if (mSides) mSides->SetActive(false);
  boards.Dress(board->object());
  board->Show(TheGame::Current()->match);
}
void CutScene::SetUpResultCast(bool with_own_keeper) {
  const auto& game = TheGame::Current();
  if (mIsStandalone || !game) return;
  const Team& side = with_own_keeper ? *mChance->mPlayerTeam : *mChance->mOpposingTeam;
  mKeeper = ActorOf(Team::MemberID(side.GetGoalKeeperData()));
  if (!game->mIsReplayingCutScenes) FillOtherRoles(CutSceneType::Result);
  for (Role role : AllRoles()) {
    int& known = game->mRoleObjects[static_cast<int>(role)];
    if (role == Role::Keeper) continue;
    if (game->mIsReplayingCutScenes) SetRoleObject(role, ActorOf(known));
    else known = MemberOf(GetRoleObject(role));
  }
  ShowResultBoard();
}

// ---- their faces

void CutScene::SetTeamFaceLook(const Team* team, FaceLook look) {
  for (Player* player : team ? team->PlayersOnThePitch() : Team::PlayerList())
    if (PlayerBody* body = PlayerBody::Of(player)) body->MakeFaceLook(look, 0, 0);
}
void CutScene::SetFaceLooks(FaceLook attackers, FaceLook defenders) {
  if (!mChance) return;
  SetTeamFaceLook(IsOpponentAttacking() ? mChance->mOpposingTeam.get() : mChance->mPlayerTeam.get(), attackers);
  SetTeamFaceLook(IsOpponentAttacking() ? mChance->mPlayerTeam.get() : mChance->mOpposingTeam.get(), defenders);
}

}  // namespace game
