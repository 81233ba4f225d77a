/*
 * Prepares the stage that training games share and clears it again. afterInit puts up the stadium
 * with its crowd, fog and light; waitInit then holds back the start until the footballers have
 * their models; exit takes shadows, stadium, fog and light back, since these are shared with other
 * scenes. In between, a derived game uses the helpers for its frame, its words and its cheers, and
 * ChangeBall calls the game's own Reset while the screen is covered.
 */
#include "game/scenes/training/training_game_scene.h"

#include "engine/motion/animator.h"
#include "engine/render/mesh.h"
#include "engine/scene/templates.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/render/fader.h"
#include "game/render/plane_shadow.h"
#include "game/scenes/training/frame/mini_game_manager.h"
#include "game/session/game_state_manager.h"
#include "game/stage/atmosphere.h"
#include "game/stage/ground.h"
#include "game/stage/stadium_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(TrainingGameScene, SceneBase, eStadiumId, e_FadeBlankTime, how)

// Only the club's own people come to look on.
static void DressCrowd(Ground& ground) {
  const auto shirt = ShirtColors::Of(*GameStateManager::GetFeildPlayerBodyTexture(false));
  // The second set has the same two colours swapped. Without shirt colours the crowd stays as it
  // is.
  if (shirt) ground.Dress({shirt->first, shirt->second}, {shirt->second, shirt->first});
}
void TrainingGameScene::afterInit() {
  SceneBase::afterInit();
  // The stadium has to stand first: DressCrowd takes the ground from it.
  StadiumManager::InstantiateStadium(eStadiumId);
  DressCrowd(*StadiumManager::GetStadiumObj()->Get<Ground>());
  FogManager::GetInstance().SetFogFromStadiumID(eStadiumId);
  AmbientLightManager::GetInstance().SetAmbientLightFromStadiumID(eStadiumId);
  MenuCommon::Instance().SetActive(false);
}
bool TrainingGameScene::waitInit() {
  // One unfinished model is enough to hold back the start; the next call looks at all of them
  // again.
  for (auto* footballer : object().AllBelow<PlayerAvatar::AvatarController>(false))
    if (!footballer->IsBuiltModel()) return false;
  // exchange returns the old value and leaves true behind, so shadows are cast once, however often
  // this is called. They have to wait for the models.
  if (!std::exchange(has_shadows_, true)) CastShadows();
  return true;
}
void TrainingGameScene::CastShadows() {
  for (auto* footballer : object().AllBelow<PlayerAvatar::AvatarController>(false)) PlaneShadow::setCaster(&footballer->object());
  PlaneShadow::setBallCaster("Ball");
}
void TrainingGameScene::exit() {
  SceneBase::exit();
  PlaneShadow::terminate();
  // Lets waitInit cast them again when the scene is entered anew.
  has_shadows_ = false;
  StadiumManager::SetActive(false);
  FogManager::GetInstance().SetDefault();
  AmbientLightManager::GetInstance().SetDefault();
}

MiniGameManager& TrainingGameScene::SetUpFrame(MiniGameDefine::GAMES game) {
  auto& frame = MiniGameManager::Of(object());
  frame.SetGame(game);
  frame.Reset();
  m_minigameManager = &frame;
  return frame;
}
engine::Step<> TrainingGameScene::ChangeBall() {
  co_await Fader::Instance().FadeOutAsync();
  // Goes while the screen is dark, as do the jumps that Reset makes; both would be seen if they
  // came before the fade or after it.
  if (confetti_) confetti_->Destroy();
  Reset();
  co_await engine::Seconds(e_FadeBlankTime);
  co_await Fader::Instance().FadeInAsync();
}
void TrainingGameScene::Gild(engine::GameObject& ball, bool is_golden) {
  static const engine::Color kPlain, kGold{1.5f, 1.2f, 0.35f, 1};
  // The plain colour is set as well, so a ball that was golden loses its gold when it is used
  // again.
  ball.GetBelow<engine::MeshView>()->SetColor(is_golden ? kGold : kPlain);
}
void TrainingGameScene::Explain(bool on) {
  // Plays only on a change, so repeated calls with the same value don't start the animation over.
  // A scene without these words does nothing.
  if (how && how->IsIn("In") != on) how->Play(on ? "In" : "Out");
}
void TrainingGameScene::Cheer(GRADE grade, engine::GameObject& hero) {
  StadiumManager::GetStadiumObj()->Get<Ground>()->Cheer(Ground::Side::Home);
  // Kept so that ChangeBall can remove it before the next ball.
  if (grade == GRADE::EXELLENT) confetti_ = engine::Create("Effects/Confetti", &hero);
}

}  // namespace game
