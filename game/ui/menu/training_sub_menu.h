#pragma once
// The sheet of trainings: the daily one, and a word when there is a reason to go today.
#include "game/ui/menu/footer_sub_menu.h"

namespace game {

class TrainingSubMenu : public FooterSubMenu {
 public:
  void OnClickSubMenu(int panel);           // a SUBMENU_TRAINING_PANELS
  void UpdateBadgeInfo() override;
  std::string e_DailyBadgeNormalKey, e_DailyBadgeBeginnerKey, e_DailyBadgeTodayKey;
  void Describe(engine::Fields& fields) override;

 protected:
  void showBadge() override;
  void hideBadge() override;

 private:
  std::string word_;                        // the key of what the badge says; empty: there is none
};

}  // namespace game
