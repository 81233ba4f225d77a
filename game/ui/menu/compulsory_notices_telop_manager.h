#pragma once
// A notice that the server wants to be seen runs from right to left under the bar, again and again, until the server has
// none any more. What usually stands in its place is hidden meanwhile. Screens without such a place see it once.
#include <string>

#include "engine/core/component.h"

namespace engine { class Text; }

namespace game {

class AlphaAnimationHelper;

class CompulsoryNoticesTelopManager : public engine::Component {
 public:
  enum class STATE { NONE, INIT, IN, WAIT, MOVE };
  // The same text again lets it run on; an empty one ends it.
  void SetNoticesTelopMessage(const std::string& text, engine::GameObject* hide_object);
  void Update();                        // one frame
  void Start(engine::GameObject* hide_object);
  void Exit();
  void Pause(bool flag) { m_isPause = flag; }
  bool IsPause() const { return m_isPause; }
  void ReStart();                       // from the start; goes on where it was when it was paused
  void SetBlinks(bool blinks);          // its sign, while it runs: over a screen full of work the words alone are missed
  STATE state() const { return m_state; }

  engine::Ref<engine::Text> e_TelopText;
  engine::Ref<engine::GameObject> e_MaskTransform, strip;   // strip: all of it, shown while it runs
  engine::Ref<AlphaAnimationHelper> sign;
  float e_TextMarginX = 0;              // beyond the mask's right edge, where it begins
  float speed = 100;                    // units a second, until it rests at the left
  float TELOP_MARGIN_OFFSET_END = 3, TELOP_WAIT_TIME = 0.5f, TELOP_MOVE_WIDTH = 100;
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr float TARGET_X = 26;
  float x() const;
  void PutAt(float x);
  void PutAtStart();
  void Run(STATE state) { m_state = state; }
  STATE m_state = STATE::NONE;
  std::string m_noticeTelopMessage;
  engine::Ref<engine::GameObject> m_hideObject;
  float m_waitTime = 0, m_endPosX = 0;
  bool m_isPause = false, blinks_ = false;
};

}  // namespace game
