#pragma once
// Records from the JSON that servers send, which must be whole: each field of its kind, none missing unless marked so.
//
//   Award award;
//   if (!JsonHelper::FromJson(reply, award, "award")) return WrongJson();
//
// engine/core/json.h reads the game's own files, which may lack anything.
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/fields.h"
#include "engine/core/json_tree.h"

namespace game {

using engine::Json;

struct JsonHelper {
  // The record itself or, with a key, the member of that name. Null reads as an empty record.
  template <class T> static bool FromJson(const Json& object, T& record, std::string_view key = {}) {
    T read{};
    const bool good = Read(object, key, &read, engine::ValueOf<T>());
    record = good ? std::move(read) : T{};
    return good;
  }
  template <class T> static bool FromText(std::string_view json, T& record) {
    T read{};
    const bool good = ReadText(json, &read, engine::ValueOf<T>());
    record = good ? std::move(read) : T{};
    return good;
  }
  static bool FromJson(const Json& object, void* record, const engine::Value& value) {   // partly filled after a fault
    return Read(object, {}, record, value);
  }
  // The same, but throws std::runtime_error that names the field at fault.
  template <class T> static T JsonToObject(const Json& object, std::string_view key = {}) {
    T record{};
    Convert(object, key, &record, engine::ValueOf<T>());
    return record;
  }
  // For callers that include <nlohmann/json.hpp>; engine::ToJson gives a text.
  template <class T, class Tree = Json> static Tree ToJson(const T& record) {
    return engine::ToTree(&record, engine::ValueOf<T>());
  }
  template <class T, class Tree = Json> static Tree ObjectToJson(const T& record) { return ToJson<T, Tree>(record); }

 private:
  static bool Read(const Json& object, std::string_view key, void* record, const engine::Value& value);
  static bool ReadText(std::string_view json, void* record, const engine::Value& value);
  static void Convert(const Json& object, std::string_view key, void* record, const engine::Value& value);
};

struct JsonUtility {
  // One member. Numbers and booleans turn into one another where they fit, fractions are rounded. Null reads as an
  // empty text, list, record or std::optional and as the number 0, but not as false. False leaves the value's default.
  template <class T> static bool GetData(const Json& object, std::string_view key, T& value) {
    T read{};
    const bool good = Get(object, key, &read, engine::ValueOf<T>());
    value = good ? std::move(read) : T{};
    return good;
  }
  static bool GetData(const Json& object, std::string_view key, void* value, const engine::Value& type) {
    return Get(object, key, value, type);
  }
  static bool IsKeyData(const Json& object, std::string_view key);

  // One member of an object that comes as a text. Throws std::runtime_error when it isn't there or of another kind.
  static int getIntValue(std::string_view json, std::string_view key);   // also of a text that is a number
  static int64_t getLongValue(std::string_view json, std::string_view key);
  static std::string getStringValue(std::string_view json, std::string_view key);

 private:
  static bool Get(const Json& object, std::string_view key, void* value, const engine::Value& type);
};

}  // namespace game
