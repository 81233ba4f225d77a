#include "game/ui/guild/union_trophy_info_window.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/models/guild_tables.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(UnionTrophyInfoWindow, Dialog, eInfoText, eDateText, eDateBaseObj, picture, OnButtonClickOk)

void UnionTrophyInfoWindow::Open(const GuildAchievementData& trophy, const std::string& date) {
  static constexpr const char* kCups[]{"item_cup_bronze", "item_cup_silver", "item_cup_gold"};
  const int step = std::clamp(GuildAchievementDataManager::GetTrophyID(trophy.id), 0, 2);
  DialogManager::Instance().Open<UnionTrophyInfoWindow>(
      DialogCallType::UnionTrophyInfoWindow, DialogCanvas::SkillDialog, "Guild/Trophy", {},
      [&](UnionTrophyInfoWindow& window) {
        window.SetData(trophy.name, date);
        GameCommonManager::ChangeImage(window.picture.Get(), kCups[step]);
      });
}
void UnionTrophyInfoWindow::SetData(const std::string& info, const std::string& date) {
  eInfoText->SetText(info);
  eDateText->SetText(date);
  eDateBaseObj->SetActive(!date.empty());
}
void UnionTrophyInfoWindow::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickOk(); });
}
void UnionTrophyInfoWindow::OnButtonClickOk() {
  Sound::PlayDecideSE();
  Finish(0);
}

}  // namespace game
