#include "game/net/legacy/body.h"

#include <nlohmann/json.hpp>

#include "engine/core/json.h"
#include "game/save/json_helper.h"

namespace game::Network {

Body::Entry::Entry(std::string_view key, const void* value, const engine::Value& type)
    : key(key), json(engine::WriteJson(value, type, -1)) {}

Body& Body::Add(const Entry& entry) {
  if (entry.json.empty()) return *this;
  if (!text_.empty()) text_ += ',';
  text_.append("\"").append(entry.key).append("\":").append(entry.json);
  return *this;
}
Body& Body::Add(const Body& more) {
  if (!text_.empty() && !more.text_.empty()) text_ += ',';
  text_ += more.text_;
  return *this;
}

static std::runtime_error Unreadable(std::string_view key) {
  return std::runtime_error("the reply has no fitting " + std::string(key));
}

bool Reply::Has(std::string_view key) const {
  auto found = object_.find(key);
  return found != object_.end() && !found->is_null();
}
void Reply::Read(std::string_view key, void* value, const engine::Value& type) const {
  if (!JsonUtility::GetData(object_, key, value, type)) throw Unreadable(key);
}
void Reply::ReadList(std::string_view key, const engine::Value& record, bool is_strict, const Next& next) const {
  auto found = object_.find(key);
  if (found == object_.end() || !(found->is_array() || found->is_null())) throw Unreadable(key);
  for (auto& element : *found) {
    const bool is_there = record.kind != engine::Kind::Record || element.is_object();
    if (!is_there && is_strict) throw Unreadable(key);
    void* place = next(is_there);
    if (is_there && !JsonHelper::FromJson(element, place, record)) throw Unreadable(key);
  }
}

}  // namespace game::Network
