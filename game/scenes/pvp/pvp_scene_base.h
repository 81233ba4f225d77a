#pragma once
// The root of every screen about other players' clubs: it plays the menus' music, hangs in their frame without the footer,
// and leads back to the screen that its file names:
//
//   <PvpRankingDetailsScene back_to="PVP_RANKING_TOURNAMENT_SELECTION"/>
#include "game/app/scene_base.h"
#include "game/data/scene_name.h"
#include "game/ui/pvp/background_sprite_changer.h"

namespace game {

class PvPSceneBase : public SceneBaseInMenuCommon {
 public:
  void init() override;
  void OnButtonClickBack();   // the header's arrow and the back key
  void GoToTopScene();

  SceneName back_to = SceneName::TOP;
  engine::Ref<engine::GameObject> e_commons, e_backgroundImage;
  std::vector<engine::Ref<engine::GameObject>> e_commonsDisplayObjects;   // shown and hidden with e_commons
  std::vector<engine::Ref<engine::GameObject>> e_commonObjectParts;       // shown again with each visit
  BackgroundSpriteType m_backgroudSpriteType = BackgroundSpriteType::BG001;   // that e_backgroundImage has
  void Describe(engine::Fields& fields) override;

 protected:
  void OnEnable() override;
  void setBackground();                // the first one
  void setCommonDisplay(bool shown);
};

}  // namespace game
