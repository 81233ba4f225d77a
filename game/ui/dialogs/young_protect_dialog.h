#pragma once
// Before something is bought with money: how old the player is and, below twenty, whether the parents agree. The answers
// stay on the device, so that each question comes only until it has been answered.
//
//   YoungProtectDialog::Open({this, [this](Dialog&, int result) {
//     if (result == static_cast<int>(YoungProtectDialog::Result::COMPLETE)) Buy();
//   }});
#include "game/ui/dialogs/dialog.h"

namespace engine { class Text; }

namespace game {

class NumSelectWindow;

class YoungProtectDialog : public Dialog {
 public:
  enum class Result { COMPLETE = 1, INCOMPLETE, ERROR };
  static YoungProtectDialog& Open(Callback callback);
  static int AgeOf(int birth_year, int birth_month, int year, int month);   // a birthday in this month is still to come

  void OnAgeInputOK();
  void OnAgeConfirmOK();
  void OnParentConfirmOK();
  void OnClose();                    // of any window, and the back key

  engine::Ref<NumSelectWindow> eYearSelectWin, eMonthSelectWin;
  engine::Ref<engine::GameObject> eAgeInputDialog, eAgeConfirmDialog, eParentConfirmDialog1, eParentConfirmDialog2,
      eErrorDialog;
  engine::Ref<engine::Text> eBirthText0, eBirthText1, eAgeNumText, eErrorMsg;
  int eYearStart = 1920;             // the first that can be chosen
  void Describe(engine::Fields& fields) override;

 private:
  enum class Step { AGE_INPUT = 1, AGE_CONFIRM, PARENT_CONFIRM1, PARENT_CONFIRM2 };
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;
  void ShowStep(Step step);
  void ShowBirth();
  void ShowError();
  void HideError();
  void End(Result result) { Finish(static_cast<int>(result)); }

  Step mStep = Step::AGE_INPUT;
  bool m_isError = false;
  int m_ageYear = 0, m_ageMonth = 0, m_ageNum = 0;
};

}  // namespace game
