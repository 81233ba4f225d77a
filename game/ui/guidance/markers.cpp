#include "game/ui/guidance/markers.h"

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/selectable.h"
#include "game/features.h"
#include "game/net/tutorial_event_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/guidance/assistant_words.h"

namespace game {

COMPONENT(TutorialMoveFront, engine::Component)
COMPONENT(PveSelectTutorial, engine::Component, pointer, m_pvpButton, m_pvp1DayButton, m_scroller)

void TutorialMoveFront::OnStart() {
  home_ = object().parent();
  if (auto* front = ask::menu.front()) object().SetParent(front);
  object().SetScale({1, 1, 1});
}
void TutorialMoveFront::OnFrame() {
  if (!home_ || !home_->active()) object().SetActive(false);
}

using Flag = TutorialData::Define::EventFlag;


void PveSelectTutorial::Setup() {
  pointer->SetActive(false);
  if (HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_END)) return;
  m_pvpButton->interactable = m_pvp1DayButton->interactable = false;
  m_scroller->Enable(false);
  ask::menu.take_touches(false);
}
void PveSelectTutorial::ShowDialog() {
  if (HasReached(Flag::V260_TUTORIAL_STATUS_MATCH_END)) return;
  if (HasReached(Flag::V260_TUTORIAL_STATUS_SAVE_USER_TEAM)) return pointer->SetActive(true);
  AssistantSays("MSG_TUTORIAL_S_RESTART02", {this, [this] { pointer->SetActive(true); }});
}

}  // namespace game
