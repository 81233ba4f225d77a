// Footballers as the session knows them.
#include <stdexcept>

#include "game/net/network_manager.h"
#include "game/net/owned_footballer.h"
#include "game/session/footballer_names.h"
#include "game/session/session_state.h"
#include "proto/footballer.pb.h"

namespace game {

OwnedFootballers GetOwnedFootballerData(const google::protobuf::RepeatedPtrField<footballer::UserFootballer>& messages,
                                        std::optional<int> user_id) {
  // Read once, so that the whole list is judged by the same club.
  const int us = NetworkManager::Instance().mUserId;
  OwnedFootballers owned;
  for (auto& message : messages) {
    auto footballer = std::make_shared<OwnedFootballerData>();
    CopyFrom(*footballer, message);
    // The message's fields and the owner are in place before AfterSetup runs, and the key is taken
    // after it.
    footballer->user_id = user_id.value_or(us);
    footballer->AfterSetup();
    const auto key = footballer->OwnedFootballerInfo();
    // Names are looked up just for our own footballers; those of another club skip this.
    if (footballer->user_id == us) footballer->other_user_footballer_name = FootballerNames::Of(key);
    // An id of 0 is skipped before emplace, so several of them are no duplicates. A second
    // footballer with the same key throws, and the caller gets no half-filled map.
    if (footballer->id != 0 && !owned.emplace(key, footballer).second)
      throw std::runtime_error("a footballer came twice: " + key.ToString());
  }
  return owned;
}

std::unique_ptr<footballer::UserFootballer> GetGrpcUserFootballer(const OwnedFootballerInfo& key) {
  auto& footballers = SessionState::mOwnedFootballerData.mValue();
  auto found = footballers.find(key);
  // Callers have to check for null before they put him into a request.
  if (found == footballers.end()) return nullptr;
  auto message = std::make_unique<footballer::UserFootballer>();
  CopyFrom(*message, *found->second);
  return message;
}

}  // namespace game
