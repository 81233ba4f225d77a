#pragma once
// An item scout, from his list of prizes to the one that was won, and once more if the player likes. It stands in the
// scout's scene as Scout/Items/ItemScout:
//
//   item_scout->object().SetActive(true);
//   item_scout->Open(schedule_id);
//   item_scout->on_close = {this, [this] { Show(State::TOP); }};   // behind the cover, which then goes
//   if (item_scout->IsPlaying()) return;                   // there is no way back between the price and the prize
//
// Hiding it ends whatever it does.
#include "engine/core/callback.h"
#include "game/data/tables/gacha_tables.h"
#include "game/net/item_gacha_requester.h"

namespace game {

class ItemGachaDetailPresenter;
class ItemLotteryPrizePresenter;
class ItemLotteryWindowPresenter;

class ItemGachaPlayerPresenter : public engine::Component {
 public:
  void Open(int schedule_id);
  bool IsPlaying() const { return playing_.running(); }
  void Close();                    // ignored while it plays
  bool ShowsPrize() const;
  void SetAgain(bool can_travel);  // until it is opened anew
  engine::Callback<void()> on_close;

  engine::Ref<ItemGachaDetailPresenter> detail;
  engine::Ref<ItemLotteryWindowPresenter> m_lotteryWindowPresenter;
  engine::Ref<engine::GameObject> stage, result;      // stage: all of the lottery; result: what shows and follows the prize
  engine::Ref<engine::GameObject> again;              // its button
  engine::Ref<ItemLotteryPrizePresenter> m_lotteryPrize;
  void PlayGacha();                // first time or again: asks, pays, rolls
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnFrame() override;
  void OnDisable() override;
  engine::Step<> Play();
  engine::Step<> Leave();
  engine::Task<bool> ShowConfirmDialog() const;
  engine::Task<> RefreshAsync();   // what the club has in its bag
  int m_gachaScheduleId = 0;
  engine::Step<> playing_;
};

}  // namespace game
