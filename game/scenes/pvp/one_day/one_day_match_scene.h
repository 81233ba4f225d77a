#pragma once
// PVP_1DAY_MATCH: the next match of a tournament of one day. Whoever comes here gets a new opponent, and goes on to the
// line-up with him; without one he is told why, and sent back.
#include "game/app/scene_base.h"
#include "game/scenes/pvp/one_day/information.h"
#include "game/scenes/pvp/one_day/ranking.h"

namespace game {

class GetBigPvpMatchOpponentApiRequester;
class PlayerView;
struct OtherUser;
struct UserData;

class Pvp1DayMatchView : public engine::Component {
 public:
  void Setup(const UserData& own, const OtherUser& opponent);
  engine::Ref<PlayerView> m_self, m_opponent;
  void Describe(engine::Fields& fields) override;
};

class Pvp1DayResultCell : public engine::Component {   // how it goes so far
 public:
  void Setup(const Pvp1DayRankingData& own, const BigPvpScheduleData& edition);
  engine::Ref<Pvp1DayRankingCell> m_rankingCell;
  engine::Ref<engine::Text> m_matchProgress;
  void Describe(engine::Fields& fields) override;
};

class Pvp1DayMatchScene : public SceneBaseInMenuCommon {
 public:
  engine::Ref<Pvp1DayMatchView> m_pvp1DayMatchView;
  engine::Ref<Pvp1DayInformation> m_information;
  engine::Ref<Pvp1DayResultCell> m_currentResult;
  engine::Ref<engine::GameObject> m_dialogParent;              // where windows open
  engine::Ref<SwitcherBehaviour> m_onInitializedSwitcher;      // "On" once there is an opponent
  void Describe(engine::Fields& fields) override;

 private:
  void init() override;
  void afterInit() override;
  bool waitInit() override { return !setup_.running(); }
  void EndLoadScene() override;                                // uncovers itself
  engine::Step<> InitializeAsync();
  engine::Step<bool> FetchOpponentAsync(int edition);
  engine::Step<> FetchResultAsync(Pvp1DayInformation::Edition edition);
  engine::Task<> GiveUp();
  void Play();
  engine::Step<> setup_;
  std::shared_ptr<GetBigPvpMatchOpponentApiRequester> m_getBigPvpMatchOpponent;
};

}  // namespace game
