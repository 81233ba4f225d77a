/*
 * Builds the list of the day's awards and names what each one gives. BuidPrizeList reads the day's
 * training and the running campaigns once, then AddRow clones a row from the template for each
 * award that may be given and ticks it if the score suffices. An award that is withheld leaves a
 * null in its place, so row numbers stay equal to places in the award list. Callers set e_NowScore
 * and e_TotalScore first, and may then change ticks by row number.
 */
#include "game/scenes/training/frame/daily_award_list.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/data/tables/footballer_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

COMPONENT(DailyAwardPrizePanel, engine::Component, e_PrizeIcon, e_AwardText, e_ScoreText, e_ClearIcon, e_ClearAnimator)
COMPONENT(DailyAwardList, engine::Component, e_NowScore, e_TotalScore, e_ScrollRect, e_DailyPrizeTemplate)

// ---- a row

void DailyAwardPrizePanel::SetPrizeIconNo(IconType icon) {
  // Turns one icon on and all others off. A number without an icon hides them all.
  for (size_t i = 0; i < e_PrizeIcon.size(); ++i) e_PrizeIcon[i]->SetActive(static_cast<int>(i) == static_cast<int>(icon));
}
void DailyAwardPrizePanel::SetScoreText(const std::string& text) { e_ScoreText->SetText(text); }
void DailyAwardPrizePanel::SetAwardText(const std::string& text) { e_AwardText->SetText(text); }
void DailyAwardPrizePanel::SetDispClearIcon(bool on) { e_ClearIcon->SetActive(on); }
void DailyAwardPrizePanel::SetAnimTriggerClearIcon(AnimType type) {
  // AnimType's value is the index, so a new type needs its state's name at the same place here.
  static constexpr const char* m_animTrigger[] = {"Normal", "ClearCheckIn", "ClearCheckWait"};
  e_ClearAnimator->Play(m_animTrigger[static_cast<int>(type)]);
}

// ---- what is given

static int Upgraded(int item_id, int ranks) {   // a better coach; the best one stays
  // Climbs one coach per rank and stops early at the top: with two ranks and a single better
  // coach, that coach is given. An item that is no coach, or a rank of 0, comes back unchanged.
  for (; ranks > 0; --ranks) {
    const auto coach = CoachesDataManager::GetCoachFromItemID(item_id);
    const auto next = coach ? CoachesDataManager::Get(coach->next_coach_id) : nullptr;
    if (!next) break;
    // The substitute's id is what the next round looks up, so the climb goes on from the item
    // really given.
    item_id = SubstituteItemDataManager::Substitute(next->item_id, true);
  }
  return item_id;
}
std::string DailyAwardList::GetItemName(const AwardItem& award, int count_bonus, int rank_up) {
  // Everything below works with the substitute, so that the name belongs to what is handed out in
  // place of the listed item.
  const int shown = GameCommonManager::GetSubsutituteID(award.target_type, award.target_value);
  if (AwardIcon::IsFootballer(award)) {
    const auto footballer = PcFootballerDataManager::Get(shown);
    // A footballer who is not in the data gives an empty text, as do kinds of award that are
    // neither footballer nor item.
    return footballer ? Say("MSG_COMMON_T_PLAYERNAME", footballer->name, footballer->playing_year) : "";
  }
  if (award.target_type != static_cast<int>(TARGET_TYPE::ITEM)) return "";
  const bool is_coach = CoachesDataManager::GetCoachFromItemID(shown) != nullptr;
  // The bonus is for coaches alone: with a bonus of 2, one coach becomes 3 while one of another
  // item stays 1. rank_up needs no such test, since Upgraded leaves other items as they are.
  const int count = award.cnt + (is_coach ? count_bonus : 0);
  const std::string name = GameCommonManager::GetItemName(Upgraded(shown, rank_up));
  if (name.empty()) return "";
  // A count below 1 is left out, and the name stands alone.
  return Say("MSG_DAILY_T_AWARDITEM", name) + (count >= 1 ? Say("MSG_DAILY_T_AWARDITEMMANY", count) : "");
}

// ---- all rows

struct DailyAwardList::Campaigns {
  // The constant holds the number of the campaign type, and the schedule is searched by that. Null
  // means that none is running.
  static MasterRow<CampaignSchedulesData> Running(const char* type) {
    return CampaignSchedulesDataManager::GetSchduleData(GameConstantDataManager::Get(type)->intValue);
  }
  static int ValueOf(const char* type) {
    const auto campaign = Running(type);
    // 0 without a campaign, which adds no coaches and no ranks.
    return campaign ? campaign->target_value : 0;
  }
  int count_bonus = ValueOf("CAMPAIGN_TYPE_DAILY_COACH_INCREASE"), rank_up = ValueOf("CAMPAIGN_TYPE_DAILY_COACH_RANKUP");
  bool has_score_hurdle = Running("CAMPAIGN_TYPE_DAILY_HIGH_SCORE_HURDLE") != nullptr;
  bool has_tie_up_hurdle = Running("CAMPAIGN_TYPE_DAILY_TIE_UP_HURDLE") != nullptr;
  bool Give(int award_type) const {   // some awards are theirs alone
    using Award = DailyTrainingAward;
    switch (award_type) {
      case Award::HIGHEST_POINT_SCORE_HURDLE: case Award::TOTAL_POINT_SCORE_UHRDLE: return has_score_hurdle;
      case Award::HIGHEST_POINT_TIE_UP_HURDLE: case Award::TOTAL_POINT_TIE_UP_HURDLE: return has_tie_up_hurdle;
      default: return true;
    }
  }
};

void DailyAwardList::BuidPrizeList() {
  // The old rows go even when today has no training, so the list is then empty and not
  // yesterday's.
  DeletePrizeList();
  DailyTrainingScheduleDataManager::LoadIfEmpty();
  m_trainingData = DailyTrainingScheduleDataManager::Today();
  if (!m_trainingData) return;
  // The rows' names are looked up in these tables, so they have to be loaded before the first
  // AddRow.
  CoachesDataManager::LoadIfEmpty();
  MaxFootballerDataManager::LoadIfEmpty();
  const Campaigns campaigns;
  for (auto& award : m_trainingData->m_AwardDataList) AddRow(award, campaigns);
  constexpr size_t kSeenAtOnce = 3;
  // Counts the day's awards: three stand still, four can be scrolled.
  const bool scrolls = m_trainingData->m_AwardDataList.size() > kSeenAtOnce;
  e_ScrollRect->Enable(scrolls);
  e_ScrollRect->SetNormalizedPosition({0, 1});
}
// Leaves out the nulls of withheld awards: five awards with one withheld make 4.
int DailyAwardList::PrizeNum() const { return m_PrizeList.size() - std::ranges::count(m_PrizeList, nullptr); }
void DailyAwardList::DeletePrizeList() {
  for (auto& row : m_PrizeList) if (row) row->object().Destroy();
  m_PrizeList.clear();
  m_CrearCnt = 0;
}

void DailyAwardList::AddRow(const DailyTrainingAward& award, const Campaigns& campaigns) {
  // Without this null all later rows would move up by one, and Result would tick the wrong ones.
  if (!campaigns.Give(award.daily_training_award_type)) return m_PrizeList.push_back(nullptr);
  using Icon = DailyAwardPrizePanel::IconType;
  struct Kind {
    Icon icon = Icon::INVALID;
    bool is_of_day = false;   // all scores of the day count
  };
  // The award's type is the index, so the order matters. Type 3, for example, is gold and is
  // measured by the day's total.
  static constexpr Kind kKinds[] = {{}, {Icon::COPPER}, {Icon::SILVER}, {Icon::GOLD, true}, {Icon::BLUE}, {Icon::BLUE, true},
                                    {Icon::BLUE}, {Icon::BLUE, true}};
  const size_t type = award.daily_training_award_type;
  // A negative type turns into a huge size_t, so it falls back to the unknown kind like one past
  // the end.
  const Kind kind = type < std::size(kKinds) ? kKinds[type] : Kind{};
  const bool is_known = kind.icon != Icon::INVALID;
  // With 400 points now and 1200 in total, a silver award at 500 is not won, but a gold one at
  // 1000 is. For an unknown kind 0 is compared.
  const bool is_won = (is_known ? kind.is_of_day ? e_TotalScore : e_NowScore : 0) >= award.point_cnt;
  const auto& items = award.daily_training_items;

  engine::GameObject& made = e_DailyPrizeTemplate->object().Clone(e_DailyPrizeTemplate->object().parent());
  made.SetActive(true);
  auto& row = *made.Get<DailyAwardPrizePanel>();
  row.SetPrizeIconNo(kind.icon);
  row.SetScoreText(is_known ? Say(kind.is_of_day ? "MSG_DAILY_T_AWARDCONDITIONS2" : "MSG_DAILY_T_AWARDCONDITIONS1", award.point_cnt) : "");
  // Only the first item is named, even if the award holds more.
  row.SetAwardText(items.empty() ? "" : GetItemName(items.front(), campaigns.count_bonus, campaigns.rank_up));
  row.SetDispClearIcon(is_won);
  // Counted once, while the row is made; ClearDisp changes a tick without changing this count.
  m_CrearCnt += is_won;
  m_PrizeList.push_back(&row);
}
DailyAwardPrizePanel* DailyAwardList::Row(int row) const {
  // A number out of range and a withheld award both give null, which the callers below take as
  // nothing to do.
  return 0 <= row && row < static_cast<int>(m_PrizeList.size()) ? m_PrizeList[row].Get() : nullptr;
}
void DailyAwardList::ClearDisp(int row, bool on) {
  if (auto* prize = Row(row)) prize->SetDispClearIcon(on);
}
engine::Tween DailyAwardList::BringIntoView(int row, double seconds) {
  auto* prize = Row(row);
  // An empty tween stands in for a missing row, so that Result::Play can await the call in either
  // case.
  return prize ? e_ScrollRect->ScrollTo(prize->object(), engine::ScrollView::Place::Near, seconds) : engine::Tween();
}
void DailyAwardList::StartClearAnim(int row) {
  // Result had taken this tick off, so it is shown again before its animation plays.
  ClearDisp(row, true);
  if (auto* prize = Row(row)) prize->SetAnimTriggerClearIcon(DailyAwardPrizePanel::AnimType::IN);
}

}  // namespace game
