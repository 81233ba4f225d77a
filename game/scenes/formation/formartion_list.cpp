#include "game/scenes/formation/formartion_list.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/field_effect_tables.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/session/team_manager.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"
#include "game/ui/widgets/slide_toggle.h"

namespace game {

COMPONENT(FormationToastUiPresenter, engine::Component, e_moveValue, e_direction, e_moveTime)
COMPONENT(FormartionList, engine::Component, eScrollViewControl, item, eFormationText, eFormationExplainBtnText,
          e_formationLabel, e_context, eExplainToggle, e_explainWindow, OnClickClose, OnExplainToggle)
COMPONENT(FormartionListItem, engine::Component, list, picture, chosen, e_BoostIndicator, m_text, e_BoostGainText,
          OnClick)

void FormationToastUiPresenter::Slide(const engine::Vec3& to, bool animated) {
  slide_.Stop();
  if (animated) slide_ = engine::MoveTo(object(), to, {.seconds = e_moveTime});
  else object().SetPosition(to);
}

// ---- an item

void FormartionListItem::Setup(const Team& team, int formation_index) {
  auto* formation = team.rules().formations.Find(formation_index + 1);
  m_formationIndex = formation_index;
  m_text->SetText(formation ? formation->name : "");
  if (formation) GameCommonManager::ChangeImage(picture.Get(), formation->LoadIcon());
  const int pitch = TeamManager::GetInstance().GetFieldEffectGroupId();
  const int boost = FieldEffectsDataManager::GetFieldEffectSizeForFormation(pitch, formation_index + 1);
  e_BoostGainText->SetText(Say("MSG_COMMON_T_BOOST_GAIN_FORMAT", boost));
  e_BoostIndicator->SetActive(boost > 0);
  Choose(formation_index == team.SelectedFormationIndex());
}
void FormartionListItem::OnClick() { list->OnClickItem(m_formationIndex); }

// ---- the window

void FormartionList::Open(const Team& team) {
  object().SetActive(true);
  const bool explains = SaveDataManager::Data().m_DispFormationExplain;
  is_opening_ = true;
  eExplainToggle->Setup(explains);
  is_opening_ = false;
  ShowNotes(explains, false);
  UpdateFormartionList(team);
}
void FormartionList::OnClickClose() {
  Sound::PlayCancelSE();
  QuitFormationList();
}
void FormartionList::QuitFormationList() {
  if (!IsOpen()) return;
  object().SetActive(false);
  on_close();
}

static std::vector<int> InOrder(const Team& team) {
  std::vector<int> ids = team.mFormationList;
  const auto order = [&](int id) {
    auto* formation = team.rules().formations.Find(id);
    return formation ? formation->seq : 0;
  };
  std::erase_if(ids, [&](int id) { return !team.rules().formations.Find(id); });
  std::ranges::stable_sort(ids, {}, order);
  return ids;
}
void FormartionList::UpdateFormartionList(const Team& team) {
  eScrollViewControl->ClearList();
  items_.clear();
  int chosen = 0;
  for (int id : InOrder(team)) {
    auto& made = eScrollViewControl->AddObjectFromTemplate(*item);
    made.Setup(team, id - 1);
    if (id == team.mFormationID) chosen = items_.size();
    items_.push_back(&made);
  }
  constexpr int kColumns = 4;
  eScrollViewControl->SetInitPosition(chosen / kColumns);
  ShowChoice(team);
}
void FormartionList::ShowChoice(const Team& team) {
  auto* formation = team.rules().formations.Find(team.mFormationID);
  const std::string name = formation ? formation->name : "", number = std::to_string(team.mFormationID);
  eFormationText->SetText(Say("MSG_FORMATION_T_SET_FORMATION", name));
  e_formationLabel->SetText(Say("MSG_FORMATION_B_SET_FORMATION_INFO", name));
  e_context->SetText(Say("MSG_FORMATION_T_INFOMATION_" + std::string(number.size() < 2, '0') + number));
  for (auto& one : items_) if (one) one->Choose(one->FormationIndex() == team.SelectedFormationIndex());
}

void FormartionList::OnClickItem(int index) {
  if (index == TeamManager::GetInstance().mPlayerTeam->SelectedFormationIndex()) return;
  Sound::PlayDecideSE();
  on_choose(index);
}
void FormartionList::ShowNotes(bool on, bool animated) {
  on ? e_explainWindow->ShowUi(animated) : e_explainWindow->HideUi(animated);
  const char* words = on ? "MSG_FORMATION_B_FORMATION_INFO_01" : "MSG_FORMATION_B_FORMATION_INFO_02";
  eFormationExplainBtnText->SetText(Say(words));
}
void FormartionList::OnExplainToggle() {
  if (is_opening_) return;
  const bool explains = eExplainToggle->IsOn();
  Sound::PlayDecideSE();
  ShowNotes(explains, true);
  SaveDataManager::Data().m_DispFormationExplain = explains;
  SaveDataManager::Save();
}

}  // namespace game
