#include "game/session/match_points.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/game_time.h"
#include "game/session/session_state.h"

namespace game {

static double next_at = 0;   // 0: none is missing

static int SecondsEach() { return GameConstantDataManager::GetOrDefault("MATCH_POINT_SECONDS", 300); }

void MatchPoints::Take(const UserData& told) {
  const int left = told.seconds_to_recover_match_point;
  next_at = left > 0 ? GameTime::GetCurrentTime() + left : 0;
}
void MatchPoints::CountOn() {
  const auto& club = SessionState::mUserData.mValue();
  if (!club || next_at <= 0) return;
  const double now = GameTime::GetCurrentTime();
  const int most = club->match_point_max(), each = SecondsEach();
  next_at = std::min(next_at, now + each);   // a clock that was put back
  const int before = club->match_point;
  for (; next_at <= now && club->match_point < most; next_at += each) ++club->match_point;
  if (most > 0 && club->match_point >= most) next_at = 0;
  club->seconds_to_recover_match_point = next_at > 0 ? std::max(1, static_cast<int>(next_at - now + 0.5)) : 0;
  if (club->match_point != before) came_back.Emit();
}

}  // namespace game
