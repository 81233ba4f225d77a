#include "game/ui/profile/position_advice.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/data/tables/assistant_tables.h"
#include "game/features.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/team/field_player.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(PositionAdvice, engine::Component, who, words, OnClickAdvice)

static constexpr int kPages = 2;

int PositionAdvice::PlaceFor(const Player& player) {
  auto* field = dynamic_cast<const FieldPlayer*>(&player);
  if (!field) return kKeeper;
  auto best = std::ranges::max_element(field->mAptitude);   // the first of equal ones
  return *best > 0 ? int(best - field->mAptitude.begin()) : -1;
}
static std::string Page(int place, int page) {
  static constexpr const char* kPlaces[] = {"CB",  "LB",  "RB",  "DMF", "CMF", "LWB", "RWB", "LM", "RM", "LAM",
                                            "RAM", "CAM", "SS",  "FW",  "LW",  "RW",  "CF",  "ST", "GK"};
  const std::string key = std::string("MSG_PLAYERSTATUS_S_ADVICE_") + kPlaces[place] + (page ? "_2" : "");
  return GameStateManager::GetAssistantMessage(key);
}

void PositionAdvice::Init(std::shared_ptr<const Player> player) {
  m_player = std::move(player);
  place_ = m_player ? PlaceFor(*m_player) : -1;
  auto assistant = AssistantDataManager::GetFromItemId(ask::assistant.chosen());
  if (!assistant) assistant = AssistantDataManager::AllDataToArray().at(0);
  if (who) who->SetText(assistant->name);
  if (words) words->SetText(place_ < 0 ? "" : Page(place_, 0));
}
void PositionAdvice::OnClickAdvice() {
  Sound::PlayDecideSE();
  m_onClickAdviceCallback();
  if (place_ >= 0) ShowPage(0);
}
void PositionAdvice::ShowPage(int page) {
  if (page < kPages)
    DialogManager::Instance().CallSecretaryDialog(Say("MSG_TOP_S_ADVICE"), Page(place_, page),
        {this, [this, page] { ShowPage(page + 1); }}, false, page + 1 < kPages);
  else if (m_allocateCallback) m_allocateCallback();
}

}  // namespace game
