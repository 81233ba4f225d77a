#include "game/scenes/scout/reveal/club_yarn.h"

#include "engine/render/mesh.h"
#include "game/ui/kit/club_colors.h"

namespace game {

COMPONENT(ClubYarn, engine::Component)

void ClubYarn::OnStart() {
  const ClubColors& club = ClubColors::Own();
  for (auto* wool : object().AllBelow<engine::MeshView>()) {
    const std::string made_of = wool->material ? wool->material->name : "";
    if (made_of == "yarn1") wool->SetColor(club.first);
    if (made_of == "yarn2") wool->SetColor(club.second);
  }
}

}  // namespace game
