#pragma once
// Who has risen: up to three footballers, and how many more there are. One alone has a larger panel, which shows how he rises.
//
//   LevelUpDialog::Open(title, headline, footballers);   // they have their new levels already
#include "game/ui/dialogs/dialog.h"
#include "game/ui/result/level_up_report_data.h"

namespace engine { class Text; }

namespace game {

class LevelUpPanel;
class UiButton;

class LevelUpDialog : public Dialog {
 public:
  enum class Result { Ok, Close, Kind };
  // None, and nothing is shown, without footballers.
  static LevelUpDialog* Open(const std::string& title, const std::string& headline, const LevelUpReportData::ListItemParams& params,
                             Callback callback = {});
  void AddParam(const LevelUpReportData::ListItemParam& param);
  void OnButtonClickOk();

  engine::Ref<UiButton> eButtonOk;             // answers half a second after the last of them has risen
  engine::Ref<engine::Text> eTitleText, eTextLevelUp, otherLevelupPlayerCount;
  engine::Ref<LevelUpPanel> ePanelTemplate;    // copied for each
  engine::Ref<engine::GameObject> eContentsPanel, e_DialogRect;
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr size_t kPanels = 3;
  static constexpr float SKIP_WAIT_TIME = 0.5f;   // seconds
  void OnFrame() override;
  bool isAllPanelLevelupEnd() const;
  std::vector<engine::Ref<LevelUpPanel>> m_levelUpPanelList;
  float m_wait_timer = 0;
};

}  // namespace game
