/*
 * Puts one result on a card, for a player or an item, before the background that suits it, and
 * takes everything away again when the scene is hidden.
 */
#include "game/scenes/scout/reveal/scout_director_2d.h"

#include "engine/ui/image.h"
#include "game/data/bundles/load_picture.h"

namespace game {

COMPONENT(ScoutDirector2DScene, RevealScene, ePlayer, eItem, eImageBg)

void ScoutDirector2DScene::Init(const GachaResult& found, ScoutBackground background) {
  const bool is_item = IsItem(found);
  if (is_item) eItem->Init(found);
  else ePlayer->Init(found);
  ePlayer->SetActive(!is_item);
  eItem->SetActive(is_item);
  const bool is_rare = background == ScoutBackground::RARE;
  eImageBg->SetTexture(LoadPicture(is_rare ? "Scene/Scout/Sprite/scout_bg_10" : "Scene/Scout/Sprite/scout_bg_00"));
}
void ScoutDirector2DScene::SetTime(float time) {
  // Both cards get the time, so the caller needn't know which is shown.
  ePlayer->SetTime(time);
  eItem->SetTime(time);
}
void ScoutDirector2DScene::Clear() {
  ePlayer->SetActive(false);
  eItem->SetActive(false);
  eImageBg->SetTexture(nullptr);
}
void ScoutDirector2DScene::SetActive(bool active) {
  // Before the base class, which may delete the scene.
  if (!active) Clear();
  RevealScene::SetActive(active);
}

}  // namespace game
