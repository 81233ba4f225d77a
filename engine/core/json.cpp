#include "engine/core/json.h"

#include <nlohmann/json.hpp>

#include "engine/core/json_tree.h"
#include "engine/core/log.h"
#include "engine/core/math.h"
#include "engine/core/numbers.h"

namespace engine {

static Json ToObject(const void* record, const std::vector<Field>& fields) {
  Json object = Json::object();
  for (auto& f : fields) if (f.value && f.in_json) object[std::string(f.name)] = ToTree(f.In(record), *f.value);
  return object;
}
Json ToTree(const void* from, const Value& v) {
  switch (v.kind) {
    case Kind::Bool: return *static_cast<const bool*>(from);
    case Kind::Integer:
      if (v.size == 8 && !v.is_signed) return *static_cast<const uint64_t*>(from);
      return GetInteger(from, v);
    case Kind::Enum: return GetInteger(from, v);
    case Kind::Real:
      if (v.size == 4) return *static_cast<const float*>(from);
      return *static_cast<const double*>(from);
    case Kind::Maybe: return v.count(from) ? ToTree(v.at(const_cast<void*>(from), 0), *v.item()) : Json();
    case Kind::List: {
      Json list = Json::array();
      for (size_t i = 0; i < v.count(from); ++i) list.push_back(ToTree(v.at(const_cast<void*>(from), i), *v.item()));
      return list;
    }
    case Kind::Map: {
      std::pair<Json, const Value*> into{Json::object(), v.item()};
      v.each(from, &into, [](void* with, std::string_view key, const void* value) {
        auto& [object, item] = *static_cast<decltype(into)*>(with);
        object[std::string(key)] = ToTree(value, *item);
      });
      return into.first;
    }
    case Kind::Record: return ToObject(from, v.fields());
    default: return WriteText(from, v);
  }
}
std::string WriteJson(const void* from, const Value& value, int indent) {
  return ToTree(from, value).dump(indent, ' ', false, Json::error_handler_t::replace);
}

static bool FitsInteger(const Json& json) {
  if (json.is_number_unsigned()) return json.get<uint64_t>() <= INT64_MAX;
  return !json.is_number_float() || std::abs(json.get<double>()) < 0x1p63;
}
static void FromObject(const Json& json, void* record, const std::vector<Field>& fields);
static void FromValue(const Json& json, void* to, const Value& v) {
  if (json.is_null()) return;
  switch (v.kind) {
    case Kind::Bool: *static_cast<bool*>(to) = json.is_number() ? json.get<double>() != 0 : json.get<bool>(); break;
    case Kind::Integer:
    case Kind::Enum:
      if (json.is_string()) ReadText(to, v, json.get_ref<const std::string&>());
      else if (json.is_number_unsigned() && v.size == 8) memcpy(to, std::array{json.get<uint64_t>()}.data(), 8);
      else if (FitsInteger(json)) SetInteger(to, v, json.get<int64_t>());
      break;
    case Kind::Real:
      if (v.size == 4) *static_cast<float*>(to) = json.get<float>();
      else *static_cast<double*>(to) = json.get<double>();
      break;
    case Kind::Maybe:
      v.resize(to, 1);
      FromValue(json, v.at(to, 0), *v.item());
      break;
    case Kind::List:
      if (!json.is_array()) break;
      v.resize(to, json.size());
      for (size_t i = 0; i < std::min(json.size(), v.count(to)); ++i) FromValue(json[i], v.at(to, i), *v.item());
      break;
    case Kind::Map:
      for (auto& [key, item] : json.items()) FromValue(item, v.under(to, key), *v.item());
      break;
    case Kind::Record: FromObject(json, to, v.fields()); break;
    default: ReadText(to, v, json.is_string() ? json.get<std::string>() : json.dump());
  }
}
static void FromObject(const Json& json, void* record, const std::vector<Field>& fields) {
  if (!json.is_object()) return;
  for (auto& f : fields) {
    auto found = f.value && f.in_json ? json.find(f.name) : json.end();
    if (found == json.end()) continue;
    try {
      FromValue(*found, f.In(record), *f.value);
    } catch (const nlohmann::json::exception& e) {   // this value keeps its default, the others are read
      LogWarning("JSON field " + std::string(f.name) + ": " + e.what());
    }
  }
}
static bool IsTooDeep(std::string_view text) {
  constexpr int kDeepest = 64;
  bool is_quoted = false;
  for (size_t i = 0, depth = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (c == '"') is_quoted = !is_quoted;
    else if (is_quoted) i += c == '\\';
    else if (c == '[' || c == '{') ++depth;
    else if ((c == ']' || c == '}') && depth) --depth;
    if (depth > kDeepest) return true;
  }
  return false;
}
Json ParseJson(std::string_view text) {
  return IsTooDeep(text) ? Json(Json::value_t::discarded) : Json::parse(text, nullptr, false);
}
bool ReadJson(std::string_view text, void* to, const Value& value) {
  const Json json = ParseJson(text);
  if (value.kind == Kind::List ? !json.is_array() : !json.is_object()) return false;
  try {
    FromValue(json, to, value);
  } catch (const nlohmann::json::exception&) {   // an item of a list; fields are caught one by one
    return false;
  }
  return true;
}

}  // namespace engine
