#pragma once
// What the club's assistant has to say, in her own voice and under her name.
#include <string>
#include <string_view>

#include "engine/core/callback.h"

namespace game {

std::string AssistantName();   // empty without a club
void AssistantSays(std::string_view text_key, engine::Callback<void()> closed);
void AssistantSays(const std::string& title, const std::string& words, engine::Callback<void()> closed);

}  // namespace game
