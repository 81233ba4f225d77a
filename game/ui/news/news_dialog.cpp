#include "game/ui/news/news_dialog.h"

#include <algorithm>

#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/net/legacy/requests/user.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/news/dialog_utility.h"
#include "game/ui/news/news_title.h"
#include "game/ui/widgets/small_widgets.h"

namespace game {

COMPONENT(WindowNewsPanel, engine::Component, eTextClub, eTextTime, eNewObject, way, OnButtonClick)
COMPONENT(NewsDialog, Dialog, e_row, nothing, pages, eScrollRect, OnButtonClickLeft,
          OnButtonClickRight, OnNewsButton, OnCloseButton)

using engine::Step;

// ---- a line

static std::string TimeOf(const UserNoticeRecord& notice) {
  const auto time = ParseDateTime(notice.display_date);
  if (!time) return "";
  const int64_t here = LocalTimeZone::ConvertToLocalTime(*time);
  auto text = [&](const char* key, const std::string& form) {
    return Say(key, FormatDate(here, form), "");
  };
  return text("MSG_NEWS_T_006", GameCommonManager::GetYMD(GameCommonManager::YMDType::NORMAL)) + " " +
         text("MSG_NEWS_T_006_TIME", GameCommonManager::GetHMS(false));
}
void WindowNewsPanel::SetParam(const UserNoticeRecord& notice) {
  mUserNotice = notice;
  eTextClub->SetText(NewsTitleOf(notice));
  eTextTime->SetText(TimeOf(notice));
  eNewObject->SetActive(notice.read_flag == 0);
  way->SetActive(DoesNewsLeadOn(notice));
}
void WindowNewsPanel::MarkRead() {
  mUserNotice.read_flag = 1;
  eNewObject->SetActive(false);
}
void WindowNewsPanel::OnButtonClick() {
  if (auto* dialog = object().GetAbove<NewsDialog>()) dialog->SendSaveUserNotices(mUserNotice);
}

// ---- pages

NewsDialog& NewsDialog::Open(Callback callback) {
  return DialogManager::Instance().Open<NewsDialog>(DialogCallType::News, DialogCanvas::BackDialog, "News/NewsDialog",
                                                    std::move(callback), [](NewsDialog&) {});
}
void NewsDialog::OnCreate() {
  const int size = GameConstantDataManager::GetOrDefault("GET_USER_NOTICE_NUMBER", NEWS_MAX_NUM);
  mNewsMaxNum = size < 1 ? NEWS_MAX_NUM : size;
}
void NewsDialog::OnStart() {
  Dialog::OnStart();
  nothing->SetActive(false);
  Fetch(0);
}
void NewsDialog::OnFrame() {
  if (mState == State::Wait) BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnCloseButton(); });
}

static void ForgetMark() {   // it has led here
  if (auto& badges = GameStateManager::mUserBadge) badges->user_notice_cnt = 0;
  ask::menu.refresh();
}
Step<> NewsDialog::Fetch(int offset) {
  static constexpr int kAll = 1;
  mState = State::NetWait;
  auto page = std::make_shared<MessageGetUserNotices>(mNewsMaxNum, kAll, offset);
  const bool came = co_await Ask(page);
  mState = State::Wait;
  if (!came) co_return;   // the page that is there stays
  mNewsOffset = offset;
  SetParam(page->mUserNotices, page->mTotalCount);
  if (offset == 0) ForgetMark();
}
void NewsDialog::SetParam(const std::vector<UserNoticeRecord>& notices, int count) {
  mPanelList.HideAll();
  for (auto& notice : notices) mPanelList.Show(*e_row).SetParam(notice);
  nothing->SetActive(notices.empty());
  eScrollRect->SetNormalizedPosition({0, 1});
  pages->Show(mNewsOffset / mNewsMaxNum + 1, std::max(1, (count + mNewsMaxNum - 1) / mNewsMaxNum));
}
void NewsDialog::TurnTo(int offset) {
  if (mState != State::Wait) return;
  Sound::PlayDecideSE();
  Fetch(std::max(0, offset));
}
void NewsDialog::OnButtonClickLeft() { TurnTo(mNewsOffset - mNewsMaxNum); }
void NewsDialog::OnButtonClickRight() { TurnTo(mNewsOffset + mNewsMaxNum); }

// ---- reading

Step<> NewsDialog::SendSaveUserNotices(UserNoticeRecord notice) {
  if (mState != State::Wait) co_return;
  if (notice.read_flag == 0 && !co_await Ask(std::make_shared<MessageSaveUserNotices>(notice.id))) co_return;
  if (auto* line = mPanelList.Find([&](auto& panel) { return panel.GetParam().id == notice.id; })) line->MarkRead();
  GotoScene(notice);
}
static const char* WarningIn(const UserNoticeRecord& notice) {   // none: it is no warning
  auto is = [&](const char* type) { return notice.notice_type == GameConstantDataManager::Get(type)->intValue; };
  if (is("NOTICE_TYPE_BLACKLIST_RECIDIVIST")) return "MSG_COMMON_D_WARNING_LEVEL_2";
  return is("NOTICE_TYPE_BLACKLIST_FELON") ? "MSG_COMMON_D_WARNING_LEVEL_3" : nullptr;
}
void NewsDialog::GotoScene(const UserNoticeRecord& notice) {
  if (WarningIn(notice)) return ShowNoticeDialog(notice);
  Finish(1);
  GoWhereNewsLeads(notice);
}
void NewsDialog::ShowNoticeDialog(const UserNoticeRecord& notice) {
  Sound::PlayDecideSE();
  DialogManager::Instance().CallAppliDialogBase(Say(WarningIn(notice)), BaseDialog::ButtonType::Ok);
}

// ---- ways out

void NewsDialog::OnNewsButton() {
  Sound::PlayDecideSE();
  DialogUtility::OpenFrontPage();
}
void NewsDialog::OnCloseButton() {
  Sound::PlayCancelSE();
  Finish(0);
}

}  // namespace game
