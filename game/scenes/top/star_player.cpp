#include "game/scenes/top/star_player.h"

#include <memory>

#include <unicode/locid.h>
#include <unicode/translit.h>

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/render/avatar/body_atlas.h"
#include "game/render/avatar/kits.h"
#include "game/render/avatar/portrait.h"
#include "game/render/avatar/shirt_colors.h"

namespace game {

COMPONENT(StarPlayer, engine::Component, e_word, e_scarf, e_shirt, e_skin, e_shorts, e_pattern, e_face, e_next)

static icu::UnicodeString Written(icu::UnicodeString word, const char* way) {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::Transliterator> writer(icu::Transliterator::createInstance(way, UTRANS_FORWARD, error));
  if (writer) writer->transliterate(word);
  return word;
}
static icu::UnicodeString Capitals(const std::string& word) {   // without accents, which stitches don't have
  return Written(icu::UnicodeString::fromUTF8(word).toUpper(icu::Locale::getRoot()), "[[:Latin:][:Mn:]] Latin-ASCII");
}
// The knitted letters are capitals, half as wide as high; Greek and Russian ones are wider. A wide scarf has room for twelve,
// a usual one for nine.
void StarPlayer::ShowName(const std::string& club_name, const std::string& short_name) {
  const float letter = e_word->size / 2, usual = 9 * letter, most = 12 * letter;
  const auto knit = [this](const icu::UnicodeString& word) {
    std::string knitted;
    e_word->SetText(word.toUTF8String(knitted));
    return e_word->PreferredWidth();
  };
  const auto word = Capitals(club_name.substr(0, club_name.find(' ')));
  float width = knit(word);
  if (width > most) width = knit(Written(word, "Fullwidth-Halfwidth"));
  if (width > most) width = knit(Capitals(short_name));
  size_ = width > usual ? "star_player_wide_" : "star_player_";
  for (size_t i = 0; const char* layer : {"club1", "club2", "art", "knit"}) e_scarf.at(i++)->SetSprite(size_ + layer);
  for (size_t i = 0; const char* layer : {"shirt1", "shirt2"}) e_shirt.at(i++)->SetSprite(size_ + layer);
  e_skin->SetSprite(size_ + "skin");
  e_shorts->SetSprite(size_ + "shorts");
}

// Colours as the kit's own picture has them; the shirt's number names its pattern, and plain ones have none.
void StarPlayer::Wear(bool is_keeper) {
  const Kit kit = Kit::OfClub(is_keeper);
  const auto shirt = kit.image ? ShirtColors::Of(*kit.image) : std::nullopt;
  if (!shirt) return;
  const int design = kit.uniform.shirt_id / 100 % 10;
  e_shirt.at(0)->SetColor(shirt->first);
  e_shirt.at(1)->SetColor(shirt->second);
  e_shorts->SetColor(ShirtColors::OfShorts(*kit.image).value_or(shirt->second));
  e_pattern->object().SetActive(design > 0);
  if (design > 0) e_pattern->SetSprite(size_ + (is_keeper ? "keeper_" : "field_") + std::to_string(design));
  e_pattern->SetColor(shirt->second);
}

void StarPlayer::ShowFace(const CommonFootballerData& footballer) {
  static constexpr int kNumber = 10;
  coming_.Stop();
  coming_ = Come(PlayerAvatar::AvatarInfomation::Of(footballer, kNumber), footballer.position_id == FootballerPositionType::GK);
}
engine::Step<> StarPlayer::Come(PlayerAvatar::AvatarInfomation looks, bool is_keeper) {
  e_next->Show(looks);
  co_await engine::Until([this] { return e_next->IsShown(); });
  e_face->Show(looks);   // the same picture
  Wear(is_keeper);
  if (const engine::Pixels skin = BodyAtlas::LoadSkinTexture(looks)) {
    const uint8_t* tone = skin.At(skin.width / 2, skin.height / 2);
    e_skin->SetColor({tone[0] / 255.f, tone[1] / 255.f, tone[2] / 255.f, 1});
  }
  co_await engine::FieldTo(*Get<engine::Group>(), "alpha", 1, {.seconds = 0.2});
}

}  // namespace game
