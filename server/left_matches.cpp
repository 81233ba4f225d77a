#include "server/left_matches.h"

#include "server/sides.h"

namespace game::server {

static std::vector<Experience> Teach(const Team& eleven, int experience) {
  std::vector<Experience> all;
  for (const Player* footballer : eleven.PlayersOnThePitch()) all.push_back({footballer->mOwnedFootballerInfo, experience});
  return all;
}
static int WorthOf(const Lesson& lesson, int difference) {
  return difference > 0 ? lesson.win : difference < 0 ? lesson.lose : lesson.draw;
}

bool PlayOn(Call& call, Contest contest, std::string_view key, const std::function<Sides()>& sides, const LessonOf& lesson_of) {
  Sides both;
  Score goals;
  call.db.Aside([&] {
    both = sides();
    goals = PlaySecondHalf(both.home, both.away);
  });
  if (!HasFirstHalf(call, contest, key)) return false;
  const auto [ours, theirs] = ScoreSoFar(call, contest, key);
  Told told;
  told.transaction_key = key;
  told.user_score = ours + goals.home, told.opponent_score = theirs + goals.away;
  told.experiences = Teach(*both.home, WorthOf(lesson_of(FixtureOf(call, contest, key)), told.user_score - told.opponent_score));
  KeepWholeMatch(call, contest, told, lesson_of);
  return true;
}

}  // namespace game::server
