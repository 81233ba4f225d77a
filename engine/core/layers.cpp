#include "engine/core/layers.h"

#include "engine/core/object.h"

namespace engine {

std::string Layers::ToText() const {
  if (bits == 0) return "none";
  std::string names;
  for (int layer = 0; bits != ~0u && layer < kMost; ++layer)
    if (Has(layer)) names += (names.empty() ? "" : ", ") + GameObject::LayerName(layer);
  return names;
}
bool Layers::FromText(std::string_view names, Layers& into) {
  into.bits = names.empty() ? ~0u : 0;
  if (names == "none") return true;
  while (!names.empty()) {
    auto end = std::min(names.find(','), names.size());
    int layer = GameObject::Layer(names.substr(0, end));
    if (layer >= kMost) return false;
    into.bits |= 1u << layer;
    names.remove_prefix(std::min(end + 1, names.size()));
    while (names.starts_with(' ')) names.remove_prefix(1);
  }
  return true;
}

}  // namespace engine
