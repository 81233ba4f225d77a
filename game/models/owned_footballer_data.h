#pragma once
// A footballer as a club has him: his level, the points that the player allocated, his skills, and what the tables make
// of it all. Whoever fills one calls AfterSetup, and again after changing his level, his points or who he is.
//
//   if (auto captain = club.find(key); captain != club.end()) Show(captain->second->GetTotal());
#include <array>
#include <memory>
#include <optional>

#include "game/data/tables/club_tables.h"
#include "game/data/tables/footballer_tables.h"
#include "game/models/dynamic_footballer_data.h"
#include "game/models/owned_footballer_info.h"
#include "game/models/pc_footballer_data.h"

namespace game {

struct GachaResult;
struct GrowthTables;
struct UserBox;

// The columns of abilities are the allocated points. AbilityFinish() and the like are the abilities themselves, without
// those points; `dynamicData` has both together.
struct OwnedFootballerData : AbilityColumns {
  static constexpr int LEVEL_1 = 1;

  int64_t id = 0;   // 0: nobody's
  std::string zq_id;
  int nft_type = 0, user_id = 0;
  OwnedFootballerType footballer_type = OwnedFootballerType::Pc;
  int footballer_id = 0;   // his row in the table
  int level = 0, level_experience = 0;
  int64_t experience = 0;
  int limit_break = 0, is_trade = 0;
  int ability_bonus_point = 0;   // not yet allocated
  int skill_id1 = 0, skill_id2 = 0, skill_id3 = 0, setplay_skill_id = 0, passive_skill_id = 0;   // 0: a free slot
  int skill_ball_item_id1 = 0, skill_ball_item_id2 = 0, skill_ball_item_id3 = 0;   // what taught them
  int setplay_skill_ball_item_id = 0, passive_skill_ball_item_id = 0;
  int other_uniform_number = 0, other_trade = 0, other_is_cup_helper = 0, other_protect = 0, other_abroad = 0;
  int other_can_present = 0, other_can_trade = 0;
  std::string other_user_footballer_name;
  int awake_level = 0;
  FIELDS(id, zq_id, nft_type, engine::NotInJson(user_id), footballer_type, footballer_id, level, level_experience,
         experience, limit_break, is_trade, ability_bonus_point, ability_finish, ability_heading, ability_control,
         ability_assist, ability_vision, ability_deffense, ability_tackle, ability_kick_power, ability_kick_accuracy,
         ability_speed, ability_toughness, ability_stamina, ability_saving, ability_jump, ability_positioning,
         ability_reaction, ability_coaching, skill_id1, skill_id2, skill_id3, setplay_skill_id, passive_skill_id,
         skill_ball_item_id1, skill_ball_item_id2, skill_ball_item_id3, setplay_skill_ball_item_id,
         passive_skill_ball_item_id, other_uniform_number, other_trade, other_is_cup_helper, other_protect,
         other_abroad, other_can_present, other_can_trade, engine::MayLack(other_user_footballer_name), awake_level)

  OwnedFootballerData() = default;
  OwnedFootballerData(int64_t id, int user_id, OwnedFootballerType type, int footballer_id)
      : id(id), user_id(user_id), footballer_type(type), footballer_id(footballer_id) {}

  // Looks him up in the tables. A row that they lack leaves its place below empty, and the abilities as they were at
  // first. Throws std::runtime_error for a footballer_type that isn't one.
  void AfterSetup();
  void AfterSetup(const GrowthTables& tables);   // for whoever has tables of his own, on any thread
  void SetupMyTeam(int at_level);      // 0: his own
  void SetupOtherTeam(int at_level) { SetupMyTeam(at_level); }
  void SetupHelper(int at_level) { SetupMyTeam(at_level); }
  void SetupMaxFootballer(const MaxFootballerData* grown);           // none: as he is
  void SetupUserBox(const UserBox* box);                             // who would come out of the present box
  void SetupUserGachaResult(const GachaResult* result, bool is_own_ticket);
  void ParamCopyFrom(const OwnedFootballerData* source);             // how he has grown, not who he is

  // What AfterSetup found.
  MasterRow<PcFootballerData> pcData;           // of footballers that clubs can have
  MasterRow<CommonFootballerData> commonData;   // of any
  std::optional<DynamicFootballerData> dynamicData;
  MasterRow<FootballerLevelData> levelData;
  int levelMax = 0;                             // after all limit breaks

  game::OwnedFootballerInfo OwnedFootballerInfo() const { return {id, nft_type, zq_id}; }
  int LimitedLevelMax() const;                  // before the next limit break
  int LimitedLevelMax(const GrowthTables& tables) const;
  void LimitedLevelMax(int level) { levelMax = level; }
  std::array<int, 4> SkillIds() const { return {skill_id1, skill_id2, skill_id3, setplay_skill_id}; }
  bool IsSkillEnable(int slot) const;
  std::vector<MasterRow<NationalityBoostSkillData>> NationalityBoostSkills() const;
  // The row of this skill at another level, for footballers of the computer; 0 for none.
  static int getNpcSkillData(int skill_id, int skill_level);

  int GetTotal() const { return dynamicData ? Total([](int ability) { return ability; }) : 0; }
  template <class PassiveSkill> int GetTotalBoost(const PassiveSkill& skill) const {   // what it would add
    return dynamicData ? Total([&](int ability) { return skill.Boosted(ability); }) - GetTotal() : 0;
  }
  int GetMaxAllocatableAbility() const;         // the points of all his levels
  int GetParamTotal() const;                    // those that he has, allocated or not
  bool IsAssignPoints() const;
  bool IsOtherTrade() const { return other_trade != 0; }
  bool IsRental() const { return other_is_cup_helper != 0; }
  bool IsProtect() const { return other_protect != 0; }
  bool IsAbroad() const { return other_abroad != 0; }
  bool IsCanPresent() const { return other_can_present && pcData && pcData->other_can_present; }
  bool IsCanTrade() const { return other_can_trade && pcData && pcData->other_can_trade; }
  std::string ToString() const;

  AbilityArray GetLeveledAbilities() const { return Leveled(); }   // all seventeen, without the points
  int AbilityFinish() const { return Leveled(Index::FINISH); }
  int AbilityHeading() const { return Leveled(Index::HEADING); }
  int AbilityControl() const { return Leveled(Index::CONTROL); }
  int AbilityAssist() const { return Leveled(Index::ASSIST); }
  int AbilityVision() const { return Leveled(Index::VISION); }
  int AbilityDeffense() const { return Leveled(Index::DEFFENSE); }
  int AbilityTackle() const { return Leveled(Index::TACKLE); }
  int AbilityKickPower() const { return Leveled(Index::KICK_POWER); }
  int AbilityKickAccuracy() const { return Leveled(Index::KICK_ACCURACY); }
  int AbilitySpeed() const { return Leveled(Index::SPEED); }
  int AbilityToughness() const { return Leveled(Index::TOUGHNESS); }
  int AbilityStamina() const { return Leveled(Index::STAMINA); }
  int AbilitySaving() const { return Leveled(Index::SAVING); }
  int AbilityJump() const { return Leveled(Index::JUMP); }
  int AbilityPositioning() const { return Leveled(Index::POSITIONING); }
  int AbilityReaction() const { return Leveled(Index::REACTION); }
  int AbilityCoaching() const { return Leveled(Index::COACHING); }

  // The fields by the names that other code calls them.
#define PROPERTY(Name, field) \
  auto& Name() { return field; } \
  auto& Name() const { return field; }
  PROPERTY(Id, id) PROPERTY(ZqId, zq_id) PROPERTY(NftType, nft_type)
  PROPERTY(FootballerType, footballer_type) PROPERTY(FootballerId, footballer_id)
  PROPERTY(Level, level) PROPERTY(LevelExperience, level_experience) PROPERTY(Experience, experience)
  PROPERTY(LimitBreak, limit_break) PROPERTY(AwakeLevel, awake_level) PROPERTY(IsTrade, is_trade)
  PROPERTY(AbilityBonusPoint, ability_bonus_point)
  PROPERTY(SkillId1, skill_id1) PROPERTY(SkillId2, skill_id2) PROPERTY(SkillId3, skill_id3)
  PROPERTY(SetplaySkillId, setplay_skill_id) PROPERTY(PassiveSkillId, passive_skill_id)
  PROPERTY(SkillBallItemId1, skill_ball_item_id1) PROPERTY(SkillBallItemId2, skill_ball_item_id2)
  PROPERTY(SkillBallItemId3, skill_ball_item_id3) PROPERTY(SetplaySkillBallItemId, setplay_skill_ball_item_id)
  PROPERTY(PassiveSkillBallItemId, passive_skill_ball_item_id)
  PROPERTY(OtherUniformNumber, other_uniform_number) PROPERTY(OtherTrade, other_trade)
  PROPERTY(OtherIsCupHelper, other_is_cup_helper) PROPERTY(OtherProtect, other_protect)
  PROPERTY(OtherAbroad, other_abroad) PROPERTY(OtherCanPresent, other_can_present)
  PROPERTY(OtherCanTrade, other_can_trade) PROPERTY(OtherUserFootballerName, other_user_footballer_name)
#undef PROPERTY

 private:
  using Index = PcFootballerData::AbilityData;
  void Grow(const GrowthTables& tables) const;
  const AbilityArray& Leveled() const;
  int Leveled(Index::AbilityIndex ability) const { return Leveled()[ability]; }
  template <class Use> int Total(const Use& use) const {
    const DynamicFootballerData& d = *dynamicData;
    if (commonData->IsGoalKeeper())
      return use(d.coarching) + use(d.jump) + use(d.saving) + use(d.defense) + use(d.toughness) + use(d.stamina) +
             use(d.positioning) + use(d.reaction);
    return use(d.tackle) + use(d.kick_power) + use(d.kick_accuracy) + use(d.heading) + use(d.finish) + use(d.assist) +
           use(d.control) + use(d.defense) + use(d.speed) + use(d.toughness) + use(d.stamina) + use(d.vision);
  }

  // The abilities, at the level and limit break for which they were worked out last.
  mutable int m_abilityCalcLevel = -1, m_abilityCalcLimitBreak = -1;
  mutable AbilityArray m_leveledAbilities{};
};

// Orders for lists: below 0 when the first comes first. None comes last.
struct OwnedFootballerInfoSort {
  static int Compare(const OwnedFootballerData* a, const OwnedFootballerData* b);   // by id
};
struct OwnedFootballerPcFootballerIdSort {
  static int Compare(const OwnedFootballerData* a, const OwnedFootballerData* b);   // by footballer_id
};

}  // namespace game
