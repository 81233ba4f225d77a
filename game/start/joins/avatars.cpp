#include "game/app/session/session_state.h"
#include "game/features.h"
#include "game/render/avatar/avatar_generator.h"

namespace game {

static std::vector<std::string> FirstBundles() {
  std::vector<std::string> names;
  for (auto& [key, footballer] : SessionState::mOwnedFootballerData.mValue())
    for (auto& name : AvatarGenerator::AssetBundlesForAvatar(footballer->footballer_id)) names.push_back(name);
  return names;
}

void JoinAvatars() {
  ask::avatars.make = [](bool on) { AvatarGenerator::Instance().GenerateEnable(on); };
  ask::avatars.first_bundles = FirstBundles;
}

}  // namespace game
