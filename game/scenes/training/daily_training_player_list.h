#pragma once
// Everybody who could train, in one order, beside the price and whoever is chosen. It stands for itself: whoever shows it
// hears of its button.
//
//   auto* list = engine::Create<DailyTrainingPlayerList>("Training/PlayerList", &object());
//   list->Init();
//   list->e_selManager->e_playButton->click.Add(this, [this] { Start(); });   // for TrainingChoice::sSelectPlayerInfo
#include "engine/core/step.h"
#include "game/ui/footballers/player_list_view.h"

namespace game {

class TrainingPlayerProfile;
class UiButton;

// A second tap on the same one takes the choice back.
class DailyTrainingPlayerListSelectionManager : public PlayerPanelSelectionManager {
 public:
  void ShortPress(PlayerPanelBase& panel) override;
  void SetPlayerDetails(const Player* player);   // none: nobody is chosen
  void SetPlayButton(const Player* player);
  engine::Ref<TrainingPlayerProfile> e_dailyTrainingPlayerDetails;
  engine::Ref<engine::GameObject> e_notSelect;
  engine::Ref<UiButton> e_playButton;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
};

class DailyTrainingPlayerList : public engine::Component {
 public:
  engine::Task<> Init();               // with the squad and the match points that the server knows
  static std::vector<Player*> GetSortList();
  engine::Ref<PlayerPanelManager> e_dailyTrainingPlayerListPanelManager;
  engine::Ref<DailyTrainingPlayerListSelectionManager> e_selManager;
  engine::Ref<engine::Text> e_playStaminaText, e_currentStaminaText, e_afterStaminaText;
  engine::Ref<engine::GameObject> e_stamina, e_noStamina, e_textSearchNotFind;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowStamina(int cost);
  void ShowPlayers();
};

}  // namespace game
