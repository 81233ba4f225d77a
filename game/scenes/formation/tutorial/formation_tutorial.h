#pragma once
// Leads a new club through its first exchange of footballers: before its first match from the reserves, at half time from
// the bench. Each time there is one thing to do, until the half has begun.
//
// It lies over the formation screen and begins by itself whenever that is opened during the first match.
#include <vector>

#include "engine/core/step.h"

namespace engine { class Button; }

namespace game {

class DragAndDrop;
class FormationEditMenu;
class GuidingFinger;
class PlayerPanel;

class FormationTutorial : public engine::Component {
 public:
  static bool isTutorial();                 // the first match isn't over yet

  engine::Ref<GuidingFinger> finger;
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr int SWAP_FORWARD_STARTING_MEMBER_INDEX = 9, SWAP_MIDFIELDER_STARTING_MEMBER_INDEX = 7;
  static constexpr int SWAP_FORWARD_AT_HALF_TIME = 8;
  static constexpr double HILIGHT_PLAYER_TIME = 3;
  static constexpr float FORCE_STAMINA_DISPLAY_VALUE = 0.3f, FORCE_MAX_STAMINA_DISPLAY_VALUE = 1;

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override { Free(); }
  engine::Step<> Lead();
  engine::Step<> LeadBeforeMatch();
  engine::Step<> LeadAtHalfTime();
  engine::Step<> Exchange(engine::Ref<PlayerPanel> source, engine::Ref<PlayerPanel> target);
  engine::Step<> Press(engine::Ref<engine::Button> button);
  engine::Step<> KickOff();
  void Lock();
  void Free();
  PlayerPanel* FindReserve(PlayerPanel*& target) const;
  PlayerPanel* FindSubstitute(PlayerPanel& target) const;
  void ShowStamina(const PlayerPanel& tired) const;

  engine::Ref<FormationEditMenu> menu_;                  // that it lies over
  std::vector<engine::Ref<engine::Component>> locked_;   // buttons and drags that this has switched off
};

}  // namespace game
