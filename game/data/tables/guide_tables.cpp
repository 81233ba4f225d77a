/*
 * Chooses which tips, help entries and guide pages the player gets, and in what order. Tips are
 * sorted in a local list and then picked by place or by chance. A question and its answer are
 * recognised only by standing next to each other, so sorting and filtering have to keep them
 * together. Help entries are filtered by the player's platform and region each time they are asked
 * for.
 */
#include "game/data/tables/guide_tables.h"

#include <algorithm>
#include <random>

#include "game/data/string_format.h"

namespace game {

MASTER_TABLE(TipsDataManager, .name = "tips")
MASTER_TABLE(HelpMenuDataManager, .name = "help_menus", .by_language = true)
MASTER_TABLE(HelpTextDataManager, .name = "help_texts", .by_language = true)
MASTER_TABLE(SimpleTutorialsDataManager, .name = "simple_tutorials", .by_language = true)

// ---- tips

using Tips = std::vector<MasterRow<TipsData>>;
using TipsType = TipsData::TipsType;

// A position past the end simply answers false, so callers may ask about the next tip, or about a
// search that found nothing, without a check of their own.
static bool Is(const Tips& tips, size_t at, TipsType type) {
  return at < tips.size() && tips[at]->tips_qa_type == type;
}
static bool Fits(const TipsData& tip, int categories) {
  // One shared bit is enough: a tip with tips_type 5 fits categories 1 or 4, but not 2.
  return tip.IsOkOsRegionGroup() && (tip.tips_type & categories);
}
static size_t Random(size_t below) {
  static std::mt19937 random{std::random_device{}()};
  // Both ends of the distribution are inclusive, hence the -1. `below` must be at least 1, as 0
  // would wrap round to the largest size_t.
  return std::uniform_int_distribution<size_t>(0, below - 1)(random);
}

// Draws until one is left. A question and its answer come together or not at all.
static void Draw(Tips pool, Tips& into) {
  // Each round removes one or two tips, so the loop ends. A single tip left over is not shown:
  // three normal tips yield two.
  while (pool.size() > 1) {
    size_t at = Random(pool.size());
    // Landing on an answer steps back to its question, so that the pair is taken from its start.
    // In normal, question, answer, drawing 2 becomes 1 and both go in.
    if (Is(pool, at, TipsType::Answer) && at > 0 && Is(pool, at - 1, TipsType::Quation)) --at;
    bool is_pair = Is(pool, at, TipsType::Quation) && Is(pool, at + 1, TipsType::Answer);
    size_t count = is_pair ? 2 : 1;
    // A question or answer without its partner is still erased below, but not added.
    if (is_pair || Is(pool, at, TipsType::Normal))
      into.insert(into.end(), pool.begin() + at, pool.begin() + at + count);
    pool.erase(pool.begin() + at, pool.begin() + at + count);
  }
}

Tips TipsDataManager::GetDataRandomList(int categories) {
  Tips all = AllDataToArray(), shown, pool;
  if (all.size() < 2) return {};
  // The sort is stable, so a question and answer with the same seq stay neighbours.
  std::ranges::stable_sort(all, {}, [](auto& tip) { return tip->seq; });
  for (size_t i = 0; i < all.size(); ++i) {
    auto& tip = all[i];
    if (!Fits(*tip, categories)) continue;
    // Unplaced tips of every kind wait for the draw. A placed answer is skipped on its own turn,
    // because its question has already brought it along.
    if (tip->seq < 1) pool.push_back(tip);
    else if (tip->tips_qa_type == TipsType::Normal) shown.push_back(tip);
    else if (tip->tips_qa_type == TipsType::Quation && Is(all, i + 1, TipsType::Answer))
      shown.insert(shown.end(), {tip, all[i + 1]});
  }
  Draw(std::move(pool), shown);
  return shown;
}

std::string TipsDataManager::GetDataRandom(int previous, int& id, int categories) {
  id = -1;
  Tips all = AllDataToArray();
  if (all.size() < 2) return {};
  std::ranges::stable_sort(all, {}, [](auto& tip) { return tip->region_group; });
  // An unknown `previous` gives the size of the list, which fails both tests below and leads to a
  // free draw.
  const size_t last = std::ranges::find(all, previous, [](auto& tip) { return tip->id; }) - all.begin();
  MasterRow<TipsData> next;
  if (Is(all, last, TipsType::Quation) && Is(all, last + 1, TipsType::Answer)) {
    next = all[last + 1];
  } else {
    // After an answer, its question is the one to leave out, as answers are all removed anyway.
    // This has to come before erase_if, which shifts the positions that `last` refers to.
    if (Is(all, last, TipsType::Answer) && last > 0) previous = all[last - 1]->id;
    std::erase_if(all, [&](auto& tip) {
      return tip->id == previous || tip->tips_qa_type == TipsType::Answer || !Fits(*tip, categories);
    });
    if (all.empty()) return {};
    next = all[Random(all.size())];
  }
  id = next->id;
  return next->text_key;
}

// ---- help

std::vector<MasterRow<HelpMenuData>> HelpMenuDataManager::AllDataToArray() {
  return Where([](auto& menu) { return menu.IsOkOsRegionGroup(); });
}
MasterRow<HelpMenuData> HelpMenuDataManager::GetData(int id) {
  return First([=](auto& menu) { return menu.id == id && menu.IsOkOsRegionGroup(); });
}
std::vector<MasterRow<HelpMenuData>> HelpMenuDataManager::GetSubMenuList(int parent_id) {
  return Where([=](auto& menu) { return menu.parent_help_menu_id == parent_id && menu.IsOkOsRegionGroup(); });
}

std::vector<MasterRow<HelpTextData>> HelpTextDataManager::GetHelpTextDataList(int menu_id) {
  return Where([=](auto& block) { return block.help_menu_id == menu_id; });
}

// ---- guides

void SimpleTutorialsData::AfterSetup() { text = Utility::WithLineBreaks(text); }

std::vector<MasterRow<SimpleTutorialsData>> SimpleTutorialsDataManager::GetSimpleTutorialsDataGroup(
    SimpleTutorial::Define::SimpleTutorialGroup group) {
  auto pages = Where([=](auto& page) { return page.group == group; });
  std::ranges::stable_sort(pages, {}, [](auto& page) { return page->seq; });
  return pages;
}

}  // namespace game
