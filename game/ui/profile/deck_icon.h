#pragma once
// The line-ups in which a footballer plays, by their numbers: "1, 3".
#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

struct OwnedFootballerInfo;

class DeckIcon : public engine::Component {
 public:
  enum class DeckType { Basic, Arena };   // the arena's own count from 101
  DeckType eDeckType = DeckType::Basic;
  engine::Ref<engine::Text> numbers;
  bool SetupIcon(const OwnedFootballerInfo& footballer);   // false, and hidden: he is in none
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
