#include "game/save/json_helper.h"

#include <cmath>
#include <cstring>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"

namespace game {
namespace {

using engine::Kind;
using engine::Value;

bool IsPrimitive(Kind kind) {
  return kind == Kind::Bool || kind == Kind::Integer || kind == Kind::Real || kind == Kind::Enum;
}
std::string KindName(const Value& v) {
  switch (v.kind) {
    case Kind::Bool: return "bool";
    case Kind::Integer: return "integer";
    case Kind::Real: return "fraction";
    case Kind::Enum: return "enumeration";
    case Kind::Maybe: return KindName(*v.item()) + "?";
    case Kind::List: return KindName(*v.item()) + "[]";
    case Kind::Record: return std::string(v.type_name());
    default: return "text";
  }
}

bool SetWhole(void* to, const Value& v, int64_t number) {
  return (v.is_signed || number >= 0) && engine::SetInteger(to, v, number);
}
bool SetPrimitive(const Json& from, void* to, const Value& v) {
  const double number = from.is_boolean() ? from.get<bool>() : from.get<double>();
  if (v.kind == Kind::Bool) return *static_cast<bool*>(to) = number != 0, true;
  if (v.kind == Kind::Real) {
    if (v.size == 4) *static_cast<float*>(to) = float(number);
    else *static_cast<double*>(to) = number;
    return true;
  }
  if (from.is_number_unsigned()) {
    const uint64_t whole = from.get<uint64_t>();
    if (v.size == 8 && !v.is_signed) return memcpy(to, &whole, 8), true;
    return whole <= INT64_MAX && SetWhole(to, v, int64_t(whole));
  }
  if (from.is_number_integer()) return SetWhole(to, v, from.get<int64_t>());
  constexpr double kBeyond = 9223372036854775808.0;
  return std::abs(number) < kBeyond && SetWhole(to, v, int64_t(std::nearbyint(number)));   // halves to the even one
}

bool Get(const Json& from, void* to, const Value& v);
// In lists of numbers and texts each turns into the other.
bool GetItem(const Json& from, void* to, const Value& v) {
  if (IsPrimitive(v.kind) && from.is_string()) return engine::ReadText(to, v, from.get_ref<const std::string&>());
  if (IsPrimitive(v.kind) && from.is_null()) return false;
  if (v.kind == Kind::Text && from.is_primitive() && !from.is_string() && !from.is_null())
    return *static_cast<std::string*>(to) = from.dump(), true;
  return Get(from, to, v);
}
bool GetList(const Json& from, void* to, const Value& v) {
  if (!from.is_array()) return false;
  v.resize(to, from.size());
  const size_t count = std::min(from.size(), v.count(to));   // an array keeps its length
  for (size_t i = 0; i < count; ++i) if (!GetItem(from[i], v.at(to, i), *v.item())) return false;
  return true;
}
bool GetMap(const Json& from, void* to, const Value& v) {
  if (!from.is_object()) return false;
  for (auto& [key, item] : from.items()) if (!GetItem(item, v.under(to, key), *v.item())) return false;
  return true;
}
void GetRecord(const Json& from, void* to, const Value& v) {
  for (auto& field : v.fields()) {
    if (!field.value || !field.in_json) continue;
    auto member = from.find(field.name);
    if (member == from.end() ? field.may_lack : Get(*member, field.In(to), *field.value)) continue;
    throw std::runtime_error("JsonToObject: fail get data name=" + std::string(v.type_name()) + "." +
                             std::string(field.name) + " type=" + KindName(*field.value));
  }
  if (v.after_setup) v.after_setup(to);
}
bool GetNull(void* to, const Value& v) {   // the value is new: empty or 0
  if (v.kind == Kind::Enum) return engine::SetInteger(to, v, 0);
  return !IsPrimitive(v.kind) || (v.kind == Kind::Integer && v.size == 4 && v.is_signed);
}
bool Get(const Json& from, void* to, const Value& v) {
  if (from.is_null()) return GetNull(to, v);
  if (IsPrimitive(v.kind)) return (from.is_number() || from.is_boolean()) && SetPrimitive(from, to, v);
  switch (v.kind) {
    case Kind::Maybe: v.resize(to, 1); return Get(from, v.at(to, 0), *v.item());
    case Kind::List: return GetList(from, to, v);
    case Kind::Map: return GetMap(from, to, v);
    case Kind::Record: return from.is_object() && (GetRecord(from, to, v), true);
    default: return from.is_string() && engine::ReadText(to, v, from.get_ref<const std::string&>());
  }
}

const Json* Member(const Json& object, std::string_view key) {
  auto found = object.is_object() ? object.find(key) : object.end();
  return found == object.end() ? nullptr : &*found;
}

}  // namespace

void JsonHelper::Convert(const Json& object, std::string_view key, void* record, const Value& value) {
  const Json* from = key.empty() ? &object : Member(object, key);
  if (!from || !Get(*from, record, value)) throw std::runtime_error("JsonToObject: not found key=" + std::string(key));
}
bool JsonHelper::Read(const Json& object, std::string_view key, void* record, const Value& value) {
  try {
    Convert(object, key, record, value);
    return true;
  } catch (const std::exception& e) {
    engine::LogWarning(e.what());
    return false;
  }
}
bool JsonHelper::ReadText(std::string_view json, void* record, const Value& value) {
  const Json object = engine::ParseJson(json);
  return !object.is_discarded() && Read(object, {}, record, value);
}

bool JsonUtility::IsKeyData(const Json& object, std::string_view key) { return Member(object, key); }

template <class T> static T Parsed(std::string_view json, std::string_view key) {
  const Json object = engine::ParseJson(json);
  const Json* member = Member(object, key);
  T value{};
  if (!member || member->is_null() || !GetItem(*member, &value, engine::ValueOf<T>()))
    throw std::runtime_error("no " + KindName(engine::ValueOf<T>()) + " under " + std::string(key));
  return value;
}
int JsonUtility::getIntValue(std::string_view json, std::string_view key) { return Parsed<int>(json, key); }
int64_t JsonUtility::getLongValue(std::string_view json, std::string_view key) { return Parsed<int64_t>(json, key); }
std::string JsonUtility::getStringValue(std::string_view json, std::string_view key) {
  return Parsed<std::string>(json, key);
}

bool JsonUtility::Get(const Json& object, std::string_view key, void* value, const Value& type) {
  const Json* member = Member(object, key);
  try {
    return member && game::Get(*member, value, type);
  } catch (const std::exception& e) {
    engine::LogWarning(e.what());
    return false;
  }
}

}  // namespace game
