#include "game/ui/widgets/top_body_button.h"

#include "engine/core/component.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "game/app/session/tilk_utility.h"
#include "game/features.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

using engine::Graphic;
using engine::Ref;

COMPONENT(TopBodyButton, engine::Component, e_ShowTween, e_CommunityBadge, e_EventImages, e_EventLock, arena_images,
          arena_lock, career_button, career_taphere, e_DefaultColor, e_DisableColor, e_RightButtons, OnButtonClickNews,
          OnButtonClickNotices, OnButtonClickInfo, OnButtonClickCarrer, OnButtonClickEvent, OnButtonClickArena)

void TopBodyButton::Show() {
  UpdateLockStatus();
  for (auto& animator : e_ShowTween) if (animator) animator->Play("Show");
}
bool TopBodyButton::IsAnimationRunning() const {
  auto runs = [](const Ref<engine::Animator>& animator) {
    return animator && animator->IsIn("Show") && !animator->finished();
  };
  return std::ranges::any_of(e_ShowTween, runs) || engine::HasTweens(object(), engine::Reach::Subtree);
}

void TopBodyButton::UpdateLockStatus() {
  auto show = [this](const std::vector<Ref<Graphic>>& graphics, const Ref<engine::GameObject>& mark, bool locked) {
    for (auto& graphic : graphics) if (graphic) graphic->SetColor(locked ? e_DisableColor : e_DefaultColor);
    if (mark) mark->SetActive(locked);
  };
  show(e_EventImages, e_EventLock, TilkUtility::IsLockedEventArea());
  if (!arena_images.empty() && arena_lock) show(arena_images, arena_lock, TilkUtility::IsLockedArena());
}
void TopBodyButton::SetActiveCommunityBadge(bool on) {
  if (e_CommunityBadge) e_CommunityBadge->SetActive(on);
}

void TopBodyButton::TutorialButtonEnable() {
  for (auto& button : e_RightButtons) if (button) button->Enable(false);
  if (career_button) career_button->Enable(true);
  if (career_taphere) career_taphere->SetActive(true);
}
void TopBodyButton::TutorialButtonDisable() {
  if (career_taphere) career_taphere->SetActive(false);
  for (auto& button : e_RightButtons) if (button) button->Enable(true);
}

void TopBodyButton::OnButtonClickNews() { ask::news.open(); }
void TopBodyButton::OnButtonClickNotices() { ask::news.open_notices(); }
void TopBodyButton::OnButtonClickInfo() { ask::news.open_information(); }
void TopBodyButton::OnButtonClickCarrer() {
  ask::career.begin_in(ask::CareerArea::NORMAL);
  ask::menu.press_career();
}
void TopBodyButton::OnButtonClickEvent() {
  if (!TilkUtility::IsLockedEventArea()) return ask::career.begin_in(ask::CareerArea::EVENT);
  DialogManager::Instance().CallAppliDialogBase(ask::career.how_to_unlock_event_area(), BaseDialog::ButtonType::Ok);
}

}  // namespace game
