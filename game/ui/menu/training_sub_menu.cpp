#include "game/ui/menu/training_sub_menu.h"

#include <algorithm>

#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(TrainingSubMenu, FooterSubMenu, e_DailyBadgeNormalKey, e_DailyBadgeBeginnerKey, e_DailyBadgeTodayKey,
          OnClickSubMenu)

using Campaigns = CampaignSchedulesDataManager;

void TrainingSubMenu::OnClickSubMenu(int panel) {
  MenuCommon::Instance().OnButtonClickTraining(static_cast<MenuDefine::SUBMENU_TRAINING_PANELS>(panel));
}

// ---- the badge

static bool Runs(const std::vector<int>& types) {
  return std::ranges::any_of(types, [](int type) { return Campaigns::IsOpeningCampaign(type); });
}
void TrainingSubMenu::UpdateBadgeInfo() {
  const bool is_for_beginners = GameStateManager::IsBeginnerCampaignTarget() && Runs(Campaigns::GetDailyTrainingBeginnerCampaignTypeList());
  word_ = is_for_beginners                                                                 ? e_DailyBadgeBeginnerKey
          : Runs(Campaigns::GetDailyTrainingNormalCampaignTypeList())                      ? e_DailyBadgeNormalKey
          : GameTime::IsOtherLoginDay(SaveDataManager::Data().m_DailyTrainingLastPlayed) ? e_DailyBadgeTodayKey
                                                                                           : "";
}
void TrainingSubMenu::showBadge() {
  if (!word_.empty()) m_badges.at(0)->Show(Say(word_));
}
void TrainingSubMenu::hideBadge() {
  for (auto& badge : m_badges) badge->object().SetActive(false);
}

}  // namespace game
