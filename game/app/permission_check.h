#pragma once
// Asks for the permissions that the game needs, and explains why to those who refuse.
#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/stream.h"

namespace game {

class PermissionCheck : public engine::Component {
 public:
  struct PermissionRequirement {
    enum class ASK_AGAIN { NEXT_TIME, UNTIL_GRANTED, UNTIL_GRANTED_AND_RESORT_TO_SETTINGS_SCREEN };
    std::string Permission, RationaleMessageID;   // the text's key
    ASK_AGAIN AskAgain = ASK_AGAIN::NEXT_TIME;
  };
  using OnFinished = engine::Callback<void(bool all_granted, bool dont_ask_again)>;

  static PermissionCheck& Instance();   // goes once it has finished
  static const std::vector<PermissionRequirement>& PermissionsRequiredOnLaunch();   // on this phone
  // One run at a time; throws during another. The callback comes once, in a later frame, whatever the player answers;
  // only where the settings page is the last resort, the game ends instead.
  void RequirePermissions(std::vector<PermissionRequirement> required, OnFinished then);

  void OpenApplicationSettings();   // and ends the game; the last message's button calls it by name
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr const char* GAME_OBJECT_NAME = "PermissionCheck";
  enum class STATE {
    IDLE, REQUEST_PERMISSIONS, REQUEST_PERMISSIONS_WAITING, CONFIRM_PERMISSIONS, CONFIRM_PERMISSIONS_WAITING,
    DETAIL_SETTING, DETAIL_SETTING_WAITING, FINISHED
  };
  using RequestPermissionsHandler =
      std::function<void(const std::vector<std::string>& permissions, bool all_granted, bool dont_ask_again)>;

  void OnCreate() override;
  void OnFrame() override;
  void RequestMissing();
  engine::Step<> ConfirmAll();
  engine::Step<> Confirm(PermissionRequirement required);
  engine::Step<> Explain(std::string text_key);
  engine::Step<bool> AskFor(std::string permission);
  void ShowDetailSetting();
  void Finish();

  void requestPermissions(const std::vector<std::string>& permissions, RequestPermissionsHandler handler);
  void showAlertDialog(const std::string& text_key, std::function<void()> pressed);
  void setupTextDataManager();
  void destroyDataManagers();

  static inline engine::Ref<PermissionCheck> s_instance;
  STATE m_state = STATE::IDLE;
  OnFinished m_onFinished;
  std::vector<PermissionRequirement> m_requiredPermissions;
  bool m_allGranted = true, m_dontAskAgain = false;
  bool m_hasTemporaryDataManagers = false;   // the texts are there for this check alone
  int chosen_language_ = 0;                  // what the save had before
  engine::Subscription answer_;
};

}  // namespace game
