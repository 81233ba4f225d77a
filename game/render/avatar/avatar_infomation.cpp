#include "game/render/avatar/avatar_infomation.h"

#include "game/models/avatar_define.h"
#include "game/session/game_state_manager.h"

namespace game::PlayerAvatar {

// What is worn, where a kit keeps its design and its colour.
struct Worn {
  BodyPart part;
  int UniformAvatarInfomation::*design;
  int UniformAvatarInfomation::*color;
};
static constexpr Worn kWorn[] = {
    {BodyPart::Shirt, &UniformAvatarInfomation::shirt_id, &UniformAvatarInfomation::shirt_color_id},
    {BodyPart::Pants, &UniformAvatarInfomation::pants_id, &UniformAvatarInfomation::pants_color_id},
    {BodyPart::Socks, &UniformAvatarInfomation::socks_id, &UniformAvatarInfomation::socks_color_id},
    {BodyPart::Shoes, &UniformAvatarInfomation::shoes_id, &UniformAvatarInfomation::shoes_color_id},
    {BodyPart::Gloves, &UniformAvatarInfomation::gloves_id, &UniformAvatarInfomation::gloves_color_id}};

AvatarInfomation AvatarInfomation::Of(const CommonFootballerData& footballer, int number) {
  return Of(footballer.GetPersonAvatarInfomation(), footballer.position_id, number);
}
AvatarInfomation AvatarInfomation::Of(const PersonAvatarInfomation& person, FootballerPositionType position, int number) {
  AvatarInfomation looks;
  looks.SetInfomation(person);
  const auto& club = GameStateManager::mUserData.mValue();
  looks.SetInfomation(club ? club->UniformFor(position) : UniformAvatarInfomation(), position);
  looks.uniformNumber = number;
  return looks;
}
void AvatarInfomation::SetInfomation(const PersonAvatarInfomation& person) {
  Design(BodyPart::Skin) = Face(FacePart::Base) = person.skin_id;
  Color(BodyPart::Skin) = 0;
  bodyMesh = person.body_id;
  mBodySize = person.body_size;
  headMesh = person.face_shape_id;
  noseMesh = person.nose_shape_id;
  Face(FacePart::Wrinkle) = person.wrinkle_id;
  Face(FacePart::Eye) = person.eye_id;
  Face(FacePart::Eyebrow) = person.eyebrow_id;
  Face(FacePart::Mouth) = person.mouth_id;
  Face(FacePart::Beard) = person.beard_id;
  face_all_id = person.face_all_id;
  hairMesh = person.hair_shape_id;
  hairTexture = person.hair_texture_id;
  hairColor = person.hair_color_id;
}
void AvatarInfomation::SetInfomation(const UniformAvatarInfomation& uniform, UniformImage image) {
  playerType = uniform.player_type;
  for (auto& worn : kWorn) {
    Design(worn.part) = uniform.*worn.design;
    Color(worn.part) = uniform.*worn.color;
  }
  Design(BodyPart::Number) = uniform.number_id;
  Color(BodyPart::Number) = 0;
  bodyTextureArray = std::move(image);
}
void AvatarInfomation::SetInfomation(const PlayerAvatarInfomation& player, UniformImage image) {
  SetInfomation(player.person);
  SetInfomation(player.uniform, std::move(image));
  uniformNumber = player.number;
  footballer_id = player.footballer_id;
}
void AvatarInfomation::SetInfomation(const UniformAvatarInfomation& uniform, FootballerPositionType position) {
  const bool keeper = position == FootballerPositionType::GK;
  SetInfomation(uniform, keeper ? GameStateManager::GetGoalKeeperBodyTexture(false)
                                : GameStateManager::GetFeildPlayerBodyTexture(false));
  playerType = keeper ? PlayerType::GoalKeeper : PlayerType::FieldPlayer;
}

UniformAvatarInfomation AvatarInfomation::GetUniformAvatarInfomation() const {
  UniformAvatarInfomation uniform{.player_type = playerType, .number_id = Design(BodyPart::Number)};
  for (auto& worn : kWorn) {
    uniform.*worn.design = Design(worn.part);
    uniform.*worn.color = Color(worn.part);
  }
  return uniform;
}
PersonAvatarInfomation AvatarInfomation::GetPersonAvatarInfomation() const {
  return {.skin_id = Face(FacePart::Base), .hair_shape_id = hairMesh, .hair_color_id = hairColor,
          .hair_texture_id = hairTexture, .face_shape_id = headMesh, .face_all_id = face_all_id,
          .nose_shape_id = noseMesh, .wrinkle_id = Face(FacePart::Wrinkle), .eye_id = Face(FacePart::Eye),
          .eyebrow_id = Face(FacePart::Eyebrow), .mouth_id = Face(FacePart::Mouth), .beard_id = Face(FacePart::Beard),
          .body_id = bodyMesh, .body_size = mBodySize};
}
PlayerAvatarInfomation AvatarInfomation::GetPlayerAvatarInfomation() const {
  return {.person = GetPersonAvatarInfomation(), .uniform = GetUniformAvatarInfomation(), .number = uniformNumber};
}

bool AvatarInfomation::IsValid() const {
  using namespace AvatarDefine;
  const auto in = [](int id, int count) { return id >= 0 && id < count; };
  for (int i = 0; i < kFaceParts; ++i) if (!in(facePartTexture[i], FACE_PART_TEXTURE_KIND[i])) return false;
  return in(static_cast<int>(playerType), static_cast<int>(PlayerType::Kind)) && in(headMesh, HEAD_MESH_KIND) &&
         in(noseMesh, NOSE_MESH_KIND) && in(hairMesh, HAIR_MESH_KIND) && uniformNumber >= UNIFORM_NUMBER_MIN &&
         uniformNumber <= UNIFORM_NUMBER_MAX && Face(FacePart::Base) == Design(BodyPart::Skin);
}

}  // namespace game::PlayerAvatar
