#include "game/scenes/registration/debug_nationality_button.h"

#include "engine/ui/text.h"

namespace game {

COMPONENT(DebugNationalityButton, engine::Component, NATIONALITY_NAME_TBL, e_SettingWindow, e_NationalityCanvas,
          e_SelectNationality, ClickNationalityOpenButton, ClickNationalityCloseButton, OnSelect)

void DebugNationalityButton::ClickNationalityOpenButton() {
  e_NationalityCanvas->SetActive(true);
  e_SettingWindow->SetActive(false);
}
void DebugNationalityButton::ClickNationalityCloseButton() {
  e_NationalityCanvas->SetActive(false);
  e_SettingWindow->SetActive(true);
  e_SelectNationality->SetText(GetNationalityName(selectGrid));
}
std::string DebugNationalityButton::GetNationalityName(int number) const {
  return number >= 0 && number < static_cast<int>(NATIONALITY_NAME_TBL.size()) ? NATIONALITY_NAME_TBL[number] : "";
}

}  // namespace game
