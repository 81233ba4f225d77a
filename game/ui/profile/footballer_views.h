#pragma once
// Small things that show one fact about a footballer or a club.
#include <vector>

#include "engine/core/object.h"

namespace engine { class Graphic; class Text; }

namespace game {

class ExGauge;
class Player;
struct OtherUser;
struct UserData;

std::string ShownName(const Player& player);   // as he is called here: by his owner, or as the tables have him

// Paints in the colours of a rarity; an unknown one counts as the first.
class SetRarityColor : public engine::Component {
 public:
  std::vector<engine::Ref<engine::Graphic>> e_targets, e_darkTargets, e_lightTargets;
  engine::Ref<engine::GameObject> tassels;   // as many as the rarity; may lack
  void SetRarity(int rarity);
  void Describe(engine::Fields& fields) override;
};

// His level, and how far it is to the next. The texts of parameters.h have been filled for him.
class LvViewer : public engine::Component {
 public:
  engine::Ref<engine::Text> eLvText, eLvMaxText, eNeedEXPText;
  engine::Ref<ExGauge> e_expGageFront;
  void SetPlayerParams(const Player& player, bool is_masked);
  void Describe(engine::Fields& fields) override;
};

// A club: name, emblem and flag, as far as they are known.
class PlayerView : public engine::Component {
 public:
  engine::Ref<engine::Text> m_name;
  engine::Ref<engine::GameObject> m_emblem, m_nationIcon;
  void Setup(const UserData& club);
  void Setup(const OtherUser& club);
  void SetName(const std::string& name);
  void SetEmblem(int item_id);
  void SetNationIcon(int nationality_id);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
