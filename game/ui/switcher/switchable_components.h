/*
 * Gives objects, colours, sprites, buttons and animators a pair of looks, so that a switcher can
 * flip them without knowing what they are. Where there is a private setter, Activate and
 * DeActivate differ only in the value they pass to it. No class keeps a flag for the look it
 * shows: a repeated call hands over the same value again, as happens when a switcher switches off
 * a group that is off already.
 */
#pragma once
// What a switcher's groups can change, one thing each. They stand in scene files; `Activate` shows the first look.
#include "engine/core/step.h"
#include "engine/ui/graphic.h"
#include "game/ui/switcher/switcher.h"

namespace engine { class Animator; class Image; class Selectable; }

namespace game {

class SceneObjectSetActive : public SwitchableComponent {   // shows and hides its own object
 public:
  void Activate() override { object().SetActive(true); }
  void DeActivate() override { object().SetActive(false); }
  void Describe(engine::Fields& fields) override;
};

class GraphicSetColor : public SwitchableComponent {
 public:
  engine::Color m_activeColor{1, 1, 1, 1}, m_deActiveColor{0, 0, 0, 1};
  std::vector<engine::Ref<engine::Graphic>> m_graphics;
  void Activate() override { SetColor(m_activeColor); }
  void DeActivate() override { SetColor(m_deActiveColor); }
  void Describe(engine::Fields& fields) override;

 private:
  void SetColor(const engine::Color& color);
};

// The same, faster at first and slower at the end.
class GraphicSetFadeColor : public SwitchableComponent {
 public:
  engine::Color m_activeColor{1, 1, 1, 1}, m_deActiveColor{0, 0, 0, 1};
  // In the unit of engine::Clock::delta, whose sum over the frames is measured against it.
  float m_changeDuration = 0.2f;
  std::vector<engine::Ref<engine::Graphic>> m_graphics;
  void Activate() override { StartFades(m_activeColor); }
  void DeActivate() override { StartFades(m_deActiveColor); }
  void Describe(engine::Fields& fields) override;

 private:
  void OnDisable() override;
  void StartFades(const engine::Color& to);
  engine::Step<> Fade(engine::Ref<engine::Graphic> graphic, engine::Color to);
  // One target serves all graphics, since they go to the same colour over the same time. It is set
  // when fades start, and emptied by a fade that finishes or by OnDisable, which first gives this
  // colour to every graphic.
  std::optional<engine::Color> fading_to_;
};

class GraphicSetSprite : public SwitchableComponent {
 public:
  std::string m_activeSprite, m_deActiveSprite;
  std::vector<engine::Ref<engine::Image>> m_images;
  void Activate() override { SetSprite(m_activeSprite); }
  void DeActivate() override { SetSprite(m_deActiveSprite); }
  void Describe(engine::Fields& fields) override;

 private:
  void SetSprite(const std::string& sprite);
};

class UiSetInteractable : public SwitchableComponent {
 public:
  std::vector<engine::Ref<engine::Selectable>> m_selectables;
  void Activate() override { SetInteractable(true); }
  void DeActivate() override { SetInteractable(false); }
  void Describe(engine::Fields& fields) override;

 private:
  void SetInteractable(bool on);
};

class AnimatorPlay : public SwitchableComponent {
 public:
  engine::Ref<engine::Animator> m_animator;
  std::string m_activeState, m_inactiveState;
  void Activate() override;
  void DeActivate() override;
  void Describe(engine::Fields& fields) override;
};

class SwitcherContainer : public SwitchableComponent {   // several as one
 public:
  // May hold other containers too, but never itself, directly or through another: Activate would
  // then call itself without end.
  std::vector<engine::Ref<SwitchableComponent>> m_components;
  void Activate() override;
  void DeActivate() override;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
