#pragma once
// The settings: sound, animation, language and notifications, the pages that tell the rules, and the account.
#include "game/app/scene_base.h"

namespace engine { class Text; class Toggle; }

namespace game {

class NotificationTimeDialog;
class SlideToggle;
class UiButton;

class OthersScene : public SceneBaseInMenuCommon {
 public:
  // Sound and animation. Each change is kept at once.
  void OnMusic(bool on);
  void OnEffects(bool on);
  void OnSmooth(bool on);          // 60 pictures a second, not 30
  void OnNotifications(bool on);   // they are the phone's matter: it goes back, and a word says where

  void OnClickTimeSettingStart();
  void OnClickTimeSettingEnd();
  void OnButtonClickNotification();   // the phone's own settings
  void OnButtonClickLanguage();
  void OnButtonClickDivision();       // another one is played in after a new start

  void OnClickDiscord();              // each a page in the browser
  void OnButtonClickTermsOfUse();
  void OnButtonClickPrivacyPolicy();
  void OnButtonClickContact();

  void OnClickCopy();
  void OnClickTransferPassword();     // with which the club can move to another phone
  void OnClickAccountDataDelete();    // asks twice

  engine::Ref<SlideToggle> music, effects, notifications;
  engine::Ref<engine::Toggle> smooth, saving;
  engine::Ref<engine::Text> language, start_time, end_time, email, partner_id, user_id, invitation_id, club_name, short_name;
  engine::Ref<UiButton> copy, division;   // division: only where there are several
  engine::Ref<NotificationTimeDialog> time_dialog;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void init() override;
  engine::Task<> AskForProfile();
  void ShowSettings();
  void ShowClub();
  void ShowTimes();
  engine::Task<> ChangeLanguage(int language_id);
  engine::Task<> DeleteAccount();
  bool listens_ = false;
};

}  // namespace game
