#pragma once
// Opens the dialogs that features bring: DialogManager::Instance().CallAwardDialog(...). Whoever calls one includes the
// header of its class. That derives from Dialog, has the operations that are called here, and names its template:
//
//   class AwardDialog : public Dialog {
//    public:
//     static constexpr const char* RESOURCE = "Notices/AwardDialog";
#include <algorithm>
#include <string>

#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"
#include "game/ui/dialogs/dialog.h"

namespace game {

class AwardDialog;
class ChatRoomDialog;
class DivisionSelectDialog;
class GrpcInitLoginDialog;
class ItemBuyDialog;
class ItemDialog;
class ItemShopDialog;
class LevelUpDialog;
class MissionAwardDialog;
class NewsDialog;
class NewsListDialog;
class NoticesDialog;
class QzrCoinBuyDialog;
class SecretaryWindow;
class SimpleTutorialDialog;
class SkillBallDialog;
class TrainingDescriptionDialog;
class TutorialDescriptionDialog;
class YoungProtectDialog;

// Where dialogs stand. Later ones lie in front, but for the error's, which lies above all.
enum class DialogCanvas { Dialog, Error, BackDialog, Secretary, SkillDialog, TutorialSkip, Back2Dialog };

// All of these throw std::logic_error, and show nothing, while a dialog of the same kind is open.
template <class Manager> class DialogFactories {
  using Object = engine::GameObject;
  using Slot = DialogCallType;
  using Callback = Dialog::Callback;
  using Text = const std::string&;
  static constexpr auto kAsItIs = [](auto&) {};

 public:
  // ---- news, awards and what there is to know

  template <class D = NewsDialog> Object& CallNewsDialog(Callback callback) {
    return Bring<D>(Slot::News, DialogCanvas::BackDialog, D::RESOURCE, callback, [](D& dialog) { dialog.SetInit(); });
  }
  template <class D = NoticesDialog> Object& CallNoticesDialog(Callback callback) {
    return Bring<D>(Slot::Notices, DialogCanvas::BackDialog, D::RESOURCE, callback,
                    [](D& dialog) { dialog.SetInit(); });
  }
  template <class D = NewsListDialog> void ShowNewsListDialog(Callback callback) {
    Bring<D>(Slot::News, DialogCanvas::Dialog, D::RESOURCE, callback, kAsItIs);
  }
  template <class D = AwardDialog>   // a list of AwardPanel::ITEM_PARAM
  Object& CallAwardDialog(Text title, Text message, const auto& awards, Callback callback, const auto& icon_extra) {
    return Bring<D>(Slot::Award, DialogCanvas::BackDialog, D::RESOURCE, callback, [&](D& dialog) {
      dialog.SetButtonType(D::ButtonType::Ok);
      dialog.SetTitle(title);
      dialog.mTitleText = message;
      for (auto& award : awards) dialog.AddParam(award, icon_extra);
    });
  }
  template <class D = MissionAwardDialog>   // a list of MissionAwardPanel::MISSION_PARAM
  Object& CallMissionAwardDialog(const auto& missions, Callback callback) {
    return Bring<D>(Slot::MissionAward, DialogCanvas::Dialog, D::RESOURCE, callback, [&](D& dialog) {
      for (auto& mission : missions) dialog.AddParam(mission);
    });
  }
  template <class D = SecretaryWindow>   // a list of AwardItem
  Object& CallSecretaryWindowDialog(Text title, Text message, auto button_type, const auto& awards, Callback callback) {
    return Bring<D>(Slot::SecretaryWindow, DialogCanvas::Secretary, D::RESOURCE, callback, [&](D& dialog) {
      dialog.m_buttonType = button_type;
      dialog.SetAwardItemData(awards);
      dialog.SetTitle(title);
      dialog.SetMessage(message);
      dialog.StartAnimation();
    });
  }
  template <class D = TrainingDescriptionDialog> void CallTrainingDescriptionDialog() {
    Bring<D>(Slot::Base, DialogCanvas::Dialog, D::RESOURCE, {}, kAsItIs);
  }
  template <class D = SimpleTutorialDialog> Object& CallSimpleTutorialDialog(auto group, Callback callback) {
    return Bring<D>(Slot::SimpleTutorial, DialogCanvas::BackDialog, D::RESOURCE, callback,
                    [&](D& dialog) { dialog.Init(group); });
  }
  template <class D = TutorialDescriptionDialog> Object& CallTutorialDescriptionDialog(Callback callback) {
    return Bring<D>(Slot::SimpleTutorial, DialogCanvas::BackDialog, D::RESOURCE, callback, kAsItIs);
  }

  // ---- footballers

  // A list of LevelUpReportData::ListItemParam: three are shown and the others counted. One that is marked as single has
  // a template of its own, SINGLE_RESOURCE. None, and nothing happens, without a list.
  template <class D = LevelUpDialog>
  Object* CallLevelUpDialog(Text title, Text message, auto button_type, const auto* rows, Callback callback) {
    static constexpr int kShown = 3;
    if (!rows) return nullptr;
    if (rows->size() == 1 && rows->front().mIsSingle)
      return &CallLevelUpSingleDialog<D>(title, message, button_type, rows->front(), callback);
    return &Bring<D>(Slot::Level, DialogCanvas::Dialog, D::RESOURCE, callback, [&](D& dialog) {
      const int count = rows->size(), others = count - kShown;
      dialog.SetButtonType(button_type);
      dialog.SetTitle(title);
      dialog.PlayJingle();
      dialog.mTitleText = message;
      for (int i = 0; i < std::min(count, kShown); ++i) dialog.AddParam((*rows)[i]);
      dialog.otherLevelupCountObj->SetActive(others > 0);
      if (others > 0)
        dialog.otherLevelupPlayerCount->SetText(
            Utility::StringFormat(TextDataManager::Change("MSG_TEAMTRAINING_T_LEVELUP_OTHERS"), others));
    });
  }
  template <class D = LevelUpDialog>
  Object& CallLevelUpSingleDialog(Text title, Text message, auto button_type, const auto& row, Callback callback) {
    return Bring<D>(Slot::Level, DialogCanvas::Dialog, D::SINGLE_RESOURCE, callback, [&](D& dialog) {
      dialog.SetButtonType(button_type);
      dialog.SetTitle(title);
      dialog.mTitleText = message;
      dialog.AddParam(row);
    });
  }
  template <class D = SkillBallDialog>   // whose FOOTBALLER_RESOURCE lists footballers
  Object& CallSkillBallUseFootballer(auto button_type, Text title, const auto& footballers, int item_id,
                                     Callback callback) {
    return Bring<D>(Slot::SkillBall, DialogCanvas::SkillDialog, D::FOOTBALLER_RESOURCE, callback, [&](D& dialog) {
      dialog.SetParameterOwnedFootballerDataList(button_type, footballers, item_id);
      dialog.SetTitleText(title);
    });
  }
  template <class D = SkillBallDialog>   // and whose SKILL_RESOURCE lists the skills of one
  Object& CallSkillBallUseSkill(auto button_type, const auto& footballer, int item_id, Callback callback) {
    return Bring<D>(Slot::SkillBall, DialogCanvas::SkillDialog, D::SKILL_RESOURCE, callback, [&](D& dialog) {
      dialog.SetParameterOwnedFootballerData(button_type, footballer, item_id);
    });
  }

  // ---- items and the shop

  template <class D = ItemDialog>
  Object& CallItemUseSell(auto button_type, const auto& stack, Callback callback, const auto& icon_extra) {
    return Bring<D>(Slot::Item, DialogCanvas::Dialog, D::RESOURCE, callback, [&](D& dialog) {
      dialog.mIsDialog = true;
      dialog.SetParameterUserItem(button_type, stack, icon_extra);
    });
  }
  template <class D = ItemDialog>
  Object& CallItemShop(auto button_type, int shop_item_id, int product_number, int limit, Text price,
                       const auto& user_shop, const auto& campaign_item_ids, Callback callback) {
    return Bring<D>(Slot::Item, DialogCanvas::Dialog, D::RESOURCE, callback, [&](D& dialog) {
      dialog.mIsDialog = true;
      dialog.SetParameterShopItem(button_type, shop_item_id, product_number, limit, price, user_shop,
                                  campaign_item_ids);
    });
  }
  template <class D = ItemShopDialog> Object& CallShopListDialog(auto draw_type, int item_id, Callback callback) {
    return Bring<D>(Slot::ShopList, DialogCanvas::BackDialog, D::RESOURCE, callback, [&](D& dialog) {
      dialog.mIsDialog = true;
      dialog.Init(draw_type, item_id);
    });
  }
  template <class D = ItemBuyDialog>
  Object& CallItemBuyDialog(Text title, Text sub_title, Text message, Text price, int purchase_type, auto button_type,
                            Callback callback) {
    return Bring<D>(Slot::ItemBuy, DialogCanvas::Dialog, D::RESOURCE, callback, [&](D& dialog) {
      dialog.SetMessage(title, sub_title, message, price, purchase_type);
      dialog.SetButtonType(button_type);
    });
  }
  template <class D = ItemBuyDialog>
  Object& CallItemBuyDialog(Text title, Text sub_title, Text message, int price, int purchase_type, auto button_type,
                            Callback callback) {
    return CallItemBuyDialog<D>(title, sub_title, message, std::to_string(price), purchase_type, button_type, callback);
  }
  template <class D = QzrCoinBuyDialog>
  Object& CallQzrCoinBuyDialog(Text product, Text coins, Text free_coins, Callback callback) {
    return Bring<D>(Slot::QzrCoinBuy, DialogCanvas::Dialog, D::RESOURCE, callback,
                    [&](D& dialog) { dialog.SetMessage(product, coins, free_coins); });
  }

  // ---- the player

  template <class D = DivisionSelectDialog> Object& CallDivisionDialog(Callback callback) {
    return Bring<D>(Slot::Division, DialogCanvas::BackDialog, D::RESOURCE, callback, kAsItIs);
  }
  template <class D = YoungProtectDialog> Object& CallYoungProtect(Callback callback) {
    return Bring<D>(Slot::YoungProtect, DialogCanvas::Dialog, D::RESOURCE, callback, kAsItIs);
  }
  template <class D = GrpcInitLoginDialog> Object& CallDialogGrpcInitLogin(Callback callback) {
    return Bring<D>(Slot::GrpcInitLogin, DialogCanvas::Dialog, D::RESOURCE, callback, [](D& dialog) { dialog.Init(); });
  }
  template <class D = ChatRoomDialog> Object& CallDialogChat(Callback callback) {
    return Bring<D>(Slot::Chat, DialogCanvas::Dialog, D::RESOURCE, callback, [](D& dialog) { dialog.Setup(); });
  }

 private:
  template <class D>
  Object& Bring(Slot slot, DialogCanvas canvas, const char* resource, const Callback& callback, const auto& prepare) {
    return static_cast<Manager*>(this)->template Open<D>(slot, canvas, resource, callback, prepare).object();
  }
};

}  // namespace game
