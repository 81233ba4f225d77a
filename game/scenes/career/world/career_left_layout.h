#pragma once
// Beside career's lists: on the world tour the globe with the chosen area and the difficulty, for special areas a picture,
// what it is about and how long it stays.
#include "engine/core/callback.h"
#include "game/scenes/career/world/career_list_switcher.h"

namespace engine { class Group; class RawImage; class Text; }

namespace game {

class RemainingTime;

class CareerLeftLayout : public engine::Component {
 public:
  void SwitchTab(CareerListSwitcher::TabMode tab);
  void setAreaName(int area_id);                   // which one it is about; 0: none
  void setDifficultyImageAndText(int mode, bool is_to_switch);   // mode 0: there is none
  void Say(const std::string& words);              // to a new club, in place of the difficulty

  engine::Callback<void(int step)> on_difficulty;     // -1: easier
  void OnDifficultyArrawClick(int left_or_right) { on_difficulty(left_or_right); }
  void OnClickDetailButton();                      // what the area is about
  void OnClickDifficulty();                        // and what one is in for
  void OnHelpButtonClick();                        // how special areas work

  engine::Ref<engine::GameObject> eAreaName, eHelpButton;
  engine::Ref<engine::GameObject> eDifficulty, eDifficultyImage, easier, harder;
  engine::Ref<engine::GameObject> eSpecialAreaPanel, eSpecialAreaImage, eRemainingTimeUI;
  engine::Ref<engine::Text> eAreaNameText, eDifficultyText, eSpecialAreaDescText, said;
  engine::Ref<engine::RawImage> e_EarthImage;
  engine::Ref<RemainingTime> eRemainingTime;
  void Describe(engine::Fields& fields) override;

 private:
  using TabMode = CareerListSwitcher::TabMode;
  void OnCreate() override;
  void OnDisable() override;
  void ShowSpecialArea(int area_id);
  void setReminingTime(int area_id);
  TabMode tab_ = TabMode::INVALID;
  int m_areaID = 0, mode_ = 0;
};

}  // namespace game
