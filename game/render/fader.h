#pragma once
// The cover over the whole screen behind which scenes change. It runs on real time, also while the game is paused.
//
//   co_await Fader::Instance().FadeOutAsync();
#include "engine/scene/templates.h"
#include "game/platform/singleton.h"

namespace engine {
class Canvas;
class Image;
}  // namespace engine

namespace game {

// The cover itself, from the template.
class FaderBase : public engine::Component {
 public:
  enum class Type { FADE_IN, FADE_OUT, FADE_IN_ALPHA_MAX };   // ALPHA_MAX: stays opaque while hidden
  enum class State {
    FADE_NONE, FADE_IN, FADE_OUT,
    FADE_OUT_END,        // fully covered until the next fade
    FADE_HOLD,           // covers at once
    FADE_IN_ALPHA_MAX
  };
  // Ignored while a fade runs, unless forced.
  void FadeStart(Type type, double seconds, bool force);
  void FadeChange(State state);
  bool IsFade() const;
  State GetState() const { return m_state; }
  void SetCameraDepth(float depth);   // covers of a higher one lie in front

  engine::Ref<engine::GameObject> e_FaderObject;
  engine::Ref<engine::Image> e_Image;
  engine::Ref<engine::Canvas> e_Canvas;
  engine::Color m_color{0, 0, 0, 1};
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  float Share();
  void Show(float alpha);
  void Finish(State state);

  static constexpr float m_alphaMin = 0, m_alphaMax = 1;
  State m_state = State::FADE_NONE;
  double m_fadeSec = 0, m_startTime = 0;
  bool is_new_ = false, is_closed_ = false;   // closed: it already covers all, and stays so while it "fades out"
};

// Holds one cover. Without its template every fade is over at once.
template <class T, int depth>
class FaderHolder : public TilkSingletonComponent<T> {
 public:
  using Type = FaderBase::Type;
  using State = FaderBase::State;
  static constexpr double FADE_NO_TIME = 0, DEFAULT_FADE_TIME = 0.25;
  static constexpr float FADER_DEFAULT_DEPTH = depth;
  void FadeStart(Type type, double seconds, bool force) {
    if (m_fader) m_fader->FadeStart(type, seconds, force);
  }
  bool IsFade() const { return m_fader && m_fader->IsFade(); }
  State GetState() const { return m_fader ? m_fader->GetState() : State::FADE_NONE; }

 protected:
  void OnCreate() override {
    TilkSingletonComponent<T>::OnCreate();
    if (this->IsInstance()) return;   // this one goes again
    m_fader = engine::Create<FaderBase>("Common/Fader", &this->object());
    if (m_fader) m_fader->SetCameraDepth(FADER_DEFAULT_DEPTH);
  }
  engine::Ref<FaderBase> m_fader;
};

// For changes of scenes, and for most screens.
class Fader : public FaderHolder<Fader, 99> {
 public:
  bool m_AllowsFade = true;   // off: nothing is covered
  void FadeStart(Type type, double seconds, bool force) {
    if (m_AllowsFade) FaderHolder::FadeStart(type, seconds, force);
  }
  engine::Task<> FadeOutAsync(double seconds = DEFAULT_FADE_TIME) { return FadeAsync(Type::FADE_OUT, seconds); }
  engine::Task<> FadeInAsync(double seconds = DEFAULT_FADE_TIME) { return FadeAsync(Type::FADE_IN, seconds); }
  void Describe(engine::Fields& fields) override;

 private:
  engine::Task<> FadeAsync(Type type, double seconds);
};

// For cuts within a match; lies below the other one.
class FaderGame : public FaderHolder<FaderGame, 98> {
 public:
  void FadeChange(State state) {
    if (m_fader) m_fader->FadeChange(state);
  }
  static void ForceDestroy();   // the next Instance() is a new one
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
