#pragma once
// The player sets the password with which his club can move to another device.
//
//   PassSetting::Instance().object().SetActive(true);
#include <cstdint>
#include <string>

#include "engine/core/component.h"

namespace engine { class InputField; class ScrollView; class Text; }

namespace game {

struct MessageSaveUserPassword;

int MinutesUntil(int64_t end);                            // whole ones, the last one begun
std::string WhenItCanMove(const std::string& moved_at);   // what a club hears that has only just done so; a server may leave out when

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
