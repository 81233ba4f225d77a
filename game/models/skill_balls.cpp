#include "game/models/skill_balls.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/models/owned_footballer_data.h"

namespace game {

MASTER_TABLE(SkillBallDataManager, .name = "skill_balls")

static bool IsOfType(const SkillBallData& ball, std::string_view constant) {
  auto type = GameConstantDataManager::GetConstantData(constant);
  return type && ball.skill_ball_type == type->intValue;
}
bool SkillBallData::IsNormalSkillBall() const { return IsOfType(*this, "SKILL_BALL_TYPE_NORMAL"); }
bool SkillBallData::IsSetplaySkillBall() const { return IsOfType(*this, "SKILL_BALL_TYPE_SETPLAY"); }
bool SkillBallData::IsPassiveSkillBall() const { return IsOfType(*this, "SKILL_BALL_TYPE_PASSIVE"); }
bool SkillBallData::IsTacticsSkillBall() const { return IsOfType(*this, "SKILL_BALL_TYPE_TACTICS"); }
bool SkillBallData::IsNationalityBoostSkillBall() const {
  return IsOfType(*this, "SKILL_BALL_TYPE_NATIONALITY_BOOST");
}
MasterRow<SkillData> SkillBallData::GetSkillData() const {
  return IsPassiveSkillBall() ? nullptr : SkillDataManager::Get(skill_primary_id);
}
int SkillBallData::SlotInRequests(int place) const { return IsSetplaySkillBall() || IsPassiveSkillBall() ? 0 : place + 1; }

MasterRow<SkillBallData> SkillBallDataManager::GetFromSkillBallItemId(int item_id) {
  return First([=](auto& ball) { return ball.item_id == item_id; });
}
MasterRow<SkillBallData> SkillBallDataManager::GetFromSkillID(bool is_passive, int skill_id, int footballer_id) {
  const bool is_known =
      is_passive ? PassiveSkillDataManager::Get(skill_id) != nullptr : SkillDataManager::Get(skill_id) != nullptr;
  if (!is_known) return nullptr;
  return First([=](auto& ball) {
    return ball.skill_primary_id == skill_id && ball.footballer_id == footballer_id &&
           ball.IsPassiveSkillBall() == is_passive;
  });
}

namespace {

// What counts when one skill meets another: the same one at a higher level replaces it.
struct Learnt {
  int what = 0, level = 0;
};
using MaybeLearnt = std::optional<Learnt>;   // none: a free slot
MaybeLearnt Skill(int id) {
  auto skill = SkillDataManager::Get(id);
  return skill ? MaybeLearnt({skill->skill_logic_id, skill->level}) : std::nullopt;
}
MaybeLearnt Habit(int id) {
  auto habit = PassiveSkillDataManager::Get(id);
  return habit ? MaybeLearnt({habit->passive_skill_pattern_id, habit->gain}) : std::nullopt;
}
bool IsSame(const MaybeLearnt& one, const Learnt& other) { return one && one->what == other.what; }

// A skill with a slot of its own. `innate` is what the footballer could do from the beginning.
int OwnSlot(int slot, const Learnt& taught, const MaybeLearnt& owned, const MaybeLearnt& innate, int& override_slot) {
  const bool knows_it = IsSame(owned, taught), was_born_with_it = IsSame(innate, taught);
  if (knows_it || was_born_with_it) override_slot = slot;
  const bool is_higher = (!knows_it || owned->level < taught.level) &&
                         (!was_born_with_it || innate->level < taught.level);
  return is_higher ? slot : SkillBallDataManager::ErrorLevelDeficit;
}

int NormalSlot(int usual_slot, const Learnt& taught, const OwnedFootballerData& footballer, int& override_slot) {
  const CommonFootballerData& innate = *footballer.commonData;
  for (auto& skills : {std::array{footballer.skill_id1, footballer.skill_id2, footballer.skill_id3},
                       std::array{innate.skill_id1, innate.skill_id2, innate.skill_id3}}) {
    for (int i = 0; i < 3; ++i) {
      const MaybeLearnt known = Skill(skills[i]);
      if (!IsSame(known, taught)) continue;
      override_slot = i + 1;
      return known->level < taught.level ? override_slot : SkillBallDataManager::ErrorLevelDeficit;
    }
    if (usual_slot < 0) break;
  }
  return usual_slot;
}

// Tactics and friendships: once each, at any level.
int SlotForOnlyOne(const SkillBallData& ball, std::initializer_list<int> owned) {
  auto taught = ball.GetSkillData();
  const bool is_there = taught && std::ranges::any_of(owned, [&](int id) {
    auto skill = SkillDataManager::Get(id);
    return skill && skill->skill_id == taught->skill_id;
  });
  return is_there ? SkillBallDataManager::ErrorInvalidDuplicateTactics : ball.normal_slot_no;
}

}  // namespace

int SkillBallDataManager::CheckSkillBallUseableSlot(int item_id, const OwnedFootballerData* footballer,
                                                    int& override_slot) {
  override_slot = 0;
  auto ball = GetFromSkillBallItemId(item_id);
  if (!footballer || !footballer->commonData || !ball || ball->footballer_id != footballer->footballer_id)
    return ErrorInvalidArgument;
  const OwnedFootballerData& owned = *footballer;
  if (ball->IsTacticsSkillBall()) return SlotForOnlyOne(*ball, {owned.skill_id1, owned.skill_id2, owned.skill_id3});
  if (ball->IsNationalityBoostSkillBall())
    return SlotForOnlyOne(*ball, {owned.skill_id1, owned.skill_id2, owned.skill_id3, owned.setplay_skill_id});

  const bool is_passive = ball->IsPassiveSkillBall();
  const MaybeLearnt taught = is_passive ? Habit(ball->skill_primary_id) : Skill(ball->skill_primary_id);
  if (!taught) return ErrorInvalidArgument;
  const CommonFootballerData& innate = *owned.commonData;
  if (is_passive)
    return OwnSlot(5, *taught, Habit(owned.passive_skill_id), Habit(innate.passive_skill_id), override_slot);
  if (ball->IsSetplaySkillBall())
    return OwnSlot(4, *taught, Skill(owned.setplay_skill_id), Skill(innate.setplay_skill_id), override_slot);
  if (!ball->IsNormalSkillBall()) return ErrorInvalidArgument;
  if (ball->GetSkillData()->skill_type != (innate.IsGoalKeeper() ? 2 : 1)) return ErrorInvalidTargetPlayer;
  return NormalSlot(ball->normal_slot_no, *taught, owned, override_slot);
}

}  // namespace game
