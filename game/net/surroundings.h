#pragma once
// What calls to the server ask of the dialogs, the title and the session, which all lie above them. Each fills in its
// part when the app starts; what is still missing does nothing. All of it is called on the main thread.
#include <functional>
#include <string>

#include "game/net/command.h"
#include "game/net/server_error.h"
#include "game/net/user_data.h"

namespace game {

struct Surroundings {
  static Surroundings& Instance();

  // The loading mark: up while it was raised more often than lowered.
  std::function<void()> AddNetworkAccess = [] {};
  std::function<void()> SubNetworkAccess = [] {};
  std::function<bool()> IsNetworkAccess = [] { return false; };

  // One error at a time: another isn't shown while the first is.
  std::function<bool()> IsErrorShown = [] { return false; };
  std::function<void(const ServerError&)> ShowError = [](const ServerError&) {};

  std::function<void()> CloseDialogs = [] {};   // all of them
  // Goes to the title, or starts that anew. errorToTitle closes what is open before.
  std::function<void(bool for_maintenance)> GotoTitle = [](bool) {};
  std::function<void()> GotoTop = [] {};
  // The game's page in the store, as the server named it; empty: as the phone knows it.
  std::function<std::string()> UpdateLocation = [] { return std::string(); };

  // The session's record of the club; none until one has logged in.
  std::function<const UserData*()> GetUserData = [] { return static_cast<const UserData*>(nullptr); };
  std::function<void(const UserData&)> SetUserData = [](const UserData&) {};
  std::function<void()> RefreshMenu = [] {};   // the menu shows the club's money, tickets and level
  std::function<void(const std::string&)> SetCompulsoryNotice = [](auto&) {};   // runs through the header; may be empty
  std::function<void()> HearOfLoginBonus = [] {};   // one waits for the player
  std::function<void(const std::string&)> SetWebsocketJwt = [](auto&) {};       // opens the chat; never in a log

  // Where messages from the server reach this phone; empty until it has such an address. Never in a log.
  std::function<std::string()> GetPushNotification = [] { return std::string(); };
  // What the link that started the game asks of the server, if it does.
  std::function<std::optional<std::string>()> GetBootParam = [] { return std::nullopt; };
  // Each call as it goes out, and to which server: developers may watch.
  std::function<void(const std::string& call, const std::string& server)> HearOfCall = [](auto&, auto&) {};
  std::function<bool(int id)> HasBundle = [](int) { return false; };   // the bundle's file is on this device
};

// After these, the menu still shows the values from before the match.
bool IsUpdateMenuUserParam(Network::Command command);

}  // namespace game
