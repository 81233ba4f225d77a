#include "game/render/fader.h"

#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace game {

COMPONENT(FaderBase, engine::Component, e_FaderObject, e_Image, e_Canvas, m_color)
COMPONENT(Fader, engine::Component)
COMPONENT(FaderGame, engine::Component)

void FaderBase::OnCreate() {
  if (!e_FaderObject || !e_Image || !e_Canvas) return object().Remove(*this);
  e_FaderObject->SetActive(false);
}

void FaderBase::FadeStart(Type type, double seconds, bool force) {
  if (IsFade() && !force) return;
  switch (type) {
    case Type::FADE_IN: m_state = State::FADE_IN; break;
    case Type::FADE_OUT:
      is_closed_ = m_state == State::FADE_OUT_END;
      if (!e_FaderObject->active_self()) Show(m_alphaMin);   // the last fade may have left it opaque
      m_state = State::FADE_OUT;
      break;
    case Type::FADE_IN_ALPHA_MAX: m_state = State::FADE_IN_ALPHA_MAX; break;
  }
  m_fadeSec = seconds;
  is_new_ = true;
  e_Image->touchable = type == Type::FADE_OUT;   // what appears can be pressed from the first moment on
  e_FaderObject->SetActive(true);
}
void FaderBase::FadeChange(State state) {
  m_state = state;
  if (state != State::FADE_HOLD) return;
  e_Image->touchable = true;
  e_FaderObject->SetActive(true);
}
bool FaderBase::IsFade() const {
  return m_state == State::FADE_IN || m_state == State::FADE_OUT || m_state == State::FADE_IN_ALPHA_MAX;
}
void FaderBase::SetCameraDepth(float depth) { e_Canvas->SetOrder(static_cast<int>(depth)); }

void FaderBase::OnFrame() {
  switch (m_state) {
    case State::FADE_NONE: return e_FaderObject->SetActive(false);
    case State::FADE_OUT_END: return;
    case State::FADE_HOLD: return Finish(State::FADE_OUT_END);
    default: break;
  }
  float share = Share();
  if (share >= 1) return Finish(m_state == State::FADE_OUT ? State::FADE_OUT_END : State::FADE_NONE);
  Show(m_state != State::FADE_OUT ? 1 - share : is_closed_ ? m_alphaMax : share);
}

// The clock starts with the first picture of a fade: making a scene takes long, and would swallow the fade after it.
float FaderBase::Share() {
  if (std::exchange(is_new_, false)) m_startTime = engine::Clock::unscaled;
  return m_fadeSec > 0 ? (engine::Clock::unscaled - m_startTime) / m_fadeSec : 1;
}

void FaderBase::Show(float alpha) { e_Image->SetColor(m_color.WithAlpha(alpha)); }

void FaderBase::Finish(State state) {
  if (m_state == State::FADE_IN_ALPHA_MAX) e_FaderObject->SetActive(false);   // or its last picture would be opaque
  Show(m_state == State::FADE_IN ? m_alphaMin : m_alphaMax);
  m_state = state;
}

engine::Task<> Fader::FadeAsync(Type type, double seconds) {
  FadeStart(type, seconds, false);
  co_await engine::Until([this] { return !IsFade(); });
}

void FaderGame::ForceDestroy() {
  if (s_instance) s_instance->object().DestroyNow();
}

}  // namespace game
