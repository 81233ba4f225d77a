#pragma once
// The small turning ring, at times with a percentage. Screens say whether they want it; while the loading picture is up
// it waits.
//
//   LoadingCircle::SetLoadingCircle(true, true);
#include "engine/core/component.h"

namespace engine { class Text; }

namespace game {

class LoadingCircle : public engine::Component {
 public:
  static LoadingCircle& Instance();   // made hidden on first use

  // A screen's wish is remembered, and outlasts the picture.
  static void SetLoadingCircle(bool active, bool remember = true);
  static void UpdateLoadingCircleState();   // as the screens wish
  static bool IsActiveLoadingCircle();
  void SetProgressActive(bool on);
  void SetProgress(int percent);

  engine::Ref<engine::Text> e_percentText;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  static inline engine::Ref<LoadingCircle> m_instance;
  static inline bool m_shouldActivateLoadingCircle = false;
};

}  // namespace game
