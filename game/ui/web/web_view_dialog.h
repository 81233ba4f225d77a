#pragma once
// A page of the game's server in a dialog: news, calendars, help. Its buttons, the assistant beside it and a box for
// "don't show this again" are there as the caller wants them. A link into the game closes it and goes there.
//
//   DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::Close, title, "", address, false, {});
#include <string>

#include "engine/core/stream.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class Animator; class Text; }

namespace game {

class AnimationControler;
class WebView;

class WebViewDialog : public Dialog {
 public:
  enum class ButtonType { SystemNotSet = -1, Close, BottomCloseOnly, UpClose, BothClose, Kind };
  enum class Result { Close, Up, CloseSceneChange, BottomClose, Kind };

  // Before it starts. Of the assistant, the news and neither, each has a view of its own.
  void SetParam(const std::string& title, const std::string& button, ButtonType type, bool isSecretary, bool isNews,
                bool isShowCheckBox);
  void Open(const std::string& url);
  void SetButtonType(ButtonType type);
  void UpdateButtonType();
  void SetLowerButtonName(const std::string& text_key);   // otherwise it says that it closes the page
  void SetWebViewUrlDataId(int id) { m_webViewUrlDataId = id; }   // the page's row, which a marked box hides for ever

  engine::Stream<int>& OnResultAsObservable() { return m_resultSubject; }   // told before the dialog fades out
  bool IsOpen() const;
  bool IsOpening() const { return IsOpen() && state == Status::In; }
  using Dialog::Close;
  void Close(bool visibility);                   // out of sight, without a result
  void TriggerOpenURL(const std::string& host);  // "longscarf://career"; an unknown one changes nothing

  void OnButtonClickClose();
  void OnButtonClickUp();
  void OnBottomButtonClickClose();
  void CloseSceneChangeFromScheme();
  void OnCheckButton();

  engine::Ref<engine::GameObject> e_closeButton, e_upperCloseButton, e_upperButton, e_secretary, e_titlePouup,
      e_checkButton, e_checkObject;
  engine::Ref<engine::Text> e_titleText, e_btnText;
  engine::Ref<WebView> e_secretaryWebView, e_webView, e_newsWebView;
  float e_lowerRoom = 0;   // what the page may have besides, when nothing stands below it
  void Describe(engine::Fields& fields) override;

 protected:
  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override;

 private:
  enum class Status { None, In, Normal, Out };

  void checkSchemeNormal(std::string_view word);
  void FitView();
  void WatchProgress();
  void EndWatch();
  void SetResult(Result result);
  void Finish(int result);

  Status state = Status::None;
  engine::Ref<engine::Animator> m_Anim;
  engine::Ref<AnimationControler> m_AnimCtrl;
  int mResult = 0;
  ButtonType mButtonType = ButtonType::SystemNotSet;
  engine::Ref<WebView> m_webView;      // the one in use
  bool has_lower_room_ = false;        // and uses
  std::string m_url;
  int m_webViewUrlDataId = -1;
  bool is_watching_ = false;           // the mark of loading is up
  engine::Stream<int> m_resultSubject;
};

}  // namespace game
