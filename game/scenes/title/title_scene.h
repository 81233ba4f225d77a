#pragma once
// The title: every start begins here, and every way back leads here. First the logo, behind which title_loading.h
// reads what this device has; then, once, the choice of a language; then the check for new tables. Then it waits for a
// tap, and start_sequence.h leads on into the game.
#include "game/app/scene_base.h"

namespace engine { class Animator; class Text; }

namespace game {

class AgreementWindow;
class AnimationControler;
class DeviceChangeView;
class ImageLocalize;
class NationalityWindow;
class PartnerSignIn;
class StartSequence;
class TitleLoading;

class TitleScene : public SceneBase {
 public:
  enum class State {
    LOGO_JQX, CHANGE_LANGUAGE, LOADING, LANGUAGE, MST_DOWNLOAD, TITLE, START_DETECTING_PROMO_ITEMS,
    DETECTING_PROMO_ITEMS, AFTER_START_BTN, AFTER_NEWS_BTN, AFTER_RE_DOWNLOAD_BTN, AFTER_SUPPORT_BTN,
    AFTER_DEVICE_CHANGE_BTN, AFTER_DIVISION_CHANGE_BTN, AFTER_REFUND_BTN = 15
  };
  State state() const { return m_state; }

  // Breaks off whatever the title does, and forgets who was playing. From TITLE it waits for a tap, from MST_DOWNLOAD
  // it looks for new tables, from CHANGE_LANGUAGE it reads everything anew in the present language.
  // isDelete: what was downloaded goes, as soon as the title is entered again.
  void ResetState(State state, bool isDelete);
  void GoOnWithLogin();   // the partner has told who is playing
  void CloseWindows();    // that its buttons have opened
  void UpdateTexts();     // in the present language

  void SetTapStartButtonEnable(bool on);
  bool IsTapStartButtonEnable() const;

  // What the buttons call. They do nothing while the title is busy.
  void OnButtonClickStart();
  void AfterStartButton();   // the same at any time, and without a sound
  void OnButtonClickReDownLoad();
  void OnButtonClickDivisionChange();
  void OnButtonClickNews();
  void OnButtonClickSupport();
  void devicePasswordChange();

  engine::Ref<engine::GameObject> e_LogoObj, e_Title, e_Language;
  engine::Ref<engine::GameObject> e_DivisionObj;   // only where there are several divisions
  engine::Ref<DeviceChangeView> e_LoginDeviceChangeView;
  engine::Ref<NationalityWindow> e_Nationality;
  engine::Ref<AgreementWindow> e_AgreementWindow;
  engine::Ref<AnimationControler> e_AnimCon;   // on all buttons: its flag says that they have gone
  engine::Ref<engine::Text> e_versionText;
  engine::Ref<ImageLocalize> e_TitleBgImageLocalize;   // a campaign's, over the painted scene

  void init() override;
  void exit() override;
  void terminate() override;
  void SetActive(bool active) override;
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr double LOGO_FADE_TIME = 1, LOGO_FADEIN_TIME = 0.25, LOGO_FADEOUT_TIME = 0.25;

  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;
  void Enter(State state);
  void Begin(State state);

  engine::Step<> ShowLogo();
  engine::Step<> ChangeLanguage();
  engine::Step<> LeaveLogo();
  engine::Step<> ChooseLanguage();
  engine::Step<> CheckTables();
  engine::Step<> StartGame();
  engine::Step<> ReDownLoad();
  engine::Step<> ChangeDivision();
  engine::Step<> AskForReDownLoad();
  engine::Step<bool> FetchPages();
  engine::Step<> ShowNewest(std::string type);
  engine::Step<> ShowSupport();
  engine::Task<> PlayMusic();

  void setupTitleBgTexture();
  bool IsWaiting() const { return m_state == State::TITLE || waits_for_tap_; }
  bool isButtonClickCancel() const;
  void AskToQuit();
  bool OpenPage(const std::string& type);   // false: its address is not known yet
  void ResetAfterReturn();

  StartSequence& Sequence() const;
  TitleLoading& Loading() const;

  State m_state = State::LOGO_JQX;
  bool is_new_state_ = true;      // it begins in the next frame that the title is shown
  bool is_from_login_ = false;    // the start goes on where the sign-in has left it
  bool waits_for_tap_ = false;    // the player didn't want the download, and may think better of it
  bool m_isReset = false, m_isDelete = false;
};

}  // namespace game
