#include "game/ui/menu/compulsory_notices_telop_manager.h"

#include "engine/ui/text.h"
#include "game/app/alpha_animation.h"
#include "game/data/string_tag_analyzer.h"

namespace game {

using engine::GameObject;

COMPONENT(CompulsoryNoticesTelopManager, engine::Component, e_TelopText, e_MaskTransform, strip, sign, e_TextMarginX, speed,
          TELOP_MARGIN_OFFSET_END, TELOP_WAIT_TIME, TELOP_MOVE_WIDTH)

float CompulsoryNoticesTelopManager::x() const { return e_TelopText->object().placement().position.x; }
void CompulsoryNoticesTelopManager::PutAt(float x) {
  auto& text = e_TelopText->object();
  text.SetPosition({x, text.placement().position.y, 0});
}
void CompulsoryNoticesTelopManager::PutAtStart() { PutAt(e_MaskTransform->RectSize().x + e_TextMarginX); }

void CompulsoryNoticesTelopManager::SetNoticesTelopMessage(const std::string& text, GameObject* hide_object) {
  std::string next = text.empty() ? "" : StringTagAnalyzer::TagAnalyze(text);
  bool is_new = next != m_noticeTelopMessage;
  m_noticeTelopMessage = next;
  if (next.empty() || is_new) Exit();
  if (next.empty() || (!is_new && m_hideObject == engine::Ref<GameObject>(hide_object))) return;   // each reply says it again
  Start(hide_object);
}

void CompulsoryNoticesTelopManager::Start(GameObject* hide_object) {
  if (m_noticeTelopMessage.empty()) return strip->SetActive(false);
  if (std::exchange(m_isPause, false)) return;
  if (m_hideObject && m_hideObject.Get() != hide_object) m_hideObject->SetActive(true);
  m_hideObject = hide_object;
  strip->SetActive(true);
  e_TelopText->SetText(m_noticeTelopMessage);
  PutAtStart();
  Run(STATE::INIT);
}
void CompulsoryNoticesTelopManager::Exit() {
  Run(STATE::NONE);
  strip->SetActive(false);
  if (m_hideObject) m_hideObject->SetActive(true);
  m_isPause = false;
}
void CompulsoryNoticesTelopManager::ReStart() {
  if (!std::exchange(m_isPause, false)) Start(m_hideObject.Get());
}

void CompulsoryNoticesTelopManager::SetBlinks(bool blinks) {
  blinks &= m_state != STATE::NONE;
  if (!sign || std::exchange(blinks_, blinks) == blinks) return;
  blinks ? sign->Play() : sign->Stop();
}

void CompulsoryNoticesTelopManager::Update() {
  if (m_isPause) return;
  const float seconds = engine::Clock::delta;
  switch (m_state) {
    case STATE::NONE: return;
    case STATE::INIT:
      m_endPosX = -(e_TelopText->PreferredWidth() + TELOP_MARGIN_OFFSET_END);
      if (m_hideObject) m_hideObject->SetActive(false);
      return Run(STATE::IN);
    case STATE::IN:
      PutAt(std::max(x() - speed * seconds, TARGET_X));
      if (x() > TARGET_X) return;
      m_waitTime = TELOP_WAIT_TIME;
      return Run(STATE::WAIT);
    case STATE::WAIT:
      m_waitTime -= TELOP_WAIT_TIME * seconds;
      if (m_waitTime < 0) Run(STATE::MOVE);
      return;
    case STATE::MOVE:
      if (x() >= m_endPosX) return PutAt(x() - TELOP_MOVE_WIDTH * seconds);
      if (m_hideObject && !m_hideObject->parent()->active()) return Exit();   // not in its place: it lies over a screen
      PutAtStart();
      return Run(STATE::INIT);
  }
}

}  // namespace game
