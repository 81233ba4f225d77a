#pragma once
// A footballer's card, in three sizes: Kit/CardLarge, Kit/CardMedium and Kit/CardSmall. It knows nothing but the facts
// that it is given, so that squad, line-up, scout and match all show the same card.
//
//   auto facts = CardFacts::Of(*footballer);
//   facts.pin = CardFacts::Pin::Captain;
//   card->Show(facts);
#include <optional>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "game/render/avatar/avatar_infomation.h"

namespace engine { class Image; class Text; }

namespace game {

enum class FootballerPositionType : int32_t;
class Portrait;
struct OwnedFootballerData;

struct CardFacts {
  static CardFacts Of(const OwnedFootballerData& footballer);   // without marks

  std::string name;
  std::string year;                       // "2021": some have a second card, as they were then
  std::string FullName() const { return year.empty() ? name : name + " " + year; }   // where there is room
  FootballerPositionType position{};
  int rarity = 1;                         // 1 to 7: the yarn, and as many tassels
  int total = 0, level = 0, stars = 0;
  int awake = 0;                          // how often he has woken up; told by lists
  int nationality = 0;                    // 0: no flag. Only large cards have one
  std::optional<PlayerAvatar::AvatarInfomation> looks;   // none: nobody has met him yet

  // Marks. The upper right corner has room for one: being chosen comes first, then the pin, then the points. These
  // go under a pin where there is no flag.
  enum class Pin { None, Locked, Captain, Misplaced };
  Pin pin = Pin::None;
  int points = 0;                         // not yet allocated
  int risen_from = 0;                     // the level before, where a card tells that it rose
  bool is_selected = false, is_in_deck = false, is_new = false;
  bool is_unique = false;                 // there is only one such card
  std::string unavailable;                // why he can't play, in a word or two; veils the card
  bool operator==(const CardFacts&) const = default;
};

class FootballerCard : public engine::Component {
 public:
  void Show(const CardFacts& facts);      // the same facts again cost nothing
  void Select(bool on);
  const CardFacts& facts() const { return facts_; }

  std::string size = "l";                 // of the sprites: l, m or s
  engine::Vec2 points_at;                 // from the upper right corner
  engine::Ref<engine::Image> back, front, tag, stars;
  engine::Ref<Portrait> face;
  engine::Ref<engine::Text> position, name_text, total, level;
  engine::Ref<engine::GameObject> ring, pin, points, flag, in_deck, new_mark, unique, awake, risen, veil;   // any but `ring` may lack
  void Describe(engine::Fields& fields) override;

 private:
  void ShowYarn();
  void ShowWords();
  void ShowMarks();
  void ShowFace();
  void ShowCorner();
  CardFacts facts_;
  bool shown_ = false;
};

}  // namespace game
