#pragma once
// Asks for the permissions that the game needs, and explains why to those who refuse.
#include <functional>
#include <string>
#include <vector>

#include "game/app/singleton.h"

namespace game {

class PermissionCheck : public SingletonComponent<PermissionCheck> {
 public:
  enum class ASK_AGAIN { NEXT_TIME, UNTIL_GRANTED, UNTIL_GRANTED_AND_RESORT_TO_SETTINGS_SCREEN };
  struct PermissionRequirement {
    std::string Permission, RationaleMessageID;   // the text's key
    ASK_AGAIN AskAgain = ASK_AGAIN::NEXT_TIME;
  };
  using OnFinished = std::function<void(bool all_granted, bool dont_ask_again)>;
  enum class STATE { IDLE, REQUEST_PERMISSIONS, CONFIRM_PERMISSIONS, DETAIL_SETTING, FINISHED };

  static const std::vector<PermissionRequirement>& PermissionsRequiredOnLaunch();   // on this phone
  // One run at a time; throws during another. The callback comes once, in a later frame, whatever the player answers;
  // only where the settings page is the last resort, the game ends instead.
  void RequirePermissions(std::vector<PermissionRequirement> required, OnFinished then);
  void Describe(engine::Fields& fields) override;

 private:
  engine::Task<> Run(std::vector<PermissionRequirement> required, OnFinished then);
  engine::Task<bool> Confirm(PermissionRequirement required);   // false: only the settings page can help
  void OpenApplicationSettings();

  STATE m_state = STATE::IDLE;
  bool m_allGranted = true, m_dontAskAgain = false;
};

}  // namespace game
