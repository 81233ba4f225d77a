#include "game/scenes/career/world/career_left_layout.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/sound.h"
#include "game/scenes/career/world/career_earth_manager.h"
#include "game/scenes/career/world/career_list_transition.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/guidance/simple_tutorial_manager.h"
#include "game/ui/widgets/remaining_time.h"

namespace game {

using enum CareerListTransition::TransitionType;

COMPONENT(CareerLeftLayout, engine::Component, eAreaName, eHelpButton, eDifficulty, eDifficultyImage, easier, harder,
          eSpecialAreaPanel, eSpecialAreaImage, eRemainingTimeUI, eAreaNameText, eDifficultyText,
          eSpecialAreaDescText, said, e_EarthImage, eRemainingTime, OnDifficultyArrawClick, OnClickDetailButton,
          OnClickDifficulty, OnHelpButtonClick)

static constexpr double TRANSITION_DURATION_TAB = 0.4;

void CareerLeftLayout::OnCreate() {
  eRemainingTime->SetType(RemainingTime::RemainingType::DETAIL_MINUTE, RemainingTime::WarningType::HOUR_1);
  CareerEarthManager::SetRawImage(*e_EarthImage);
  OnDisable();
}
void CareerLeftLayout::OnDisable() {
  tab_ = TabMode::INVALID;
  m_areaID = 0;
  CareerEarthManager::Hide(false);
  for (auto& part : {eAreaName, eDifficulty, eSpecialAreaPanel, eHelpButton}) part->SetActive(false);
  said->object().SetActive(false);
}

void CareerLeftLayout::SwitchTab(TabMode tab) {
  const TabMode before = std::exchange(tab_, tab);
  if (before == tab) return;
  setAreaName(0);
  eHelpButton->SetActive(tab == TabMode::SPECIALAREA);
  if (tab == TabMode::WORLDTOUR) CareerEarthManager::Show(before != TabMode::INVALID);
  else if (before != TabMode::INVALID) CareerEarthManager::Hide(true);
}

// ---- the area

void CareerLeftLayout::setAreaName(int area_id) {
  auto area = CareerAreasDataManager::Get(area_id);
  const int before = std::exchange(m_areaID, area ? area->id : 0);
  if (before == m_areaID) return;
  eAreaName->SetActive(area != nullptr);
  if (area) eAreaNameText->SetText(area->name);
  if (area && !before) CareerListTransition::StartTransition(*eAreaName, ENTER_FADE, TRANSITION_DURATION_TAB);
  if (tab_ == TabMode::WORLDTOUR) CareerEarthManager::LookAtAreaById(m_areaID);
  ShowSpecialArea(tab_ == TabMode::SPECIALAREA ? m_areaID : 0);
}
void CareerLeftLayout::ShowSpecialArea(int area_id) {
  auto area = CareerAreasDataManager::Get(area_id);
  const bool was_shown = eSpecialAreaPanel->active_self();
  if (!area && was_shown) CareerListTransition::StartTransition(*eSpecialAreaPanel, EXIT_FADE, TRANSITION_DURATION_TAB);
  if (!area) return;
  eSpecialAreaImage->SetActive(GameCommonManager::ChangeImage(eSpecialAreaImage.Get(), area->LoadPanel()));
  eSpecialAreaDescText->SetText(area->text);
  setReminingTime(area_id);
  CareerListTransition::StartTransition(*eSpecialAreaPanel, was_shown ? ENTER_FADE : ENTER_POPUP, TRANSITION_DURATION_TAB);
}
void CareerLeftLayout::setReminingTime(int area_id) {
  double left = 0;
  const bool ends = CareerDataManager::Instance().GetLeagueLimitTime(left, area_id);
  eRemainingTimeUI->SetActive(ends && eRemainingTime->IsDisplay(left));
  eRemainingTime->SetTimer(left, true);
}
static void TellOf(const std::string& name, const std::string& words) {
  Sound::PlayDecideSE();
  DialogManager::Instance().CallAppliDialogBase(Utility::StringFormat("{0}\n\n{1}", name, words), BaseDialog::ButtonType::Ok);
}
void CareerLeftLayout::OnClickDetailButton() {
  if (auto area = CareerAreasDataManager::Get(m_areaID)) TellOf(area->name, area->text);
}
void CareerLeftLayout::OnHelpButtonClick() { SimpleTutorialManager::Show(SimpleTutorialManager::Mode::SpecialArea); }

// ---- the difficulty

void CareerLeftLayout::setDifficultyImageAndText(int mode, bool is_to_switch) {
  auto row = CareerModesDataManager::Get(mode_ = mode);
  eDifficulty->SetActive(row != nullptr);
  for (auto& arrow : {easier, harder}) arrow->SetActive(is_to_switch);
  if (!row) return;
  eDifficultyText->SetText(row->name);
  GameCommonManager::ChangeImage(eDifficultyImage.Get(), row->LoadPanel());
}
void CareerLeftLayout::OnClickDifficulty() {
  if (auto row = CareerModesDataManager::Get(mode_)) TellOf(game::Say("MSG_DIFFICULTY_T_TITLE", row->name), row->text);
}
void CareerLeftLayout::Say(const std::string& words) {
  setDifficultyImageAndText(0, false);
  said->object().SetActive(!words.empty());
  said->SetText(words);
}

}  // namespace game
