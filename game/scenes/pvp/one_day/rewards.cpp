#include "game/scenes/pvp/one_day/rewards.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/pc_footballer_data.h"
#include "game/save/utility.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

COMPONENT(Pvp1DayRewardItemPresenter, engine::Component, m_itemIcon, m_itemText)
COMPONENT(Pvp1DayRankRewardPresenter, engine::Component, m_rangeText, m_item, m_parenTransform, m_topSwitcher)
COMPONENT(Pvp1DayRewardUiPresenter, engine::Component, m_row, m_scroll)

// ---- an award

void Pvp1DayRewardItemPresenter::Setup(const BigPvpAwardData& award) {
  switch (award.TargetItemType()) {
    case ETargetItemType::Footballer: return SetupAsFootballer(award);
    case ETargetItemType::Item: return SetupAsItem(award);
    case ETargetItemType::Goal: return SetupAsGoal(award);
    default: return;
  }
}
static AwardItem One(TARGET_TYPE type, int id) { return {.target_type = int(type), .target_value = id, .cnt = 1}; }
void Pvp1DayRewardItemPresenter::SetupAsFootballer(const BigPvpAwardData& award) {
  auto footballer = PcFootballerDataManager::Get(award.item_id);
  m_itemIcon->SetParam(One(TARGET_TYPE::FOOTBALLER, award.item_id));
  m_itemText->SetText(Say("MSG_PVP1DAY_REWARD_FOOTBALLER", footballer ? footballer->name : ""));
}
void Pvp1DayRewardItemPresenter::SetupAsItem(const BigPvpAwardData& award) {
  m_itemIcon->SetParam(One(TARGET_TYPE::ITEM, award.item_id));
  m_itemText->SetText(Say("MSG_PVP1DAY_REWARD_ITEM_NUM", GameCommonManager::GetItemName(award.item_id), award.item_count));
}
void Pvp1DayRewardItemPresenter::SetupAsGoal(const BigPvpAwardData& award) {
  m_itemIcon->SetParam(One(TARGET_TYPE::ITEM, award.item_id));
  m_itemText->SetText(Say("MSG_PVP1DAY_REWARD_GOAL_NUM", Utility::GetGoalTokenStr(award.item_count)));
}

// ---- some places

void Pvp1DayRankRewardPresenter::Setup(const Pvp1DayRewardUiPresenter::RewardData& rewards) {
  const std::string first = GameCommonManager::GetRankString(rewards.UpperRank), last = GameCommonManager::GetRankString(rewards.LowerRank);
  const bool is_single = rewards.UpperRank == rewards.LowerRank;
  m_rangeText->SetText(is_single ? Say("MSG_PVP1DAY_REWARD_SINGLE", first) : Say("MSG_PVP1DAY_REWARD_RANGE", first, last));
  m_topSwitcher->GetSwitcher().OnUpdate(is_single && rewards.UpperRank == 1);
  for (auto& award : rewards.Awards) {
    engine::GameObject& item = m_item->object().Clone(m_parenTransform.Get());
    item.SetActive(true);
    item.Get<Pvp1DayRewardItemPresenter>()->Setup(*award);
  }
}

// ---- all

void Pvp1DayRewardUiPresenter::Setup(std::vector<RewardData> rewards) {
  std::ranges::stable_sort(rewards, {}, &RewardData::UpperRank);
  for (auto& each : rewards) m_scroll->AddObjectFromTemplate(*m_row).Setup(each);
}

}  // namespace game
