#pragma once
// What a league or an area gives for its stars: three short lines on a panel, and all of it in a dialog.
//
//   MissionAwardDialog::Open(MissionAwardPanel::OfLeague(*league, stars));
#include <string>
#include <vector>

#include "game/app/career/career_tables.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class AwardIcon;

class MissionAwardPanel : public engine::Component {   // a line of the dialog
 public:
  enum class EVALUATION_TYPE { NONE, ONE, TWO, THREE, MAX };   // NONE: it is for taking part
  struct MISSION_PARAM {
    EVALUATION_TYPE evaluation_type = EVALUATION_TYPE::NONE;
    bool is_clear = false;
    int condition_type = 0, condition_value = 0;   // of leagues
    bool is_area = false;
    AwardItem award_item;
  };
  static std::vector<MISSION_PARAM> OfLeague(const CareerLeaguesData& league, int stars);
  static std::vector<MISSION_PARAM> OfArea(const CareerAreasData& area, int stars);
  static std::string ConditionOf(const MISSION_PARAM& param);   // "Reach 4th place"

  void SetParam(const MISSION_PARAM& param);
  std::vector<engine::Ref<engine::GameObject>> stars, won;      // by their number
  engine::Ref<engine::Text> condition, award_name;
  engine::Ref<AwardIcon> icon;
  void Describe(engine::Fields& fields) override;
};

class MissionAwardDialog : public Dialog {
 public:
  static MissionAwardDialog& Open(const std::vector<MissionAwardPanel::MISSION_PARAM>& params, Callback callback = {});
  void OnButtonClickOk();

  engine::Ref<MissionAwardPanel> row;   // copied for each
  engine::Ref<engine::GameObject> eContentsPanel;
  engine::Ref<engine::ScrollView> eScroll;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
};

class MissionPanel : public engine::Component {   // the three lines
 public:
  void SetMissionData(const std::vector<MissionAwardPanel::MISSION_PARAM>& missions);   // those for taking part are left out
  std::vector<engine::Ref<engine::GameObject>> lines, won, ticks;
  std::vector<engine::Ref<engine::Text>> eMissionText;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
