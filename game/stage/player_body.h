#pragma once
// A footballer's body on the stage: what scenes show, hide and move. Its limbs stand below its object.
//
//   PlayerBody& body = PlayerBody::Make(looks, stage);
//   body.ReadyForCutScene();                 // waits above the stage, unseen
//   body.ShowOrHide(true);
//   body.MakeFaceLook(FaceLookType::SMILE, 0, 0.3);
#include <memory>
#include <string_view>

#include "engine/core/component.h"
#include "game/models/team_define.h"
#include "game/render/avatar/avatar_controller.h"

namespace game {

class Player;

class PlayerBody : public engine::Component {
 public:
  static constexpr int FOOT_LEFT = 0, FOOT_RIGHT = 1, FOOT_BOTH = 2, FOOT_NUM = 3;
  static constexpr auto FIELD_PLAYER = TeamDefine::FIELD_PLAYER_TAG, GOAL_KEEPER = TeamDefine::GOALKEEPER_TAG;   // also layers
  int mFoot = FOOT_RIGHT;

  using Build = PlayerAvatar::AvatarController::Build;
  static PlayerBody& Make(const PlayerAvatar::AvatarInfomation& looks, engine::GameObject& parent, Build build = Build::Soon);

  void Belong(const std::shared_ptr<Player>& player);   // from now on this is him, for as long as both exist
  static PlayerBody* Of(const Player* player);           // or none
  std::shared_ptr<Player> GetPlayer() const { return player_.lock(); }   // or none

  PlayerAvatar::AvatarController* AvatarCtrl() const { return Get<PlayerAvatar::AvatarController>(); }   // or none
  engine::Animator* GetAnimation() const;
  void ResetAnimationState();               // forwards again

  void ReadyForCutScene();                  // something that triggers notice, and that they move
  void ReadyForManagement();                // something to be tapped
  void ReadyForNormalScene();               // out of the way
  void ShowOrHide(bool show);               // whoever is hidden touches nothing, either
  void ColliderOnOff(bool on);
  bool IsVisible() const;
  static void ChangeLayerTo(engine::GameObject& object, std::string_view layer);   // with everything below
  void MakeFaceLook(PlayerAvatar::AvatarDefine::FaceLookType look, double waitTime, double animDuration);
  void Describe(engine::Fields& fields) override;

 private:
  void OnDestroy() override { Belong(nullptr); }
  void WaitAbove();
  std::weak_ptr<Player> player_;
};

}  // namespace game
