#pragma once
// What can be locked: pictures, buttons and toggles. Each finds its control on its own object.
#include <memory>
#include <string>

#include "game/ui/widgets/lock_base.h"

namespace engine { class Button; class Image; class RawImage; class Text; class Texture; class Toggle; }

namespace game {

class LockImage : public LockBase {
 public:
  std::string eSprite;   // while locked; none: the same as before
  void Init() override;
  void Locked(bool lock) override;
  void InitColor(const engine::Color& color) override;
  void Describe(engine::Fields& fields) override;

 private:
  std::string m_baseSprite;
  engine::Ref<engine::Image> m_img;
};

class LockButton : public LockImage {
 public:
  void Init() override;
  void Locked(bool lock) override;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<engine::Button> m_btn;
};

// The first text on the button is greyed, too.
class LockLabelButton : public LockButton {
 public:
  engine::Color e_LockedColor{128 / 255.f, 128 / 255.f, 128 / 255.f, 1};
  void Init() override;
  void Locked(bool lock) override;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<engine::Text> m_text;
  engine::Color m_baseTextColor;
};

class LockRawImage : public LockBase {
 public:
  std::shared_ptr<engine::Texture> eTexture;   // while locked; none: the same as before
  void Init() override;
  void Locked(bool lock) override;
  void InitColor(const engine::Color& color) override;
  void Describe(engine::Fields& fields) override;

 private:
  std::shared_ptr<engine::Texture> m_baseTexture;
  engine::Ref<engine::RawImage> m_img;
};

class LockRawImageButton : public LockRawImage {
 public:
  void Init() override;
  void Locked(bool lock) override;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Ref<engine::Button> m_btn;
};

class LockToggle : public LockBase {
 public:
  void Init() override;
  void Locked(bool lock) override;
  void InitColor(const engine::Color& color) override;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  engine::Ref<engine::Toggle> m_tgl;
};

}  // namespace game
