#pragma once
// The bonus of the day: each schedule that runs gets one stamp a day, and what it brings goes into the present box.
#include "server/call.h"

namespace game::server {

void StampToday(Call& call);   // with each login; nothing before the first steps are over, and nothing twice a day
bool IsStampWaiting(const Call& call);   // whether a login would bring one
void CountLogin(Call& call);   // as one of the club's days, if it is the first of its day

}  // namespace game::server
