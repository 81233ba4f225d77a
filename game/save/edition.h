#pragma once
// Who publishes this edition of the game, and the links that open it ("longscarf://...").
#include <optional>
#include <string_view>

namespace game::Network {

enum class PUBLISHER { INVALID = -1, QUILL = 1, ORBELA, MAX };
enum class APP_URL_SCHEME { INVALID = -1, QUILL, ORBELA, MAX };

// None for members that stand for no edition.
constexpr std::optional<std::string_view> GetStringValue(PUBLISHER publisher) {
  switch (publisher) {
    case PUBLISHER::QUILL: return "QUILL";
    case PUBLISHER::ORBELA: return "orBela";
    default: return {};
  }
}
constexpr std::optional<std::string_view> GetStringValue(APP_URL_SCHEME scheme) {
  switch (scheme) {
    case APP_URL_SCHEME::QUILL: return "longscarf";
    case APP_URL_SCHEME::ORBELA: return "jp.orbela.longscarf";
    default: return {};
  }
}

}  // namespace game::Network
