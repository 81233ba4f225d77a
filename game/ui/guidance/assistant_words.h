#pragma once
// What the club's assistant has to say, in her own voice and under her name.
#include <functional>
#include <string>
#include <string_view>

namespace game {

std::string AssistantName();   // empty without a club
void AssistantSays(std::string_view text_key, std::function<void()> closed);
void AssistantSays(const std::string& title, const std::string& words, std::function<void()> closed);

}  // namespace game
