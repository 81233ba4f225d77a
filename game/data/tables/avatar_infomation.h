#pragma once
// How a footballer looks: body and face, and what is worn. Whoever builds avatars reads nothing else.
#include "game/data/tables/uniform_item_set.h"
#include "game/save/utility.h"

namespace game {

struct PersonAvatarInfomation {
  int skin_id = 0, hair_shape_id = 0, hair_color_id = 0, hair_texture_id = 0, face_shape_id = 0, face_all_id = 0;
  int nose_shape_id = 0, wrinkle_id = 0, eye_id = 0, eyebrow_id = 0, mouth_id = 0, beard_id = 0, body_id = 0;
  int body_size = 1;
  FIELDS(skin_id, hair_shape_id, hair_color_id, hair_texture_id, face_shape_id, engine::NotInJson(face_all_id),
         engine::NotInJson(nose_shape_id), wrinkle_id, eye_id, eyebrow_id, mouth_id, beard_id, body_id, body_size)
  std::string ToString() const { return Utility::ToDefaultString(*this); }
  bool operator==(const PersonAvatarInfomation&) const = default;
};

struct UniformAvatarInfomation {
  PlayerAvatarType player_type = PlayerAvatarType::FieldPlayer;
  int shirt_id = 0, shirt_color_id = 0, pants_id = 0, pants_color_id = 0, socks_id = 0, socks_color_id = 0;
  int shoes_id = 0, shoes_color_id = 0, gloves_id = 0, gloves_color_id = 0;
  int number_id = 0;
  FIELDS(player_type, shirt_id, shirt_color_id, pants_id, pants_color_id, socks_id, socks_color_id, shoes_id,
         shoes_color_id, gloves_id, gloves_color_id, number_id)
  std::string ToString() const { return Utility::ToDefaultString(*this); }
  bool operator==(const UniformAvatarInfomation&) const = default;

  void SetItem(const UniformItemSet& items) {   // the colours stay
    shirt_id = items.shirt_item_id;
    pants_id = items.pants_item_id;
    socks_id = items.socks_item_id;
    shoes_id = items.shoes_item_id;
    gloves_id = items.gloves_item_id;
  }
  UniformItemSet ToItemSet() const { return {shirt_id, pants_id, socks_id, shoes_id, gloves_id}; }
};

// All that tells one footballer on the pitch from another.
struct PlayerAvatarInfomation {
  PersonAvatarInfomation person;
  UniformAvatarInfomation uniform;
  int number = 1, footballer_id = 0;
  FIELDS(person, uniform, number, footballer_id)
  std::string ToString() const { return Utility::ToDefaultString(*this); }
  bool operator==(const PlayerAvatarInfomation&) const = default;
};

}  // namespace game
