#include "game/stage/boards/ability_board.h"

#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/models/owned_footballer_data.h"
#include "game/stage/boards/board_places.h"
#include "game/stage/cut_scene_camera.h"

namespace game {

using engine::GameObject;
using engine::Vec2;
using engine::Vec3;

COMPONENT(ShowingParameter, engine::Component, eActiveTime, eSpeed, ePlayerName, eParamType, eParam, ePanelBase, mPlayer)
COMPONENT(ParamLineRenderer, engine::Component, eShowingParam, eLineLengthMax, end)

// ---- a board

void ShowingParameter::Fill(const std::string& name, const std::vector<Ability>& abilities) {
  abilities_ = abilities;
  abilities_.resize(std::min(abilities.size(), kRows));
  if (ePlayerName) ePlayerName->SetText(name);
  for (size_t i = 0; i < std::min({kRows, eParamType.size(), eParam.size(), ePanelBase.size()}); ++i) {
    ePanelBase[i]->SetActive(i < abilities_.size());
    if (i >= abilities_.size()) continue;
    eParamType[i]->SetText(abilities_[i].name);
    eParam[i]->SetText(abilities_[i].value);
  }
}
bool ShowingParameter::ShowsTheSameAs(const ShowingParameter& other) const {
  auto names_agree = [](const Ability& a, const Ability& b) { return a.name == b.name; };
  return ePlayerName && other.ePlayerName && ePlayerName->text == other.ePlayerName->text &&
         std::ranges::equal(abilities_, other.abilities_, names_agree);
}
void ShowingParameter::StandAt(Vec2 corner) {
  engine::Placement place = object().placement();
  place.anchor_min = place.anchor_max = place.pivot = {0, 0};
  place.position = {corner.x, corner.y};
  object().Place(place);
  way_left_ = {};
}
void ShowingParameter::GlideTo(Vec2 place) { way_left_ = place - object().placement().position.xy(); }
engine::Rect ShowingParameter::Place() const {
  const Vec2 at = object().placement().position.xy() + way_left_, size = object().RectSize();
  return {at.x, at.y, size.x, size.y};
}
void ShowingParameter::GiveWay(bool on) {
  gives_way_ = on;
  if (on) Get<engine::Group>()->SetAlpha(0);
}
void ShowingParameter::OnFrame() {
  constexpr double kGlideSeconds = 0.08, kComesBack = 0.12;
  auto* group = Get<engine::Group>();
  if (!gives_way_ && group->alpha < 1) group->SetAlpha(std::min(1.0, group->alpha + engine::Clock::delta / kComesBack));
  const Vec2 way = way_left_ * std::min(engine::Clock::delta / kGlideSeconds, 1.0);
  way_left_ = way_left_ - way;
  object().SetPosition(object().placement().position + Vec3{way.x, way.y + eSpeed * float(engine::Clock::delta), 0});
  m_time += engine::Clock::delta;
  if (m_time >= eActiveTime) object().Destroy();
}

// ---- those of a scene

bool AbilityBoards::Add(ShowingParameter& board, bool is_player_team) {
  board.IsPlayerTeam = is_player_team;
  Side& side = sides_[!is_player_team];
  std::erase_if(side, [](auto& other) { return !other; });
  if (side.size() >= eParamBoardValidCount && !side.empty()) {
    if (side.back()->ShowsTheSameAs(board)) {
      side.back()->StartAnew();
      board.object().Destroy();
      return false;
    }
    side.front()->object().Destroy();
    side.erase(side.begin());
  }
  side.push_back(&board);
  return true;
}
void AbilityBoards::RemoveOld() {
  for (auto* board : Shown()) {
    if (board->ElapsedTime() > PARAMETER_BOARD_MAX_AGE) board->object().Destroy();
    else board->GiveWay(true);   // until it has a place in the new picture
  }
}

std::vector<ShowingParameter*> AbilityBoards::Shown() const {
  std::vector<ShowingParameter*> shown;
  for (const Side& side : sides_)
    for (auto& board : side) if (board) shown.push_back(board.Get());
  return shown;
}
void AbilityBoards::Arrange(const BoardPlaces& places, bool is_cut) {
  std::vector<ShowingParameter*> standing, waiting;
  for (auto* board : Shown()) (board->object().active_self() && !is_cut ? standing : waiting).push_back(board);
  auto others_than = [&](const ShowingParameter* board) {
    std::vector<ShowingParameter*> others = standing;
    std::erase(others, board);
    return others;
  };
  for (auto* board : std::vector(standing))
    if (places.Improve(*board, others_than(board))) break;   // one at a time
  for (auto* board : std::vector(standing)) {
    auto crosses = [&](auto* other) { return places.DoLinesCross(*board, *other); };
    if (board->ElapsedTime() <= PARAMETER_BOARD_MAX_AGE || std::ranges::none_of(others_than(board), crosses)) continue;
    std::erase(standing, board);
    board->object().Destroy();
  }
  for (auto* board : waiting) {
    places.Place(*board, standing);
    board->object().SetActive(true);
    standing.push_back(board);
  }
  for (auto* board : standing) {
    board->GiveWay(places.Hides(*board));
    board->has_line = !places.PointsAcrossFace(*board) && !places.IsCovered(*board);
  }
}

// ---- the line

GameObject* ChestLine::ChestOf(const GameObject& footballer) {
  for (auto* path : {"PlayerAvatar/HighModel/root/Upperbody/chest", "HighModel/root/Upperbody/chest"})
    if (auto* chest = footballer.Find(path)) return chest;
  return nullptr;
}
void ChestLine::Draw(GameObject& line, const engine::Camera& camera, const GameObject& chest, float longest, GameObject* end) {
  const engine::Canvas* canvas = engine::Canvas::Of(line);
  const Vec3 there = camera.ToScreen(chest.WorldPosition());
  if (!canvas) return;
  const Vec2 way = (there.xy() - line.WorldPosition().xy()) * (1 / canvas->ScaleFactor());
  const Vec2 page = canvas->object().RectSize() * canvas->ScaleFactor();
  const bool is_in_view = there.z > 0 && engine::Rect{0, 0, page.x, page.y}.Has(there.xy());
  const float length = is_in_view ? std::min(way.Length(), longest) : 0;
  if (end) end->SetActive(length > 0);
  line.SetSize({length, line.placement().size.y});
  line.SetRotation(engine::Quat::About({0, 0, 1}, std::atan2(way.y, way.x) * 57.29578f));
  if (end) end->SetPosition({length, 0, 0});
}
void ParamLineRenderer::OnLateFrame() {
  if (!m_SceneCamera)
    if (auto* camera = engine::FindComponent<CutSceneCamera>()) m_SceneCamera = camera->Get<engine::Camera>();
  if (!targetTrans && eShowingParam && eShowingParam->mPlayer) targetTrans = ChestLine::ChestOf(*eShowingParam->mPlayer);
  if (targetTrans && m_SceneCamera) ChestLine::Draw(object(), *m_SceneCamera, *targetTrans, eShowingParam->has_line ? eLineLengthMax : 0, end.Get());
}

}  // namespace game
