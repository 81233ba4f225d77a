#include "game/scenes/training/hard_chaser/gauge.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/tween.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/stage/boards/ability_board.h"

namespace game {

using engine::Clock;

COMPONENT(HardChaserGauge, engine::Component, eSegments, eCursor, eStopMark, eGaugeRoot, eFadeTime)
COMPONENT(HardChaserStamina, engine::Component, eMaxStamina, eDrainStep, eBar)
COMPONENT(HardChaserLineRender, engine::Component, eCamera, eTarget, end)

// ---- the gauge

static constexpr const char* PATTERN_TABLE[HardChaserGauge::kPatterns] = {   // a grade for each segment
    "003333333333333300", "003330000000033300", "001112223322211100", "000011223322110000", "000000333333000000",
    "001233210012332100", "000000123321000000", "003300003300003300", "000033000000330000", "000000003300000000"};
static const engine::Color GRADE_COLORS[] = {{1, 1, 0, 1}, {1, 195 / 255.f, 0, 1}, {1, 115 / 255.f, 0, 1}, {1, 0, 0, 1}};

HardChaserGauge::GRADE HardChaserGauge::GradeAt(int pattern, float share) {
  const int segment = std::clamp(static_cast<int>(share * kSegments), 0, kSegments - 1);   // the right end is the last one's
  return static_cast<GRADE>(PATTERN_TABLE[std::clamp(pattern, 0, kPatterns - 1)][segment] - '0');
}
// Colour alone doesn't tell enough: the better a segment, the higher it is.
void HardChaserGauge::ApplyPattern() {
  static constexpr float kHeights[] = {0.4f, 0.6f, 0.8f, 1};
  for (size_t i = 0; i < eSegments.size(); ++i) {
    const int grade = static_cast<int>(GradeAt(ePattern, (i + 0.5f) / eSegments.size()));
    eSegments[i]->SetColor(GRADE_COLORS[grade]);
    eSegments[i]->object().SetScale({1, kHeights[grade], 1});
  }
}
void HardChaserGauge::StartMove(int pattern, double move_time, bool from_left) {
  ePattern = pattern;
  ApplyPattern();
  m_moveTime = move_time;
  began_ = Clock::scaled - (from_left ? 0 : move_time / 2);
  m_isMoving = true;
  eStopMark->SetActive(false);
  MoveCursor();
}
float HardChaserGauge::Share() const {
  const double rounds = (Clock::scaled - began_) / m_moveTime, way = 2 * (rounds - std::floor(rounds));
  return way < 1 ? way : 2 - way;
}
void HardChaserGauge::OnFrame() {
  if (m_isMoving) MoveCursor();
}
void HardChaserGauge::MoveCursor() {
  seen_ = Share();
  eCursor->SetPosition({(seen_ - 0.5f) * object().RectSize().x, eCursor->placement().position.y});
}
HardChaserGauge::GRADE HardChaserGauge::Stop() {
  m_isMoving = false;
  eStopMark->SetActive(true);
  return GradeAt(ePattern, seen_);
}
void HardChaserGauge::Fade(bool show) {
  engine::FieldTo(*eGaugeRoot, "alpha", {show ? 1.f : 0.f}, {.seconds = eFadeTime});
}

// ---- strength

void HardChaserStamina::Reset() {
  if (full_width_ == 0) full_width_ = eBar->placement().size.x;
  m_displayStamina = m_stamina = eMaxStamina;
  Redraw();
}
int HardChaserStamina::Damage(int damage) { return m_stamina = std::max(0, m_stamina - damage); }
void HardChaserStamina::OnFrame() {
  if (m_displayStamina <= m_stamina) return;
  m_displayStamina = std::max<float>(m_stamina, m_displayStamina - eDrainStep * Clock::delta);
  Redraw();
}
void HardChaserStamina::Redraw() {
  eBar->SetSize({full_width_ * m_displayStamina / eMaxStamina, eBar->placement().size.y});
}

void HardChaserLineRender::OnLateFrame() {
  constexpr float kLongest = 1600;
  if (!targetTrans && eTarget)
    if (auto* footballer = eTarget->GetBelow<PlayerAvatar::AvatarController>()) targetTrans = ChestLine::ChestOf(footballer->object());
  if (targetTrans && eCamera) ChestLine::Draw(object(), *eCamera, *targetTrans, kLongest, end.Get());
}

}  // namespace game
