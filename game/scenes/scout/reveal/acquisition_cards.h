#pragma once
// The cards of what was found. Each builds itself up on its own clock, which begins when it is shown: stars, face, name.
#include "engine/core/callback.h"
#include "game/models/received_footballers.h"
#include "game/scenes/scout/scout_base.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

class Portrait;

namespace Scout {

class AcquisitionPlayer : public ScoutBase {
 public:
  void Init(const GachaResult& found) { m_target = found; }   // while it is hidden
  void SetTime(float time) { m_time = time; }
  void SetActive(bool active) override;   // hidden, it forgets whom it showed
  // True when his name has come, false when it goes.
  void SetLayoutedCallback(engine::Callback<void(bool)> callback) { mLayoutedCallback = std::move(callback); }

  engine::Ref<engine::GameObject> ePlayerObject, eRarityObject, eRarityFlashObject, eNameObject;
  engine::Ref<engine::Animator> eYarnAnimator, eStarAnimator, ePlayerAnimator, eNameAnimator;   // eYarnAnimator: a state for each rarity
  engine::Ref<engine::Text> eTextName;
  engine::Ref<Portrait> eImagePlayer;
  engine::Ref<engine::GameObject> eImageRarity, eImageNationality, eImagePosition;
  float eRarityStarTiming = 1.3f, eRarityFlashTiming = 3.3f, ePlayerTiming = 2.2f, eNameTiming = 2.8f;
  float eRaritySeTiming = 1.6f, eRaritySeMargin = 0.16f;   // a sound for each star
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnFrame() override;
  void Fill();
  void PlayRaritySe();
  GachaResult m_target;
  float m_time = 0;
  int m_rarityId = 0, m_raritySe = 0;
  bool m_starIn = false, m_starFlash = false, m_playerIn = false, m_nameIn = false;
  engine::Callback<void(bool)> mLayoutedCallback;
};

// Of a thing there is only the name.
class AcquisitionItem : public ScoutBase {
 public:
  void Init(const GachaResult& found) { m_target = found; }
  void SetTime(float time) { m_time = time; }

  engine::Ref<engine::GameObject> eNameObject;
  engine::Ref<engine::Animator> eNameAnimator;
  engine::Ref<engine::Text> eTextName;
  float eNameTiming = 2.8f;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnFrame() override;
  GachaResult m_target;
  float m_time = 0;
  bool m_nameIn = false;
};

}  // namespace Scout
}  // namespace game
