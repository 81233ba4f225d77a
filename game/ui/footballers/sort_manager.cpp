#include "game/ui/footballers/sort_manager.h"

#include "engine/scene/templates.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/ui/footballers/choice_list.h"

namespace game::PlayerSort {

COMPONENT(SortManager, engine::Component, places, genres, roles, keeper, filter_tab, filters, keys, eFilterBtnLabel,
          eSortBtnLabel, OnPlace, OnKeeper, OnClickAllSelect, OnClickSelectReset, OnClickGenre, OnClickRoleButton,
          OnClickReset, OnClickSorting, OnClickClose)

// ---- its life

SortManager& SortManager::Open(const SettingData& setting, SettingDataCallback callback) {
  CloseOpen();
  auto& panel = *engine::Create<SortManager>("Footballers/SortManager");
  open_ = &panel;
  panel.Init(setting, std::move(callback));
  return panel;
}
bool SortManager::CloseOpen() {
  if (!open_) return false;
  open_->OnClickClose();
  return true;
}
void SortManager::LieOver(const engine::GameObject& list) { Get<engine::Canvas>()->LieOver(list); }
void SortManager::Init(const SettingData& setting, SettingDataCallback callback) {
  m_data = setting;
  m_settingCallback = std::move(callback);
  filters->on_choose = {this, [this](int index) { ChooseFilter(index); }};
  keys->on_choose = {this, [this](int index) { ChooseKey(index); }};
  BackButtonManager::Instance().AddList(&object(), false);
  Sound::PlayDecideSE();
  Show();
}
void SortManager::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickClose(); });
}
void SortManager::Close(bool is_confirmed) {
  if (open_.Get() != this) return;   // it goes also when nobody waits for it any more
  is_confirmed ? Sound::PlayDecideSE() : Sound::PlayCancelSE();
  BackButtonManager::Instance().DeleteList(&object());
  open_ = nullptr;
  object().Destroy();
  if (auto callback = std::exchange(m_settingCallback, nullptr)) callback(is_confirmed ? &m_data : nullptr);
}
void SortManager::OnClickSorting() { Close(true); }
void SortManager::OnClickReset() {
  Sound::PlayDecideSE();
  m_data.ResetAll();
  filter_tab->Set(true);
  Show();
}

// ---- what it shows

void SortManager::Show() {
  ShowPlaces();
  ShowFilters(std::max(m_data.DisplayFilter(), 0));
  is_showing_ = true;
  genres.at(m_dispGenre)->Set(true);
  roles.at(static_cast<int>(m_data.mRole))->Set(true);
  is_showing_ = false;
  std::vector<Choice> all;
  for (auto key : Define::SortLabel) all.push_back({.text = Say(key)});
  keys->Show(std::move(all), static_cast<int>(m_data.mType));
}
void SortManager::ShowPlaces() {
  is_showing_ = true;
  for (size_t i = 0; i < places.size(); ++i) places[i]->Set(m_data.m_Position[i] > 0);
  keeper->Set(m_data.mKeeper);
  is_showing_ = false;
}

static Choice ChoiceOf(const Filter::FilterElement& filter, std::string_view format) {
  Choice choice{.text = format.empty() ? filter.Label : Say(format, filter.Label)};
  if (filter.Type == Define::UniqueFilter::Rare) choice.rarity = filter.ID;
  if (filter.Type == Define::UniqueFilter::Country) choice.nationality = filter.ID;
  return choice;
}
void SortManager::ShowFilters(int genre) {
  m_dispGenre = genre;
  offered_ = Filter::getLiveFilters(genre);
  const auto choice = Filter::Find(m_data);
  std::vector<Choice> all{{.text = Say(Define::UniqueNoTargetLabel[genre]), .is_all = true}};
  int chosen = !choice ? 0 : -1;   // perhaps in another kind
  for (auto& filter : offered_) {
    if (choice && filter.Type == choice->Type && filter.ID == choice->ID) chosen = all.size();
    all.push_back(ChoiceOf(filter, Define::UniqueLabelFormat[genre]));
  }
  filters->Show(std::move(all), chosen);
  ShowLabels();
}
void SortManager::ShowLabels() {
  const auto choice = Filter::Find(m_data);
  const auto kind = choice ? Say(Define::UniqueTypeLabel[m_data.DisplayFilter()]) : "";
  eFilterBtnLabel->SetText(choice ? Say("MSG_SORTWINDOW_T_SORT_SETTING_01_NUM", kind, choice->Label)
                                  : Say("MSG_SORTWINDOW_T_NO_FILTER"));
  const bool falls = m_data.mRole == Define::SortRole::Down;
  const auto way = Say(falls ? "MSG_SORTWINDOW_B_SORT_CONTENTS_25" : "MSG_SORTWINDOW_B_SORT_CONTENTS_24");
  const auto key = Say(Define::SortLabel[static_cast<int>(m_data.mType)]);
  eSortBtnLabel->SetText(Say("MSG_SORTWINDOW_T_SORT_SETTING_02_NUM", key, way));
}

// ---- what the player changes

void SortManager::OnPlace(int place) {
  if (is_showing_) return;
  m_data.m_Position.at(place) = places.at(place)->on;
  m_data.mDefault = false;
}
void SortManager::OnKeeper(bool on) {
  if (is_showing_) return;
  m_data.mKeeper = on;
  m_data.mDefault = false;
}
void SortManager::SetPlaces(bool on) {
  Sound::PlayDecideSE();
  m_data.PositionAllSet(on);
  m_data.mDefault = false;
  ShowPlaces();
}
void SortManager::OnClickAllSelect() { SetPlaces(true); }
void SortManager::OnClickSelectReset() { SetPlaces(false); }

void SortManager::OnClickGenre(int genre) {
  if (!is_showing_ && genres.at(genre)->on && genre != m_dispGenre) ShowFilters(genre);
}
void SortManager::ChooseFilter(int index) {
  m_data.ResetUniqueFilter();
  if (index > 0) m_data.mUniqueFilter = offered_[index - 1].Type, m_data.mFilterType = offered_[index - 1].ID;
  m_data.mDefault = false;
  ShowLabels();
}
void SortManager::OnClickRoleButton(int role) {
  if (is_showing_ || !roles.at(role)->on) return;
  m_data.mRole = static_cast<Define::SortRole>(role);
  m_data.mDefault = false;
  ShowLabels();
}
void SortManager::ChooseKey(int index) {
  m_data.mType = static_cast<Define::SortType>(index);
  m_data.mDefault = false;
  ShowLabels();
}

}  // namespace game::PlayerSort
