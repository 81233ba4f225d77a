#include "game/ui/profile/spilit_dialog.h"

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"

namespace game {

COMPONENT(SpilitDialog, FootballerWindow, eSpilitIcon, eSpilitName, eStockCount, words, ePositiveButton, eLimitBreakImages,
          OnPositiveButtonClicked)

SpilitDialog& SpilitDialog::Show(std::shared_ptr<OwnedFootballerData> footballer, MasterRow<ItemData> pin, Callback broken) {
  auto& dialog = Make<SpilitDialog>("Profile/LimitBreakDialog");
  dialog.m_playerData = std::move(footballer);
  dialog.m_spilitItemData = std::move(pin);
  dialog.m_limitBreakedCallback = std::move(broken);
  const int held = GameStateManager::HaveItemStack(dialog.m_spilitItemData->id), breaks = dialog.m_playerData->limit_break;
  const bool can_break = dialog.CanBreak();
  GameCommonManager::SetItemImage(dialog.eSpilitIcon.Get(), dialog.m_spilitItemData->id);
  dialog.eSpilitName->SetText(Say("MSG_SPILIT_DIALOG_T_NAME", dialog.m_spilitItemData->name));
  dialog.eStockCount->SetText(can_break ? Say("MSG_SPILIT_DIALOG_T_STOCK_DEC", held, held - 1)
                                        : Say("MSG_SPILIT_DIALOG_T_STOCK", held));
  for (int i = 0; i < int(dialog.eLimitBreakImages.size()); ++i) dialog.eLimitBreakImages[i]->SetActive(i < breaks);
  OwnedFootballerData then = *dialog.m_playerData;
  ++then.limit_break;
  then.AfterSetup();
  const OwnedFootballerData& now = *dialog.m_playerData;
  dialog.words->SetText(can_break ? Say("MSG_PROFILE_D_LIMIT", now.LimitedLevelMax(), then.LimitedLevelMax(), now.GetTotal(), then.GetTotal())
                                  : Say(held > 0 ? "MSG_PROFILE_D_LIMIT_ALL" : "MSG_PROFILE_D_LIMIT_NO_PIN"));
  dialog.ePositiveButton->SetInteractable(can_break);
  return dialog;
}
bool SpilitDialog::CanBreak() const {
  return GameStateManager::HaveItemStack(m_spilitItemData->id) > 0 && !m_playerData->IsOtherTrade() &&
         m_playerData->limit_break < GameConstantDataManager::Get("LIMIT_BREAK_LIMIT_NUMBER")->intValue;
}
engine::Step<> SpilitDialog::Break() {
  Sound::PlayDecideSE();
  ePositiveButton->SetInteractable(false);
  auto use = std::make_shared<MessageUseItemLimitBreak>(m_playerData->id, m_spilitItemData->id);
  if (!co_await Ask(use) || !use->mOwnedFootballer) {
    ePositiveButton->SetInteractable(CanBreak());
    co_return;
  }
  GameStateManager::DecItemStack(m_spilitItemData->id, 1);
  auto broken = std::exchange(m_limitBreakedCallback, {});
  object().Destroy();
  broken(*use->mOwnedFootballer);
}

}  // namespace game
