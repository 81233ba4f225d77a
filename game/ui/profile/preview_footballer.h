#pragma once
// Somebody who tries a kit on: one of the club's own footballers, in three dimensions.
//
//   figure->Init(field_items, keeper_items, FootballerUtility::GetPreviewFootballerId(true), true);
#include <memory>

#include "engine/core/object.h"
#include "game/data/tables/uniform_item_set.h"

namespace game {

class Player;
enum class FootballerPositionType : int32_t;
namespace PlayerAvatar { class AvatarController; }

namespace ClubInfoClient {

class Footballer : public engine::Component {
 public:
  // Anew, as often as something else is put on. footballer_id -1: the same as before; somebody unknown is a dummy.
  void Init(const FieldUniformItems& field, const KeeperUniformItems& keeper, int footballer_id, bool is_field_player);
  const std::shared_ptr<Player>& GetPlayer() const { return m_player; }   // none of a dummy
  PlayerAvatar::AvatarController* avatar() const { return m_avatar.Get(); }
  static int UniformNumber(FootballerPositionType position);
  void Describe(engine::Fields& fields) override;

 private:
  int m_footballerId = 0;
  engine::Ref<PlayerAvatar::AvatarController> m_avatar;
  std::shared_ptr<Player> m_player;
};

}  // namespace ClubInfoClient

struct FootballerUtility {
  // The first of the main line-up who keeps, or doesn't, and has a body like others.
  static int GetPreviewFootballerId(bool is_field_player);
};

}  // namespace game
