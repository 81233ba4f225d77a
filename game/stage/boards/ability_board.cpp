#include "game/stage/boards/ability_board.h"

#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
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
// Below the scarves, above the buttons, and not over the footballer himself.
void ShowingParameter::StandBeside(const GameObject& footballer, const engine::Camera& camera) {
  constexpr float kAside = 110, kAbove = 256, kBelow = 250, kMargin = 24;
  const engine::Canvas* canvas = engine::Canvas::Of(object());
  if (!canvas) return;
  const Vec2 board = object().RectSize(), page = canvas->object().RectSize();
  const Vec2 he = camera.ToScreen(footballer.WorldPosition() + Vec3{0, 1.2f, 0}).xy() * (1 / canvas->ScaleFactor());
  const float left = he.x - kAside - board.x, right = he.x + kAside, most = page.x - board.x - kMargin;
  engine::Placement place = object().placement();
  place.anchor_min = place.anchor_max = place.pivot = {0, 0};
  const bool goes_left = IsPlayerTeam ? left >= kMargin : right > most;
  place.position = {std::clamp(goes_left ? left : right, kMargin, most), std::clamp(he.y, kBelow, page.y - kAbove - board.y)};
  object().Place(place);
}
void ShowingParameter::OnFrame() {
  object().SetPosition(object().placement().position + Vec3{0, eSpeed * float(engine::Clock::delta), 0});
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
  if (!side.empty()) {   // below the newest
    const auto& newest = side.back()->object();
    board.object().SetPosition(newest.placement().position - Vec3{0, newest.RectSize().y, 0});
  }
  side.push_back(&board);
  return true;
}
void AbilityBoards::RemoveOld() {
  for (Side& side : sides_)
    for (auto& board : side) if (board && board->ElapsedTime() > PARAMETER_BOARD_MAX_AGE) board->object().Destroy();
}
void AbilityBoards::DestroyAll() {
  for (Side& side : sides_)
    for (auto& board : side) if (board) board->object().Destroy();
}

// ---- the line

const GameObject* ParamLineRenderer::FindChest() {
  GameObject* footballer = eShowingParam ? eShowingParam->mPlayer.Get() : nullptr;
  if (!footballer || targetTrans) return targetTrans.Get();
  for (auto* path : {"PlayerAvatar/HighModel/root/Upperbody/chest", "HighModel/root/Upperbody/chest"})
    if (!targetTrans) targetTrans = footballer->Find(path);
  return targetTrans.Get();
}
void ParamLineRenderer::OnLateFrame() {
  if (!m_SceneCamera)
    if (auto* camera = engine::FindComponent<CutSceneCamera>()) m_SceneCamera = camera->Get<engine::Camera>();
  const GameObject* chest = FindChest();
  const engine::Canvas* canvas = engine::Canvas::Of(object());
  if (!chest || !m_SceneCamera || !canvas) return;
  const Vec3 there = m_SceneCamera->ToScreen(chest->WorldPosition());
  if (there.z < 0) return;   // behind the camera: it stays as it is
  const Vec2 way = (there.xy() - object().WorldPosition().xy()) * (1 / canvas->ScaleFactor());
  const Vec2 page = canvas->object().RectSize() * canvas->ScaleFactor();
  const bool is_in_view = engine::Rect{0, 0, page.x, page.y}.Has(there.xy());
  const float length = is_in_view ? std::min(way.Length(), eLineLengthMax) : 0;
  if (end) end->SetActive(is_in_view);
  object().SetSize({length, object().placement().size.y});
  object().SetRotation(engine::Quat::About({0, 0, 1}, std::atan2(way.y, way.x) * 57.29578f));
  if (end) end->SetPosition({length, 0, 0});
}

}  // namespace game
