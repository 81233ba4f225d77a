#pragma once
// Drinks for a footballer: how many of each, and what level they will bring him to. Nothing changes before OK.
#include <memory>
#include <vector>

#include "engine/core/callback.h"
#include "game/ui/profile/footballer_window.h"

namespace engine { class Image; class Text; }

namespace game {

class ExGauge;
class LongPress;
class Player;
class Portrait;
class ProfileInfo;
class SetRarityColor;
class UiButton;
struct OwnedFootballerData;

struct GrowthPreview {
  int level = 0, experience = 0, needed = 0;   // experience: towards the next level, of so much that it takes
  bool is_over = false;                        // some of it would be lost
  static GrowthPreview After(const OwnedFootballerData& footballer, int64_t gained);
};

struct UsableItemData {   // one kind of drink
  int ItemId = 0, HasItemCount = 0, UsedItemCount = 0, experience = 0;
  bool Change(int by);    // false: there are no more of them
};

// Its row.
class UsableItemView : public engine::Component {
 public:
  engine::Ref<engine::GameObject> m_itemIcon;
  engine::Ref<engine::Text> m_itemName, m_hasItemCount, gives, m_usedItemCount;   // gives: one of it
  engine::Ref<LongPress> m_incrementButton, m_decrementButton;
  void Show(const UsableItemData& item, const char* refusal);   // why he can't drink more: a text's key, or ""
  void Describe(engine::Fields& fields) override;
};

class AdditionalExperienceWindow : public FootballerWindow {
 public:
  static constexpr int CountItemOfVisibleOnView = 3;
  // Tells of the footballer each time that he has drunk, and of none when it has closed.
  using Callback = engine::Callback<void(Player* grown)>;
  static AdditionalExperienceWindow& Open(std::shared_ptr<Player> player, Callback callback);

  void OnClickClose() override;
  void OnClickClear();
  void OnClickOk() { Drink(); }
  void OnClickRight() { Turn(1); }
  void OnClickLeft() { Turn(-1); }

  engine::Ref<ProfileInfo> header;
  engine::Ref<Portrait> face;
  engine::Ref<SetRarityColor> yarn;
  engine::Ref<engine::Text> level, next_level, gained, what;   // what: is gained, or that some of it would be lost
  engine::Ref<ExGauge> gauge;
  engine::Ref<engine::GameObject> rises, none, left, right;   // none: says that there are no drinks
  engine::Ref<UiButton> ok, clear;
  std::vector<engine::Ref<UsableItemView>> rows;              // of one page
  void Describe(engine::Fields& fields) override;

 private:
  void FindItems();
  void Press(int row, int by);
  const char* WhyNotMore() const;   // a text's key; "": he can learn from another drink
  void Turn(int pages);
  void Refresh();
  int64_t Gained() const;
  int Pages() const { return std::max<int>((items_.size() + CountItemOfVisibleOnView - 1) / CountItemOfVisibleOnView, 1); }
  engine::Step<> Drink();

  std::shared_ptr<Player> m_player;
  std::shared_ptr<OwnedFootballerData> owned_;
  Callback callback_;
  std::vector<UsableItemData> items_;
  int page_ = 0;
};

}  // namespace game
