#pragma once
// What stands on the training ground: the squad to choose from, who is chosen, and the trainings with their prices.
#include <memory>

#include "engine/core/step.h"
#include "game/scenes/training/daily_training_define.h"

namespace engine { class Text; }

namespace game {

class DailyTrainingCostView;
class FootballerCard;
class Player;
class PlayerListView;
class StatusViewer;

// The chosen one: his card, his level and what he can do.
class TrainingChosen : public engine::Component {
 public:
  void Show(const Player& player);
  engine::Ref<FootballerCard> card;
  engine::Ref<engine::Text> level;
  engine::Ref<StatusViewer> abilities;
  engine::Ref<engine::GameObject> he, nobody;   // one of them is shown
  void Describe(engine::Fields& fields) override;
};

class TrainingContentUi : public engine::Component {
 public:
  void Setup();                                                  // with whoever has trained last
  void ShowSquad();                                              // as it is now
  bool CanPlay() const { return WhyNot().empty(); }
  void SetSelectPlayerPanel(const std::shared_ptr<Player>& player);   // trains from now on

  engine::Ref<TrainingChosen> e_selectPlayerPanel;
  engine::Ref<PlayerListView> e_listView;
  engine::Ref<DailyTrainingCostView> m_singlePlay, m_multiPlay;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  engine::Task<> Renew();
  void ShowCosts();
  std::string WhyNot() const;   // he can't train, as a key; empty: he can
  std::shared_ptr<Player> m_selectPlayer;
};

}  // namespace game
