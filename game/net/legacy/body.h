#pragma once
// What a request of the older kind says, and how its reply is read: JSON by keys, with any value that has a FIELDS list.
//
//   Body{{"limit", limit}, {"offset", offset}}                       // std::optional: left out without a value
//   reply.Get("total_count", mTotalCount);                           // must be there
//   reply.Strict("user_notices", mUserNotices);
#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/json_tree.h"
#include "game/models/records.h"

namespace game::Network {

// Is sent as null without a value.
template <class T> struct OrNull {
  const std::optional<T>& value;
  explicit OrNull(const std::optional<T>& value) : value(value) {}
};

class Body {
 public:
  struct Entry {
    template <class T> Entry(std::string_view key, const T& value) : Entry(key, &value, engine::ValueOf<T>()) {}
    template <class T> Entry(std::string_view key, const std::optional<T>& value) : key(key) {
      if (value) *this = Entry(key, *value);
    }
    template <class T> Entry(std::string_view key, OrNull<T> value)
        : Entry(key, &value.value, engine::ValueOf<std::optional<T>>()) {}
    Entry(std::string_view key, const char* text) : Entry(key, std::string(text)) {}
    Entry(std::string_view key, const void* value, const engine::Value& type);
    std::string_view key;
    std::string json;   // empty: nothing is sent
  };
  Body() = default;
  Body(std::initializer_list<Entry> entries) { for (auto& entry : entries) Add(entry); }
  Body& Add(const Entry& entry);
  Body& Add(const Body& more);
  const std::string& text() const { return text_; }   // "limit":30,"offset":0

 private:
  std::string text_;
};

// The reply as its request reads it. What can't be read as it should be throws std::runtime_error, which fails the call.
class Reply {
 public:
  Reply(const engine::Json& object, int status) : object_(object), status(status) {}

  template <class T> void Get(std::string_view key, T& value) const {
    T read{};
    Read(key, &read, engine::ValueOf<T>());
    value = std::move(read);
  }
  template <class T> void Find(std::string_view key, T& value) const {   // keeps its value when it isn't there
    if (Has(key)) Get(key, value);
  }
  bool Has(std::string_view key) const;   // and isn't null

  // Every element is a record. Null is an empty list.
  template <class T> void Strict(std::string_view key, std::vector<T>& list) const {
    list.clear();
    ReadList(key, engine::ValueOf<T>(), true, [&](bool) -> void* { return &list.emplace_back(); });
  }
  // Elements that are no records leave a gap.
  template <class T> void Plain(std::string_view key, Records<T>& list) const {
    list.clear();
    ReadList(key, engine::ValueOf<T>(), false, [&](bool is_there) -> void* {
      return list.emplace_back(is_there ? std::make_shared<T>() : nullptr).get();
    });
  }
  const engine::Json& object() const { return object_; }

 private:
  void Read(std::string_view key, void* value, const engine::Value& type) const;
  using Next = std::function<void*(bool is_there)>;   // the place for the next element
  void ReadList(std::string_view key, const engine::Value& record, bool is_strict, const Next& next) const;
  const engine::Json& object_;

 public:
  const int status;   // a refusal may carry a reply, too
};

}  // namespace game::Network
