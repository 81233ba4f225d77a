#include "game/render/avatar/avatar_parts.h"

#include <algorithm>

#include "engine/render/mesh.h"

namespace game::PlayerAvatar {

struct PlayerAttribute {
  std::string_view format;
  int material;
  std::string_view material_name;
};
// By BodyPart; field players first, then goalkeepers.
static constexpr PlayerAttribute kBody[kBodyParts][2] = {
    {{"skin_{0:d2}", 0, "body_skin"}, {"skin_{0:d2}", 2, "body_skin"}},
    {{"FieldShirt/field_shirt_{0:d2}_{1:d2}", 4, "body_top"}, {"KeeperShirt/keeper_shirt_{0:d2}_{1:d2}", 0, "body_keeper_top"}},
    {{"Pants/pants_{0:d2}_{1:d2}", 3, "body_bottom"}, {"Pants/pants_{0:d2}_{1:d2}", 4, "body_bottom"}},
    {{"Socks/socks_{0:d2}_{1:d2}", 2, "body_sox"}, {"Socks/socks_{0:d2}_{1:d2}", 3, "body_sox"}},
    {{"Shoes/shoes_{0:d2}_{1:d2}", 1, "body_shoes"}, {"Shoes/shoes_{0:d2}_{1:d2}", 1, "body_shoes"}},
    {{"dummy", -1, "dummy"}, {"KeeperGlove/keeper_glove_{0:d2}_{1:d2}", 5, "body_keeper_glove"}},
    {{"Number/number_{2:d2}_{0:d2}", 5, "body_number"}, {"Number/number_{2:d2}_{0:d2}", 6, "body_number"}}};
static constexpr std::string_view kFace[kFaceParts] = {
    "FaceBase/face_base_{0:d3}",       "FaceWrinkle/face_wrinkle_{0:d3}", "FaceEye/face_eye_{0:d3}",
    "FaceEyebrow/face_eyebrow_{0:d3}", "FaceMouth/face_mouth_{0:d3}",     "FaceBeard/face_beard_{0:d3}"};
static constexpr std::string_view kMain[] = {"body{0:d2}", "head{0:d3}", "hair{0:d3}"}, kMainIds[] = {"body", "head", "hair"};

static const PlayerAttribute& Of(BodyPart part, PlayerType type) {
  return kBody[static_cast<int>(part)][type == PlayerType::GoalKeeper];
}
std::string_view PlayerAttributeExtensions::GetNameFormat(BodyPart part, PlayerType type) { return Of(part, type).format; }
int PlayerAttributeExtensions::GetMaterialIndex(BodyPart part, PlayerType type) { return Of(part, type).material; }
int PlayerAttributeExtensions::GetMaterialIndexByMaterialName(
    BodyPart part, PlayerType type, const std::vector<std::shared_ptr<engine::Material>>& materials) {
  const std::string_view wanted = Of(part, type).material_name;
  auto found = std::ranges::find_if(materials, [&](auto& m) { return m->name.find(wanted) != m->name.npos; });
  return found == materials.end() ? -1 : found - materials.begin();
}
std::string_view NameFormatAttributeExtensions::GetNameFormat(FacePart part) { return kFace[static_cast<int>(part)]; }
std::string_view NameFormatAttributeExtensions::GetNameFormat(MainPart part) { return kMain[static_cast<int>(part)]; }
std::string_view IdntAttributeExtensions::GetIdnt(MainPart part) { return kMainIds[static_cast<int>(part)]; }

}  // namespace game::PlayerAvatar
