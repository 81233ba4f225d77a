#include "game/ui/loading/tips_data_manager.h"

#include <random>

namespace game {

MASTER_TABLE(TipsDataManager)

using Tips = std::vector<MasterRow<TipsData>>;
using TipsType = TipsData::TipsType;

static bool Is(const Tips& tips, size_t at, TipsType type) {
  return at < tips.size() && tips[at]->tips_qa_type == type;
}

// Draws until one is left. A question and its answer come together or not at all.
static void Draw(Tips pool, Tips& into) {
  static std::mt19937 random{std::random_device{}()};
  while (pool.size() > 1) {
    size_t at = std::uniform_int_distribution<size_t>(0, pool.size() - 1)(random);
    if (Is(pool, at, TipsType::Answer) && at > 0 && Is(pool, at - 1, TipsType::Quation)) --at;
    bool is_pair = Is(pool, at, TipsType::Quation) && Is(pool, at + 1, TipsType::Answer);
    size_t count = is_pair ? 2 : 1;
    if (is_pair || Is(pool, at, TipsType::Normal))
      into.insert(into.end(), pool.begin() + at, pool.begin() + at + count);
    pool.erase(pool.begin() + at, pool.begin() + at + count);
  }
}

Tips TipsDataManager::GetDataRandomList(int categories) {
  Tips all = AllDataToArray(), shown, pool;
  if (all.size() < 2) return {};
  std::ranges::stable_sort(all, {}, [](auto& tip) { return tip->seq; });
  for (size_t i = 0; i < all.size(); ++i) {
    auto& tip = all[i];
    if (!tip->IsOkOsRegionGroup() || !(tip->tips_type & categories)) continue;
    if (tip->seq < 1) pool.push_back(tip);
    else if (tip->tips_qa_type == TipsType::Normal) shown.push_back(tip);
    else if (tip->tips_qa_type == TipsType::Quation && Is(all, i + 1, TipsType::Answer))
      shown.insert(shown.end(), {tip, all[i + 1]});
  }
  Draw(std::move(pool), shown);
  return shown;
}

}  // namespace game
