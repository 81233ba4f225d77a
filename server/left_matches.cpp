#include "server/left_matches.h"

#include "server/clubs.h"
#include "server/command.h"
#include "server/json_records.h"
#include "server/opponents.h"
#include "server/sides.h"
#include "server/untold.h"

namespace game::server {

static std::vector<Experience> Teach(const Team& eleven, int experience) {
  std::vector<Experience> all;
  for (const Player* footballer : eleven.PlayersOnThePitch()) all.push_back({footballer->mOwnedFootballerInfo, experience});
  return all;
}
static int WorthOf(const Lesson& lesson, int difference) {
  return difference > 0 ? lesson.win : difference < 0 ? lesson.lose : lesson.draw;
}

Sides MakeBoth(const std::function<Sides()>& sides) try {
  return sides();
} catch (const std::runtime_error& e) {
  throw Refusal{static_cast<ResultCode>(StatusCode::INVALID_TRANSACTION_STATE), e.what()};
}
static ClubGrowth GrowthIn(const Call& call, const std::function<void()>& lesson) {
  using Learnt = ClubGrowth::Learnt;
  const auto level = [&call] { return static_cast<int>(call.db.Number("SELECT level FROM users WHERE id = ?", call.user)); };
  ClubGrowth growth{.level = level()};
  const auto squad = SquadRecords(call);
  lesson();
  growth.new_level = level();
  for (auto& one : SquadRecords(call)) {
    const auto before = std::ranges::find(squad, one.id, &OwnedFootballerData::id);
    if (before != squad.end() && before->level < one.level) growth.squad.push_back({one.id, one.nft_type, Learnt::By(*before), Learnt::By(one)});
  }
  return growth;
}
std::optional<Told> PlayOn(Call& call, Contest contest, std::string_view key, const std::function<Sides()>& sides, const LessonOf& lesson_of) {
  Sides both;
  Score goals;
  call.Aside([&] {
    both = MakeBoth(sides);
    goals = PlaySecondHalf(both.home, both.away);
  });
  if (!HasFirstHalf(call, contest, key)) return {};
  Told told;
  static_cast<MatchFigures&>(told) = FirstHalfOf(call, key);
  told.transaction_key = key;
  told.user_score += goals.home, told.opponent_score += goals.away;
  told.experiences = Teach(*both.home, WorthOf(lesson_of(FixtureOf(call, contest, key)), told.user_score - told.opponent_score));
  KeepUntold(call, GrowthIn(call, [&] { KeepWholeMatch(call, contest, told, lesson_of); }));
  call.has_played_on = true;
  return told;
}

struct TouringClub {
  int id = 0;
  std::string club_name;
  FIELDS(id, club_name)
};
static std::string RivalIn(const Call& call, const Fixture& match) {
  if (match.opponent_type == ClubOfPlayer) return ReadOtherUser(call, match.opponent_id).club_name;
  if (match.contest != Contest::Raid) return ReadRival(call, match.opponent_id).club_name;
  const auto rival = call.tables.GetOrFirst<TouringClub>("career_raids", match.contest_id, LanguageOf(call));   // with the eleven of another
  return rival ? rival->club_name : "";
}
void TellOfLeftMatch(Call& call, const FinalScore& score, const std::vector<GetItem>& finds) {
  LeftMatch match{.rival = RivalIn(call, score.fixture), .difference = score.user_score - score.opponent_score,
                  .is_of_league = score.fixture.contest == Contest::League};
  for (auto& find : finds)
    if (find.get_result) match.finds.push_back({{find.target_type, find.target_value, find.cnt}, find.get_result});
  KeepUntold(call, std::move(match));
  call.has_played_on = true;
}

}  // namespace game::server
