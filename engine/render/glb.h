#pragma once
// Takes .glb files apart, for models and motions. Files are right-handed and the world is left-handed: who reads places
// and turns mirrors them in x.
#include <nlohmann/json_fwd.hpp>

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace engine {

class Glb {
 public:
  using Json = nlohmann::json;
  explicit Glb(std::string_view file);   // which must outlive this. Whatever is broken throws std::runtime_error
  ~Glb();
  const Json& List(const char* name) const;      // "meshes", "nodes", ...; empty when there is none
  std::string_view View(int number) const;       // the bytes of a buffer view
  // The numbers of an accessor, `width` for each entry. T: float, uint32_t or uint8_t, whatever the file has.
  template <class T> std::vector<T> Numbers(int accessor, int width) const;

 private:
  std::unique_ptr<Json> json_;
  std::string_view bytes_;
};

// Hands over content/bodies/<name>.glb. One line in the log when there is no such file, or `read` throws.
void ReadBodies(const std::string& name, const std::function<void(std::string_view file)>& read);
// What a Reader makes of it, once and for all; none when it is missing or broken.
template <class Reader> auto FindBodies(const std::string& name) {
  using Found = decltype(Reader("").Read());
  static std::map<std::string, std::unique_ptr<const Found>> known;
  auto [at, fresh] = known.try_emplace(name);
  if (fresh) ReadBodies(name, [&](auto file) { at->second = std::make_unique<const Found>(Reader(file).Read()); });
  return at->second.get();
}

inline Vec3 Mirrored(const float* at) { return {-at[0], at[1], at[2]}; }
inline Quat MirroredTurn(const float* at) { return {at[0], -at[1], -at[2], at[3]}; }

}  // namespace engine
