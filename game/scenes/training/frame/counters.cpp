/*
 * Keeps the numbers of a training's game and draws them. Header passes points to both the score
 * and the total, and decides by lives or by clock when the game is over. A Point holds its final
 * value at once while a tween moves the shown one, and that shown value drives its Gauge. Life and
 * Timer keep their own counts and are asked for them by Header.
 */
#include "game/scenes/training/frame/counters.h"

#include <algorithm>
#include <cmath>

#include "engine/core/world.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/say.h"

namespace game::MiniGame {

COMPONENT_NAMED("MiniGameGauge", Gauge, engine::Component, eFillImage, eDials)
COMPONENT_NAMED("MiniGamePoint", Point, engine::Component, eTime, eFormat, ePointText, eFullScore, eGauge)
COMPONENT_NAMED("MiniGameCombo", Combo, engine::Component, number, panel)
COMPONENT_NAMED("MiniGameLife", Life, engine::Component, eLifeIcons, frames)
COMPONENT_NAMED("MiniGameTimer", Timer, engine::Component, eWarningTime, seconds, fraction, icon)
COMPONENT_NAMED("MiniGameHeader", Header, engine::Component, score, total, get_point, life, timer)

static std::string Text(const std::string& key, int number) {
  return key.empty() ? std::to_string(number) : Say(key, number);
}

// ---- the gauge

void Gauge::OnStart() {
  // A mark's share becomes a place along the width: on a gauge 200 wide, a mark at 0.25 sits at
  // 50.
  for (auto& dial : eDials)
    if (dial.eDialImage) dial.eDialImage->SetPosition({object().RectSize().x * dial.eDial, 0});
}
void Gauge::SetRate(float share) {
  const engine::Vec2 size = object().RectSize();
  eFillImage->object().SetSize({size.x * share, size.y});
  // One call passes one mark at most. A count that jumps over two marks needs two calls to reach
  // the second level, and the level does not fall again before Reset.
  if (m_level + 1 >= static_cast<int>(eDials.size()) || share < eDials[m_level + 1].eDial) return;
  ++m_level;
  ApplySprite();
}
void Gauge::Reset() {
  m_level = 0;
  ApplySprite();
  eFillImage->object().SetSize({0, object().RectSize().y});
}
void Gauge::ApplySprite() {
  if (m_level < static_cast<int>(eDials.size()) && !eDials[m_level].eTexName.empty())
    eFillImage->SetSprite(eDials[m_level].eTexName);
}

// ---- numbers

void Point::Init(int point) {
  // A tween still running would go on writing its old numbers over this one.
  engine::StopTweens(object());
  m_point = point;
  if (eGauge) eGauge->Reset();
  Show(point);
}
void Point::AddPoint(int add) {
  engine::StopTweens(object());
  // The new count starts from the previous goal, not from the number on show. After 0 and +100, a
  // quick +50 runs from 100 to 150.
  const int from = std::exchange(m_point, m_point + add);
  engine::TweenValue<float>(object(), from, m_point, [this](float point) { Show(point); },
                            {.seconds = eTime, .ease = engine::Ease::OutQuad});
}
void Point::Show(int point) {
  m_showPoint = point;
  if (ePointText) ePointText->SetText(Text(eFormat, point));
  // At zero the gauge is left as Reset made it. Otherwise 250 of a full 1000 gives 0.25, and a
  // score above the full one stays at 1.
  if (eGauge && point > 0) eGauge->SetRate(std::clamp(static_cast<float>(point) / eFullScore, 0.f, 1.f));
}

void Combo::Set(int count) {
  m_count = count;
  // Only the text stops at 99; m_count goes on.
  number->SetText(Text("MSG_MINIGAME_T_COMBONUM", std::min(count, 99)));
  panel->SetActive(count >= 2);
}

// ---- tries and time

void Life::SetLife(int last) {
  const int most = static_cast<int>(eLifeIcons.size());
  // m_life is an index, so with three icons SetLife(1) leaves two tries, while 0 and 3 both give
  // all three.
  m_life = last > 0 && last < most ? last : most - 1;
  for (int i = 0; i < most; ++i) {
    eLifeIcons[i]->SetActive(i <= m_life);
    if (i < static_cast<int>(frames.size())) frames[i]->SetActive(i <= m_life);
  }
}
void Life::Add(int delta) {
  // The icon is hidden before the count moves. With -1 at m_life 0 the last icon goes and m_life
  // becomes -1, which IsOver reads as the end.
  if (m_life >= 0 && m_life < static_cast<int>(eLifeIcons.size())) eLifeIcons[m_life]->SetActive(false);
  m_life += delta;
}

void Timer::Set(float seconds) {
  // Keeps the start for Reset, but neither starts nor stops the clock.
  remaining_ = start_ = seconds;
  Show();
}
void Timer::Reset() {
  is_running_ = false;
  remaining_ = start_;
}
void Timer::OnFrame() {
  if (is_running_) remaining_ = std::max(0.f, remaining_ - static_cast<float>(engine::Clock::delta));
  Show();
}
void Timer::Show() {
  // Rounded up, so that zero is not shown while time is left: 9.994 seconds reads as 10 and 0,
  // although it already has the warning colour if that begins at 10.
  const int hundredths = static_cast<int>(std::ceil(remaining_ * 100));
  const engine::Color color = remaining_ < eWarningTime ? engine::Color{1, 0, 0, 1} : engine::Color{};
  seconds->SetText(Text("MSG_MINIGAME_T_TIMENUM", hundredths / 100));
  fraction->SetText(Text("MSG_MINIGAME_T_TIMENUM_SECOND", hundredths % 100));
  for (engine::Graphic* shown : {static_cast<engine::Graphic*>(seconds.Get()), static_cast<engine::Graphic*>(fraction.Get()), icon.Get()})
    if (shown) shown->SetColor(color);
}

// ---- all of them

void Header::Setup(int points, std::optional<float> time) {
  score->Init(0);
  total->Init(points);
  // Exactly one of the two is on, and IsGameOver relies on this switch to know which rule holds.
  life->object().SetActive(!time);
  timer->object().SetActive(time.has_value());
  timer->Set(time.value_or(0));
  HideGetPoint();
}
void Header::Reset() {
  HideGetPoint();
  timer->Reset();
  life->SetLife(0);
  score->Reset();
}
void Header::AddScore(int points) {
  score->AddPoint(points);
  total->AddPoint(points);
}
int Header::GetScore() const { return score->mPoint(); }
int Header::GetTotal() const { return total->mPoint(); }
void Header::ShowGetPoint(int points) {
  get_point->SetText(Text("MSG_MINIGAME_T_GETPOINT", points));
  get_point->object().SetActive(points > 0);   // who has missed knows that it brings nothing
}
void Header::HideGetPoint() { get_point->object().SetActive(false); }
// In a game with lives the hidden timer stands at 0 and would count as up, so it must not be
// asked.
bool Header::IsGameOver() const { return life->object().active_self() ? life->IsOver() : timer->IsUp(); }

}  // namespace game::MiniGame
