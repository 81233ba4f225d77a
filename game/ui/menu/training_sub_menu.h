#pragma once
// The sheet of trainings: the daily one, and those abroad.
#include "game/ui/menu/footer_sub_menu.h"

namespace game {

class TrainingSubMenu : public FooterSubMenu {
 public:
  enum Tile { DAILY, ABROAD, TILES };
  void OnClickSubMenu(int panel);           // a SUBMENU_TRAINING_PANELS
  void UpdateLockInfo() override;
  void UpdateBadgeInfo() override;
  std::string e_DailyBadgeNormalKey, e_DailyBadgeBeginnerKey, e_DailyBadgeTodayKey, e_AbroadBadgeKey;
  std::vector<engine::Ref<engine::GameObject>> e_LockObject;   // by tile
  void Describe(engine::Fields& fields) override;

 protected:
  void showBadge() override;
  void showBadgeNoAnimation() override;
  void hideBadge() override;

 private:
  std::array<std::string, TILES> words_;   // keys of what the badges say; empty: there is none
};

}  // namespace game
