#pragma once
// Waking a footballer up: which items, and how many of each, until they are enough for his next level.
#include <map>
#include <memory>
#include <vector>

#include "engine/core/callback.h"
#include "game/app/game_common_manager.h"
#include "game/models/item_stack.h"
#include "game/ui/profile/footballer_window.h"

namespace engine { class Text; class ToggleGroup; }

namespace game {

class Player;
class ProfileInfo;
class UiButton;

class AwakeListElement : public engine::Component {
 public:
  engine::Ref<engine::GameObject> e_itemRawImage;
  engine::Ref<engine::Text> e_itemNameText, e_itemStockNumText, e_awakePointNumText, e_itemUseNumText;
  engine::Ref<UiButton> e_addButton, e_subButton;
  engine::Callback<void(int item_id, bool add)> m_onChangeItemCallback;
  void Setup(GameCommonManager::TextureCache& pictures, const ItemStack& stack, int used, bool is_enough);
  void OnClickAddButton();
  void OnClickSubButton();
  void Describe(engine::Fields& fields) override;

 private:
  int item_ = -1;
};

class AwakeDialog : public FootballerWindow {
 public:
  enum ToggleType { AWAKE, SPIRIT, ETC, NUM };   // what is made for it, what breaks limits, and all else that helps
  static constexpr int MAX_PAGE_ITEM = 10;
  static std::vector<ItemStack> ItemsOf(int tab);   // that the club has
  static AwakeDialog& Show(std::shared_ptr<Player> player, engine::Callback<void(Player&)> awoken);

  void OnClickExecButton() { Awake(); }
  void OnClickUnselectButton();
  void OnClickLeftPageButton() { Turn(-1); }
  void OnClickRightPageButton() { Turn(1); }
  void OnChangeToggle();

  engine::Ref<ProfileInfo> e_profileHeader;
  engine::Ref<engine::Text> e_prevAwakeLevelText, e_nextAwakeLevelText, e_nowRequestAwakePointText,
      e_maxRequestAwakePointText, e_itemNotFoundText, e_nowPageNumberText, e_maxPageNumberText, gives;   // gives: what he gets from it
  engine::Ref<engine::GameObject> e_awakeLevelSeparateText, e_scrollObj, e_leftPageButton, e_rightPageButton;
  std::vector<engine::Ref<engine::GameObject>> for_next, at_top;   // shown while there is a next level, or none
  engine::Ref<AwakeListElement> row;             // what each is a copy of
  engine::Ref<UiButton> e_execLockButton, e_unselectLockButton;
  engine::Ref<engine::ToggleGroup> m_awakeListToggles;   // in the order of ToggleType
  void Describe(engine::Fields& fields) override;

 private:
  int Points() const;
  int Needed() const;                            // for his next level; 0: there is none
  bool IsEnough() const { return Needed() > 0 && Points() >= Needed(); }
  int Pages() const;
  void Turn(int pages);
  void Refresh();
  void ShowRows();
  engine::Step<> Awake();

  std::shared_ptr<Player> m_player;
  engine::Callback<void(Player&)> m_successCallback;
  std::vector<ItemStack> items_;                 // of the tab
  std::map<int, int> m_useItemStackCounts;       // by item, over all tabs
  GameCommonManager::TextureCache pictures_;
  std::vector<engine::Ref<AwakeListElement>> m_awakeListElements;
  int m_nowPageNo = 0, m_selectToggleType = AWAKE;
};

}  // namespace game
