#pragma once
// Places in a scene where one footballer stands, moved by the place's own Animator if it has one.
#include "engine/core/component.h"
#include "game/data/tables/avatar_infomation.h"

namespace engine { class Animator; }

namespace game {

class PlayerBody;
namespace PlayerAvatar { class AvatarController; }

// Somebody of the table, or of the own side, in a kit by its items:
//
//   slot.SetPlayer(17, kit, true);        // number 17 of the table
//   slot.SetPlayer(0, kit, true);         // who plays in this place of the own side; nobody there: a body without a name
class AdvertisePlayerSetting : public engine::Component {
 public:
  int e_PositionIndex = 0;                 // among the field players
  std::string e_AnimationName;             // a machine's file, for scenes that set one
  void SetPlayer(int footballer_id, const UniformAvatarInfomation& uniform, bool is_field_player, int number = -1);
  void ReleasePlayer();
  engine::GameObject* Shown() const { return m_Player.Get(); }   // or none
  void Describe(engine::Fields& fields) override;

 private:
  engine::GameObject* CopyOfTeam(bool is_field_player);
  int ChooseNumber(bool is_field_player) const;
  void InitPlayerSetting();
  engine::Ref<engine::GameObject> m_Player;
};

// Borrows somebody of the own side for the rig that it stands on, and gives him back.
class AnimatorSetting : public engine::Component {
 public:
  int eID = 0;                             // a field slot
  void SetPlayer(int slot = -1);           // -1: eID
  void SetFieldPlayer(int slot = -1) { SetPlayer(slot); }
  void SetKeeper();
  void ReleasePlayer();
  void Describe(engine::Fields& fields) override;

 private:
  void Borrow(PlayerBody* body);
  engine::Ref<engine::GameObject> m_player, m_pre_parent;
  engine::Placement stood_;
  engine::Ref<PlayerAvatar::AvatarController> m_createAvatar;   // stands in while there is no side
};

}  // namespace game
