#pragma once
// How many of each part avatars are made of, and where the parts lie.
#include <array>
#include <string_view>

namespace game::PlayerAvatar::AvatarDefine {

enum class ModelSize { Small, Medium, Large };
enum class BodyModelType { NORMAL, UNIQUE };
enum class FaceLookType { NORMAL, SMILE, SAD };

constexpr std::string_view RESOURCE_MODEL_PATH = "Common/Player/", RESOURCE_TEXTURE_PATH = "Common/Player/Texture/";

// Field player, then keeper: skin, shirt, pants, socks, shoes, gloves, number.
constexpr int BODY_MATERIAL_TEXTURE_DESIGN_KIND[2][7] = {{9999, 10099, 10101, 10074, 9999, 9999, 4},
                                                         {9999, 10060, 10057, 10029, 9999, 9999, 4}};
constexpr int BODY_MATERIAL_TEXTURE_COLOR_KIND[2][7] = {{0, 40, 40, 40, 40, 0, 0}, {0, 40, 40, 40, 40, 40, 0}};

constexpr int DUMMY_MAX = 99999;   // as many as anybody likes
constexpr int HAIR_MESH_KIND = DUMMY_MAX, HAIR_TEXTURE_KIND = 3, HEAD_MESH_KIND = DUMMY_MAX, NOSE_MESH_KIND = 1;
constexpr std::array FACE_PART_TEXTURE_KIND{100, DUMMY_MAX, DUMMY_MAX, DUMMY_MAX, DUMMY_MAX, DUMMY_MAX};

constexpr int UNIFORM_NUMBER_KIND = 11, UNIFORM_NUMBER_MIN = 1, UNIFORM_NUMBER_MAX = 99;
constexpr int NUMBER_TEX_LENGTH = 64, NUMBER_TEX_POS_X = 45, NUMBER_TEX_POS_Y = 142;

constexpr int BARCODE_HAIR_MESH_KIND = 10, BARCODE_HEAD_MESH_KIND = 2;
constexpr std::array BARCODE_FACE_PART_TEXTURE_KIND{9, 7, 10, 11, 10, 7};

constexpr int AWAY_UNIFORM_FIELD_SHIRT = 15, AWAY_UNIFORM_KEEPER_SHIRT = 0, AWAY_UNIFORM_PANTS = 0;

constexpr int MODEL_SIZE_NUM = 3;
constexpr float LARGE_PLAYER_SIZE = 1.05f, SMALL_PLAYER_SIZE = 0.95f;

constexpr std::string_view HAIR_SHADER_NAME = "lit", HEAD_SHADER_NAME = "unlit", BODY_SHADER_NAME = "unlit";
constexpr std::string_view HAIR_MATERIAL_PATH = "Materials/Player/hair";
constexpr int ATLAS_PIX_LENGTH = 256;

constexpr std::string_view FACE_LOOK_MATERIAL_PATH = "Common/Player/FaceLook/PlayerFaceLookMat";
constexpr std::string_view FACE_LOOK_SHADER_NAME = "Custom/PlayerFaceLook";
constexpr std::string_view FACE_LOOK_TEX_SMILE_EYE_NAME = "Common/Player/FaceLook/face_look_tex_smile_eye";
constexpr std::string_view FACE_LOOK_TEX_SMILE_MOUTH_NAME = "Common/Player/FaceLook/face_look_tex_smile_mouth";
constexpr std::string_view FACE_LOOK_TEX_SAD_EYE_NAME = "Common/Player/FaceLook/face_look_tex_sad_eye";
constexpr std::string_view FACE_LOOK_TEX_SAD_MOUTH_NAME = "Common/Player/FaceLook/face_look_tex_sad_mouth";
constexpr float FACE_LOOK_ANIM_DURATION_SCOUT = 0.2f;   // seconds

}  // namespace game::PlayerAvatar::AvatarDefine
