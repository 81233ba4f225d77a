#pragma once
// The sheet of trainings: the daily one. A word tells of a campaign, and a sign that nobody has trained yet today.
#include "game/ui/menu/footer_sub_menu.h"

namespace game {

class TrainingSubMenu : public FooterSubMenu {
 public:
  void OnClickSubMenu(int panel);           // a SUBMENU_TRAINING_PANELS
  void UpdateBadgeInfo() override;
  std::string e_DailyBadgeNormalKey, e_DailyBadgeBeginnerKey;
  std::string e_BadgeNormalIcon, e_BadgeBeginnerIcon, e_BadgeDailyIcon;
  void Describe(engine::Fields& fields) override;

 protected:
  void showBadge() override;
  void hideBadge() override;

 private:
  bool is_badge_due_ = false;
};

}  // namespace game
