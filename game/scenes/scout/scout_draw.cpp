// The scouts' trips: ScoutScene from the press that sends one to the footballers whom he brings.
#include <algorithm>

#include "engine/core/world.h"
#include "game/app/fresh_tables.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/scene_tables.h"
#include "game/render/fader.h"
#include "game/scenes/scout/met_footballer.h"
#include "game/scenes/scout/reveal/scout_director_controller.h"
#include "game/scenes/scout/scout_result.h"
#include "game/scenes/scout/scout_scene.h"
#include "game/scenes/scout/scout_steps.h"
#include "game/scenes/scout/trip_price.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/news/belongings.h"
#include "game/ui/rewards/kept_in_box.h"
#include "game/ui/rewards/reward_sequences.h"

namespace game {

using engine::Step;
using engine::Task;
using Result = BaseDialog::Result;

static Task<bool> AgreesTo(std::string question) {
  const MessageOptions options{.is_tap_here = ScoutSteps::IsFirst()};
  const Question asked{.text = std::move(question), .buttons = BaseDialog::ButtonType::YesNoClose, .options = options};
  co_return co_await Answer(asked) == Result::Yes;
}

static Task<Result> AskToLookAgain(const GachaSchedulesData& scout) {
  const ScoutRecord& known = Messanger::scouts[scout.id];
  const int footballer = GameConstantDataManager::Get("TARGET_TYPE_PC_FOOTBALLER")->intValue;
  std::vector<std::string> names;
  for (int card : known.newcomers)
    names.push_back(CardFacts::Of(*MeetFootballer({.TargetType = footballer, .TargetValue = card, .Cnt = 1})).FullName());
  const std::string leaving = names.empty() ? "" : Say("MSG_GACHA_D_GOES_HOME", ListOf(names));
  return AnswerForGood({.text = Say("MSG_GACHA_D_CHECK10", scout.retry_num, known.tries, leaving),
                        .buttons = BaseDialog::ButtonType::YesNoClose});
}

void ScoutScene::GachaStart() {
  if (TakesPress()) going_ = Draw(false);
}
void ScoutScene::ClickRetryButton() {
  if (TakesPress()) going_ = Draw(true);
}

Step<> ScoutScene::Draw(bool is_retry) {
  const Fetched fetched = co_await FetchNewer(SceneDefine::m_MasterCheckList[static_cast<int>(SceneName::SCOUT)]);
  if (fetched == Fetched::FAILED) co_return;
  if (fetched == Fetched::SOMETHING) co_await Answer({.text = Say("MSG_COMMON_D_VER_UP_01")});   // prices, too
  const auto scout = GachaSchedulesDataManager::Get(m_gachaId);
  if (!scout || !scout->IsOpen()) {
    co_await Answer({.text = Say("MSG_GACHA_D_CHECK05")});
    co_return GameStateManager::GotoTitle(false, false);
  }
  co_await engine::Until([this] { return !refreshing_.running(); });   // it tells how often he has gone
  if (scout->retry_num > 0 && !co_await Messanger::GetPlayGachas(true)) co_return;   // whoever has come may be locked since
  if (Messanger::scouts[scout->id].tries > 0) {
    const Result answer = co_await AskToLookAgain(*scout);
    if (answer == Result::Yes) co_return co_await Travel(true);
    if (is_retry || answer != Result::No) co_return;   // else he goes anew, for his price
  } else if (is_retry) {
    co_await Answer({.text = Say("MSG_GACHA_D_STAYS")});
    co_return;
  }
  if (const auto refusal = WhyNotSend(*scout)) {
    co_await Answer({.text = refusal->text});
    if (refusal->ends_visit) Show(State::TOP);
    co_return;
  }
  if (co_await Confirm(scout)) co_await Travel(false);
}

Task<bool> ScoutScene::Confirm(MasterRow<GachaSchedulesData> scout) {
  const TripPrice price = PriceOf(*scout);
  if (price.amount == 0) return AgreesTo(Say("MSG_GACHA_D_FREE", scout->name));
  const ItemData& item = *price.item;
  const bool is_token = item.category == ItemCategoryId::GOAL_TOKEN;
  const std::string stays = item.is_my_gacha_ticket ? Say("MSG_GACHA_D_CHECK31", item.name) : "";
  return AgreesTo(Say("MSG_GACHA_D_CHECK18", item.name, scout->name, (is_token ? "" : "×") + price.Amount(),
                      NumberOf(item, price.held), NumberOf(item, price.held - price.amount), stays));
}

Step<> ScoutScene::Travel(bool is_retry) {
  MenuCommon::Instance().SetButtonLock(false);
  ScoutDirectorController::Load();
  auto trip = co_await Messanger::PlayGacha(m_gachaId, is_retry);
  MenuCommon::Instance().SetButtonLock(true);
  if (!trip || trip->results.empty()) ScoutDirectorController::Unload();
  if (!trip) co_return;
  trip_ = std::move(*trip);
  if (trip_.results.empty()) {
    co_await Answer({.text = Say("MSG_GACHA_D_NOBODY")});
    co_return Show(State::TOP);
  }
  co_await Fader::Instance().FadeOutAsync();
  co_await Reveal();
  Show(State::RESULT);
  result->Show(trip_, GachaSchedulesDataManager::Get(m_gachaId).get());
  co_await Fader::Instance().FadeInAsync();
  co_await TellGifts();
  co_await TellStep();
  co_await TellBonus();
}

Step<> ScoutScene::Reveal() {
  constexpr double kPatience = 15;   // seconds: scenes that don't come are done without
  const double end = engine::Clock::Real() + kPatience;
  const auto has_ended = std::make_shared<bool>(false);
  ScoutDirectorController* begun = nullptr;
  co_await engine::Until([&] {
    begun = ScoutDirectorController::Begin(trip_.results, {engine::kAlways, [has_ended] { *has_ended = true; }});
    return begun || *has_ended || engine::Clock::Real() > end;
  });
  const engine::Ref director = begun;
  co_await engine::Until([&] { return !director || *has_ended || director->IsInitEnd() || engine::Clock::Real() > end; });
  if (director && director->IsInitEnd()) {
    HideAll();
    eScoutBackGround->SetActive(false);
    co_await engine::Until([&] { return *has_ended || !director; });
  }
  ScoutDirectorController::Unload();
  eScoutBackGround->SetActive(true);
}

// ---- the way back

void ScoutScene::ClickOkButton() {
  if (TakesPress()) going_ = GoBackToTop();
}
Task<> ScoutScene::TellGifts() const {
  const int kind = GameConstantDataManager::Get("TARGET_TYPE_ITEM")->intValue;
  Gift gift{Say("MSG_GACHA_D_AT_TOP"), {}};
  for (int item : trip_.gifts) {
    auto same = std::ranges::find(gift.awards, item, &AwardItem::target_value);
    if (same != gift.awards.end()) ++same->cnt;
    else gift.awards.push_back({{kind, item, 1}});
  }
  if (!gift.awards.empty()) co_await CallGetItemDialog({gift}, Say("MSG_RESULT_T_TITLE"));
}
Task<> ScoutScene::TellStep() const {
  const auto scout = GachaSchedulesDataManager::Get(m_gachaId);
  if (scout && scout->step_num > GachaStepsData::PLANE_STEP)
    co_await Answer({.text = Say("MSG_GACHA_D_STEP", trip_.step, scout->step_num)});
}
Task<> ScoutScene::TellBonus() const {
  const auto step = GachaStepsDataManager::GetGachaStepsDataWithGroupId(m_gachaId, trip_.step);
  if (!step || step->addition_item_data.empty()) co_return;
  const std::vector<AwardItem> extras(step->addition_item_data.begin(), step->addition_item_data.end());
  std::string things;
  for (const AwardItem& extra : extras)
    things += "\n" + Say("MSG_COMMON_T_ITEMNAME_NUM", TilkUtility::GetAwardItemName(extra), extra.cnt);
  RenewBelongings(extras);
  co_await Answer({.text = KeptInBox::After(Say("MSG_GACHA_D_BONUS", things), extras)});
}
Step<> ScoutScene::GoBackToTop() {
  co_await result->AskForReview();
  co_await Fader::Instance().FadeOutAsync();
  Show(State::TOP);
  co_await Fader::Instance().FadeInAsync();
}

}  // namespace game
