#pragma once
// Records, lists and maps as JSON. What a text lacks keeps its value; null counts as lacking.
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace engine {

std::string WriteJson(const void* from, const Value& value, int indent);
bool ReadJson(std::string_view json, void* to, const Value& value);

template <class T> std::string ToJson(const T& record, int indent = -1) {
  return WriteJson(&record, ValueOf<T>(), indent);
}
// False, and nothing but defaults and what was read before the fault, when the text is no JSON object, or for a list
// no array.
template <class T> bool FromJson(std::string_view json, T& record) { return ReadJson(json, &record, ValueOf<T>()); }

}  // namespace engine
