#pragma once
// The card of whoever is on stage, and what lies behind him.
#include "game/scenes/scout/reveal/acquisition_cards.h"
#include "game/scenes/scout/reveal/reveal_scene.h"
#include "game/scenes/scout/reveal/scout_effects.h"

namespace engine { class RawImage; }

namespace game {

class ScoutDirector2DScene : public RevealScene {
 public:
  void Init(const GachaResult& found, ScoutBackground background);
  void SetTime(float time);             // of the card, in seconds
  float mStartInTime() const { return ePlayer->eRarityStarTiming; }
  void Clear();
  void SetActive(bool active) override;

  engine::Ref<Scout::AcquisitionPlayer> ePlayer;
  engine::Ref<Scout::AcquisitionItem> eItem;
  engine::Ref<engine::RawImage> eImageBg;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
