#pragma once
// What a panel of a line-up tells over the card: what place, captain and pitch add to a footballer, and how tired he is.
#include "engine/core/object.h"

namespace engine { class Image; class Text; }

namespace game {

class Player;

namespace FormationPanel {

class HeaderParam : public engine::Component {
 public:
  void SetParam(const Player& player) { SetBonusParam(player), SetFieldEffectParam(player); }
  void SetBonusParam(const Player& player);         // opponents keep theirs to themselves
  void SetFieldEffectParam(const Player& player);   // shown while the pitch changes him
  void SetShowType(bool with_total, bool with_additions);

  engine::Ref<engine::GameObject> eTotal, eBonus, eFieldEffect;
  engine::Ref<engine::Text> m_bonusLabel, e_fieldEffectBonusText;
  void Describe(engine::Fields& fields) override;

 private:
  bool with_additions_ = false;
};

class HeaderStamina : public engine::Component {
 public:
  void SetParam(const Player& player, bool is_field);   // off the pitch there is none
  void SetForceGaugeParam(float share, bool visible);

  engine::Ref<engine::GameObject> eGauge;
  engine::Ref<engine::Image> e_gaugeImg;
  engine::Ref<engine::Text> eTiredText;                 // small panels have no room for it
  void Describe(engine::Fields& fields) override;

 private:
  void UpdateGauge(float value, float max);
};

}  // namespace FormationPanel
}  // namespace game
