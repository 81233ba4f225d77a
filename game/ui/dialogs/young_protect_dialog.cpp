#include "game/ui/dialogs/young_protect_dialog.h"

#include <chrono>

#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/dialogs/num_select_window.h"

namespace game {

COMPONENT(YoungProtectDialog, Dialog, eYearSelectWin, eMonthSelectWin, eAgeInputDialog, eAgeConfirmDialog,
          eParentConfirmDialog1, eParentConfirmDialog2, eErrorDialog, eBirthText0, eBirthText1, eAgeNumText, eErrorMsg,
          eYearStart, OnAgeInputOK, OnAgeConfirmOK, OnParentConfirmOK, OnClose)

static std::string Today() { return FormatDate(static_cast<int64_t>(GameTime::GetCurrentTime()), "yyyyMMdd"); }
static std::chrono::year_month_day Now() {
  using namespace std::chrono;
  return floor<days>(sys_seconds(seconds(static_cast<int64_t>(GameTime::GetCurrentTime()))));
}
static int ThisYear() { return int(Now().year()); }
static int ThisMonth() { return unsigned(Now().month()); }

int YoungProtectDialog::AgeOf(int birth_year, int birth_month, int year, int month) {
  if (birth_year == year && birth_month == month) return 0;
  return year - birth_year - (birth_month >= month);
}

// ---- its life

YoungProtectDialog& YoungProtectDialog::Open(Callback callback) {
  return DialogManager::Instance().Open<YoungProtectDialog>(DialogCallType::YoungProtect, DialogCanvas::Dialog,
                                                            "Common/GUI/YoungProtectDialog", std::move(callback),
                                                            [](YoungProtectDialog&) {});
}
void YoungProtectDialog::OnCreate() {
  m_ageYear = ThisYear();
  m_ageMonth = ThisMonth();
  eYearSelectWin->init(eYearStart, m_ageYear, m_ageYear);
  eMonthSelectWin->init(1, 12, m_ageMonth);
  eYearSelectWin->mOnNumValueChange = {this, [this](int year) { m_ageYear = year, ShowBirth(); }};
  eMonthSelectWin->mOnNumValueChange = {this, [this](int month) { m_ageMonth = month, ShowBirth(); }};
  ShowBirth();
}
void YoungProtectDialog::OnStart() {
  Dialog::OnStart();
  const auto& known = SaveDataManager::Data().mYoungProtect;
  if (known.mIsAdault || (known.mHasAgeConfirm && known.mHasParentConfirm)) return End(Result::COMPLETE);
  ShowStep(known.mHasAgeConfirm ? Step::PARENT_CONFIRM1 : Step::AGE_INPUT);
}
void YoungProtectDialog::OnFrame() {
  engine::GameObject* front = m_isError ? eErrorDialog.Get() : &object();
  BackButtonManager::Instance().BackButtonProc(front, [this] { OnClose(); });
}

void YoungProtectDialog::ShowStep(Step step) {
  mStep = step;
  eAgeInputDialog->SetActive(step == Step::AGE_INPUT);
  eAgeConfirmDialog->SetActive(step == Step::AGE_CONFIRM);
  eParentConfirmDialog1->SetActive(step == Step::PARENT_CONFIRM1);
  eParentConfirmDialog2->SetActive(step == Step::PARENT_CONFIRM2);
}
void YoungProtectDialog::ShowBirth() {
  eBirthText0->SetText(Say("MSG_COMPLIANCE_AGE_BIRTH_FORMAT", m_ageYear, m_ageMonth));
}
void YoungProtectDialog::ShowError() {
  m_isError = true;
  eErrorMsg->SetText(Say("MSG_COMPLIANCE_ERROR_1"));
  eErrorDialog->SetActive(true);
  BackButtonManager::Instance().AddList(eErrorDialog.Get(), false);
}
void YoungProtectDialog::HideError() {
  m_isError = false;
  BackButtonManager::Instance().DeleteList(eErrorDialog.Get());
  eErrorDialog->SetActive(false);
}

// ---- answers

void YoungProtectDialog::OnAgeInputOK() {
  m_ageNum = AgeOf(m_ageYear, m_ageMonth, ThisYear(), ThisMonth());
  if (m_ageNum < 0) return ShowError();
  Sound::PlayDecideSE();
  eBirthText1->SetText(Say("MSG_COMPLIANCE_CONFIRM_AGE_BIRTH_DAY", m_ageYear, m_ageMonth));
  eAgeNumText->SetText(Say("MSG_COMPLIANCE_CONFIRM_AGE_OLD_NUM", m_ageNum));
  ShowStep(Step::AGE_CONFIRM);
}
void YoungProtectDialog::OnAgeConfirmOK() {
  Sound::PlayDecideSE();
  auto& known = SaveDataManager::Data().mYoungProtect;
  known = {};
  known.SetBirth(m_ageYear, m_ageMonth, m_ageNum, Today());
  SaveDataManager::Save();
  known.mIsAdault ? End(Result::COMPLETE) : ShowStep(Step::PARENT_CONFIRM1);
}
static void KeepConsent(bool agree) {
  SaveDataManager::Data().mYoungProtect.SetParentAgree(agree, Today());
  SaveDataManager::Save();
}
void YoungProtectDialog::OnParentConfirmOK() {
  Sound::PlayDecideSE();
  KeepConsent(true);
  End(Result::COMPLETE);
}
void YoungProtectDialog::OnClose() {
  Sound::PlayDecideSE();
  if (m_isError) return mStep == Step::AGE_INPUT ? HideError() : End(Result::ERROR);
  switch (mStep) {
    case Step::AGE_CONFIRM: return ShowStep(Step::AGE_INPUT);
    case Step::PARENT_CONFIRM1: return KeepConsent(false), ShowStep(Step::PARENT_CONFIRM2);
    default: return End(Result::INCOMPLETE);
  }
}

}  // namespace game
