#pragma once
// What a club can't have yet is grey, with all that stands on it, under a padlock.
//
//   <UiButton/> <LockButton sign="Padlock"/>
//   button->Refuse(why_not);   // locks it, too; or by code: lock->SetLocked(true)
#include "game/ui/widgets/ui_button.h"

namespace engine { class Texture; }

namespace game {

class LockBase : public engine::Component {
 public:
  bool mLocked() const { return m_locked; }
  void SetLocked(bool lock);
  void InitColor(const engine::Color& color);   // its tint while it is open; at first none

  engine::Color eLockedColor{125 / 255.f, 125 / 255.f, 125 / 255.f, 1};
  std::vector<engine::Ref<engine::GameObject>> eExclusionObjectList;   // keep their colours
  engine::Ref<engine::GameObject> sign;                                // so does this one, which is shown while it is locked
  void Describe(engine::Fields& fields) override;

 protected:
  virtual void Locked(bool lock);
  void KeepColors(engine::GameObject& other) const;   // something below it
  void OnDestroy() override { SetLocked(false); }

 private:
  engine::Color m_baseColor;
  bool m_locked = false;
};

class LockImage : public LockBase {
 public:
  std::string eSprite;   // while it is locked; none: its own
  void Describe(engine::Fields& fields) override;

 protected:
  void Locked(bool lock) override;

 private:
  std::string m_baseSprite;
};
class LockButton : public LockImage, public ISelectableTransition {
 public:
  void DoStateTransition(SelectableState state, bool immediately) override;
  void Describe(engine::Fields& fields) override;

 protected:
  void Locked(bool lock) override;
};
class LockLabelButton : public LockButton {
 public:
  engine::Color e_LockedColor{128 / 255.f, 128 / 255.f, 128 / 255.f, 1};   // of its first text
  void Describe(engine::Fields& fields) override;

 protected:
  void Locked(bool lock) override;

 private:
  engine::Color m_baseTextColor;
};

class LockRawImage : public LockBase {
 public:
  std::shared_ptr<engine::Texture> eTexture;   // while it is locked; none: its own
  void Describe(engine::Fields& fields) override;

 protected:
  void Locked(bool lock) override;

 private:
  std::shared_ptr<engine::Texture> m_baseTexture;
};
class LockRawImageButton : public LockRawImage {
 public:
  void Describe(engine::Fields& fields) override;

 protected:
  void Locked(bool lock) override;
};

class LockToggle : public LockBase {
 public:
  void Describe(engine::Fields& fields) override;

 protected:
  void Locked(bool lock) override;
};

// Gives an image its colour and sprite back each time that it is hidden.
class ParamBackUpper : public engine::Component {
 public:
  void UpdateData();   // those that it has now
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { UpdateData(); }
  void OnDisable() override;
  engine::Color m_ImageColor;
  std::string m_Sprite;
};

}  // namespace game
