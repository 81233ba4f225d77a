#include "game/ui/menu/training_sub_menu.h"

#include <algorithm>

#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(TrainingSubMenu, FooterSubMenu, e_DailyBadgeNormalKey, e_DailyBadgeBeginnerKey, e_BadgeNormalIcon,
          e_BadgeBeginnerIcon, e_BadgeDailyIcon, OnClickSubMenu)

using Campaigns = CampaignSchedulesDataManager;

void TrainingSubMenu::OnClickSubMenu(int panel) {
  MenuCommon::Instance().OnButtonClickTraining(static_cast<MenuDefine::SUBMENU_TRAINING_PANELS>(panel));
}

// ---- the badge

static bool Runs(const std::vector<int>& types) {
  return std::ranges::any_of(types, [](int type) { return Campaigns::IsOpeningCampaign(type); });
}
void TrainingSubMenu::UpdateBadgeInfo() {
  std::string word, icon;
  if (Runs(Campaigns::GetDailyTrainingNormalCampaignTypeList())) word = Say(e_DailyBadgeNormalKey), icon = e_BadgeNormalIcon;
  if (GameStateManager::IsBeginnerCampaignTarget() && Runs(Campaigns::GetDailyTrainingBeginnerCampaignTypeList()))
    word = Say(e_DailyBadgeBeginnerKey), icon = e_BadgeBeginnerIcon;
  if (GameTime::IsOtherLoginDay(SaveDataManager::Data().m_DailyTrainingLastPlayed)) icon = e_BadgeDailyIcon;
  m_badges.at(0)->SetView(word, icon);
  is_badge_due_ = !icon.empty();
}
void TrainingSubMenu::showBadge() {
  if (is_badge_due_) m_badges.at(0)->Show();
}
void TrainingSubMenu::hideBadge() {
  for (auto& badge : m_badges) badge->object().SetActive(false);
}

}  // namespace game
