#pragma once
// Where the player says how a list of footballers is filtered and sorted. It changes a copy of the list's setting.
//
//   PlayerSort::SortManager::Open(setting_, {this, [this](const PlayerSort::SettingData* changed) {
//     if (changed) Sort(*changed);   // none: closed without changes
//   }});
//
// While it is open, the header's way back closes it: screens ask `if (SortManager::CloseOpen()) return;` first.
#include "engine/core/component.h"
#include "game/save/settings_of_screens.h"
#include "game/ui/footballers/filter.h"

namespace engine { class Text; class Toggle; }

namespace game {

class ChoiceList;

namespace PlayerSort {

class SortManager : public engine::Component {
 public:
  using SettingDataCallback = engine::Callback<void(const SettingData* changed)>;   // called once
  static SortManager& Open(const SettingData& setting, SettingDataCallback callback);
  static bool CloseOpen();             // false: none is open
  void LieOver(const engine::GameObject& list);   // for lists in a window, which has a title of its own

  void OnPlace(int place);             // toggles of the pitch
  void OnKeeper(bool on);
  void OnClickAllSelect();
  void OnClickSelectReset();
  void OnClickGenre(int genre);        // a kind of choices; the setting stays
  void OnClickRoleButton(int role);
  void OnClickReset();
  void OnClickSorting();               // OK
  void OnClickClose() { Close(false); }

  std::vector<engine::Ref<engine::Toggle>> places, genres, roles;
  engine::Ref<engine::Toggle> keeper, filter_tab;
  engine::Ref<ChoiceList> filters, keys;
  engine::Ref<engine::Text> eFilterBtnLabel, eSortBtnLabel;   // what is chosen there
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void Init(const SettingData& setting, SettingDataCallback callback);
  void Show();                         // all of the setting
  void ShowPlaces();
  void ShowFilters(int genre);
  void ShowLabels();
  void ChooseFilter(int index);
  void ChooseKey(int index);
  void SetPlaces(bool on);
  void Close(bool is_confirmed);

  static inline engine::Ref<SortManager> open_;
  SettingData m_data;
  SettingDataCallback m_settingCallback;
  Filter::FilterList offered_;         // of the kind that is shown; the list has "all" before them
  int m_dispGenre = 0;
  bool is_showing_ = false;            // toggles follow the setting, not the other way round
};

}  // namespace PlayerSort
}  // namespace game
