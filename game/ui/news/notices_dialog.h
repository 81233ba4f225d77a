#pragma once
// The present box: pages of notices, each with something that a tap receives, and a button that receives all of it.
//
//   NoticesDialog::Open({this, [this] { CountNotices(); }});
#include "engine/core/step.h"
#include "game/net/bonus_requesters.h"
#include "game/ui/dialogs/dialog.h"
#include "game/ui/news/panel_pool.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class SwitcherBehaviour;

class WindowNoticesPanel : public engine::Component {   // a line
 public:
  void SetParam(const UserNotice& notice);
  void AfterObtainItem() { ShowReceived(true); }
  const UserNotice& GetParam() const { return m_userNotice; }
  void OnButtonClick();

  engine::Ref<engine::Text> e_textClub, m_receivedAt;
  engine::Ref<engine::GameObject> e_newObject, e_getButton, e_obtainedButton;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowReceived(bool received);
  UserNotice m_userNotice;
};

class NoticesDialog : public Dialog {
 public:
  static NoticesDialog& Open(Callback callback);

  engine::Step<> SendSaveUserNotices(UserNotice notice);   // receives it; of one that came before, the receipt is shown again
  void OnButtonClickLeft();
  void OnButtonClickRight();
  void OnReceiveAll() { receiveAllMailsAsync(); }
  void OnNewsButton();
  void OnCloseButton();

  engine::Ref<engine::GameObject> e_row, e_pageArrowL, e_pageArrowR;   // e_row: copied for each line
  engine::Ref<engine::ScrollView> e_scrollRect;
  engine::Ref<SwitcherBehaviour> m_receiveAllSwitcher;
  engine::Ref<engine::GameObject> nothing;   // says that there is none
  void Describe(engine::Fields& fields) override;

 private:
  enum class State { Invalid, Init, NetWait, Wait };
  static constexpr int NEWS_MAX_NUM = 30;   // on a page, unless a constant says otherwise
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

  engine::Step<> FetchNotices();
  engine::Step<> receiveAllMailsAsync();
  void setParam(std::vector<UserNotice> notices);
  void TurnTo(int offset);
  void MarkReceived(int id);
  void UpdateReceiveAllNoticesStatus();

  State m_state = State::Invalid;
  PanelPool<WindowNoticesPanel> m_panelList;
  std::vector<UserNotice> m_userNotices;   // of this page
  int m_newsMaxNum = NEWS_MAX_NUM, m_newsOffset = 0;
};

}  // namespace game
