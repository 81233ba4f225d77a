#pragma once
// The sign-in of the partner's account service, kept enciphered on this device.
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/field_list.h"

namespace game {

// The token is a credential: it stands in the file and in memory, nowhere else.
struct LocalLoginData {
  static constexpr int VERSION = 1;
  int m_Version = VERSION;
  std::string m_AccessToken, m_WayfarerUiid;
  FIELDS(m_Version, m_AccessToken, m_WayfarerUiid)
  LocalLoginData& InitialSetup() { return *this = {}; }
  bool IsComplete() const { return !m_AccessToken.empty() && !m_WayfarerUiid.empty(); }
  std::string ToString() const;   // without the token
};

// The one login of this process, in "LocalLoginData.sav". Belongs to the main thread.
struct LocalLoginDataManager {
  static constexpr std::string_view SAVE_FILENAME = "LocalLoginData.sav";

  static LocalLoginData& Data();   // empty until it was loaded or set
  static bool Save();
  static bool Load();              // false for a missing file too: the data are then empty; otherwise as they were
  static void DeleteFile();        // and forgets the data
  static bool Exists();

  static bool SetWayfarerLoginData(const std::string& access_token, const std::string& user_id);   // and saves them

  // Goes on when there is a whole login, here or in the file. Unless `on_failure` returns true for having dealt with a
  // missing one, the player is told, and the way leads to the title.
  static void LoadWayfarerInfo(const std::function<void()>& on_success, const std::function<bool()>& on_failure = {});
};

}  // namespace game
