#include "game/ui/dialogs/choice_nickname_window.h"

#include "engine/core/component.h"
#include "game/data/tables/small_tables.h"
#include "game/ui/widgets/nickname_panel.h"

namespace game {

COMPONENT(ChoiceNickNamePanel, ChoicePanel, e_NickNamePanel)
COMPONENT(ChoiceNickNameWindow, ChoiceWindow)

void ChoiceNickNamePanel::SetNickName(const MasterRow<NickNameData>& title) {
  if (title) e_NickNamePanel->Init(title);
}
void ChoiceNickNameWindow::Add(int nickname) {
  auto title = NickNameDataManager::Get(nickname);
  ChoiceWindow::Add(title ? title->text : "");
  entries_.back()->Get<ChoiceNickNamePanel>()->SetNickName(title);
}

}  // namespace game
