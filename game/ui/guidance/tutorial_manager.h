#pragma once
// Shows the player the one thing to press. Everything else is dimmed and takes no touches: either a copy of a button
// stands above the cover, or the cover has a hole. It also knows which buttons of the frame a step of the tutorial locks.
//
//   auto* copy = TutorialManager::GetInstance().SetButton(draw_button, false);
//   copy->Get<engine::Button>()->clicked.Subscribe(this, [] { TutorialManager::GetInstance().EndButton(); ... });
//
// Whoever leads the player elsewhere, as errors do, calls EndAll.
#include "engine/core/object.h"
#include "game/app/button_mask.h"

namespace game {

class ButtonPanel;
class SpotSquare;

class TutorialManager : public engine::Component {
 public:
  using GameObject = engine::GameObject;
  static TutorialManager& GetInstance();   // made on first use
  static bool IsExistInstance() { return static_cast<bool>(m_instance); }
  static void EndAll();                    // both covers, if there are any

  // Copies above the cover, for whoever gives them their clicks. `isClear`: nothing is dimmed. They stay until EndButton.
  GameObject* SetButton(const GameObject& button, bool isClear = false);
  GameObject* SetDragButton(const GameObject& panel, bool isClear = false);
  GameObject* CloneObject(const GameObject& object, bool isClear = false);
  void EndButton();
  bool IsSetButton() const;
  ButtonPanel* GetButtonObj() const { return m_buttonPanel.Get(); }

  // The cover with a hole. Places count from the screen's middle.
  void SetMask(int x, int y, int width, int height);
  SpotSquare* SetMaskClear(int x, int y, int width, int height);
  void SetMask(const GameObject& object, engine::Vec2 scale = {1, 1}, bool isClear = false);
  void SetMaskClear(const GameObject& object) { SetMask(object, {1, 1}, true); }
  // From the left one's left edge to the right one's right edge, or only to its left edge.
  void SetMask(const GameObject& left, const GameObject& right, engine::Vec2 scale = {1, 1}, bool toLeftEdge = false);
  GameObject* SetMaskObject(const GameObject& object);   // a copy above this cover
  void EndMask();
  bool IsSetMask() const;

  static BtnDisableData::Mask GetButtonDisableValue();   // of the step that the player has reached
  static bool IsButtonDisable();                         // any of them: the first steps aren't over

  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnDestroy() override;

  static inline engine::Ref<TutorialManager> m_instance;
  engine::Ref<ButtonPanel> m_buttonPanel;
  engine::Ref<SpotSquare> m_spotSquare;
};

}  // namespace game
