#include "game/match/finish_pattern.h"

#include <charconv>

#include "game/match/finish_pattern_data.h"
#include "game/match/game_result.h"
#include "game/team/team.h"

namespace game {
namespace {

using Role = FinishPattern::PlayerRole;

struct RoleBinding {
  int FinishPattern::*id;
  int FinishPattern::*foul_scene_id;
  bool is_attacker;
};
using F = FinishPattern;
constexpr RoleBinding kRoleBindings[static_cast<int>(Role::Max)] = {
    {nullptr, nullptr, false},
    {&F::mGoalKeeperId, nullptr, false},
    {&F::mInitiatorId, &F::mInitiatorInFoulSceneId, true},
    {&F::mInitiatorOpponentId, &F::mInitiatorOpponentInFoulSceneId, false},
    {&F::mLastPasserId, &F::mLastPasserInFoulSceneId, true},
    {&F::mLastPasserOpponentId, &F::mLastPasserOpponentInFoulSceneId, false},
    {&F::mShooterId, &F::mShooterInFoulSceneId, true},
    {&F::mShooterOpponentId, &F::mShooterOpponentInFoulSceneId, false},
    {&F::mSecondFreeKickerId, nullptr, true},
    {&F::mOtherAttackerAId, &F::mOtherAttackerAInFoulSceneId, true},
    {&F::mOtherOpponentAId, &F::mOtherOpponentAInFoulSceneId, false},
    {&F::mOtherAttackerBId, nullptr, true},
    {&F::mOtherOpponentBId, nullptr, false},
    {&F::mOtherAttackerCId, nullptr, true},
    {&F::mOtherOpponentCId, nullptr, false},
    {&F::mOtherAttackerDId, nullptr, true},
    {&F::mOtherOpponentDId, nullptr, false}};

const RoleBinding& BindingOf(Role role) {
  auto at = static_cast<size_t>(role);
  return kRoleBindings[at < std::size(kRoleBindings) ? at : 0];
}

}  // namespace

// ---- parts

int FinishPattern::GetRolePlayerId(PlayerRole role) const {
  auto id = BindingOf(role).id;
  return id ? this->*id : 0;
}
void FinishPattern::SetRolePlayer(PlayerRole role, int member_id) {
  if (auto id = BindingOf(role).id) this->*id = member_id;
}
int FinishPattern::GetRoleFoulScenePlayerId(PlayerRole role) const {
  auto id = BindingOf(role).foul_scene_id;
  return id ? this->*id : 0;
}
void FinishPattern::SetRoleFoulScenePlayer(PlayerRole role, int member_id) {
  if (auto id = BindingOf(role).foul_scene_id) this->*id = member_id;
}
bool FinishPattern::IsAttacker(PlayerRole role) { return BindingOf(role).is_attacker; }
bool FinishPattern::IsBound(int member_id) const {
  return !member_id || std::ranges::any_of(kRoleBindings, [&](auto& b) { return b.id && this->*b.id == member_id; });
}
void FinishPattern::MoveRolesToFoulScene() {
  for (int i = static_cast<int>(Role::Initiator); i < static_cast<int>(Role::Max); ++i) {
    SetRoleFoulScenePlayer(Role(i), GetRolePlayerId(Role(i)));
    SetRolePlayer(Role(i), 0);
  }
}

Player* FinishPattern::GetPlayer(int member_id) const {
  Player* found = mPlayerTeam ? mPlayerTeam->SearchPlayerData(member_id) : nullptr;
  return found || !mOpposingTeam ? found : mOpposingTeam->SearchPlayerData(member_id);
}
Player* FinishPattern::AppointedTo(int team_role) const {
  return team_role == Team::None ? nullptr : OffenceTeam()->GetRolePlayerData(Team::TeamRole(team_role));
}

// ---- steps

const FinishPatternPlayerSelection* FinishPattern::GetStepRow(int step, bool is_attacker) const {
  for (auto* row : mStepSelections.at(step))
    if (row && IsAttacker(PlayerRole(row->player_role)) == is_attacker) return row;
  return nullptr;
}
int FinishPattern::GetStepEnergy(int step, bool is_attacker) const {
  return static_cast<int>((is_attacker ? mAttackerEnergies : mDefenderEnergies).at(step));
}

// Pairs: 1 and 2 for step 1, up to 19 and 20 for step 13.
FinishPattern::SkillEmitStep FinishPattern::OffenseEmitStep(int step) {
  if (step >= 1 && step <= 7) return SkillEmitStep(2 * step - 1);
  return step >= 11 && step <= 13 ? SkillEmitStep(2 * step - 7) : SkillEmitStep::None;
}
FinishPattern::SkillEmitStep FinishPattern::DefenseEmitStep(int step) {
  SkillEmitStep offense = OffenseEmitStep(step);
  return offense == SkillEmitStep::None ? offense : SkillEmitStep(static_cast<int>(offense) + 1);
}
static int FindStep(const auto& fits) {
  for (int step = 1; step < FinishPattern::kSteps; ++step) if (fits(step)) return step;
  return 0;
}
int FinishPattern::GetOffenseAttackStep(SkillEmitStep emit) {
  return FindStep([=](int step) { return OffenseEmitStep(step) == emit; });
}
int FinishPattern::GetDefenseAttackStep(SkillEmitStep emit) {
  return FindStep([=](int step) { return DefenseEmitStep(step) == emit; });
}
int FinishPattern::GetAttackStepOfEmitStep(SkillEmitStep emit) {
  int step = FindStep([=](int step) { return OffenseEmitStep(step) == emit || DefenseEmitStep(step) == emit; });
  return step ? step : 1;
}

void FinishPattern::CountShot(GameResult& result) {
  ++(mIsPlayerTeamOffence ? result.playerStats : result.opposingStats).mShootCount;
  RequestData.CountUpShot(mIsPlayerTeamOffence);
}
void FinishPattern::CountSetPlay(GameResult& result) {
  ++(mIsPlayerTeamOffence ? result.playerStats : result.opposingStats).mSetPlayCount;
  RequestData.CountUpSetplay(mIsPlayerTeamOffence);
}

// ---- for its scenes

void FinishPattern::SetSceneActor(int type, PlayerRole role, int member_id) {
  if (type < 0 || type >= kCasts) return;
  if (!mSceneActors[type]) mSceneActors[type].emplace();
  mSceneActors[type]->at(static_cast<int>(role)) = member_id;
}
int FinishPattern::GetSceneActor(int type, PlayerRole role) const {
  return HasSceneActors(type) ? mSceneActors[type]->at(static_cast<int>(role)) : 0;
}

void FinishPattern::UpdateReverseFlag() {
  auto* row = mRules ? mRules->finish_patterns.Find(mFinishPatternId) : nullptr;
  mReverseFlag = row && row->reverser_flag;
}

// ---- stored

namespace {

// What is stored as it is. The enumerations and the lists follow below.
constexpr std::pair<int F::*, int FinishPatternData::*> kStored[] = {
    {&F::mChanceIndex, &FinishPatternData::chance_index},
    {&F::mFinishPatternId, &FinishPatternData::finish_pattern_id},
    {&F::mMinute, &FinishPatternData::when_it_happend},
    {&F::mInterceptSkillId, &FinishPatternData::emit_intercept_skill_id},
    {&F::mInitiatorId, &FinishPatternData::initiator_id},
    {&F::mInitiatorInFoulSceneId, &FinishPatternData::initiator_in_foul_scene_id},
    {&F::mInitiatorOpponentId, &FinishPatternData::initiator_opponent_id},
    {&F::mInitiatorOpponentInFoulSceneId, &FinishPatternData::initiator_opponent_in_foul_scene_id},
    {&F::mLastPasserId, &FinishPatternData::last_passer_id},
    {&F::mLastPasserInFoulSceneId, &FinishPatternData::last_passer_in_foul_scene_id},
    {&F::mLastPasserOpponentId, &FinishPatternData::last_passer_opponent_id},
    {&F::mLastPasserOpponentInFoulSceneId, &FinishPatternData::last_passer_opponent_in_foul_scene_id},
    {&F::mShooterId, &FinishPatternData::shooter_id},
    {&F::mShooterPKId, &FinishPatternData::shooter_pk_id},
    {&F::mShooterInFoulSceneId, &FinishPatternData::shooter_in_foul_scene_id},
    {&F::mPreviousShooterId, &FinishPatternData::previous_shooter_id},
    {&F::mSecondFreeKickerId, &FinishPatternData::second_freekicker_id},
    {&F::mShooterOpponentId, &FinishPatternData::shooter_opponent_id},
    {&F::mShooterOpponentInFoulSceneId, &FinishPatternData::shooter_opponent_in_foul_scene_id},
    {&F::mGoalKeeperId, &FinishPatternData::the_goalkeeper_id},
    {&F::mOtherAttackerAId, &FinishPatternData::other_attacker_a_id},
    {&F::mOtherAttackerBId, &FinishPatternData::other_attacker_b_id},
    {&F::mOtherAttackerCId, &FinishPatternData::other_attacker_c_id},
    {&F::mOtherAttackerDId, &FinishPatternData::other_attacker_d_id},
    {&F::mOtherOpponentAId, &FinishPatternData::other_opponent_a_id},
    {&F::mOtherOpponentBId, &FinishPatternData::other_opponent_b_id},
    {&F::mOtherOpponentCId, &FinishPatternData::other_opponent_c_id},
    {&F::mOtherOpponentDId, &FinishPatternData::other_opponent_d_id},
    {&F::mOtherAttackerAInFoulSceneId, &FinishPatternData::other_attacker_a_in_foul_scene_id},
    {&F::mOtherOpponentAInFoulSceneId, &FinishPatternData::other_opponent_a_in_foul_scene_id},
    {&F::mInterceptorId, &FinishPatternData::interceptor_id}};
constexpr std::pair<bool F::*, bool FinishPatternData::*> kStoredFlags[] = {
    {&F::mIsPlayerTeamOffence, &FinishPatternData::is_player_team_offence},
    {&F::mIsSecondKickersShot, &FinishPatternData::is_secondkickers_shot},
    {&F::mIsIntercepted, &FinishPatternData::is_intercepted},
    {&F::mReverseFlag, &FinishPatternData::reverse_flag}};

std::vector<int> IdsOf(const auto& rows) {
  std::vector<int> ids;
  for (auto* row : rows) ids.push_back(row ? row->id : 0);
  return ids;
}
// Rows by their ids; below 1 means none. False for an id that the table lacks.
template <class T> bool FindAll(const MasterRows<T>& table, const std::vector<int>& ids, auto& rows) {
  if (ids.size() > rows.size()) return false;
  std::ranges::fill(rows, nullptr);
  for (size_t i = 0; i < ids.size(); ++i)
    if (ids[i] > 0 && !(rows[i] = table.Find(ids[i]))) return false;
  return true;
}
template <class T> bool Fill(auto& into, const std::vector<T>& list) {
  if (list.size() > into.size()) return false;
  std::ranges::fill(into, T{});
  std::ranges::copy(list, into.begin());
  return true;
}

std::string Joined(const std::vector<int>& ids) {
  std::string text;
  for (int id : ids) text += (text.empty() ? "" : ",") + std::to_string(id);
  return text;
}
std::optional<std::vector<int>> Split(std::string_view text) {
  std::vector<int> ids;
  while (!text.empty()) {
    const std::string_view number = text.substr(0, text.find(','));
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), ids.emplace_back());
    if (error != std::errc() || end != number.data() + number.size()) return std::nullopt;
    text.remove_prefix(std::min(number.size() + 1, text.size()));
  }
  return ids;
}

bool LoadSelections(FinishPattern& chance, const std::vector<std::string>& selections) {
  if (selections.size() != chance.mStepSelections.size()) return false;
  for (size_t step = 0; step < selections.size(); ++step) {
    const auto ids = Split(selections[step]);
    auto& rows = chance.mStepSelections[step];
    rows.resize(ids ? ids->size() : 0);
    if (!ids || !FindAll(chance.mRules->finish_pattern_player_selections, *ids, rows)) return false;
  }
  return true;
}

template <class E> bool TakeEnum(E& into, int value, E last) {
  into = E(value);
  return value >= 0 && value <= int(last);
}

}  // namespace

FinishPatternData FinishPattern::ToFinishPatternData() const {
  FinishPatternData data;
  for (auto [field, stored] : kStored) data.*stored = this->*field;
  for (auto [field, stored] : kStoredFlags) data.*stored = this->*field;
  data.which_type_of_shot = int(mShotType);
  data.level_of_success = int(mResult);
  data.result_pk = int(mPKResult);
  data.result_indirect_fk = int(mIndirectFKResult);
  data.skill_emit_data = IdsOf(mEmittedSkills);
  data.skill_emit_pos_data = IdsOf(mEmitPositions);
  data.skill_emit_member_id.assign(mEmitMemberIds.begin(), mEmitMemberIds.end());
  data.skill_emit_skill_id.assign(mEmitSkillIds.begin(), mEmitSkillIds.end());
  data.success_rate_log.assign(mSuccessRateLogs.begin(), mSuccessRateLogs.end());
  for (auto& rows : mStepSelections) data.player_selections.push_back(Joined(IdsOf(rows)));
  return data;
}

bool FinishPattern::LoadFinishPatternData(const FinishPatternData& data) {
  FinishPattern loaded = *this;
  for (auto [field, stored] : kStored) loaded.*field = data.*stored;
  for (auto [field, stored] : kStoredFlags) loaded.*field = data.*stored;
  const bool is_sound =
      TakeEnum(loaded.mShotType, data.which_type_of_shot, ShotType::ShortRangeFK) &&
      TakeEnum(loaded.mResult, data.level_of_success, Result::Offside) &&
      TakeEnum(loaded.mPKResult, data.result_pk, Result::Offside) &&
      TakeEnum(loaded.mIndirectFKResult, data.result_indirect_fk, Result::Offside) &&
      mRules && mRules->finish_patterns.Find(data.finish_pattern_id) &&
      FindAll(mRules->skill_emitters, data.skill_emit_data, loaded.mEmittedSkills) &&
      FindAll(mRules->skill_emit_positions, data.skill_emit_pos_data, loaded.mEmitPositions) &&
      Fill(loaded.mEmitMemberIds, data.skill_emit_member_id) && Fill(loaded.mEmitSkillIds, data.skill_emit_skill_id) &&
      Fill(loaded.mSuccessRateLogs, data.success_rate_log) && LoadSelections(loaded, data.player_selections);
  if (is_sound) *this = std::move(loaded);
  return is_sound;
}

}  // namespace game
