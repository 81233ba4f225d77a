#include "game/session/growth_watch.h"

#include <algorithm>

#include "engine/core/json.h"
#include "engine/device/device.h"
#include "game/models/owned_footballer_data.h"
#include "game/session/game_state_manager.h"

namespace game {

static constexpr const char* kKey = "untold_growth";   // a file of its own: it is written with each match

static UntoldGrowth Kept() {
  UntoldGrowth growth;
  engine::FromJson(engine::Preferences::GetText(kKey), growth);
  return growth.club == GameStateManager::mUserId() ? growth : UntoldGrowth{};
}
static void Keep(const UntoldGrowth& growth) { engine::Preferences::SetText(kKey, engine::ToJson(growth)); }

UntoldGrowth GrowthWatch::Read() {
  UntoldGrowth growth = Kept();
  return growth.is_known ? growth : UntoldGrowth{};
}

void GrowthWatch::Begin() {
  const auto& club = GameStateManager::mUserData.mValue();
  if (!club) return;
  const UntoldGrowth untold = Kept();
  UntoldGrowth growth;
  growth.club = club->user_id;
  growth.level = untold.club ? untold.level : club->level;
  for (auto& [key, one] : GameStateManager::mOwnedFootballerData.mValue()) {
    const auto before = std::ranges::find(untold.squad, key.userFootballerId, &ClubGrowth::Footballer::id);
    growth.squad.push_back({key.userFootballerId, key.nftType, before == untold.squad.end() ? ClubGrowth::Learnt::By(*one) : before->before, {}});
  }
  Keep(growth);
}

void GrowthWatch::TakeStock() {
  UntoldGrowth growth = Kept();
  if (!growth.club || growth.is_known) return;
  const OwnedFootballers& squad = GameStateManager::mOwnedFootballerData.mValue();
  std::erase_if(growth.squad, [&](ClubGrowth::Footballer& one) {
    const auto found = squad.find({one.id, one.nft_type, {}});
    if (found != squad.end()) one.now = ClubGrowth::Learnt::By(*found->second);
    return one.now.level <= one.before.level;
  });
  growth.new_level = GameStateManager::mUserData.mValue()->level;
  growth.is_known = true;
  if (growth.squad.empty() && growth.new_level <= growth.level) End();
  else Keep(growth);
}

void GrowthWatch::End() { engine::Preferences::Delete(kKey); }

}  // namespace game
