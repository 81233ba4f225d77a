#pragma once
// The touring clubs that the player's club has met, and how it has done against them: page by page, over any screen.
//
//   RaidBattleLogWindow::Open("MSG_LEGENDLIST_T_LEAGUEHEADLINE", {}, league_id);   // those met in one league
#include <optional>

#include "engine/core/step.h"
#include "game/ui/profile/footballer_window.h"

namespace engine { class Text; }

namespace game {

class Page;
class ScrollViewControl;
class UiButton;
struct UserCareerRaidResult;

class RaidInfoPanel : public engine::Component {   // a club
 public:
  void SetInfo(const UserCareerRaidResult& met);
  void OnButtonClick();                            // what there is to win against it
  engine::Ref<engine::GameObject> emblem;
  engine::Ref<engine::Text> name_text, win, draw, lose;
  void Describe(engine::Fields& fields) override;

 private:
  int m_careerRaidId = 0;
};

class RaidBattleLogWindow : public FootballerWindow {
 public:
  // Of an area, of a league, or without both of all.
  static RaidBattleLogWindow& Open(const std::string& headline_key, std::optional<int> career_area_id,
                                   std::optional<int> career_league_id);
  void OnClickPageNextBtn();
  void OnClickPagePrevBtn();

  engine::Ref<engine::Text> headline;
  engine::Ref<Page> pages;
  engine::Ref<engine::GameObject> nobody;
  engine::Ref<RaidInfoPanel> row;                  // copied for each
  engine::Ref<ScrollViewControl> list;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> Load();
  void Show(const std::vector<std::shared_ptr<UserCareerRaidResult>>& met);
  int Pages() const;

  std::optional<int> m_careerAreaId, m_careerLeagueId;
  int m_currentPage = 1, m_raidInfoTotalNum = 0;
  engine::Step<> loading_;
};

}  // namespace game
