// Whose chances a half has, when they come, and what is tried in them.
#include <numeric>

#include "game/match/match.h"

#pragma clang fp contract(off)   // no processor may round otherwise than the others

namespace game {

static int Scaled(const Player& footballer, int value) { return int(footballer.mEnergy / footballer.mMaxEnergy * float(value)); }

// What a side does for the ball: the keeper directs, the others win and keep it.
int Match::PossessionOf(const Team& team) const {
  int sum = 0;
  if (auto* keeper = team.GetGoalKeeperData())
    sum += Scaled(*keeper, keeper->Value(GoalKeeper::Coaching) + keeper->Bonus(GoalKeeper::Coaching));
  for (auto& player : team.mFieldPlayers) {
    if (!player) continue;
    for (auto ability : {FieldPlayer::Defence, FieldPlayer::Control})
      sum += Scaled(*player, player->Value(ability) + player->Bonus(ability));
  }
  const bool has_five_backs = team.LastLineNum() == int(rules().FIVE_BACK_LAST_LINE_NUMBER);
  return has_five_backs ? int(rules().FIVE_BACK_POSSESION_REDUCER / 100 * float(sum)) : sum;
}

int Match::ChancesFor(float share) const {
  if (mIsScriptedMatch) return 3;
  int level = 7;
  while (level > 1 && !(share > rules().POSSESSION_LEVEL[level - 1])) --level;
  return std::clamp(int(rules().LEVEL_MAX_CHANCES_HALF[level - 1]), 1, CHANCES_PER_HALF);
}

void Match::AllotChances() {
  const int theirs = PossessionOf(*mOpposingTeam), ours = PossessionOf(*mPlayerTeam);
  int left = ChancesFor(float(ours) / float(theirs + ours)), others = CHANCES_PER_HALF - left;
  mPlayerChanceNum += left;
  for (auto& chance : mChances) {
    const float draw = random.Random01();
    chance->mIsPlayerTeamOffence = left && (!others || draw < 0.5f);
    --(chance->mIsPlayerTeamOffence ? left : others);
    chance->mGoalKeeperId = Team::MemberID(chance->DefenceTeam()->GetGoalKeeperData());
  }
}

int Match::DrawMinute(int index) {
  constexpr int kEach = MINUTES_PER_HALF / CHANCES_PER_HALF;
  const int minute = std::max(random.RandomInt(index * kEach, (index + 1) * kEach), 1);
  return mIsSecondHalf ? minute + MINUTES_PER_HALF : minute;
}

// What the side's formation is good for, more or less often against that of the others.
int Match::DrawPattern(const FinishPattern& chance) {
  auto* attack = rules().formations.Find(chance.OffenceTeam()->mFormationID);
  auto* defence = rules().formations.Find(chance.DefenceTeam()->mFormationID);
  std::array<int, FormationData::kAttacks> weights{};
  for (int i = 0; attack && i < FormationData::kAttacks; ++i) {
    if (attack->offense_priority[i])
      weights[i] = std::max(attack->offense_priority[i] + (defence ? defence->defense_adjustment[i] : 0),
                            int(rules().SCENE_SELECT_PROB_MIN));
  }
  int draw = random.RandomInt(1, std::accumulate(weights.begin(), weights.end(), 0) + 1);
  int pattern = 0;
  while (pattern < FormationData::kAttacks - 1 && (draw -= weights[pattern]) > 0) ++pattern;
  return mIsUserSkillForced && chance.mIsPlayerTeamOffence && !mGameResult.playerTeamScore ? 0 : pattern;
}

void Match::ApplyHalftimeStamina() {
  if (mIsSecondHalf) return;
  auto rest = [this](Player& footballer) {
    const float rested = footballer.mEnergy + random.RandomFloat(rules().ADD_STAMINA_HALFTIME_MIN, rules().ADD_STAMINA_HALFTIME_MAX);
    footballer.mEnergy = std::min(rested, footballer.mMaxEnergy);
    if (footballer.mEnergy == footballer.mMaxEnergy)
      footballer.mEnergy -= random.RandomFloat(rules().SUB_STAMINA_HALFTIME_MIN, rules().SUB_STAMINA_HALFTIME_MAX);
  };
  for (auto* team : {mPlayerTeam.get(), mOpposingTeam.get()}) {
    if (auto* keeper = team->GetGoalKeeperData()) rest(*keeper);
    for (auto& player : team->mFieldPlayers) if (player) rest(*player);
  }
}

}  // namespace game
