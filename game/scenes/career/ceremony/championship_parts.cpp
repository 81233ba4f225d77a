#include "game/scenes/career/ceremony/championship_parts.h"

#include "engine/core/world.h"
#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/render/mesh.h"
#include "engine/render/texture.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/pc_footballer_data.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/render/avatar/kits.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/stage/atmosphere.h"
#include "game/stage/avatar_slot.h"
#include "game/stage/stadium_manager.h"

namespace game {

using engine::GameObject;
using PlayerAvatar::AvatarController;

COMPONENT(ChampionshipPart, engine::Component, ePlayers, eMedal, eTotalTime)
COMPONENT(Championship_00_Scene, ChampionshipPart, eTrophy)
COMPONENT(Championship_01_Scene, ChampionshipPart, eConfetti, eBoardObj, eCupNameObj, eClubNameObj, eEmblemObj, eBoardAnim, eBoardInTime)

static constexpr const char* TROPHY_MEDAL_TEX_NAME[] = {"TrophyGold", "TrophySilver", "TrophyBronze"};

static std::shared_ptr<engine::Texture> MetalOf(int place) {
  const char* name = TROPHY_MEDAL_TEX_NAME[std::clamp(place, 1, 3) - 1];
  const auto picture = engine::ReadContent("bodies/textures/Trophy/" + std::string(name) + ".png");
  return picture ? engine::Texture::FromBytes(*picture) : nullptr;
}
// Into his hand or onto his chest: bodies have a place for either.
static void Hang(GameObject& thing, const GameObject* footballer, const char* where, int place) {
  GameObject* holder = footballer ? footballer->FindBelow(where) : nullptr;
  thing.SetActive(holder);
  if (!holder) return;
  thing.SetParent(holder, engine::Keep::Local);
  for (auto* mesh : thing.AllBelow<engine::MeshView>()) mesh->SetTexture(MetalOf(place));
}

// ---- the side

static const Player* InSlot(int slot) {
  const auto side = TeamManager::GetInstance().mPlayerTeam;
  if (!side) return nullptr;
  return slot ? side->GetFieldPlayerData(slot - 1) : static_cast<const Player*>(side->GetGoalKeeperData());
}
static void SetFaceLookChampPlayer(AvatarController& avatar, const Player* footballer) {
  const auto row = footballer ? PcFootballerDataManager::GetPcFootBaller(footballer->FootballerID()) : MasterRow<PcFootballerData>();
  avatar.SetFaceLook(PlayerAvatar::AvatarDefine::FaceLookType::SMILE, row.get());
}
void ChampionshipPart::Place(int number, int slot, const Honours& honours) {
  AdvertisePlayerSetting& place = *ePlayers[number];
  const bool is_field_player = slot != 0;
  const Kit kit = Kit::OfClub(!is_field_player, honours.is_guild);
  place.e_PositionIndex = is_field_player ? slot - 1 : 0;
  place.SetPlayer(0, kit.uniform, is_field_player);
  if (auto* moves = place.Get<engine::Animator>(); moves && !place.e_AnimationName.empty()) moves->SetFile(place.e_AnimationName);
  if (auto* avatar = place.Shown() ? place.Shown()->Get<AvatarController>() : nullptr) {
    if (honours.is_guild) avatar->UpdateUniform(kit.uniform, kit.image);
    SetFaceLookChampPlayer(*avatar, InSlot(slot));
  }
  Hang(*eMedal[number], place.Shown(), "MedalPlace", honours.place);
}
void ChampionshipPart::InitChamp(Honours& honours) {
  const size_t count = std::min({ePlayers.size(), eMedal.size(), honours.slots.size()});
  for (size_t i = 0; i < count; ++i) Place(i, honours.slots[i], honours);
  StadiumManager::InstantiateStadium(honours.stadium_id);
  FogManager::GetInstance().SetFogFromStadiumID(honours.stadium_id);
  AmbientLightManager::GetInstance().SetAmbientLightFromStadiumID(honours.stadium_id);
}
void ChampionshipPart::OnFrame() { m_time += static_cast<float>(engine::Clock::delta); }

// ---- the trophy

void Championship_00_Scene::InitChamp(Honours& honours) {
  const bool has_won = honours.place == 1;
  if (!has_won) ePlayers[0]->e_AnimationName = ePlayers[1]->e_AnimationName;
  ChampionshipPart::InitChamp(honours);
  Hang(*eTrophy, has_won ? ePlayers[0]->Shown() : nullptr, "TrophyPlace", honours.place);
}

// ---- the board

void Championship_01_Scene::InitChamp(Honours& honours) {
  ChampionshipPart::InitChamp(honours);
  for (auto& confetti : eConfetti) confetti->SetActive(honours.place == 1);
  const UserData* club = GameStateManager::mUserData.mValue().get();
  eCupNameObj->Get<engine::Text>()->SetText(Say("MSG_CUP3D_T_06", honours.cup_name));
  eClubNameObj->Get<engine::Text>()->SetText(Say("MSG_CUP3D_T_05", club ? club->club_name : ""));
  GameCommonManager::SetEmblemItemImage(eEmblemObj.Get(), club ? club->emblem_item_id.value_or(0) : 0);
  eBoardObj->SetActive(false);
}
void Championship_01_Scene::OnFrame() {
  ChampionshipPart::OnFrame();
  if (m_time < eBoardInTime || eBoardObj->active_self()) return;
  eBoardObj->SetActive(true);
  eBoardAnim->Play("ChampionshipBoardIn");
}

}  // namespace game
