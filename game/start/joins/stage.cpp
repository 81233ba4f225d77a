#include <algorithm>

#include "game/app/match/the_game.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/features.h"
#include "game/render/avatar/avatar_generator.h"
#include "game/render/avatar/portrait.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/session/uniform_textures.h"
#include "game/stage/cut_scene_chain.h"
#include "game/stage/side_bodies.h"
#include "game/stage/stadium_manager.h"
#include "game/ui/kit/club_colors.h"

namespace game {

// Movements and bodies come with the game for now: only what the catalogue has is fetched.
static std::vector<std::string> FirstBundles() {
  std::vector<std::string> names = AvatarGenerator::AssetBundlesForInitialClubCustomization();
  std::erase_if(names, [](auto& name) {
    return std::ranges::none_of(AssetBundleDataManager::AllData(), [&](auto& bundle) { return bundle.file_name == name; });
  });
  return names;
}

static void WearNewKit() {
  if (auto shirt = ShirtColors::Of(*UniformTextures::GetFeildPlayerBodyTexture(false)))
    ClubColors::SetOwn(shirt->first, shirt->second);
  Portrait::WearNewKit();
}

void JoinStage() {
  CutSceneChain::Join();
  ask::match.destroy = CutSceneChain::EndMatch;
  ask::match.destroy_stadium = StadiumManager::DestroyStadium;
  ask::avatars.make = [](bool on) { AvatarGenerator::Instance().GenerateEnable(on); };
  ask::avatars.take_menu_poses = RestBodies;
  ask::avatars.wear_new_kit = WearNewKit;
  ask::avatars.first_bundles = FirstBundles;
}

}  // namespace game
