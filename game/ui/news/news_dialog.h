#pragma once
// What others have done that concerns the club: friends, guilds, cups. A tap leads to where it happened.
//
//   NewsDialog::Open({this, [this](Dialog&, int result) { if (result == 0) Refresh(); }});   // 0: closed, and nobody went anywhere
#include "engine/core/component.h"
#include "game/net/legacy/requests/user_records.h"
#include "game/ui/dialogs/dialog.h"
#include "game/ui/news/panel_pool.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class Page;

class WindowNewsPanel : public engine::Component {   // a line
 public:
  void SetParam(const UserNoticeRecord& notice);
  const UserNoticeRecord& GetParam() const { return mUserNotice; }
  void MarkRead();
  void OnButtonClick();

  engine::Ref<engine::Text> eTextClub, eTextTime;
  engine::Ref<engine::GameObject> eNewObject, way;
  void Describe(engine::Fields& fields) override;

 private:
  UserNoticeRecord mUserNotice;
};

class NewsDialog : public Dialog {
 public:
  static NewsDialog& Open(Callback callback);

  engine::Step<> SendSaveUserNotices(UserNoticeRecord notice);   // it has been read
  void OnButtonClickLeft();
  void OnButtonClickRight();
  void OnNewsButton();
  void OnCloseButton();

  engine::Ref<engine::GameObject> e_row, nothing;   // nothing: says that there is no line yet
  engine::Ref<engine::ScrollView> eScrollRect;
  engine::Ref<Page> pages;
  void Describe(engine::Fields& fields) override;

 private:
  enum class State { Invalid, Init, NetWait, Wait };
  static constexpr int NEWS_MAX_NUM = 30;
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

  engine::Step<> Fetch(int offset);
  void SetParam(const std::vector<UserNoticeRecord>& notices, int count);
  void TurnTo(int offset);
  void GotoScene(const UserNoticeRecord& notice);
  void ShowNoticeDialog(const UserNoticeRecord& notice);

  State mState = State::Invalid;
  PanelPool<WindowNewsPanel> mPanelList;
  int mNewsMaxNum = NEWS_MAX_NUM, mNewsOffset = 0;
};

}  // namespace game
