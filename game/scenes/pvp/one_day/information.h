#pragma once
// What every screen of a tournament of one day has: when it is, the button that leads on, and windows with its prizes, the
// rules of the game and the player's matches.
#include "engine/core/event.h"
#include "engine/core/step.h"
#include "game/scenes/pvp/one_day/rewards.h"

namespace game {

class UiButton;

// What to do, on a page of the game's own.
class Pvp1DayHowToUiPresenter : public engine::Component {
 public:
  engine::Ref<engine::Text> m_description;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
};

class Pvp1DayInformation : public engine::Component {
 public:
  using Edition = MasterRow<BigPvpScheduleData>;
  using Status = BigPvpScheduleData::EStatus;
  // Ends once it is known whether the club has entered. Windows open below `windows`.
  engine::Step<> SetupAsync(Edition edition, Status status, engine::Ref<engine::GameObject> windows);
  engine::Event& OnClickPlayButton();
  void AllPlayed();   // nothing is left to play
  void OnClickReward();
  void OnClickHowTo();
  void OnClickHistory();
  static std::vector<Pvp1DayRewardUiPresenter::RewardData> BuildRewards(const BigPvpScheduleData& edition);

  engine::Ref<engine::Text> m_schedule, m_playText;
  engine::Ref<UiButton> m_playButton;
  engine::Ref<SwitcherBehaviour> m_modeSwitcher;   // "InEntry", "InProgress" or "Inactive"
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> SetupEntryButtonAsync(Edition edition, Status status);
  void SetupSchedule(const BigPvpScheduleData& edition, Status status);
  void ShowButton(const std::string& words, const char* why_not = "");
  engine::Step<> ShowHistory();
  Edition edition_;
  engine::Ref<engine::GameObject> windows_;
  engine::Step<> history_;
};

}  // namespace game
