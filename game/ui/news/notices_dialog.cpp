#include "game/ui/news/notices_dialog.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/net/legacy/status_code.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/colors.h"
#include "game/ui/news/belongings.h"
#include "game/ui/news/dialog_utility.h"
#include "game/ui/news/notice_message.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/rewards/reward_sequences.h"
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(WindowNoticesPanel, engine::Component, e_textClub, m_receivedAt, e_newObject, e_getButton, e_obtainedButton,
          OnButtonClick)
COMPONENT(NoticesDialog, Dialog, e_row, e_pageArrowL, e_pageArrowR, e_scrollRect, m_receiveAllSwitcher, nothing, OnButtonClickLeft,
          OnButtonClickRight, OnReceiveAll, OnNewsButton, OnCloseButton)

using engine::Step;

// ---- a line

void WindowNoticesPanel::SetParam(const UserNotice& notice) {
  m_userNotice = notice;
  m_receivedAt->SetText(
      Say("NOTICES_RECEIVED_AT", GameCommonManager::GetPeriod(notice.Created)));
  e_textClub->SetText(BuildNoticeMessage(notice));
  ShowReceived(notice.ReadFlag == 1);
}
void WindowNoticesPanel::ShowReceived(bool received) {
  m_userNotice.ReadFlag = received;
  e_newObject->SetActive(!received);
  e_getButton->SetActive(!received);
  e_obtainedButton->SetActive(received);
  e_textClub->SetColor(received ? Colors::kQuiet : Colors::kInk);
}
void WindowNoticesPanel::OnButtonClick() {
  if (auto* dialog = object().GetAbove<NoticesDialog>()) dialog->SendSaveUserNotices(m_userNotice);
}

// ---- pages

NoticesDialog& NoticesDialog::Open(Callback callback) {
  return DialogManager::Instance().Open<NoticesDialog>(DialogCallType::Notices, DialogCanvas::BackDialog,
                                                       "News/NoticesDialog", std::move(callback), [](NoticesDialog&) {});
}
void NoticesDialog::OnCreate() {
  const int size = GameConstantDataManager::GetOrDefault("GET_USER_NOTICE_NUMBER", NEWS_MAX_NUM);
  m_newsMaxNum = size < 1 ? NEWS_MAX_NUM : size;
}
void NoticesDialog::OnStart() {
  Dialog::OnStart();
  GameStateManager::mKeptInBox.clear();   // he sees it himself
  FetchNotices();
}
void NoticesDialog::OnFrame() {
  if (m_state == State::Wait) BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnCloseButton(); });
}

// One more than a page holds tells whether another page follows.
Step<> NoticesDialog::FetchNotices() {
  m_state = State::NetWait;
  m_panelList.HideAll();
  auto reply = std::make_shared<GetUserNoticesApiRequester>(m_newsMaxNum + 1, m_newsOffset, NoticeFilterType::ALL);
  if (!co_await Ask(reply, true)) co_return;
  setParam(std::move(reply->mUserNotices));
  m_state = State::Wait;
}
static bool HasEnded(const UserNotice& notice) {
  return !notice.ReceiveEndTime.empty() && !GameTime::IsBeforeTimeUtc(notice.ReceiveEndTime);
}
void NoticesDialog::setParam(std::vector<UserNotice> notices) {
  e_pageArrowL->SetActive(m_newsOffset > 0);
  e_pageArrowR->SetActive(static_cast<int>(notices.size()) > m_newsMaxNum);
  if (static_cast<int>(notices.size()) > m_newsMaxNum) notices.resize(m_newsMaxNum);
  std::erase_if(notices, HasEnded);
  std::ranges::stable_sort(notices, [](auto& a, auto& b) {   // what waits first, then the newest
    return a.ReadFlag != b.ReadFlag ? a.ReadFlag < b.ReadFlag : a.Created > b.Created;
  });
  m_userNotices = std::move(notices);
  for (auto& notice : m_userNotices) m_panelList.Show(*e_row).SetParam(notice);
  nothing->SetActive(m_userNotices.empty());
  e_scrollRect->SetNormalizedPosition({0, 1});
  UpdateReceiveAllNoticesStatus();
}
static bool IsWaiting(const UserNotice& notice) { return notice.ReadFlag == 0; }
void NoticesDialog::UpdateReceiveAllNoticesStatus() {
  const bool waits = std::ranges::any_of(m_userNotices, IsWaiting);
  m_receiveAllSwitcher->GetSwitcher().OnUpdate(waits ? "On" : "Off");
}
void NoticesDialog::TurnTo(int offset) {
  if (m_state != State::Wait) return;
  Sound::PlayDecideSE();
  m_newsOffset = std::max(0, offset);
  FetchNotices();
}
void NoticesDialog::OnButtonClickLeft() { TurnTo(m_newsOffset - m_newsMaxNum); }
void NoticesDialog::OnButtonClickRight() { TurnTo(m_newsOffset + m_newsMaxNum); }

// ---- receiving

static AwardItem PresentOf(const UserNotice& notice) { return {notice.TargetType, notice.TargetValue, notice.Cnt}; }
static Question Receipt(const std::string& text) {
  return {.text = text, .options = {.vertical = engine::VerticalAlign::Top}};
}

// One may run out while it is looked at, or be received on another phone.
static constexpr auto kGone = static_cast<ResultCode>(Network::StatusCode::ALREADY_RECEIVED);
static constexpr auto kFullBag = static_cast<ResultCode>(Network::StatusCode::LIMIT_ITEM_STACK);
static bool TellWhyNot(ResultCode code) {
  if (code != kGone && code != kFullBag) return false;
  Answer({.text = Say(code == kGone ? "MSG_NOTICE_D_GONE" : "MSG_ERROR_48")});
  return true;
}
template <class R> static engine::Task<bool> Taken(std::shared_ptr<R> call) {
  return Send<R>(nullptr, std::move(call),
                 {.onSuccessListener = [](auto&) {}, .onFailureListener = TellWhyNot, .showConnection = true});
}

Step<> NoticesDialog::SendSaveUserNotices(UserNotice notice) {
  Sound::PlayDecideSE();
  AwardItem present = PresentOf(notice);
  int left = 0;
  bool was_there = false, is_guest = false;
  if (notice.ReadFlag == 0) {
    auto save = std::make_shared<SaveUserNoticesApiRequester>(notice.Id);
    if (!co_await Taken(save)) {
      if (save->mResultCode == kGone) FetchNotices();
      co_return;
    }
    MarkReceived(notice.Id);
    RenewBelongings({present});
    was_there = save->mUserFootballer.level > 1;
    is_guest = save->mIsInClubHouse;
    left = save->mLeft;
    present.cnt -= left;
  }
  std::string receipt = was_there ? Say("MSG_NOTICE_D_WAS_THERE", AwardIcon::NameOf(present)) : ReceiptOf(present);
  if (is_guest && !was_there) receipt += "\n" + Say("MSG_RESULT_D_GETAWARD2");
  co_await Answer(Receipt(receipt));
  if (left) FetchNotices();   // it waits for room
}
void NoticesDialog::MarkReceived(int id) {
  for (auto& notice : m_userNotices)
    if (notice.Id == id) notice.ReadFlag = 1;
  if (auto* line = m_panelList.Find([=](auto& panel) { return panel.GetParam().Id == id; })) line->AfterObtainItem();
  UpdateReceiveAllNoticesStatus();
}

static Gift GiftOfAll(const std::vector<AwardItem>& presents, bool is_all) {   // but for what no table knows
  Gift all{Say(is_all ? "MSG_GET_ALL_MAILS" : "MSG_GET_ALL_WITH_ROOM"), {}};
  for (const AwardItem& present : presents)
    if (!AwardIcon::NameOf(present).empty()) all.awards.push_back({present});
  return all;
}
static std::string InClubHouse(const std::vector<AwardItem>& guests) {
  constexpr int kClubHouse = 2;
  std::vector<Find> finds;
  for (const AwardItem& guest : guests) finds.push_back({{guest}, kClubHouse});
  return WhereToLook(finds);
}
Step<> NoticesDialog::receiveAllMailsAsync() {
  if (m_state != State::Wait) co_return;
  auto all = std::make_shared<SaveUserAllNoticeApiRequester>();
  if (!co_await Taken(all)) co_return;
  RenewBelongings({});   // the reply tells of things and footballers alone
  m_newsOffset = 0;
  co_await FetchNotices();   // what the bag has no room for still waits
  Gift gift = GiftOfAll(all->mPresents, std::ranges::none_of(m_userNotices, IsWaiting));
  if (!all->mGuests.empty()) gift.words += "\n" + InClubHouse(all->mGuests);
  if (gift.awards.empty()) co_await Answer(Receipt(gift.words));
  else co_await CallGetItemDialog({gift}, Say("MSG_RESULT_T_TITLE"));
}

// ---- ways out

void NoticesDialog::OnNewsButton() {
  Sound::PlayDecideSE();
  DialogUtility::OpenFrontPage();
}
void NoticesDialog::OnCloseButton() {
  Sound::PlayCancelSE();
  Finish(0);
}

}  // namespace game
