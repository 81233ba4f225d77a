#pragma once
// The parts of avatars, and the names of their pictures.
//
//   Utility::StringFormat(PlayerAttributeExtensions::GetNameFormat(BodyPart::Number, type), design, color, number);
#include <memory>
#include <string_view>
#include <vector>

#include "game/data/tables/uniform_item_set.h"

namespace engine { struct Material; }

namespace game::PlayerAvatar {

using PlayerType = PlayerAvatarType;
enum class BodyPart { Skin, Shirt, Pants, Socks, Shoes, Gloves, Number, Kind };
enum class FacePart { Base, Wrinkle, Eye, Eyebrow, Mouth, Beard, Kind };
enum class MainPart { Body, Head, Hair, Kind };
constexpr int kBodyParts = static_cast<int>(BodyPart::Kind), kFaceParts = static_cast<int>(FacePart::Kind);

enum class ColorType {   // by the numbers that tables and pictures use
  Red, Blue, Green, Yellow, White, Black, Purple, Orange, Aquamarine, Pink, NavyBlue, Gray, Gold, EtcStart = 30, Kind = 40
};

struct PlayerAttributeExtensions {
  static std::string_view GetNameFormat(BodyPart part, PlayerType type);   // takes design, colour and number
  static int GetMaterialIndex(BodyPart part, PlayerType type);             // -1: field players wear no gloves
  // Of the first material that is named so, whatever else its name says; -1: none is.
  static int GetMaterialIndexByMaterialName(BodyPart part, PlayerType type,
                                            const std::vector<std::shared_ptr<engine::Material>>& materials);
};
struct NameFormatAttributeExtensions {   // take the part's number
  static std::string_view GetNameFormat(FacePart part);
  static std::string_view GetNameFormat(MainPart part);
};
struct IdntAttributeExtensions {
  static std::string_view GetIdnt(MainPart part);
};

}  // namespace game::PlayerAvatar
