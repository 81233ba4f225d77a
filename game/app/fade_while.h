#pragma once
// For whoever changes the scene right after a question to the server: the present screen fades while it is asked.
//
//   if (co_await FadeWhile(FetchNewest(tables))) SceneChanger::Instance().SceneChange(...);
#include "engine/core/step.h"

namespace game {

// The screen comes back when there is something to tell, or when the answer is false. When the change isn't to be after all,
// whoever wanted it calls StayHere.
engine::Task<bool> FadeWhile(engine::Task<bool> asking);
engine::Task<> StayHere();

}  // namespace game
