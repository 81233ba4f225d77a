#include "game/ui/menu/training_sub_menu.h"

#include <algorithm>

#include "game/app/session/game_state_manager.h"
#include "game/app/session/tilk_utility.h"
#include "game/data/constants.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/save_data.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(TrainingSubMenu, FooterSubMenu, e_DailyBadgeNormalKey, e_DailyBadgeBeginnerKey, e_DailyBadgeTodayKey,
          e_AbroadBadgeKey, e_LockObject, OnClickSubMenu)

using Campaigns = CampaignSchedulesDataManager;

void TrainingSubMenu::OnClickSubMenu(int panel) {
  MenuCommon::Instance().OnButtonClickTraining(static_cast<MenuDefine::SUBMENU_TRAINING_PANELS>(panel));
}
void TrainingSubMenu::UpdateLockInfo() {
  FooterSubMenu::UpdateLockInfo();
  e_LockObject.at(DAILY)->SetActive(false);
  e_LockObject.at(ABROAD)->SetActive(TilkUtility::IsLockedAbroad());
}

// ---- badges

static bool Runs(const std::vector<int>& types) {
  return std::ranges::any_of(types, [](int type) { return Campaigns::IsOpeningCampaign(type); });
}
static bool RunsAbroad() {
  const auto type = [](const char* name) { return GameConstantDataManager::Get(name)->intValue; };
  return Campaigns::IsOpeningCampaign(type("CAMPAIGN_TYPE_ABROAD_TIME_REDUCTION"), type("CAMPAIGN_TYPE_CAREER_CLUB_MONEY"));
}
void TrainingSubMenu::UpdateBadgeInfo() {
  const bool is_for_beginners = GameStateManager::IsBeginnerCampaignTarget() && Runs(Campaigns::GetDailyTrainingBeginnerCampaignTypeList());
  words_ = {};
  if (GameTime::IsOtherLoginDay(SaveDataManager::Data().m_DailyTrainingLastPlayed)) words_[DAILY] = e_DailyBadgeTodayKey;
  if (Runs(Campaigns::GetDailyTrainingNormalCampaignTypeList())) words_[DAILY] = e_DailyBadgeNormalKey;
  if (is_for_beginners) words_[DAILY] = e_DailyBadgeBeginnerKey;
  if (RunsAbroad()) words_[ABROAD] = e_AbroadBadgeKey;
}
// Light runs over those that can be followed.
void TrainingSubMenu::showBadge() {
  for (int i = 0; i < TILES; ++i)
    if (!words_[i].empty() && !e_LockObject[i]->active_self()) m_badges[i]->Show(TextDataManager::Change(words_[i]));
}
void TrainingSubMenu::showBadgeNoAnimation() {
  for (int i = 0; i < TILES; ++i) {
    if (words_[i].empty() || !e_LockObject[i]->active_self()) continue;
    m_badges[i]->SetText(TextDataManager::Change(words_[i]));
    m_badges[i]->object().SetActive(true);
  }
}
void TrainingSubMenu::hideBadge() {
  for (auto& badge : m_badges) badge->object().SetActive(false);
}

}  // namespace game
