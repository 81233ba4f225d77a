#pragma once
// Small things that screens put on their objects.
#include "engine/core/object.h"

namespace engine { class Camera; class Group; class Text; }

namespace game {

// While it is locked, nothing on it can be touched.
class LockCanvas : public engine::Component {
 public:
  bool mLocked() const { return m_locked; }
  void SetLocked(bool lock);
  void Describe(engine::Fields& fields) override;

 private:
  void OnDestroy() override { SetLocked(false); }
  bool m_locked = false, m_backup_block_raycast = true;
};

// The arrows and the number of a list that comes page by page.
class Page : public engine::Component {
 public:
  void Show(int now, int last);   // from 1
  engine::Ref<engine::GameObject> eButtonArrowL, eButtonArrowR;
  engine::Ref<engine::Text> eTextCurrentPage;
  void Describe(engine::Fields& fields) override;
};

// Puts back what animations have changed, each time that its object appears.
class ParamCache : public engine::Component {
 public:
  bool e_IsPosition = false, e_IsScale = false, e_IsColor = false;
  void Revert();
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnEnable() override { Revert(); }
  engine::Vec3 m_cachedPosition, m_cachedScale;
  engine::Color m_cachedColor;
};

// On a line of the pitch: where that is on the screen, as the first camera has seen it.
class ChangeLineController : public engine::Component {
 public:
  engine::Ref<engine::Camera> eCamera;
  engine::Vec3 mLinePos();
  void Describe(engine::Fields& fields) override;

 private:
  std::optional<engine::Vec3> m_posLine;
};

// They only mark an object: in a training the first two, and a panel within a panel.
struct LongFeedGauge : engine::Component { void Describe(engine::Fields& fields) override; };
struct LongFeedTarget : engine::Component { void Describe(engine::Fields& fields) override; };
struct InnerPanelEnable : engine::Component { void Describe(engine::Fields& fields) override; };

}  // namespace game
