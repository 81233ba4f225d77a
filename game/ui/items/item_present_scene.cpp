#include "game/ui/items/item_present_scene.h"

#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/features.h"
#include "game/models/other_user.h"
#include "game/net/legacy/requests/items.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/items/item_dialog.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using engine::Step;
using Network::StatusCode;

COMPONENT(ItemPresentScene, ItemBaseScene, eInfoText, e_TextInfo)

ItemPresentScene& ItemPresentScene::Open(const OtherUser& receiver) {
  auto& presents = DialogManager::Instance().Open<ItemPresentScene>(
      DialogCallType::ItemList, DialogCanvas::BackDialog, "Items/Presents", {}, [&](ItemPresentScene& scene) {
        scene.m_targetUserId = receiver.user_id;
        scene.m_targetClubName = PlainName(receiver.club_name);
        scene.mDrawType = DrawType::PresentItem;
      });
  presents.Init();
  presents.ShowTitle();
  return presents;
}
void ItemPresentScene::ShowTitle() {
  ItemBaseScene::ShowTitle();
  const bool is_item = mDrawType == DrawType::PresentItem, is_emblem = mDrawType == DrawType::PresentEmblem;
  e_TextInfo->SetText(Say(is_item     ? "MSG_FRIENDSHIP_T_PRESENTITEMGUID"
                          : is_emblem ? "MSG_FRIENDSHIP_T_PRESENTITEMGUID02"
                                      : "MSG_FRIENDSHIP_T_PRESENTITEMGUID03"));
  eInfoText->SetText(Say("MSG_FRIENDSHIP_T_GUIDE01", m_targetClubName));
}

void ItemPresentScene::OnButtonClick(const ItemStack& stack) {
  if (IsFree()) acting_ = Give(stack);
}
Step<> ItemPresentScene::Give(ItemStack stack) {
  const auto chosen = co_await ItemDialog::Ask(ItemDialog::ButtonType::PresentClose, stack);
  if (!chosen || chosen->result != ItemDialog::Result::Present) co_return;
  const std::string name = ItemDataManager::Get(stack.item_id)->name;
  const std::string question = Say("MSG_GIFT_D_GIFTCHECK", m_targetClubName, name, chosen->count);
  const auto answer = co_await Answer({.text = question, .buttons = BaseDialog::ButtonType::YesNoClose});
  if (answer != BaseDialog::Result::Yes) co_return;
  auto gift = std::make_shared<MessageSendGift>(m_targetUserId, stack.item_id, chosen->count);
  const bool is_sent = co_await Ask(gift, {StatusCode::INCONSISTENT, StatusCode::PUBLISHER_NOT_MATCH});
  const int code = static_cast<int>(gift->mStatusCode);
  if (gift->mStatusCode == StatusCode::INCONSISTENT) LeaveFor("MSG_ERROR_46", code);
  if (gift->mStatusCode == StatusCode::PUBLISHER_NOT_MATCH) LeaveFor("MSG_ERROR_81", code);
  if (!is_sent) co_return;
  co_await Answer({.text = Say("MSG_GIFT_D_GIFTCOMPLETION", m_targetClubName)});
  Renew(true);
}
// The other club isn't what it was: home, where all is read anew.
Step<> ItemPresentScene::LeaveFor(std::string words, int code) {
  auto is_closed = std::make_shared<bool>();
  DialogManager::Instance().CallAppliDialogError(Say(words, code), BaseDialog::ButtonType::Ok,
                                                 {engine::kAlways, [is_closed] { *is_closed = true; }}, code);
  co_await engine::Until([is_closed] { return *is_closed; });
  ask::scenes.go_home();
  OnButtonClickClose();
}

}  // namespace game
