#pragma once
// The player sets the password with which his club can move to another device.
//
//   PassSetting::Instance().object().SetActive(true);
#include <string>

#include "engine/core/component.h"

namespace engine { class InputField; class ScrollView; class Text; }

namespace game {

struct MessageSaveUserPassword;

class PassSetting : public engine::Component {
 public:
  static constexpr const char* RESOURCE = "Common/Others/PassSetting";
  static PassSetting& Instance();   // made on first use, hidden; goes with the club's session
  static bool IsInstance() { return static_cast<bool>(m_instance); }
  static void DeleteInstance();

  void OnClickOk();
  void OnClickClose();

  engine::Ref<engine::InputField> e_InputField;
  engine::Ref<engine::Text> e_userNumber;
  engine::Ref<engine::ScrollView> e_ScrollRect;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { m_instance = this; }
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  bool callbackMessage(MessageSaveUserPassword& sent);
  void Close();
  static inline engine::Ref<PassSetting> m_instance;
  std::string sent_;   // the password that the server is asked to keep
};

}  // namespace game
