#include "game/scenes/cup/cup_table.h"

#include <algorithm>
#include <numeric>

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/models/cup_info.h"
#include "game/models/guild_cups.h"
#include "game/net/legacy/requests/cups.h"
#include "game/scenes/cup/cup_offer.h"
#include "game/session/game_state_manager.h"

namespace game {

using Line = CupTableRow::Line;

COMPONENT(CupTable, engine::Component, clubs, head, line, line_down, grade, goals_head, points_head, matches, none)

// ---- how the club stands

CupStanding CupStanding::Of(const MessageGetCupRankUsers& told) {
  CupStanding standing;
  for (auto& row : told.mCupRankings) if (row) standing.clubs.push_back(Line::Of(*row));
  const auto& own = told.mCupResult;
  if (standing.clubs.empty() || !own) return standing;
  if (!own->GetCurrentGames()) for (Line& club : standing.clubs) club.place = 0;   // before the first match, nobody has one
  const int phase = own->GetCurrentPhase(), most = own->GetMatchMax();
  standing.matches = Say("MSG_CUP_T_MATCH_OF", own->GetDispGameCount(phase, most, true), most);
  return standing;
}
CupStanding CupStanding::Of(const GuildCupResult& guild, const std::optional<std::vector<int>>& today) {
  CupStanding standing;
  auto members = guild.guild_cup_members;
  std::ranges::stable_sort(members, [](auto& a, auto& b) { return GuildCupMemberToSortAtInGuildRanking::Compare(&a, &b) < 0; });
  for (auto& member : members) standing.clubs.push_back(Line::Of(member));
  const int most = int(std::size(kGuildCupMatches)), place = guild.guild_ranking.value_or(0);
  if (today) standing.matches = Say("MSG_CUP_T_MATCH_OF", std::min(int(today->size()) + 1, most), most);
  const int points = today ? std::accumulate(today->begin(), today->end(), 0) : 0;
  if (place) standing.words = Say("MSG_CUP_T_GUILD_STANDING", PlacesText(place, place), guild.total_guild_get_point.value_or(0), points);
  return standing;
}

// ---- what is shown of it

void CupTable::Show(const CupOffer& cup, const CupStanding& standing) {
  FillList<CupTableRow>(*clubs, standing.clubs, [](CupTableRow& row, const Line& club) { row.Show(club); });
  ShowLines(cup, int(standing.clubs.size()));
  head->SetActive(!standing.clubs.empty());
  goals_head->SetText(Say(cup.IsGuilds() ? "MSG_CUP_T_GUILD_BEST" : "MSG_CUP_T_GOAL_DIFFERENCE"));
  points_head->SetText(Say(cup.IsGuilds() ? "MSG_CUP_T_GUILD_SUM" : "MSG_CUP_T_POINTS"));
  matches->SetText(standing.matches);
  const char* empty = cup.IsGuilds() ? "MSG_CUP_T_GUILD_NOBODY" : "MSG_CUP_T_NO_GROUP";
  const bool is_to_come = cup.NextStep() == CupOffer::Step::PlayLater;   // late in the evening, tomorrow's daily cup
  const double soonest = std::max(cup.rounds.front().StartTime(), GameTime::GetCurrentTime());   // who signs up late has a group at once
  none->SetText(standing.clubs.empty() ? DayOf(is_to_come ? cup.NextTime() : soonest, empty) : "");
}
void CupTable::ShowLines(const CupOffer& cup, int clubs_there) {
  const auto& result = GameStateManager::mCurrentCupData.mCurrentResult;
  const int played_for = result ? result->target_rank_group : 0;
  const auto [last_up, first_down] = cup.LinesAfter(cup.PresentRound(result), played_for);
  const bool has_up = last_up > 0 && last_up < clubs_there, has_down = first_down > last_up && first_down <= clubs_there;
  for (auto* each : {&line, &line_down}) (*each)->SetSiblingIndex(clubs_there + 2);   // behind the clubs, and then up
  if (has_up) line->SetSiblingIndex(last_up + 1);
  if (has_down) line_down->SetSiblingIndex(first_down + has_up);
  line->SetActive(has_up);
  line_down->SetActive(has_down);
  grade->object().SetActive(played_for > 0);
  if (played_for > 0) grade->SetSprite("Scene/Match/Sprite/Grade0" + std::to_string(played_for - 1));
}
void CupTable::ScrollToOwn() {
  for (auto* row : clubs->AllBelow<CupTableRow>(false))
    if (row->own->active_self()) clubs->GetAbove<engine::ScrollView>()->ScrollTo(row->object(), engine::ScrollView::Place::Middle);
}

}  // namespace game
