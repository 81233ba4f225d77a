#include "game/scenes/training/free_kick/cast.h"

#include "game/data/constants.h"
#include "game/data/tables/campaign_tables.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/training_guests.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/session/game_state_manager.h"
#include "game/session/training_choice.h"
#include "game/stage/avatar_slot.h"
#include "game/team/game_random.h"

namespace game::FreeKick {

using PlayerAvatar::AvatarController;
using PlayerAvatar::AvatarInfomation;
using Footballer = std::shared_ptr<OwnedFootballerData>;

static Footballer Chosen() {
  auto& footballers = GameStateManager::mOwnedFootballerData.mValue();
  const auto found = footballers.find(TrainingChoice::sSelectPlayerInfo);
  return found == footballers.end() ? nullptr : found->second;
}
int Cast::FootOfKicker() {
  const auto chosen = Chosen();
  return chosen && chosen->commonData ? chosen->commonData->preferred_foot : 1;
}

// ---- a campaign's guests

static std::shared_ptr<DailyTrainingAdvertisesData> guests;   // of this game, in the order in which they play
static void DrawGuests() {
  const auto campaign = CampaignSchedulesDataManager::GetSchduleData(GameConstantDataManager::Get("CAMPAIGN_TYPE_DAILY_TIE_UP_HURDLE")->intValue);
  if (campaign) DailyTrainingAdvertisesDataManager::LoadIfEmpty();
  guests = campaign ? DailyTrainingAdvertisesDataManager::GetGameSettingData(campaign->target_value) : nullptr;
}
static AvatarController* MakeGuest(engine::GameObject& place, int number, bool is_keeper = false) {   // from 0; or none
  const int index = guests ? guests->GetFootBallerDataIndex(is_keeper, number) : -1;
  if (index < 0) return nullptr;
  UniformAvatarInfomation worn;
  worn.SetItem(guests->pc_footballers[index]);
  auto& slot = place.Add<AdvertisePlayerSetting>();
  slot.SetPlayer(guests->pc_footballers[index].pc_footballer_id, worn, !is_keeper, number + 1);
  return slot.Shown() ? slot.Shown()->Get<AvatarController>() : nullptr;
}

// ---- field players

static AvatarController& Make(const Footballer& footballer, int number, engine::GameObject& place) {
  AvatarInfomation looks;
  if (footballer && footballer->commonData) looks = AvatarInfomation::Of(*footballer->commonData, number);
  else looks.SetInfomationDummy();
  return AvatarController::Create(looks, &place, AvatarController::Build::Now);
}
Cast::Avatar& Cast::MakeKicker(engine::GameObject& place, GameRandom& random) {
  DrawGuests();
  if (auto* guest = MakeGuest(place, 0)) return *guest;
  constexpr int kFirst = 2, kLast = 11;
  if (TrainingChoice::sPreviousPlayerInfo != TrainingChoice::sSelectPlayerInfo) TrainingChoice::sPreviousNumber = random.RandomInt(kFirst, kLast + 1);
  return Make(Chosen(), TrainingChoice::sPreviousNumber, place);
}
Cast::Avatar& Cast::MakeHelper(engine::GameObject& place, GameRandom& random) {
  if (auto* guest = MakeGuest(place, 1)) return *guest;
  std::vector<Footballer> others;
  for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue())
    if (key != TrainingChoice::sSelectPlayerInfo && footballer->commonData && footballer->commonData->position_id != FootballerPositionType::GK)
      others.push_back(footballer);
  const int number = TrainingChoice::sPreviousNumber == 7 ? 8 : 7;
  return Make(others.empty() ? nullptr : others[random.RandomInt(0, others.size())], number, place);
}

// ---- keepers

Cast::Avatar& Cast::MakeKeeper(engine::GameObject& place, GameRandom& random) {
  auto* guest = MakeGuest(place, 0, true);
  return guest ? *guest : *MakeKeepers(place, 1, random).front();
}
std::vector<Cast::Avatar*> Cast::MakeKeepers(engine::GameObject& place, size_t count, GameRandom& random) {
  std::vector<Footballer> own;
  for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue())
    if (footballer->commonData && footballer->commonData->position_id == FootballerPositionType::GK) own.push_back(footballer);
  if (own.size() > 1) std::erase(own, Chosen());   // nobody shoots at himself
  std::vector<Avatar*> keepers;
  while (keepers.size() < count) {
    const size_t drawn = own.empty() ? 0 : random.RandomInt(0, own.size());
    keepers.push_back(&Make(own.empty() ? nullptr : own[drawn], 1, place));
    if (own.size() > count - keepers.size()) own.erase(own.begin() + drawn);
  }
  return keepers;
}

}  // namespace game::FreeKick
