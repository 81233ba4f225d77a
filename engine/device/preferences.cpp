#include "engine/device/device.h"
#include "engine/device/kept.h"

namespace engine {
namespace {

struct Values {
  std::map<std::string, int64_t> ints;
  std::map<std::string, double> floats;
  std::map<std::string, std::string> texts;
  FIELDS(ints, floats, texts)
};
Kept<Values> kept("preferences.json");

template <class T> T Find(const std::map<std::string, T>& in, const std::string& key, const T& otherwise) {
  auto found = in.find(key);
  return found == in.end() ? otherwise : found->second;
}
size_t Erase(const std::string& key) {
  return kept->ints.erase(key) + kept->floats.erase(key) + kept->texts.erase(key);
}

// A key has one value, of the kind that was set last.
template <class T> std::error_code Put(std::map<std::string, T> Values::*in, const std::string& key, const T& value) {
  auto& map = kept.operator->()->*in;
  if (auto found = map.find(key); found != map.end() && found->second == value && kept.is_saved())
    return {};
  Erase(key);
  map[key] = value;
  return kept.Save();
}

}  // namespace

int64_t Preferences::GetInt(const std::string& key, int64_t otherwise) { return Find(kept->ints, key, otherwise); }
double Preferences::GetFloat(const std::string& key, double otherwise) { return Find(kept->floats, key, otherwise); }
std::string Preferences::GetText(const std::string& key, const std::string& otherwise) {
  return Find(kept->texts, key, otherwise);
}
std::error_code Preferences::SetInt(const std::string& key, int64_t value) { return Put(&Values::ints, key, value); }
std::error_code Preferences::SetFloat(const std::string& key, double value) { return Put(&Values::floats, key, value); }
std::error_code Preferences::SetText(const std::string& key, const std::string& value) {
  return Put(&Values::texts, key, value);
}
bool Preferences::Has(const std::string& key) {
  return kept->ints.count(key) || kept->floats.count(key) || kept->texts.count(key);
}
std::error_code Preferences::Delete(const std::string& key) {
  return Erase(key) || !kept.is_saved() ? kept.Save() : std::error_code();
}

}  // namespace engine
