#include "game/scenes/pvp/awards_window.h"

#include <algorithm>
#include <map>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

COMPONENT(PvpAwardCellRecordPresenter, engine::Component, icon, m_itemText)
COMPONENT(PvpAwardCellPresenter, engine::Component, m_rankText, m_rowSwitcher, record)
COMPONENT(PvpAwardDescriptionWindowPresenter, engine::Component, title, cell, list, OnClickClose)

// ---- who gets what

static bool AreSame(const PvpAwardsDataManager::Rows& one, const PvpAwardsDataManager::Rows& other) {
  return std::ranges::equal(one, other, [](auto& a, auto& b) { return a->item_id == b->item_id && a->cnt == b->cnt; });
}
std::vector<AwardGroup> GroupAwards(int pattern_id) {
  std::map<int, PvpAwardsDataManager::Rows> by_rank;
  for (auto& award : PvpAwardsDataManager::GetPvpAwardByPatternId(pattern_id)) by_rank[award->rank].push_back(award);
  std::vector<AwardGroup> groups;
  for (auto& [rank, awards] : by_rank) {
    std::ranges::stable_sort(awards, {}, [](auto& award) { return award->item_id; });
    auto same = std::ranges::find_if(groups, [&](auto& group) { return AreSame(group.Awards, awards); });
    if (same == groups.end()) groups.push_back({awards, {rank}});
    else same->m_ranks.push_back(rank);
  }
  return groups;
}

// ---- a row

void PvpAwardCellRecordPresenter::Setup(const PvpAwardsData& award) {
  icon->SetParam({.target_type = static_cast<int>(TARGET_TYPE::ITEM), .target_value = award.item_id, .cnt = 1});
  m_itemText->SetText(Say("MSG_PVP_AWARD_D_ITEM_FORMAT", GameCommonManager::GetItemName(award.item_id), award.cnt));
}
void PvpAwardCellPresenter::Setup(const AwardGroup& group) {
  for (auto& award : group.Awards) {
    engine::GameObject& made = record->object().Clone(record->object().parent());
    made.SetActive(true);
    made.Get<PvpAwardCellRecordPresenter>()->Setup(*award);
  }
  SetRank(group.HighRank(), group.LowRank());
}
void PvpAwardCellPresenter::SetRank(int high, int low) {
  const std::string first = GameCommonManager::GetRankString(high);
  m_rankText->SetText(high == low ? first : Say("MSG_PVP_AWARD_D_RANK_RANGE", first, GameCommonManager::GetRankString(low)));
  m_rowSwitcher->GetSwitcher().OnUpdate(std::to_string(high < 3 ? high : 0));
}

// ---- the window

void PvpAwardDescriptionWindowPresenter::Setup(const PvpScheduleData& schedule) {
  object().SetActive(true);
  BackButtonManager::Instance().AddList(&object(), false);
  title->SetText(schedule.name);
  list->ClearList();
  for (auto& group : GroupAwards(schedule.pvp_award_pattern_id)) list->AddObjectFromTemplate(*cell).Setup(group);
}
void PvpAwardDescriptionWindowPresenter::OnClickClose() {
  Sound::PlayCancelSE();
  BackButtonManager::Instance().DeleteList(&object());
  object().SetActive(false);
}
void PvpAwardDescriptionWindowPresenter::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickClose(); });
}

}  // namespace game
