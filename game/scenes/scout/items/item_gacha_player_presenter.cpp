#include "game/scenes/scout/items/item_gacha_player_presenter.h"

#include "engine/core/component.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/net/item_requesters.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/scenes/scout/items/item_gacha_detail_presenter.h"
#include "game/scenes/scout/items/item_lottery.h"
#include "game/scenes/scout/scout_messanger.h"
#include "game/scenes/scout/scout_scene.h"
#include "game/scenes/scout/trip_price.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/rewards/kept_in_box.h"

namespace game {

COMPONENT(ItemGachaPlayerPresenter, engine::Component, detail, m_lotteryWindowPresenter, stage, result, again,
          m_lotteryPrize, PlayGacha, Close)

using engine::Step;
using engine::Task;

void ItemGachaPlayerPresenter::Open(int schedule_id) {
  m_gachaScheduleId = schedule_id;
  stage->SetActive(false);
  SetAgain(true);
  detail->object().SetActive(true);
  detail->Setup(schedule_id);
}
bool ItemGachaPlayerPresenter::ShowsPrize() const { return result->active(); }
void ItemGachaPlayerPresenter::SetAgain(bool can_travel) { again->SetActive(can_travel); }
void ItemGachaPlayerPresenter::Close() {
  if (IsPlaying()) return;
  Sound::PlayCancelSE();
  playing_ = Leave();
}
Step<> ItemGachaPlayerPresenter::Leave() {
  co_await Fader::Instance().FadeOutAsync();
  Fader::Instance().FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, false);
  on_close();
}
// While the prize is shown there is no header, whose arrow hears of the back key elsewhere.
void ItemGachaPlayerPresenter::OnEnable() { BackButtonManager::Instance().AddList(result.Get(), false); }
void ItemGachaPlayerPresenter::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(result.Get(), [this] { Close(); });
}
void ItemGachaPlayerPresenter::OnDisable() {
  BackButtonManager::Instance().DeleteList(result.Get());
  if (stage->active_self()) MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  stage->SetActive(false);
}

// ---- a draw

void ItemGachaPlayerPresenter::PlayGacha() {
  if (IsPlaying()) return;
  Sound::PlayDecideSE();
  playing_ = Play();
}
Task<bool> ItemGachaPlayerPresenter::ShowConfirmDialog() const {
  const auto scout = GachaSchedulesDataManager::GetGachaSchedulesDataWithGroupId(m_gachaScheduleId);
  if (!scout) co_return false;
  const auto refusal = WhyNotSend(*scout);
  if (!refusal) co_return co_await ScoutScene::Confirm(scout);
  co_await Answer({.text = refusal->text});
  co_return false;
}
// Whatever comes of it, what was won is shown.
Task<> ItemGachaPlayerPresenter::RefreshAsync() {
  auto stacks = std::make_shared<GetUserItemStacksApiRequester>();
  if (co_await AskQuietly(stacks)) GameStateManager::mItemStack.Refresh(stacks->mItems);
}

static void SayWhatIsInTheBox(const AwardItem& prize) {
  const int count = KeptInBox::CountOf(prize);
  const std::string names = KeptInBox::After("", {prize}, "");
  if (count) Toasts::Say(count < prize.cnt ? names : Say("MSG_RESULT_D_GETAWARD3"));
}
Step<> ItemGachaPlayerPresenter::Play() {
  if (!co_await ShowConfirmDialog()) co_return;
  auto draw = std::make_shared<PlayItemGachaRequester>(m_gachaScheduleId);
  if (!co_await Ask(draw, true)) co_return;
  ++Messanger::scouts[m_gachaScheduleId].trips;
  const ItemGachaResult won = draw->mGachaResult;
  co_await RefreshAsync();

  co_await Fader::Instance().FadeOutAsync();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::HIDE);
  detail->object().SetActive(false);
  result->SetActive(false);
  stage->SetActive(true);
  m_lotteryWindowPresenter->SetupAsync(m_gachaScheduleId);
  co_await Fader::Instance().FadeInAsync();
  co_await m_lotteryWindowPresenter->RunAsync(won.target_value, won.target_count);
  m_lotteryPrize->Setup(won.target_value, won.target_count);
  m_lotteryWindowPresenter->MakeRoom();
  result->SetActive(true);
  SayWhatIsInTheBox({won.target_type, won.target_value, won.target_count});
}

}  // namespace game
