#include "game/ui/widgets/assistant_image.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/tables/assistant_tables.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/save/save_data.h"
#include "game/session/session_state.h"

namespace game {

COMPONENT(AssistantImage, engine::Component)

void AssistantImage::SetAssistantId(const UserData& club, int region_id) {
  const auto region = region_id ? RegionDataManager::Get(region_id) : nullptr;
  if (!region_id) m_currentAssistantId = club.assistant_item_id;
  else if (region) m_currentAssistantId = region->assistant_item_id;
}

int AssistantImage::OnDuty() {
  const SaveData& save = SaveDataManager::Data();
  const auto& club = SessionState::mUserData.mValue();
  const auto region = club ? nullptr : RegionDataManager::Get(save.region_id);
  if (!club) return region ? region->assistant_item_id : -1;
  const bool is_founded = !club->club_name.empty();   // before that, Mrs Penhale introduces herself
  const auto campaign = save.m_IsCampaignSecretary && is_founded
                            ? CampaignSchedulesDataManager::GetDataOpeningAssistant(club->division_id) : nullptr;
  return campaign ? campaign->target_value : club->assistant_item_id;
}
int AssistantImage::GetAssistantId() {
  const int assistant = OnDuty();
  if (assistant != -1 && AssistantDataManager::GetFromItemId(assistant)) m_currentAssistantId = assistant;
  return m_currentAssistantId;
}
void AssistantImage::SetImage() {
  auto* picture = Get<engine::RawImage>();
  const int assistant = OnDuty();
  if (!picture || assistant == -1 || (assistant == m_assistant_id && picture->texture)) return;
  m_assistant_id = assistant;
  picture->SetTexture(GetAssistantTexture(assistant));
}

std::shared_ptr<engine::Texture> AssistantImage::GetAssistantTexture(int item_id) {
  if (item_id == m_loadedAssistantId) return m_loadedAssistantTexture;
  const auto assistant = AssistantDataManager::GetFromItemId(item_id);
  if (!assistant) return nullptr;
  std::shared_ptr<engine::Texture> picture;
  if (const int bundle = assistant->assetbundle_no)
    picture = LoadPicture("bundles/assistant" + std::to_string(bundle) + "/" + assistant->image);
  if (!picture) picture = LoadPicture(std::string(RES_FOLDER) + assistant->image);
  m_loadedAssistantId = item_id;
  return m_loadedAssistantTexture = std::move(picture);
}

}  // namespace game
