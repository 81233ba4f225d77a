#pragma once
// For developers: chooses one of three nationalities, on a page over the settings.
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine { class Text; }

namespace game {

class DebugNationalityButton : public engine::Component {
 public:
  enum class NationalityName { Jpn, Usa, Chn, Max };
  void ClickNationalityOpenButton();
  void ClickNationalityCloseButton();   // the settings show what was chosen
  void OnSelect(int number) { selectGrid = number; }
  std::string GetNationalityName(int number) const;   // empty for an unknown one

  std::vector<std::string> NATIONALITY_NAME_TBL;
  engine::Ref<engine::GameObject> e_SettingWindow, e_NationalityCanvas;
  engine::Ref<engine::Text> e_SelectNationality;
  void Describe(engine::Fields& fields) override;

 private:
  int selectGrid = 0;
};

}  // namespace game
