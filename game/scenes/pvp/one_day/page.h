#pragma once
// The page of a tournament of one day: its table, whom the pitch helps, what line-ups it wants, and the way to sign up or to
// play. What the server doesn't tell is left out.
#include "game/scenes/pvp/one_day/information.h"
#include "game/scenes/pvp/one_day/ranking.h"

namespace game {

class Pvp1DayFieldEffectUiPresenter;
class PvpRegulationUiPresenter;

class Pvp1DayPresenter : public engine::Component {
 public:
  using Edition = Pvp1DayInformation::Edition;
  using Status = Pvp1DayInformation::Status;
  engine::Step<> SetupAsync(Edition edition, Status status, engine::Ref<engine::GameObject> windows);
  // The player's own row, without a place before his first match; none: the server didn't say.
  static engine::Task<std::optional<Pvp1DayRankingData>> GetSelfRankingAsync(int edition);

  // Layouts leave out what they have no room for.
  engine::Ref<Pvp1DayInformation> m_1dayInformation;
  engine::Ref<Pvp1DayFieldEffectUiPresenter> m_fieldEffectUi;
  engine::Ref<PvpRegulationUiPresenter> m_regulationUi;
  engine::Ref<Pvp1DayRankingHeadlinePresenter> m_rankingHeadlinePresenter;
  engine::Ref<Pvp1DayRankingCell> m_selfRanking;
  engine::Ref<engine::GameObject> no_table;   // stands there until there is one
  engine::Ref<engine::GameObject> closed;     // between tournaments, in place of bonuses and rules
  engine::Ref<engine::Text> until_when;       // on it
  void Describe(engine::Fields& fields) override;

 private:
  // While entries are open, that of last time. None: there is none, or the server didn't say.
  static engine::Task<std::optional<OneDayTable>> FetchTable(Edition edition, Status status);
  void ShowTable(const OneDayTable& table, engine::Ref<engine::GameObject> windows);
  void Play();
  Edition edition_;
  Status status_{};
};

}  // namespace game
