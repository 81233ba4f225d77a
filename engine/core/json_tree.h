#pragma once
// For code that takes JSON apart or puts it together by hand: described values as trees.
#include <nlohmann/json_fwd.hpp>

#include "engine/core/fields.h"

namespace engine {

using Json = nlohmann::ordered_json;
Json ToTree(const void* from, const Value& value);

}  // namespace engine
