#include "game/scenes/match/match_tutorial.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "game/app/game_common_manager.h"
#include "game/net/tutorial_event_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/guidance/tutorial_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/button_panel.h"

namespace game {

COMPONENT(MatchTutorial, engine::Component, m_MatchTutorialDatas, e_skipMatchTutorialData, m_ResultTutorialDatas)

using Flag = TutorialData::Define::EventFlag;

void MatchTutorial::Initialize(bool is_result) {
  run_.Stop();
  const int status = GameStateManager::TutorialStatus();
  if (is_result) {
    if (status <= EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_MATCH_END)) run_ = Lead(m_ResultTutorialDatas);
  } else if (status < EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_SAVE_USER_TEAM)) {
    run_ = Lead(m_MatchTutorialDatas);
  } else if (status < EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_MATCH_END)) {
    run_ = Lead(e_skipMatchTutorialData);
  }
}

// They shine over the dark behind her, too.
static void FrameMatchPoints(bool on) {
  engine::GameObject& frame = *MenuCommon::Instance().e_HeaderTutorial.at(int(MenuDefine::HeaderTutorialParts::FOCUS_GAME_COST));
  frame.SetActive(on);
  auto& points = *frame.parent()->Get<engine::Canvas>();
  if (on) points.LieOver(DialogManager::Instance().GetCanvas(DialogCanvas::Secretary));
  else points.SetOrder(0);
}
engine::Step<> MatchTutorial::Lead(std::vector<MatchTutorialStep> steps) {
  MenuCommon::Instance().SetBackButtonEnable(false, false);
  for (MatchTutorialStep& step : steps) {
    FrameMatchPoints(step.HeaderCost);
    if (!step.Messages.empty()) AssistantSays(AssistantName(), GameCommonManager::SecretaryMessageConcat(step.Messages), {});
    co_await Closed(DialogCallType::Secretary);
    FrameMatchPoints(false);
    if (!GameStateManager::mUserData.mValue()) co_return;   // an error leads to the title
    if (!step.HandlingButton) continue;
    TutorialManager::GetInstance().SetMask(step.HandlingButton->object());
    const auto is_done = std::make_shared<bool>();
    step.HandlingButton->click.Add(this, [is_done] { *is_done = true; });
    co_await engine::Until([is_done] { return *is_done; });
    TutorialManager::GetInstance().EndMask();
  }
  MenuCommon::Instance().SetBackButtonEnable(true, false);
}

}  // namespace game
