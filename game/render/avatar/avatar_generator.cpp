/*
 * Makes footballers' models, either complete at once or step by step from a queue within a time
 * limit per frame, and lists the bundles that their parts need. Generate fills the queue,
 * OnLateFrame works through it in order, and ForceGenerateAll finishes it without regard to time.
 */
#include "game/render/avatar/avatar_generator.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/scene/templates.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/data/constants.h"
#include "game/models/pc_footballer_data.h"
#include "game/render/avatar/face_pictures.h"

namespace game {

COMPONENT(AvatarGenerator, engine::Component)

AvatarObject* AvatarGenerator::Generate(AvatarObject::Looks looks, engine::GameObject& parent, bool async) {
  engine::GameObject* model = engine::Create("HighModel/Prefab/Player", &parent);
  if (!model) return nullptr;
  if (async) FacePictures::Prepare(*looks);
  AvatarObject& avatar = model->Add<AvatarObject>();
  avatar.Setup(std::move(looks));
  // The caller gets this model back unfinished; IsBuilt tells when it is ready.
  if (async) waiting_.push_back(&avatar);
  else avatar.BuildModel();
  return &avatar;
}

// Drops models at the front that were destroyed or have been finished elsewhere, so whatever it
// returns exists and still needs work.
AvatarObject* AvatarGenerator::Next() {
  while (!waiting_.empty() && (!waiting_.front() || waiting_.front()->IsBuilt())) waiting_.pop_front();
  return waiting_.empty() ? nullptr : waiting_.front().Get();
}
void AvatarGenerator::OnLateFrame() {
  const double until = engine::Clock::Real() + kSecondsPerFrame;
  // The clock is read between steps, so a single step may run past the limit. If the front model
  // can't go on yet, those behind it wait too.
  for (AvatarObject* next = Next(); next && next->CanGoOn() && engine::Clock::Real() < until; next = Next()) next->BuildStep();
}
// Ends only because BuildModel leaves each model built, which lets Next drop it.
void AvatarGenerator::ForceGenerateAll() {
  while (AvatarObject* next = Next()) next->BuildModel();
}
// Destroyed models that are still in the queue don't count as unfinished.
bool AvatarGenerator::IsCompleted() const {
  return std::ranges::none_of(waiting_, [](auto& avatar) { return avatar && !avatar->IsBuilt(); });
}

// ---- bundles

std::vector<std::string> AvatarGenerator::AssetBundlesForAvatar(int footballer_id) {
  using enum AssetBundleData::MODEL_TYPE;
  PcFootballerDataManager::LoadIfEmpty();
  auto footballer = PcFootballerDataManager::GetPcFootBaller(footballer_id);
  // An unknown footballer needs no bundles, so the list is empty.
  if (!footballer) return {};
  const PersonAvatarInfomation person = footballer->GetPersonAvatarInfomation();
  const std::pair<AssetBundleData::MODEL_TYPE, int> parts[] = {
      {HAIR_MODEL, person.hair_shape_id}, {HEAD_MODEL, person.face_shape_id},   {BODY_MODEL, person.body_id},
      {SKIN_TEXTURE, person.skin_id},     {FACEALL_TEXTURE, person.face_all_id}, {HAIR_TEXTURE, person.hair_texture_id}};
  std::vector<std::string> names;
  for (auto& [type, id] : parts) names.push_back(AssetBundleDataManager::GetAssetModelName(type, id));
  // Parts for which no name came back are left out.
  std::erase(names, "");
  return names;
}
std::vector<std::string> AvatarGenerator::AssetBundlesForInitialClubCustomization() {
  std::vector<std::string> names{"motion_legacy_common"};
  // Parts that both footballers share are listed once.
  for (auto* footballer : {"INIT_PC_FOOTBALLER_ID_10", "INIT_PC_FOOTBALLER_ID_11"})
    for (auto& name : AssetBundlesForAvatar(GameConstantDataManager::Get(footballer)->intValue))
      if (std::ranges::find(names, name) == names.end()) names.push_back(name);
  return names;
}

}  // namespace game
