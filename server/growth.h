#pragma once
// How footballers learn: experience becomes levels, and levels bring points to allocate. And how clubs grow.
#include "server/call.h"

namespace game::server {

// Nothing happens to somebody whom the club hasn't got.
void Learn(Call& call, int64_t footballer, int experience);
int InLessons(const Call& call, int64_t footballer, int experience);   // of matches and trainings: forwards may learn faster
void Rise(Call& call, int64_t footballer);   // to his next level, if he can grow at all

void WinSupporters(Call& call, int count);   // enough of them lift the club to its next level, which brings things

}  // namespace game::server
