/*
 * Fills a footballer from an owned one, a table row or a corrected club of the computer, and
 * answers for his power and skills. Each source goes through SetCommon, the skill slots and
 * SetAbilities, which overwrites the values, so additions have to come afterwards. A slot keeps
 * just ids and a level; the row behind it is looked up in the rules at each question. First-half
 * values and the backups are kept apart from the current ones, so that a match can be resumed or
 * taken back.
 */
#include "game/team/player.h"

#include "game/data/say.h"
#include "game/models/cup_helper.h"
#include "game/team/field_player.h"
#include "game/team/goal_keeper.h"
#include "game/team/npc_param_correction.h"

namespace game {

std::string Player::GetPositionName(int category) {
  return category >= FW && category <= GK ? Say(POSITION_NAME[category]) : "";
}

std::shared_ptr<Player> Player::Make(RulesPtr rules, const OwnedFootballerData& footballer) {
  std::shared_ptr<Player> player;
  // Without commonData he is taken for a field player.
  const bool is_keeper = footballer.commonData && footballer.commonData->IsGoalKeeper();
  if (is_keeper) player = std::make_shared<GoalKeeper>(std::move(rules));
  else player = std::make_shared<FieldPlayer>(std::move(rules));
  player->SetParameter(footballer);
  return player;
}
Player::Player(RulesPtr rules, int abilities) : mParameters(abilities), rules_(std::move(rules)) {
  // The parameter has been moved from by now, so this has to use rules_.
  mPassiveSkill = PassiveSkill(*rules_, 0, this, 0);
}
Player::~Player() = default;
std::shared_ptr<Player> Player::Clone() const {
  auto copy = Copy();
  // The copied habit still points to the original player. Without this line it would report his
  // identity and nationality, and dangle once he is gone.
  copy->mPassiveSkill.SetPlayer(copy.get());
  return copy;
}

int Player::UserID() const { return mHelperData ? mHelperData->UserID() : m_userID; }
bool Player::IsMaxAwakeLevel() const {
  // Row 0 holds the limit for everybody; without it nobody counts as fully awake.
  auto* everybody = rules_->pc_footballer_specialties.Find(0);
  return everybody && mAwakeLevel >= everybody->awake_limit;
}

// ---- a match

void Player::IsStartingMember(bool is_starting) {
  if (!m_EvaluationLog) CreateEvaluationLog();
  m_EvaluationLog->now.mIsStartingMember = is_starting;
}
void Player::SetBackUp() {
  m_backupEXPinTheGame = mEXPinTheGame;
  m_backupRatingOnThePlay = mRatingOnThePlay;
  if (m_EvaluationLog) m_EvaluationLog->SetBackUp();
}
void Player::RestoreBackUp() {
  mEXPinTheGame = m_backupEXPinTheGame;
  mRatingOnThePlay = m_backupRatingOnThePlay;
  // A log without a backup inside wasn't there when SetBackUp ran, so going back means dropping
  // it.
  if (m_EvaluationLog && m_EvaluationLog->backup) m_EvaluationLog->RestoreBackUp();
  else DeleteEvaluationLog();
}

PlayerGameBackUpData::PlayerGameBackUpData(const Player& player)
    : mOwnedFootballerInfo(player.mOwnedFootballerInfo), mPcFootballerID(player.m_PcFootballerID),
      mNpcFootballerID(player.m_NpcFootballerID), mMemberID(player.mMemberID), mEnergy(player.mEnergy),
      m_EvaluationLog(player.m_EvaluationLog), mParameters(player.mParameters) {}

// All three ids must agree. Of the abilities just the first-half values come back; the current
// ones must be set up separately. When nobody matches, he stays as he is and the result is false.
bool Player::SetBackupData(const std::vector<PlayerGameBackUpData>& list) {
  auto kept = std::ranges::find_if(list, [this](auto& one) {
    return one.mOwnedFootballerInfo == mOwnedFootballerInfo && one.mPcFootballerID == m_PcFootballerID &&
           one.mNpcFootballerID == m_NpcFootballerID;
  });
  if (kept == list.end()) return false;
  mMemberID = kept->mMemberID;
  mEnergy = kept->mEnergy;
  m_EvaluationLog = kept->m_EvaluationLog;
  for (size_t i = 0; i < mParameters.size() && i < kept->mParameters.size(); ++i) {
    mParameters[i].firstHalf = kept->mParameters[i].firstHalf;
    mParameters[i].bonusFirstHalf = kept->mParameters[i].bonusFirstHalf;
  }
  return true;
}

// ---- abilities

template <class F> static int SumOf(const std::vector<Player::Parameter>& parameters, const F& of) {
  int sum = 0;
  for (auto& parameter : parameters) sum += of(parameter);
  return sum;
}
int Player::PlayerPower() const { return SumOf(mParameters, [this](auto& p) { return Boosted(p.value); }); }
int Player::OrgPlayerPower() const { return SumOf(mParameters, [](auto& p) { return p.value; }); }
int Player::PlayerFieldEffectBoostedPower() const {
  return SumOf(mParameters, [this](auto& p) { return FieldEffectBoosted(p.value); });
}
int Player::SumOfBonuses() const { return SumOf(mParameters, [](auto& p) { return p.bonus; }); }

int Player::CalcCaptaincyBonusForCaptain() const {
  const int cap = rules_->LevelCap(mRarityCount), highest = std::min(mMaxLevel, cap);
  // Captaincy 60 at level 30 with a highest level of 50 gives 60 * 30 / 50 = 36. Multiplying first
  // matters, as 30 / 50 alone would be 0 in whole numbers. Levels above the cap count as the cap,
  // so the bonus doesn't grow past it.
  return highest ? mCaptaincy * std::min(mCurrentLevel, cap) / highest : 0;
}
void Player::SaveParametersInFirstHalf() {
  for (auto& parameter : mParameters) {
    // Stores the boosted value and not the plain one, because the boosts may be different after
    // half time.
    parameter.firstHalf = Boosted(parameter.value);
    parameter.bonusFirstHalf = parameter.bonus;
  }
}

// ---- skills

void Player::SetSkill(const std::array<int, SKILL_NUM>& ids, int passiveId) {
  for (int slot = 0; slot < SKILL_NUM; ++slot) {
    if (ids[slot] < 1) mOwnedSkill[slot] = {};
    else SetSkill(slot, ids[slot], 0);
  }
  SetPassiveSkill(passiveId);
}
void Player::SetSkill(int slot, int id, int level) {
  auto* data = rules_->skills.Find(id);
  // An unknown id leaves the slot as it was, whereas an id below 1 in the list above empties it.
  if (!data) return;
  const bool has_level = level && rules_->Skill(data->skill_id, level);   // tactics and friendships have none
  // The order has to be that of OwnedSkillType, by which Find and DataOf index the row. Level 0,
  // or one that the rules don't have for this skill, falls back to the level in the table.
  mOwnedSkill[slot] = {id, data->skill_id, has_level ? level : data->level, data->skill_logic_id};
}

const Player::SkillRow* Player::Find(OwnedSkillType column, int value) const {
  auto found = std::ranges::find(mOwnedSkill, value, [=](auto& skill) { return skill[column]; });
  return found == mOwnedSkill.end() ? nullptr : &*found;
}
// Passes none through, so that the result of Find can be handed over unchecked.
const SkillData* Player::DataOf(const SkillRow* skill) const {
  return skill ? rules_->Skill((*skill)[SKILL_ID], (*skill)[LEVEL]) : nullptr;
}
int Player::Ratio(const SkillRow* skill) const {
  auto* data = DataOf(skill);
  return data ? data->possibility : 0;
}
std::string Player::NameOf(const SkillRow* skill) const {
  auto* data = DataOf(skill);
  return data ? data->name : "";
}
int Player::GetSkillDataIDByLogicID(int logicId) const {
  auto* data = DataOf(Find(SKILL_LOGIC_ID, logicId));
  // This is the id of the row for his level, which can differ from the ID in the slot when
  // SetSkill was given another level.
  return data ? data->id : 0;
}
int Player::GetSkillLogicID(int skillId) const {
  auto* data = DataOf(Find(SKILL_ID, skillId));
  return data ? data->skill_logic_id : -1;
}
std::array<int, Player::SKILL_NUM> Player::GetSkillDataIDList() const {
  std::array<int, SKILL_NUM> ids;
  for (int slot = 0; slot < SKILL_NUM; ++slot) {
    auto* data = DataOf(&mOwnedSkill[slot]);
    ids[slot] = data ? data->id : -1;
  }
  return ids;
}
const SkillData* Player::GetSkillByIndex(int slot) const {
  return slot >= 0 && slot < SKILL_NUM ? DataOf(&mOwnedSkill[slot]) : nullptr;
}
std::string Player::GetSkillNameByIndex(int slot) const {
  auto* data = GetSkillByIndex(slot);
  return data ? data->name : "";
}
std::string Player::GetSkillShortNameByIndex(int slot) const {
  auto* data = GetSkillByIndex(slot);
  return data ? data->short_name : "";
}
std::vector<const NationalityBoostSkillData*> Player::NationalityBoostSkills() const {
  std::vector<const NationalityBoostSkillData*> boosts;
  // Friendships are looked up by the ID of the row and not by SKILL_ID and LEVEL, as they have no
  // levels.
  for (auto& skill : mOwnedSkill) if (auto* boost = rules_->Friendship(skill[ID])) boosts.push_back(boost);
  return boosts;
}

// ---- setting him up

void Player::SetCommon(const CommonFootballerData& row) {
  mName = row.name;
  mPlayingYear = row.playing_year;
  mPositionCategory = int(row.position_id);
  mFoot = row.preferred_foot;
  mWeight = row.weight;
  // A rarity that the tables lack leaves the former count in place.
  if (auto* rarity = rules_->rarities.Find(row.rarity_id)) mRarityCount = rarity->id;
  mNationalityID = row.nationality_id;
  mMental = row.talent_mental_toughness;
  mCaptaincy = row.talent_captaincy;
  SetAptitude(row);
}
void Player::SetAbilities(const AbilityArray& all) {
  // Entry i of mParameters belongs to column Columns()[i] of the full array; AddAbility relies on
  // the same mapping.
  for (size_t i = 0; i < mParameters.size(); ++i) mParameters[i].value = all[Columns()[i]];
}

void Player::SetParameter(const OwnedFootballerData& f) {
  if (f.commonData) SetCommon(*f.commonData);
  mUserFootballerName = f.other_user_footballer_name;
  m_userID = f.user_id;
  mOwnedFootballerInfo = f.OwnedFootballerInfo();
  mCurrentLevel = f.level;
  mMaxLevel = f.LimitedLevelMax(rules_->Growth());
  mCurrentEXP = f.level_experience;
  mNeededEXP = f.levelData ? f.levelData->experience : 0;
  mAllocatablePt = f.ability_bonus_point;
  mCanPresent = f.other_can_present;
  mCanTrade = f.pcData && rules_->IsCanTrade(f.IsCanTrade(), f.pcData->rarity_id);
  mLimitBreak = f.limit_break;
  mIsTrade = f.is_trade;
  mFootballerType = f.footballer_type;
  m_PcFootballerID = f.footballer_id;
  if (mFootballerType == OwnedFootballerType::Npc) m_NpcFootballerID = f.footballer_id;
  mOtherUniformNumber = f.other_uniform_number;
  mAwakeLevel = f.awake_level;
  SetSkill(f.SkillIds(), f.passive_skill_id);
  // Without dynamicData the ability values stay as they were, as SetCommon doesn't touch them.
  if (f.dynamicData) SetAbilities(f.dynamicData->GetAbilityArray());
}

void Player::SetParameter(const CommonFootballerData& row, const OwnedFootballerData* owned) {
  SetCommon(row);
  mUserFootballerName.clear();
  mMaxLevel = rules_->LevelCap(row.rarity_id);
  mCanTrade = 0;
  SetSkill({row.skill_id1, row.skill_id2, row.skill_id3, row.setplay_skill_id}, row.passive_skill_id);
  // With an owned footballer his levelled abilities count, otherwise those of the table.
  SetAbilities(owned ? owned->GetLeveledAbilities() : row.GetAbilityArray());
}
void Player::SetParameter(const PcFootballerData& row, const OwnedFootballerData* owned) {
  SetParameter(static_cast<const CommonFootballerData&>(row), owned);
  // Has to follow the call above, which sets mCanTrade to 0.
  mCanTrade = rules_->IsCanTrade(row.other_can_trade, row.rarity_id);
}

void Player::SetNPCParameter(const PcFootballerData& row, const NpcParamCorrectionData& correction, int slot) {
  SetCommon(row);
  mUserFootballerName.clear();
  m_NpcFootballerID = row.id;
  // He is shown at level 1 even if the correction raised him: the growth of those levels is
  // already part of the additions below. An ability of 70 in the table with 12 on top becomes 82.
  mCurrentLevel = 1;
  mMaxLevel = rules_->LevelCap(row.rarity_id);
  mCurrentEXP = 0;
  mNeededEXP = 1;
  mCanTrade = rules_->IsCanTrade(row.other_can_trade, row.rarity_id);
  const int ids[] = {row.skill_id1, row.skill_id2, row.skill_id3, row.setplay_skill_id};
  const int levels[] = {correction.m_skill1Level, correction.m_skill2Level, correction.m_skill3Level,
                        correction.m_setplaySkillLevel};
  for (int i = 0; i < SKILL_NUM; ++i) if (ids[i] > 0) SetSkill(i, ids[i], levels[i]);
  SetPassiveSkill(row.passive_skill_id);
  SetAbilities(row.GetAbilityArray());
  // Any slot outside the field gets the keeper's list. If the club wasn't corrected the list is
  // empty, and the loop adds nothing.
  const std::vector<int>& more = correction.ParamOf(slot);
  for (size_t i = 0; i < mParameters.size() && i < more.size(); ++i) mParameters[i].value += more[i];
}

void Player::SetParameterByLevel(const PcFootballerData& row, int level, const MaxFootballerData* more, int limit_break) {
  // At level 1 without limit breaks it ends here, before more is looked at, so his abilities must
  // have been set already.
  if (level <= 1 && limit_break <= 0) return;
  auto grown = PcFootballerData::CalcLeveledAbilities(&row, level, true, limit_break, rules_->Growth());
  // When no growth can be worked out, the table's abilities serve. The extra ones are added
  // afterwards, since SetAbilities would overwrite them.
  SetAbilities(grown ? grown->m_abilities : row.GetAbilityArray());
  if (more) AddAbility(*more);
}
void Player::AddAbility(const AbilityColumns& more) {
  const AbilityArray all = more.GetAbilityArray();
  for (size_t i = 0; i < mParameters.size(); ++i) mParameters[i].value += all[Columns()[i]];
}

// Clears what belongs to one owner, team or match, so that the object can stand for somebody else.
// Name, abilities and skill slots keep their content, so one of the setters has to follow before
// he is used.
void Player::ReuseReset() {
  mUserFootballerName.clear();
  mOwnedFootballerInfo = {};
  m_userID = m_NpcFootballerID = mFoot = mPositionID = mStartingListIndex = 0;
  mMaxLevel = mCurrentLevel = mCurrentEXP = mNeededEXP = mAllocatablePt = 0;
  mCanPresent = mCanTrade = mLimitBreak = mIsTrade = mAwakeLevel = mMental = mCaptaincy = 0;
  mHisTeam = nullptr;
  mHelperData = nullptr;
  mScore = mEXPinTheGame = m_backupEXPinTheGame = 0;
  mRatingOnThePlay = m_backupRatingOnThePlay = 0;
  mTeamRoleIds.clear();
  mMaxEnergy = mEnergy = 100;
  SetPassiveSkill(0);
}

}  // namespace game
