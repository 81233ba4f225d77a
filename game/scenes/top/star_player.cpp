#include "game/scenes/top/star_player.h"

#include <memory>

#include <unicode/translit.h>
#include <unicode/uchar.h>

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/render/avatar/body_atlas.h"
#include "game/render/avatar/portrait.h"

namespace game {

COMPONENT(StarPlayer, engine::Component, e_word, e_layers, e_face, e_next)

// Counted in knitted letters: a Japanese one takes the room of two, unless it is narrow katakana.
static int KnittedLength(const icu::UnicodeString& word) {
  int length = 0;
  for (int i = 0; i < word.length(); ++i) {
    const int width = u_getIntPropertyValue(word[i], UCHAR_EAST_ASIAN_WIDTH);
    length += width == U_EA_WIDE || width == U_EA_FULLWIDTH ? 2 : 1;
  }
  return length;
}
static icu::UnicodeString Narrow(icu::UnicodeString word) {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::Transliterator> narrow(icu::Transliterator::createInstance("Fullwidth-Halfwidth", UTRANS_FORWARD, error));
  if (narrow) narrow->transliterate(word);
  return word;
}
// The knitted letters are capitals; a wide scarf has room for twelve, a usual one for nine.
void StarPlayer::ShowName(const std::string& club_name, const std::string& short_name) {
  static constexpr int kUsual = 9, kMost = 12;
  auto word = icu::UnicodeString::fromUTF8(club_name.substr(0, club_name.find(' '))).toUpper();
  if (KnittedLength(word) > kMost) word = Narrow(word);
  if (KnittedLength(word) > kMost) word = icu::UnicodeString::fromUTF8(short_name).toUpper();
  std::string knitted;
  e_word->SetText(word.toUTF8String(knitted));
  const std::string size = KnittedLength(word) > kUsual ? "star_player_wide_" : "star_player_";
  for (size_t i = 0; const char* layer : {"skin", "club1", "club2", "art", "knit"})
    if (i < e_layers.size()) e_layers[i++]->SetSprite(size + layer);
}

void StarPlayer::ShowFace(const CommonFootballerData& footballer) {
  static constexpr int kNumber = 10;
  coming_.Stop();
  coming_ = Come(PlayerAvatar::AvatarInfomation::Of(footballer, kNumber));
}
engine::Step<> StarPlayer::Come(PlayerAvatar::AvatarInfomation looks) {
  e_next->Show(looks);
  co_await engine::Until([this] { return e_next->IsShown(); });
  e_face->Show(looks);   // the same picture
  if (const engine::Pixels skin = BodyAtlas::LoadSkinTexture(looks)) {
    const uint8_t* tone = skin.At(skin.width / 2, skin.height / 2);
    e_layers.front()->SetColor({tone[0] / 255.f, tone[1] / 255.f, tone[2] / 255.f, 1});
  }
  co_await engine::FieldTo(*Get<engine::Group>(), "alpha", 1, {.seconds = 0.2});
}

}  // namespace game
