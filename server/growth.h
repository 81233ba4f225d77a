#pragma once
// How footballers learn: experience becomes levels, and levels bring points to allocate. And how clubs grow.
#include "server/call.h"

namespace game::server {

// Nothing happens to somebody whom the club hasn't got.
void Learn(Call& call, int64_t footballer, int experience);
int InLessons(const Call& call, int64_t footballer, int experience);   // of matches and trainings: forwards may learn faster
bool Rise(Call& call, int64_t footballer);   // to his next level; false when he can't go any higher
int PinOf(const Call& call, int card);       // the item that lets such a footballer go higher

void WinSupporters(Call& call, int count);   // enough of them lift the club to its next level, which brings things

}  // namespace game::server
