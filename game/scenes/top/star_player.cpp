#include "game/scenes/top/star_player.h"

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/render/avatar/body_atlas.h"
#include "game/render/avatar/portrait.h"
#include "game/save/utility.h"

namespace game {

COMPONENT(StarPlayer, engine::Component, e_word, e_layers, e_face)

// The knitted letters are capitals; a wide scarf has room for twelve, a usual one for nine.
void StarPlayer::ShowName(const std::string& club_name) {
  static constexpr int kUsual = 9, kMost = 12;
  std::string word = club_name.substr(0, club_name.find(' '));
  if (Utility::GetCharCount(word) > kMost) word.clear();
  for (char& c : word) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
  e_word->SetText(word);
  const std::string size = Utility::GetCharCount(word) > kUsual ? "star_player_wide_" : "star_player_";
  for (size_t i = 0; const char* layer : {"skin", "club1", "club2", "art", "knit"})
    if (i < e_layers.size()) e_layers[i++]->SetSprite(size + layer);
}

void StarPlayer::ShowFace(const CommonFootballerData& footballer) {
  static constexpr int kNumber = 10;
  const auto looks = PlayerAvatar::AvatarInfomation::Of(footballer, kNumber);
  e_face->Show(looks);
  Come();
  const engine::Pixels skin = BodyAtlas::LoadSkinTexture(looks);
  if (!skin) return;
  const uint8_t* tone = skin.At(skin.width / 2, skin.height / 2);
  e_layers.front()->SetColor({tone[0] / 255.f, tone[1] / 255.f, tone[2] / 255.f, 1});
}

engine::Step<> StarPlayer::Come() {
  co_await engine::Until([this] { return e_face->IsShown(); });
  co_await engine::FieldTo(*Get<engine::Group>(), "alpha", 1, {.seconds = 0.2});
}

}  // namespace game
