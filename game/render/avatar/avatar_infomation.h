#pragma once
// What an avatar is built from: a design and a colour for each thing that is worn, the parts of the face, hair, number.
//
//   auto looks = AvatarInfomation::Of(footballer, 10);   // in the player's own kit; or
//   looks.SetInfomation(footballer.GetPersonAvatarInfomation());
//   looks.SetInfomation(opponent.field_uniform, kit);
//
// Copies share the picture of the kit, which is never changed.
#include <array>
#include <memory>

#include "game/models/common_footballer_data.h"
#include "game/render/avatar/avatar_parts.h"
#include "game/session/uniform_textures.h"

namespace game::PlayerAvatar {

struct AvatarInfomation {
  PlayerType playerType = PlayerType::FieldPlayer;
  std::array<int, kBodyParts> bodyPartTextureDesign{}, bodyPartTextureColor{};   // by BodyPart
  UniformImage bodyTextureArray;
  int headMesh = 0, noseMesh = 0;
  std::array<int, kFaceParts> facePartTexture{};                                 // by FacePart
  int hairMesh = 0, hairTexture = 0, hairColor = 0;   // hairMesh 0: bald
  int uniformNumber = 1;
  int footballer_id = 0;
  int face_all_id = 0;
  int bodyMesh = 0;
  int mBodySize = 1;                                  // AvatarDefine::ModelSize
  bool m_dummyPlayer = false;                         // holds somebody's place
  bool operator==(const AvatarInfomation&) const = default;

  static AvatarInfomation Of(const CommonFootballerData& footballer, int number);
  static AvatarInfomation Of(const PersonAvatarInfomation& person, FootballerPositionType position, int number);

  int& Design(BodyPart part) { return bodyPartTextureDesign[static_cast<int>(part)]; }
  int Design(BodyPart part) const { return bodyPartTextureDesign[static_cast<int>(part)]; }
  int& Color(BodyPart part) { return bodyPartTextureColor[static_cast<int>(part)]; }
  int Color(BodyPart part) const { return bodyPartTextureColor[static_cast<int>(part)]; }
  int& Face(FacePart part) { return facePartTexture[static_cast<int>(part)]; }
  int Face(FacePart part) const { return facePartTexture[static_cast<int>(part)]; }

  void SetInfomation(const PersonAvatarInfomation& person);
  void SetInfomation(const UniformAvatarInfomation& uniform, UniformImage image);
  void SetInfomation(const PlayerAvatarInfomation& player, UniformImage image);
  // In the club's own picture of the kit. The position decides whose: a forward never wears gloves.
  void SetInfomation(const UniformAvatarInfomation& uniform, FootballerPositionType position);
  void SetInfomationDummy() { m_dummyPlayer = true; }

  UniformAvatarInfomation GetUniformAvatarInfomation() const;
  PersonAvatarInfomation GetPersonAvatarInfomation() const;
  PlayerAvatarInfomation GetPlayerAvatarInfomation() const;
  bool IsUniqueBodyModel() const { return bodyMesh % 10 == 1; }   // painted as its file says, in no club's kit
  bool IsValid() const;
};

}  // namespace game::PlayerAvatar
