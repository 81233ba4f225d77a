#pragma once
// The parts of a footballer's profile. Each shows one `Player`; the texts of parameters.h have been filled for him.
#include <memory>

#include "game/ui/profile/profile_type.h"
#include "game/ui/profile/status_viewer.h"

namespace engine { class Image; }

namespace game {

class LvViewer;
class Portrait;
class SetRarityColor;

// Who he is: name, position, rarity and country. Any part may lack.
class ProfileInfo : public engine::Component {
 public:
  engine::Ref<engine::Text> e_NameText;
  engine::Ref<engine::GameObject> e_Position, e_RareIcon, e_NationalityFlag;
  void SetPlayerParams(const Player& player);
  void Describe(engine::Fields& fields) override;
};

// And the rest of his papers.
class ProfileHeader : public ProfileInfo, public ProfileTypes {
 public:
  engine::Ref<engine::Text> e_nationallyShortNameText, e_foot, e_numberText, e_weightText, e_awakeText;
  engine::Ref<LvViewer> e_level;
  void SetPlayerParams(const Player& player, DispType type);
  void Describe(engine::Fields& fields) override;
};

// His picture on his yarn, with a star for each limit that he has broken.
class ProfileImageViewer : public engine::Component {
 public:
  engine::Ref<Portrait> face;
  engine::Ref<engine::GameObject> e_playerBackground, tassels, tag, e_nftLabel;
  engine::Ref<engine::Image> stars;
  engine::Ref<SetRarityColor> colors;
  void SetPlayerParams(const Player& player);
  void Describe(engine::Fields& fields) override;
};

// What he can do, all of it together, and what his place adds to it.
class ProfileStatusViewer : public StatusViewer {
 public:
  engine::Ref<engine::Text> eTotalPtText, eBonusPtText;
  engine::Ref<engine::GameObject> eBonusPtIconText;
  void SetPlayerParams(const Player& player);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
