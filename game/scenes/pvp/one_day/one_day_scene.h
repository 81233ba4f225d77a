#pragma once
// PVP_1DAY: the tournament of one day that can be entered or played now, or the last one. Without any, a word says so. It is
// uncovered once the server has been asked, whatever became of that.
#include "engine/core/step.h"
#include "game/app/scene_base.h"

namespace game {

class Pvp1DayPresenter;

class Pvp1DayScene : public SceneBaseInMenuCommon {
 public:
  engine::Ref<engine::GameObject> m_topPageParent, m_dialogParent;   // where the page goes, and where windows open
  engine::Ref<engine::GameObject> none_yet;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void init() override;
  void afterInit() override;
  bool waitInit() override { return !setup_.running(); }
  void EndLoadScene() override { StayCurrent(); }   // the page has given the header its name
  engine::Step<> SetupAsync();
  engine::Step<> StayCurrent();
  engine::Step<> setup_;
  engine::Ref<Pvp1DayPresenter> m_topPagePresenter;
};

}  // namespace game
