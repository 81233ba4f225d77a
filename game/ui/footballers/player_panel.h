#pragma once
// A footballer of a line-up, on the pitch, on the bench and among the reserves: Footballers/Panel and
// Footballers/SmallPanel. The card, its marks and what stands over it follow from him and his side.
//
//   panel.SetPlayer(team.GetSubPlayerData(2), PlayerPanelBase::Bench);
//   panel.SetPanelObjectActive(false, false);   // an empty place on the bench
#include "game/ui/footballers/player_panel_base.h"
#include "game/ui/kit/footballer_card.h"

namespace game {

namespace FormationPanel { class HeaderParam; class HeaderStamina; }

class PlayerPanel : public PlayerPanelBase {
 public:
  void SetPlayer(Player* player, int category = kSameCategory, bool display = true) override;
  void UpdateParam() override;               // he has changed: here, and on the panels that this one was copied from
  void UpdateBonusParam();
  void SetForceGauge(float share);           // another stamina than his own
  void SetHeaderStaminaEnable(bool on);      // only half-time shows it
  // Off: the place is empty, and shows that.
  virtual void SetPanelObjectActive(bool active, bool gauge);

  // The card in hand shows what makes him as strong as he is; elsewhere, numbers would cover the face.
  enum class View { Status, Type };
  static void ResetView() { Show(View::Status); }
  static View NextView();

  bool m_canFocused = true;                  // a card under a finger doesn't glow
  engine::Ref<FootballerCard> card;
  engine::Ref<engine::GameObject> empty, focus;                 // `focus`: the pitch helps him; both may lack
  engine::Ref<FormationPanel::HeaderParam> eHeaderParam;        // small panels have none
  engine::Ref<FormationPanel::HeaderStamina> eHeaderStamina;
  void Describe(engine::Fields& fields) override;

 protected:
  virtual void SetParam();

 private:
  void OnEnable() override { ShowView(); }
  void ShowView();
  static void Show(View view);
  static inline View mNextView = View::Status;
};

}  // namespace game
