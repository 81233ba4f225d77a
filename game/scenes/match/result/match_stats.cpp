#include "game/scenes/match/result/match_stats.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/models/pc_footballer_data.h"
#include "game/net/legacy/requests/cups.h"
#include "game/session/game_state_manager.h"

namespace game {

static constexpr size_t MAX_MEMBER = 16;   // that a page has room for

// ---- a match just played

static void FillNumbers(MatchStats::Side& side, int index) {
  const StatsData& stats = TheGame::stats;
  side.score = stats.m_Score[index];
  side.formation = stats.m_Formation[index];
  side.possession = stats.m_Possession[index];
  side.skills = stats.m_SkillActivation[index];
  side.shots = stats.m_ShootNum[index];
  side.set_plays = stats.m_SetPlay[index];
}
// In the places of kick-off, however they have changed since. Substitutes who haven't played have no mark at all.
static void ListMembers(MatchStats::Side& side, const Team& team, bool is_readable) {
  Team::PlayerList members = team.MatchPlayers();
  std::ranges::sort(members, {}, &Player::mMemberID);
  for (const Player* member : members) {
    const bool is_substitute = !member->IsStartingMember();
    if (side.footballers.size() == MAX_MEMBER || (is_substitute && member->mRatingOnThePlay == 0)) continue;
    side.footballers.push_back({member->mPositionCategory, GameResult::GetPlayerName(member, is_readable), member->mPlayingYear,
                                member->mRatingOnThePlay, is_substitute});
  }
}
MatchStats MatchStats::Of(const MatchDay& day, const Match& match) {
  MatchStats stats{.ours = {.club = day.ours}, .theirs = {.club = day.theirs}, .coaching = match.mGameResult.playerEvaluatingDirection};
  FillNumbers(stats.ours, 0);
  FillNumbers(stats.theirs, 1);
  ListMembers(stats.ours, *match.mPlayerTeam, true);
  ListMembers(stats.theirs, *match.mOpposingTeam, match.mIsSameLanguage);
  return stats;
}

// ---- a cup's

// Older records count the chances out of ten.
static int PercentOf(int possession) { return possession <= 10 ? possession * 10 : possession; }
static void ListRatings(MatchStats::Side& side, const std::optional<std::vector<Rating>>& ratings, bool with_unmarked) {
  if (!ratings) return;
  for (const Rating& rating : *ratings) {
    const auto row = rating.footballer_id ? PcFootballerDataManager::Get(rating.footballer_id) : nullptr;
    if (!row || side.footballers.size() == MAX_MEMBER || (!with_unmarked && rating.rate.value_or(0) == 0)) continue;
    side.footballers.push_back({static_cast<int>(row->position_id), rating.footballer_name.empty() ? row->name : rating.footballer_name,
                                row->playing_year, rating.rate.value_or(0), !rating.is_starting});
  }
}
MatchStats MatchStats::Of(const CupStats& cup) {
  MatchStats stats;
  if (auto& club = GameStateManager::mUserData.mValue())
    stats.ours.club = {.name = club->club_name, .emblem = club->emblem_item_id.value_or(0), .nationality = club->nationality_id.value_or(0)};
  if (auto& other = cup.other_user)
    stats.theirs.club = {.name = other->club_name, .emblem = other->emblem_item_id, .nationality = other->nationality_id};
  const auto fill = [](Side& side, int score, int formation, int possession, int skills, int shots, int set_plays) {
    side.score = score, side.formation = formation, side.possession = PercentOf(possession);
    side.skills = skills, side.shots = shots, side.set_plays = set_plays;
  };
  fill(stats.ours, cup.user_score, cup.user_formation, cup.user_possession, cup.user_skill, cup.user_shoot, cup.user_set_play);
  fill(stats.theirs, cup.opponent_score, cup.opponent_formation, cup.opponent_possession, cup.opponent_skill, cup.opponent_shoot,
       cup.opponent_set_play);
  ListRatings(stats.ours, cup.user_rating_footballers, false);
  ListRatings(stats.theirs, cup.opponent_rating_footballers, true);
  if (cup.user_rating_footballers)
    for (const Rating& rating : *cup.user_rating_footballers) if (!rating.footballer_id) stats.coaching = rating.rate.value_or(0);
  return stats;
}

// ---- in words

std::string MatchStats::Advice() const {
  static constexpr int kPossessionBorder = 40;
  const int topic = ours.possession <= kPossessionBorder ? 0 : ours.skills < theirs.skills ? 1 : ours.shots < theirs.shots ? 2
                    : ours.set_plays < theirs.set_plays ? 3 : 4;
  const int result = ours.score > theirs.score ? 1 : ours.score == theirs.score ? 2 : 3;
  const std::string number = std::to_string(3 * topic + result);
  return "MESS_MATCH_RESULT_S_STATS_" + std::string(2 - number.size(), '0') + number;
}
std::string MatchStats::Coaching() const {
  static constexpr std::pair<const char*, const char*> kGrades[] = {
      {"EVALUATING_DIRECTION_1", "MSG_MATCH_T_STATS_31"}, {"EVALUATING_DIRECTION_2", "MSG_MATCH_T_STATS_47"},
      {"EVALUATING_DIRECTION_3", "MSG_MATCH_T_STATS_48"}, {"EVALUATING_DIRECTION_4", "MSG_MATCH_T_STATS_49"},
      {"EVALUATING_DIRECTION_5", "MSG_MATCH_T_STATS_50"}};
  for (auto& [least, word] : kGrades)
    if (MatchConstantDataManager::GetFloatValue(least) <= coaching) return Say(word);
  return "";
}

}  // namespace game
