#include "game/ui/dialogs/hidden_behind_dialogs.h"

#include "engine/ui/canvas.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(HiddenBehindDialogs, engine::Component)

void HiddenBehindDialogs::OnFrame() {
  constexpr float kFades = 0.18f;
  auto* group = Get<engine::Group>();
  if (!group) return;
  bool is_hidden = DialogManager::IsExistInstance() && DialogManager::Instance().IsExistDialogAll();
  float step = engine::Clock::unscaled_delta / kFades;
  group->SetAlpha(std::clamp(group->alpha + (is_hidden ? -step : step), 0.f, 1.f));
}

}  // namespace game
