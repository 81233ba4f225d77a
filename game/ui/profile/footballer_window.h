#pragma once
// A window about a footballer that covers the whole screen. Its arrow and the back key lead out of it.
//
//   auto& window = FootballerWindow::Make<SkillWindow>("Profile/SkillWindow");
//
// It lies over all those that are open.
#include <stdexcept>
#include <string>

#include "engine/core/callback.h"
#include "engine/scene/templates.h"
#include "game/platform/singleton.h"

namespace engine { class ScrollView; }

namespace game {

class FootballerWindow : public engine::Component {
 public:
  template <class T> static T& Make(const std::string& path) {
    T* window = engine::Create<T>(path, &CommonObject::Instance().object());
    if (!window) throw std::runtime_error("no such window in the template " + path);
    return *window;
  }
  void LieOver(const engine::GameObject& opener);   // for those opened from a dialog
  virtual void OnClickClose() { Leave(); }
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;
  void Leave();                              // with its sound; gone at the end of the frame
  engine::Callback<void()> ComeBack();          // shows it again, if it is still there
};

}  // namespace game
