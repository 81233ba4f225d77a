#include "game/stage/boards/skill_board.h"

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/stage/cut_scene_camera.h"

namespace game {

using engine::Vec3;

COMPONENT(ShowingParameterKai, engine::Component, speed, eIsNoExpandedTime, eLowerPositionOffset, eSkillBoardEnterAnimTime,
          eSkillBoardExitAnimTime, eSkillBoardExpandDuration, paramType, eEmblem, animator)

void ShowingParameterKai::DrawBoard(const Skill& skill) {
  skill_ = skill;
  if (paramType) paramType->SetText(skill.name);
  if (eEmblem && skill.emblem) GameCommonManager::SetEmblemItemImage(&eEmblem->object(), skill.emblem);
  if (eEmblem) PlaceEmblem();
  if (animator) animator->Play(skill.is_ours ? "ShowingPlayerSkill" : "ShowingOpponentSkill");
  if (skill.is_second) return;
  ShowingParameterKai* before = FindNewestOther();
  if (!before || before->t >= eSkillBoardExitAnimTime || GiveWay(*before)) return;
  mIsLowerPos = !before->mIsLowerPos && !skill.has_second;
  if (mIsLowerPos) object().SetPosition(object().placement().position + Vec3{0, eLowerPositionOffset, 0});
}
// The scarf comes from the picture's very edge, where a notch may cover a part of its light field.
void ShowingParameterKai::PlaceEmblem() {
  constexpr float kField = 176, kMargin = 24;
  const engine::Canvas* canvas = engine::Canvas::Of(object());
  if (!canvas) return;
  const engine::Rect safe = engine::Screen::SafeArea();
  const float covered = skill_.is_ours ? safe.x : engine::Screen::size().x - safe.right();
  const float notch = covered / canvas->ScaleFactor() / object().placement().scale.x;
  engine::GameObject& emblem = eEmblem->object();
  const float room = kField - notch - emblem.RectSize().x;
  const float from_edge = notch + std::min({kMargin, room / 2, room});
  emblem.SetPosition({skill_.is_ours ? from_edge : -from_edge, 0, 0});
}
ShowingParameterKai* ShowingParameterKai::FindNewestOther() const {
  ShowingParameterKai* newest = nullptr;
  if (object().parent())
    for (auto* sibling : object().parent()->Children()) {
      auto* board = sibling->Get<ShowingParameterKai>();
      if (board && board != this && board->skill_.is_ours == skill_.is_ours && !board->skill_.is_second) newest = board;
    }
  return newest;
}
bool ShowingParameterKai::GiveWay(ShowingParameterKai& before) {
  const bool is_the_same = before.skill_.footballer && before.skill_.footballer == skill_.footballer && before.skill_.name == skill_.name;
  if (!is_the_same || eIsNoExpandedTime || skill_.has_second || before.skill_.has_second) return false;
  object().Destroy();
  before.continueShowing();
  return true;
}

void ShowingParameterKai::continueShowing() {
  StopSteps();
  Hold();
}
engine::Step<> ShowingParameterKai::Hold() {
  auto run = [this](double pace) {
    mTimeScale = pace;
    if (animator) animator->speed = pace;
  };
  run(1);
  const double entering = std::clamp(eSkillBoardEnterAnimTime - t, 0.0, eSkillBoardEnterAnimTime);
  co_await engine::Until([this] { return t >= eSkillBoardEnterAnimTime; });
  run(0);
  co_await engine::Seconds(eSkillBoardExpandDuration - entering);
  run(1);
}

void ShowingParameterKai::OnFrame() {
  Slide();
  t += engine::Clock::delta * mTimeScale;
  if (t >= skill_.duration) object().Destroy();
}
void ShowingParameterKai::Slide() {
  auto* view = skill_.trigger ? engine::FindComponent<CutSceneCamera>() : nullptr;
  const auto* camera = view ? view->Get<engine::Camera>() : nullptr;
  if (!direction_ && camera) {
    const float x = camera->ToScreen(skill_.trigger->WorldPosition()).x;
    if (seen_at_ >= 0) direction_ = x > seen_at_ ? 1 : -1;
    seen_at_ = std::max(x, 0.f);
  }
  const float way = direction_ * speed * engine::Clock::delta;
  if (way != 0) object().SetPosition(object().placement().position + Vec3{way, 0, 0});
}

}  // namespace game
