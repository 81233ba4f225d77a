#include <algorithm>

#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/tables/campaign_tables.h"
#include "game/models/guild_cups.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/ui/menu/menu_footer.h"

namespace game {

using Campaigns = CampaignSchedulesDataManager;

// Whether one runs that the player has not seen yet; without a last visit, any will do.
template <class Fits> static bool HasBegunSince(const std::string& last_visit, Fits fits) {
  auto seen = ParseDateTime(last_visit);
  for (auto& row : Campaigns::AllDataToArray()) {
    if (!fits(row->campaign_type)) continue;
    if (!GameTime::IsWithinTheTime(row->time_zone_type, row->start_at, row->end_at)) continue;
    const auto begun = GameTime::MomentOf(row->time_zone_type, row->start_at);
    if (!seen || (begun && *begun > *seen)) return true;
  }
  return false;
}
static bool IsNewInTraining() {
  auto types = Campaigns::GetDailyTrainingNormalCampaignTypeList();
  auto for_beginners = Campaigns::GetDailyTrainingBeginnerCampaignTypeList();
  if (GameStateManager::IsBeginnerCampaignTarget()) types.insert(types.end(), for_beginners.begin(), for_beginners.end());
  return HasBegunSince(SaveDataManager::Data().m_DailTrainingLastVisited,
                       [&](int type) { return std::ranges::find(types, type) != types.end(); });
}
static bool IsNewAbroad() {
  const int from = GameConstantDataManager::Get("CAMPAIGN_TYPE_ABROAD_TIME_REDUCTION")->intValue;
  const int to = GameConstantDataManager::Get("CAMPAIGN_TYPE_CAREER_CLUB_MONEY")->intValue;
  return HasBegunSince(SaveDataManager::Data().m_AbroadLastVisited, [=](int type) { return type >= from && type < to; });
}
bool MenuFooterBadges::IsTraining() {
  using Content = UnlockContentStageManager;
  const bool is_abroad_open = Content::HasDoor(Content::Feature::ABROAD) && !TilkUtility::IsLockedAbroad();
  return IsNewInTraining() || (is_abroad_open && IsNewAbroad());
}

static bool HasCupNews() {   // the server counts only cups that the club isn't in
  auto& badges = GameStateManager::mUserBadge;
  if (!badges || TilkUtility::IsLockedCup()) return false;
  bool has_award = badges->is_cup_award == 1 || badges->is_regulation_cup_award == 1;
  bool is_open = badges->is_cup_entry_open == 1 || badges->is_regulation_cup_entry_open == 1;
  return has_award || is_open;
}
// On each of its days, until the player has played.
static bool WaitsForGuildCup() {
  auto& club = GameStateManager::mUserData.mValue();
  if (!club || !club->guild_id || TilkUtility::IsLockedUnion()) return false;
  GuildCupSchedulesDataManager::LoadIfEmpty();
  int today = 0;
  auto cup = GuildCupSchedulesDataManager::GetOpeningData(club->division_id, today);
  auto played = ParseDateTime(SaveDataManager::Data().m_UnionLastPlayed);
  const auto day_of = [&](double time) { return cup->GetDay(int64_t(GameTime::GetTimeZoneTypeTime(cup->time_zone_type, time))); };
  return cup && !(played && day_of(*played) == today);
}
bool MenuFooterBadges::IsGame() { return HasCupNews() || WaitsForGuildCup(); }

bool MenuFooterBadges::IsCommunity() {
  const auto& badges = GameStateManager::mUserBadge;
  return badges && badges->user_notice_cnt > 0;
}

}  // namespace game
