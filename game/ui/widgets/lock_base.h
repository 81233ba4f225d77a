#pragma once
// Controls that can be locked: greyed, and deaf where they are pressed.
//
//   lock->SetLocked(club.level < 5);
//
// Only the control's own picture is greyed. What stands on it gets its colours back when it is unlocked.
#include <vector>

#include "engine/core/object.h"

namespace engine { class Graphic; }

namespace game {

class LockBase : public engine::Component {
 public:
  bool mLocked() const { return m_locked; }
  void SetLocked(bool lock);   // the same state again does nothing

  virtual void Init() { InitChildren(); }   // finds the control and remembers its looks
  virtual void Locked(bool lock) { LockedChildren(lock); }
  virtual void InitColor(const engine::Color& color) { InitColorChildren(color); }   // what it looks like unlocked
  void AddExclusionObject(engine::GameObject* object);   // keeps its own colours; before Init

  engine::Color eLockedColor{125 / 255.f, 125 / 255.f, 125 / 255.f, 1};
  std::vector<engine::Ref<engine::GameObject>> eExclusionObjectList;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override { InitOnce(); }
  void OnDestroy() override;
  void InitChildren();
  void LockedChildren(bool lock);
  void InitColorChildren(const engine::Color& color);
  engine::Color m_baseColor;

 private:
  struct LockObject {
    engine::Ref<engine::Graphic> graphic;
    engine::Color baseColor;
  };
  bool IsExclusionObject(const engine::GameObject& object) const;
  void InitOnce();   // a hidden control may be locked before it is created
  std::vector<LockObject> m_children;
  bool m_locked = false, is_known_ = false;
};

// Gives an image its colour and sprite back each time its object is hidden.
class ParamBackUpper : public engine::Component {
 public:
  void UpdateData();   // those that it has now
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
  engine::Color m_ImageColor;
  std::string m_Sprite;
  bool m_isInit = false;
};

}  // namespace game
