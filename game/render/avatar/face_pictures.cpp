#include "game/render/avatar/face_pictures.h"

#include <atomic>
#include <deque>
#include <map>
#include <mutex>

#include "engine/core/background.h"
#include "engine/render/sprites.h"
#include "engine/render/texture.h"
#include "game/data/string_format.h"
#include "game/models/avatar_define.h"

namespace game {

using engine::Sprites;
using engine::Texture;
using PlayerAvatar::AvatarInfomation;
using PlayerAvatar::FacePart;

// Whoever comes first paints: the background, or the frame that needs it.
struct Painting {
  std::vector<engine::PictureLayer> layers;
  const bool is_seen = Texture::context;   // else it is work for nobody
  bool begun = false;
  std::once_flag once;
  engine::Pixels pixels;
  std::atomic<bool> done = false;
  void Paint() {
    std::call_once(once, [this] { if (is_seen) pixels = ReadLayers(layers); });
    done = true;
  }
};
struct Face {
  std::weak_ptr<Texture> texture;       // as long as somebody wears it
  std::shared_ptr<Painting> painting;
};
static std::map<decltype(AvatarInfomation::facePartTexture), Face> faces;

static std::vector<Sprites::Layer> LayersOf(const AvatarInfomation& looks) {
  std::vector<Sprites::Layer> layers;
  for (FacePart part : {FacePart::Base, FacePart::Beard, FacePart::Wrinkle, FacePart::Mouth, FacePart::Eye, FacePart::Eyebrow}) {
    const int id = looks.Face(part);
    if (id == 0 && (part == FacePart::Beard || part == FacePart::Wrinkle)) continue;   // has none
    const auto name = Utility::StringFormat(PlayerAvatar::NameFormatAttributeExtensions::GetNameFormat(part), id);
    layers.push_back({std::string(PlayerAvatar::AvatarDefine::RESOURCE_TEXTURE_PATH) + name});
  }
  return layers;
}
static Face& Begin(const AvatarInfomation& looks) {
  Face& face = faces[looks.facePartTexture];
  if (face.texture.expired() && !face.painting) {
    face.painting = std::make_shared<Painting>();
    face.painting->layers = Sprites::FilesOf(LayersOf(looks));
  }
  return face;
}

// Whoever was to wear it may have gone meanwhile, out of a list say. A face takes a megabyte.
static void KeepForAWhile(Face& face) {
  constexpr size_t kMostPainted = 32;   // more than stand on a pitch
  static std::deque<std::pair<Face*, std::shared_ptr<Painting>>> painted;
  painted.emplace_back(&face, face.painting);
  if (painted.size() <= kMostPainted) return;
  auto& [oldest, painting] = painted.front();
  if (oldest->painting == painting) oldest->painting = nullptr;
  painted.pop_front();
}
void FacePictures::Prepare(const AvatarInfomation& looks) {
  Face& face = Begin(looks);
  if (!face.painting || std::exchange(face.painting->begun, true)) return;
  engine::InBackground([painting = face.painting] { painting->Paint(); });
  KeepForAWhile(face);
}
bool FacePictures::IsReady(const AvatarInfomation& looks) {
  Prepare(looks);   // anew, when whoever wore it has gone meanwhile
  const Face& face = faces[looks.facePartTexture];
  return !face.painting || face.painting->done;
}
std::shared_ptr<Texture> FacePictures::FaceOf(const AvatarInfomation& looks) {
  Face& face = Begin(looks);
  if (auto known = face.texture.lock()) return known;
  face.painting->Paint();
  auto texture = Texture::Make(std::move(face.painting->pixels));
  face = {texture, nullptr};
  return texture;
}

// Bands and ties keep the colour of their style.
std::shared_ptr<Texture> FacePictures::HairOf(const AvatarInfomation& looks) {
  static std::map<std::pair<int, int>, std::weak_ptr<Texture>> known;
  if (looks.hairMesh == 0) return nullptr;
  auto& hair = known[{looks.hairMesh, looks.hairColor}];
  if (auto texture = hair.lock()) return texture;
  const auto style = "HighModel/Texture/Pvn_Hair_Texture/" + std::to_string(looks.hairMesh);
  const auto color = Utility::StringFormat("Common/Player/Texture/HairColour/hair_{0:d2}", looks.hairColor);
  auto texture = Texture::Make(Sprites::Compose({{style}, {color}}));
  hair = texture;
  return texture;
}

}  // namespace game
