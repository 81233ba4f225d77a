#pragma once
// Records as JSON, by their fields. What a text lacks keeps its value; null counts as lacking.
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace engine {

std::string WriteJson(const void* record, const std::vector<Field>& fields, int indent);
bool ReadJson(std::string_view json, void* record, const std::vector<Field>& fields);

template <class T> std::string ToJson(const T& record, int indent = -1) { return WriteJson(&record, FieldsOf<T>(), indent); }
// False, and nothing but defaults and what was read before the fault, when the text is no JSON object.
template <class T> bool FromJson(std::string_view json, T& record) { return ReadJson(json, &record, FieldsOf<T>()); }

}  // namespace engine
