#pragma once
// For the formats: integers and enumerations of any size, through their description.
#include "engine/core/fields.h"

namespace engine {
int64_t GetInteger(const void* from, const Value& value);
bool SetInteger(void* to, const Value& value, int64_t number);   // false when it does not fit
}  // namespace engine
