#pragma once
// Small things that screens put on their objects.
#include <map>
#include <string>

#include "engine/core/event.h"
#include "engine/motion/clip.h"
#include "engine/ui/graphic.h"

namespace engine { class Animator; class Button; class Camera; class Group; class Text; }

namespace game {

// While locked, nothing below it can be touched.
class LockCanvas : public engine::Component {
 public:
  bool mLocked() const { return m_locked; }
  void SetLocked(bool lock);
  void Describe(engine::Fields& fields) override;

 protected:
  virtual void Init();
  virtual void Locked(bool lock);

 private:
  void OnCreate() override;
  void OnDestroy() override;
  engine::Ref<engine::Group> m_group;
  bool m_locked = false, m_is_create = false, m_backup_block_raycast = true;
};

// Can be touched, and is never seen.
class InvisibleUI : public engine::Graphic {
 public:
  void Draw(engine::Painter&, const engine::Rect&) override {}
  void Describe(engine::Fields& fields) override;
};

class ScreenMask : public engine::Component {   // takes taps and does nothing
 public:
  void OnButtonClick() {}
  void Describe(engine::Fields& fields) override;
};

// Puts back what animations have changed, each time its object appears.
class ParamCache : public engine::Component {
 public:
  bool e_IsScale = false, e_IsPosition = false, e_IsColor = false;
  void Revert();
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnEnable() override { Revert(); }
  engine::Vec3 m_cachedScale, m_cachedPosition;
  engine::Color m_cachedColor;
};

namespace Common {

// Animators with the same key show the same moment of their loop.
class SyncAnimator : public engine::Component {
 public:
  std::string m_key = "default";
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  struct Clock {
    double seconds = 0;
    int frame = -1;   // in which it has gone on: whoever comes first in a frame moves it
  };
  static inline std::map<std::string, Clock> s_timer;
  engine::Ref<engine::Animator> m_target;
  double m_frameCount = 0;   // the loop's length
  engine::NameId state_ = 0;
};

}  // namespace Common

// The controls of a list of pages, for the screen that turns them.
class Page : public engine::Component {
 public:
  engine::Ref<engine::Button> eButtonArrowL, eButtonArrowR;
  engine::Ref<engine::Text> eTextCurrentPage, eTextMaxPage, eTextSeparator;
  void Describe(engine::Fields& fields) override;
};

class ExGauge : public engine::Component {
 public:
  engine::Ref<engine::Text> eParcent;
  void SetPoint(int point, int max);   // the text says the same for any number
  void Describe(engine::Fields& fields) override;
};

class LongFeedGauge : public engine::Component {    // both mark an object of a mini game
 public:
  void Describe(engine::Fields& fields) override;
};
class LongFeedTarget : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;
};

// The line on the pitch where a footballer changes his position: where it is on the screen.
class ChangeLineController : public engine::Component {
 public:
  engine::Ref<engine::Camera> eCamera;   // none: the formation screen's
  engine::Vec3 mLinePos();               // as it was when a camera first saw it
  void Describe(engine::Fields& fields) override;

 private:
  bool m_inited = false;
  engine::Vec3 m_posLine;
};

}  // namespace game
