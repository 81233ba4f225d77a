#pragma once
// The session with the game server, and the addresses that it told us. Belongs to the main thread.
#include <string>

namespace game {

struct NetworkManager {
  // The manager of this run. Its first use takes the addresses of the selected environment: see NetworkDefine::Setup.
  static NetworkManager& Instance();

  std::string mUUID;       // this installation, as the server knows it; part of the login: never in a log
  std::string mSessionId;  // empty without a session; never in a log
  int& mUserId;            // of the club that has logged in, as the session knows it; 0: none

  std::string mApiURL;     // where calls go
  std::string mAssetURL, mWebviewURL, mWayfarerURL, mOtherURL, mEnv, mChatURL;

  // From now on calls go to `api`, unless it is empty. The addresses of chat and other pages stay.
  void SetURLRedirect(const std::string& api, const std::string& asset, const std::string& web,
                      const std::string& wayfarer, const std::string& env);
  void StartSession(const std::string& session_id) { mSessionId = session_id; }
  void EndSession() { mSessionId.clear(); }
  bool IsSession() const { return !mSessionId.empty(); }
  void UpdateUUID();   // after the installation has got another one

  // While it is on, replies of the older kind are refused when this device's clock is too far ahead of the server's.
  void StartServerTimeCheck(double gap) { mIsServerTimeCheck = true, mGetServerTimeGap = gap; }
  void EndServerTimeCheck() { mIsServerTimeCheck = false, mGetServerTimeGap = 0; }
  bool mIsServerTimeCheck = false;
  double mGetServerTimeGap = 0;   // seconds by which the device is known to be ahead

  std::string GetEncryptUserId() const;   // the club, for the addresses of our pages; empty without a session

  // A PEM file of those who may vouch for our servers, for every secure connection; empty: whom the phone trusts.
  static std::string TrustedAuthorities();
};

}  // namespace game
