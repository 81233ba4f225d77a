#pragma once
// Presents for another club: what the player can give away, in four lists. Whoever shows that club opens it:
//
//   ItemPresentScene::Open(other_club);
#include <string>

#include "game/ui/items/item_base_scene.h"

namespace game {

struct OtherUser;

class ItemPresentScene : public ItemBaseScene {
 public:
  static ItemPresentScene& Open(const OtherUser& receiver);
  void OnButtonClick(const ItemStack& stack) override;
  void ShowTitle() override;
  engine::Ref<engine::Text> eInfoText, e_TextInfo;   // for whom; what lies under this tab
  void Describe(engine::Fields& fields) override;

 protected:
  const char* Title() const override { return "MSG_FRIENDSHIP_T_PRESENT_TITLE"; }
  const char* EmptyText() const override { return "MSG_FRIENDSHIP_T_NOITEM"; }

 private:
  engine::Step<> Give(ItemStack stack);
  engine::Step<> LeaveFor(std::string words, int code);
  int m_targetUserId = -1;
  std::string m_targetClubName;
};

}  // namespace game
