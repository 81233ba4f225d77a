#pragma once
// Where a footballer's bonus points go: one by one, or all by themselves. An item brings them back.
#include <memory>

#include "engine/core/callback.h"
#include "game/net/result_code.h"
#include "game/ui/profile/allocation.h"
#include "game/ui/profile/footballer_window.h"

namespace engine { class Text; }

namespace game {

class ExGauge;
class LongPress;
class Player;
class Portrait;
class PositionAdvice;
class ProfileInfo;
class UiButton;

// A row: what he can do without points, how many he has put there, and how many there is room for.
class AllocateParam : public engine::Component {
 public:
  engine::Ref<engine::Text> eLabelText, eBaseText, eBonusText, eCapText;
  engine::Ref<ExGauge> gauge;
  engine::Ref<LongPress> eMinusBtn, ePlusBtn;
  engine::Ref<engine::GameObject> can_take, can_add;   // shown on their buttons while those do something
  void Show(const Allocation& points, int ability);
  void Describe(engine::Fields& fields) override;
};

class AllocateWindow : public FootballerWindow {
 public:
  // Tells of the footballer each time that something was saved, and of none when it has closed.
  using CallBackEnd = engine::Callback<void(Player* saved)>;
  static AllocateWindow& Open(std::shared_ptr<Player> player, bool automatically, CallBackEnd callback);

  void OnClickClose() override;
  void OnClickDecideButton() { Save(); }
  void OnClickAutoAllocation();
  void OnClickResetAllocate() { TakeBack(); }
  void OnClickHelpButton();

  engine::Ref<Portrait> face;
  engine::Ref<ProfileInfo> eHeader;
  engine::Ref<engine::Text> eLvText, eMentalText, eCaptaincyText, eTotalText, eAllocatePtText;
  engine::Ref<engine::GameObject> rows, eResetAllocateButton;
  engine::Ref<AllocateParam> row;              // what each is a copy of
  engine::Ref<UiButton> e_OkLockButton, eAutoAllocButton;
  engine::Ref<PositionAdvice> eAdvice;          // what he should learn
  void Describe(engine::Fields& fields) override;

 private:
  void Load();                                 // his present state, which is the beginning of what follows
  void MakeRows();
  void Press(AllocateParam& row, int ability, bool up);
  void ShowPoints();
  engine::Step<> Save();
  engine::Step<> TakeBack();
  void Keep(const OwnedFootballerData& saved);
  bool TellGone(ResultCode code);              // somebody who isn't in the club any more

  std::shared_ptr<Player> m_player;
  std::shared_ptr<OwnedFootballerData> owned_;
  CallBackEnd m_callback;
  Allocation points_;
  std::vector<engine::Ref<AllocateParam>> rows_;   // by the order of its abilities
};

}  // namespace game
