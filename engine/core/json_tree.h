#pragma once
// For code that takes JSON apart or puts it together by hand: described values as trees.
#include <string_view>

#include <nlohmann/json_fwd.hpp>

#include "engine/core/fields.h"

namespace engine {

using Json = nlohmann::ordered_json;
Json ToTree(const void* from, const Value& value);
// "Discarded" when the text is no JSON, and when more than 64 lists and objects lie within one another: whoever reads a
// tree calls himself for each of them, and a text from outside could have so many that the program ends.
Json ParseJson(std::string_view text);

}  // namespace engine
