#include "game/scenes/scout/items/item_lottery.h"

#include <algorithm>
#include <random>

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/gacha_tables.h"
#include "game/platform/sound.h"

namespace game {

COMPONENT(ItemLotteryPrizePresenter, engine::Component, m_itemName, m_itemCount, m_icon, m_flushAnimator)
COMPONENT(ItemLotteryWindowPresenter, engine::Component, prize, m_contentRoot, m_rollDuration, m_rollCount, m_startCurve,
          m_reverbCurve)

using engine::Step;

// ---- a prize

void ItemLotteryPrizePresenter::Setup(int item_id, int count) {
  ItemId = item_id;
  ItemCount = count;
  const std::string name = GameCommonManager::GetItemName(item_id);
  m_icon->SetActive(GameCommonManager::SetItemImage(m_icon.Get(), item_id));
  m_itemName->SetText(m_itemCount ? name : Say("ITEM_GACHA_PRIZE_NAME", name, count));
  if (m_itemCount) m_itemCount->SetText(Say("ITEM_PRIZE_COUNT_FORMAT", count));
}
Step<> ItemLotteryPrizePresenter::FlushAsync() {
  Sound::Play(Sound::SE::ID_033);
  if (!m_flushAnimator) co_return;
  m_flushAnimator->Play("Flush");
  co_await engine::Until([this] { return !m_flushAnimator->IsIn("Flush") || m_flushAnimator->finished(); });
}

// ---- the strip

float ItemLotteryWindowPresenter::Width() const { return prize->object().RectSize().x; }

void ItemLotteryWindowPresenter::SetupAsync(int schedule_id) {
  for (auto& item : m_items) if (item) item->object().DestroyNow();
  m_items.clear();
  room_ = 0;
  const auto scout = GachaSchedulesDataManager::GetGachaSchedulesDataWithGroupId(schedule_id);
  const auto step = scout ? scout->GetStep(GachaStepsData::PLANE_STEP) : nullptr;
  auto units = step ? step->GetUnits() : std::vector<MasterRow<GachaUnitsData>>();
  std::ranges::shuffle(units, std::mt19937(std::random_device()()));
  for (auto& unit : units) {
    auto* item = prize->object().Clone(m_contentRoot.Get()).Get<ItemLotteryPrizePresenter>();
    item->Setup(unit->target_value, unit->cnt_min);
    item->object().SetActive(true);
    m_items.push_back(item);
  }
  SetPositions(0);
}

// They lie from right to left. Whoever leaves the strip on one side comes again on the other.
void ItemLotteryWindowPresenter::SetPositions(float position) {
  position_ = position;
  const float width = Width(), length = width * m_items.size();
  for (size_t i = 0; i < m_items.size(); ++i) {
    const float x = std::remainder(position - width * i, length);
    const float aside = std::abs(x) < width / 2 ? 0 : std::copysign(room_, x);
    m_items[i]->object().SetPosition({x + aside, 0});
  }
}
void ItemLotteryWindowPresenter::MakeRoom() {
  const auto part = [this](float room) {
    room_ = room;
    SetPositions(position_);
  };
  engine::TweenValue(object(), 0.f, 48.f, part, {.seconds = 0.2, .ease = engine::Ease::OutCubic});
}
float ItemLotteryWindowPresenter::mOffsetOf(int prize) const { return prize ? -Width() * (m_items.size() - prize) : 0; }

int ItemLotteryWindowPresenter::FindPrize(int item_id, int count) const {
  const auto same = [&](auto& item) { return item->ItemId == item_id; };
  auto found = std::ranges::find_if(m_items, [&](auto& item) { return same(item) && item->ItemCount == count; });
  if (found == m_items.end()) found = std::ranges::find_if(m_items, same);
  return found == m_items.end() ? -1 : static_cast<int>(found - m_items.begin());
}

Step<> ItemLotteryWindowPresenter::Roll(float to, engine::Curve curve, float seconds) {
  const auto move = [this](float position) { SetPositions(position); };
  co_await engine::TweenValue(object(), position_, to, move, {.seconds = seconds, .curve = std::move(curve)});
}
Step<> ItemLotteryWindowPresenter::RunAsync(int item_id, int count) {
  const int won = FindPrize(item_id, count);
  if (won < 0) co_return;   // whoever waits shows it all the same
  static constexpr float kTakesARun = 0.25f, kCreeps = 3;   // prizes
  const float last = mOffsetOf(won) - Width() * m_items.size() * m_rollCount;
  co_await Roll(Width() * kTakesARun, {}, 0.2f);
  co_await Roll(last + Width() * kCreeps, m_startCurve, m_rollDuration);
  co_await Roll(last, m_reverbCurve, m_rollDuration);
  SetPositions(mOffsetOf(won));
  co_await m_items[won]->FlushAsync();
  co_await engine::Seconds(1);
}

}  // namespace game
