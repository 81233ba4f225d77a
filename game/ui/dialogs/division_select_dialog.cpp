#include "game/ui/dialogs/division_select_dialog.h"

#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/network_manager.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

using Network::StatusCode;

COMPONENT(DivisionSelectPanel, engine::Component, eImageFlag, eImageEmblem, eDivision, eBaseText, eChangeBtn,
          eTextTeamName, eTextClubLV, eTextDiv, eTextLastTime, eTextLastTimeNumber, OnButtonClick)
COMPONENT(DivisionSelectDialog, Dialog, e_panel, list, OnButtonClickClose)

DivisionSelectDialog& DivisionSelectDialog::Open(Callback callback) {
  return DialogManager::Instance().Open<DivisionSelectDialog>(
      DialogCallType::Division, DialogCanvas::BackDialog, "Common/GUI/DivisionSelectDialog", std::move(callback),
      [](auto&) {});
}

// ---- a division

static std::string DayAndTime(const std::string& played_at) {
  std::string day, hour;
  if (const auto time = ParseDateTime(played_at)) {
    const int64_t here = LocalTimeZone::ConvertToLocalTime(*time);
    day = FormatDate(here, GameCommonManager::GetYMD(GameCommonManager::YMDType::NORMAL));
    hour = FormatDate(here, GameCommonManager::GetHMS(false));
  }
  return Say("MSG_DIVSELECT_T_009_DAY", day, " ", hour);
}
void DivisionSelectPanel::SetParam(DivisionSelectDialog* dialog, const DivisionPanelParam& param) {
  mDivisionSelectDialog = dialog;
  mDivisionId = param.mDivisionId;
  eImageFlag->SetActive(param.mFlagId != -1);
  if (param.mFlagId != -1) GameCommonManager::SetNationalityImage(eImageFlag.Get(), param.mFlagId);
  for (auto& shown : {eImageEmblem, eBaseText}) shown->SetActive(param.mEmblemId != -1);
  if (param.mEmblemId != -1) GameCommonManager::SetEmblemItemImage(eImageEmblem.Get(), param.mEmblemId);
  GameCommonManager::SetDivisionImage(eDivision.Get(), mDivisionId);

  eTextTeamName->SetText(Say("MSG_DIVSELECT_T_003", param.mTeamName));
  eTextClubLV->SetText(param.mClubLevel == -1 ? Say("MSG_DIVSELECT_T_NODATA_02")
                                              : Say("MSG_DIVSELECT_T_004", param.mClubLevel));
  eTextDiv->SetText(Say("MSG_COMMON_T_DIVISION", mDivisionId));
  eTextLastTime->SetText(Say("MSG_DIVSELECT_T_009"));
  eTextLastTimeNumber->SetText(DayAndTime(param.mLastPlayTime));
}
void DivisionSelectPanel::SetButtonActive(bool active) { eChangeBtn->SetActive(active); }
void DivisionSelectPanel::OnButtonClick() {
  if (mDivisionSelectDialog) mDivisionSelectDialog->OnButtonClickSelect(mDivisionId);
}

// ---- the list

void DivisionSelectDialog::OnStart() {
  Dialog::OnStart();
  m_isLoad = ItemDataManager::Count() == 0 && ItemDataManager::LoadIfEmpty();
  Send(this, std::make_shared<MessageGetUserList>(), [this](MessageGetUserList& sent) {
    if (!sent.mIsSuccess) return TellMissingOwner(static_cast<int>(sent.mStatusCode));
    Show(sent);
    return true;
  });
}
void DivisionSelectDialog::OnDestroy() {
  if (m_isLoad) ItemDataManager::Instance().Reset();
  Dialog::OnDestroy();
}

static DivisionSelectPanel::DivisionPanelParam ClubIn(int division_id, const Records<DivisionUser>& users) {
  for (auto& user : users)
    if (user && user->division_id == division_id)
      return {user->nationality_id, user->emblem_item_id, user->club_name, user->level, division_id, user->played_at};
  return {.mTeamName = Say("MSG_DIVSELECT_T_NODATA_01"), .mDivisionId = division_id};
}
void DivisionSelectDialog::Show(const MessageGetUserList& sent) {
  for (int division : sent.mDivisionIdList) {
    DivisionSelectPanel& panel = list->AddObjectFromTemplate(*e_panel);
    panel.SetParam(this, ClubIn(division, sent.mUserList));
    panel.SetButtonActive(division != sent.mActiveDivisionId);
  }
}

// Nobody knows this device: there is nothing to choose.
bool DivisionSelectDialog::TellMissingOwner(int status) {
  if (status != static_cast<int>(StatusCode::OWNER_NOT_FOUND)) return false;
  DialogManager::Instance().CallAppliDialogError(
      Say("MSG_ERROR_05", status), BaseDialog::ButtonType::Ok,
      {this, [this] { SetResult(Result::CLOSE); }},
      status);
  return true;
}

void DivisionSelectDialog::OnButtonClickSelect(int division_id) {
  DialogManager::Instance().CallAppliDialogBase(
      Say("MSG_DIVSELECT_D_CHECK", division_id), BaseDialog::ButtonType::YesNo,
      {this, [this, division_id](Dialog&, int button) {
        if (button == static_cast<int>(BaseDialog::Result::Yes)) Save(division_id);
      }});
}
void DivisionSelectDialog::Save(int division_id) {
  auto message = std::make_shared<MessageSaveUserActiveDivision>(NetworkManager::Instance().mUUID, division_id);
  Send(this, message, [this](MessageSaveUserActiveDivision& sent) {
    if (!sent.mIsSuccess) return TellMissingOwner(static_cast<int>(sent.mStatusCode));
    SaveDataManager::Data().division_id = sent.mDivisionId;
    SaveDataManager::Save();
    SetResult(Result::OK);
    return true;
  });
}
void DivisionSelectDialog::OnButtonClickClose() {
  Sound::PlayCancelSE();
  SetResult(Result::CLOSE);
}

}  // namespace game
