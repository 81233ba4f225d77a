#pragma once
// Who publishes this edition of the game, and the links that open it ("longscarf://...").
//
//   GetStringValue(Network::PUBLISHER::QUILL)
#include "game/save/enum_values.h"

namespace game {

namespace Network {
enum class PUBLISHER { INVALID = -1, QUILL = 1, ORBELA, MAX };
enum class APP_URL_SCHEME { INVALID = -1, QUILL, ORBELA, MAX };
}  // namespace Network

template <> struct Carried<StringValueAttribute, Network::PUBLISHER> {
  static inline const Listed<StringValueAttribute, Network::PUBLISHER> list{
      {Network::PUBLISHER::QUILL, {"QUILL"}}, {Network::PUBLISHER::ORBELA, {"orBela"}}};
};
template <> struct Carried<StringValueAttribute, Network::APP_URL_SCHEME> {
  static inline const Listed<StringValueAttribute, Network::APP_URL_SCHEME> list{
      {Network::APP_URL_SCHEME::QUILL, {"longscarf"}}, {Network::APP_URL_SCHEME::ORBELA, {"jp.orbela.longscarf"}}};
};

}  // namespace game
