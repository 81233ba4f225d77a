#pragma once
// A club's footballers, and the keys that name them, from the server's messages and back.
#include <optional>

#include "game/models/owned_footballer_data.h"

namespace footballer { class UserFootballer; class UserFootballerInfo; }
namespace google::protobuf { template <class T> class RepeatedPtrField; }

namespace game {

void CopyFrom(OwnedFootballerInfo& key, const footballer::UserFootballerInfo& message);
// Throws std::out_of_range for an id that messages have no room for: cut short, it would name somebody else.
void GetUserFootballerInfo(const OwnedFootballerInfo& key, footballer::UserFootballerInfo& message);

void CopyFrom(OwnedFootballerData& record, const footballer::UserFootballer& message);   // before its AfterSetup
// As requests name a footballer of the club. It carries the abilities themselves, where replies have allocated points.
void CopyFrom(footballer::UserFootballer& message, const OwnedFootballerData& record);

// A footballer of the session's club, as requests name him. None for somebody who isn't in it.
std::unique_ptr<footballer::UserFootballer> GetGrpcUserFootballer(const OwnedFootballerInfo& key);

// The footballers of this club, else of the one that has logged in, by their keys; those without an id are left out.
// Throws std::runtime_error when one can't be set up or comes twice.
OwnedFootballers GetOwnedFootballerData(const google::protobuf::RepeatedPtrField<footballer::UserFootballer>& messages,
                                        std::optional<int> user_id = std::nullopt);

}  // namespace game
