#pragma once
// A footballer of a side: what he can do today, where he stands and how he fares. FieldPlayer and GoalKeeper add what
// his place makes of it. Everything here is plain data for any thread; what is seen of him is a body of its own.
//
//   auto player = Player::Make(rules, footballer);   // a FieldPlayer or a GoalKeeper, by his position
//   player->mPositionID = 3; player->Positioning();  // or Team::SetupPosition for all
#include <algorithm>
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/math.h"
#include "game/models/owned_footballer_info.h"
#include "game/team/evaluation_log.h"
#include "game/team/passive_skill.h"
#include "game/team/rules.h"

namespace game {

class PlayerBody;
class Team;
struct CupHelper;
struct NpcParamCorrectionData;
struct PlayerGameBackUpData;

class Player : public std::enable_shared_from_this<Player> {
 public:
  static constexpr int FOOT_NUM = 3, SKILL_NUM = 4, NORMAL_SKILL = 3;   // skills 0 to 2, and 3 for set plays
  static constexpr int CATEGORY_ALL = 5, TYPED_CATEGORY_ALL = 5;
  enum Category { FW = 1, MF, DF, GK };
  enum OwnedSkillType { ID, SKILL_ID, LEVEL, SKILL_LOGIC_ID, NUM };

  // By Category; 0 is nobody's. Names are texts: for the main thread.
  static constexpr std::array POSITION_NAME{"", "MSG_COMMON_T_POSITION1", "MSG_COMMON_T_POSITION2",
                                            "MSG_COMMON_T_POSITION3", "MSG_COMMON_T_POSITION4"};
  static constexpr std::array<engine::Color, 5> POSITION_COLOR{
      {{1, 1, 1, 1}, {1, 0.2f, 0, 1}, {1, 1, 0, 1}, {0, 0.6f, 1, 1}, {0, 0.8f, 0, 1}}};
  static std::string GetPositionName(int category);   // empty for what is none

  static std::shared_ptr<Player> Make(RulesPtr rules, const OwnedFootballerData& footballer);
  virtual ~Player();
  Player& operator=(const Player&) = delete;

  // ---- Who he is
  int m_userID = 0;
  OwnedFootballerInfo mOwnedFootballerInfo;   // 0: nobody's, as those of the computer
  int m_PcFootballerID = 0;                   // his row in the table
  int m_NpcFootballerID = 0;                  // the same, for one who plays for the computer
  OwnedFootballerType mFootballerType = OwnedFootballerType::Pc;
  std::string mName, mPlayingYear;
  std::string mUserFootballerName;            // as his owner calls him; empty: nothing else
  int mPositionCategory = 0;                  // a Category
  int mFoot = 0;                              // 0: left, 1: right, 2: both
  int mWeight = 0, mRarityCount = 0, mNationalityID = 0;
  int mMaxLevel = 0, mCurrentLevel = 0, mCurrentEXP = 0, mNeededEXP = 0, mAllocatablePt = 0;
  int mLimitBreak = 0, mAwakeLevel = 0, mIsTrade = 0, mCanPresent = 0, mCanTrade = 0;
  int mMental = 0, mCaptaincy = 0;            // his talents
  std::shared_ptr<const CupHelper> mHelperData;   // set: another club lends him
  bool IsHelper() const { return mHelperData != nullptr; }
  int UserID() const;                         // his owner
  bool IsKeeper() const { return mPositionCategory == GK; }
  int FootballerID() const { return m_PcFootballerID ? m_PcFootballerID : std::max(m_NpcFootballerID, 0); }
  bool IsMaxAwakeLevel() const;

  // ---- Where he stands
  Team* mHisTeam = nullptr;
  int mMemberID = 0;                          // in a match; 0: none
  int mPositionID = 0;                        // 0 to 9 a field slot, the keeper 0; 10 on the bench; 17 on in reserve
  std::vector<int> mTeamRoleIds;              // Team::TeamRole
  int mOtherUniformNumber = -1;               // that he asked for; -1: none
  int mUniformNumber = 0;                     // that he wears
  int mStartingListIndex = 0;

  // ---- How he fares in a match
  float mMaxEnergy = 100, mEnergy = 100;
  int mScore = 0;
  int mEXPinTheGame = 0, mPvpEXPinTheGame = 0;
  float mRatingOnThePlay = 0;
  void ResetEnergy() { mEnergy = mMaxEnergy; }
  std::shared_ptr<PlayerEvaluationLog> m_EvaluationLog;   // shared with what is kept of him at half time
  bool IsCreatedEvaluationLog() const { return m_EvaluationLog != nullptr; }
  void CreateEvaluationLog() { m_EvaluationLog = std::make_shared<PlayerEvaluationLog>(); }
  void DeleteEvaluationLog() { m_EvaluationLog = nullptr; }
  bool IsStartingMember() const { return m_EvaluationLog && m_EvaluationLog->now.mIsStartingMember; }
  void IsStartingMember(bool is_starting);    // makes him a log if he has none
  void AddLogCount(PlayerEvaluationLog::Log kind, int n) {
    if (m_EvaluationLog) m_EvaluationLog->now.mCount[kind] += n;
  }
  void SetBackUp();                           // marks, experience and log, until RestoreBackUp
  void RestoreBackUp();

  // ---- What he can do: each ability, what place and captain add to it, and both as they were in the first half
  struct Parameter {
    int value = 0, bonus = 0, firstHalf = 0, bonusFirstHalf = 0;
  };
  std::vector<Parameter> mParameters;         // in the order of FieldPlayer's or GoalKeeper's abilities
  int PlayerPower() const;                    // all, with what helps him, each cut off by itself; without bonuses
  int OrgPlayerPower() const;                 // without any help
  int PlayerFieldEffectBoostedPower() const;  // with field effects alone
  int SumOfBonuses() const;
  int mCaptaincyBonus = 0;
  int CalcCaptaincyBonusForCaptain() const;   // what he gains as captain
  void SaveParametersInFirstHalf();

  // ---- What helps him: percentages
  PassiveSkill mPassiveSkill;
  void SetFieldEffectRate(int rate) { m_fieldEffectRate = rate; }
  int fieldEffectRate() const { return m_fieldEffectRate; }
  bool IsFieldEffect() const { return m_fieldEffectRate != 100; }
  int BoostGain() const { return m_fieldEffectRate + mPassiveSkill.ExtraBoostGain(); }
  int ExtraBoostGain() const { return BoostGain() - 100; }
  bool IsBoosted() const { return BoostGain() != 100; }
  bool IsBoostedByPassiveSkill() const { return mPassiveSkill.IsBoosting(); }
  int Boosted(int value) const { return value * BoostGain() / 100; }
  int FieldEffectBoosted(int value) const { return value * m_fieldEffectRate / 100; }

  // ---- Skills: his four slots. Whoever asks for one that he lacks gets 0, an empty text or none.
  std::array<std::array<int, NUM>, SKILL_NUM> mOwnedSkill{};
  void SetSkill(const std::array<int, SKILL_NUM>& ids, int passiveId);
  void SetPassiveSkill(int id) { mPassiveSkill.Init(*rules_, id, mPositionCategory); }
  int GetSkillUseRatio(int skillId) const { return Ratio(Find(SKILL_ID, skillId)); }   // percent
  int GetSkillUseRatioByLogicID(int logicId) const { return Ratio(Find(SKILL_LOGIC_ID, logicId)); }
  int GetSkillDataIDByLogicID(int logicId) const;
  std::array<int, SKILL_NUM> GetSkillDataIDList() const;                               // -1 where there is none
  int GetSkillLevel(int skillId) const { return Level(Find(SKILL_ID, skillId)); }
  int GetSkillLevelByLogicID(int logicId) const { return Level(Find(SKILL_LOGIC_ID, logicId)); }
  int GetSkillLogicID(int skillId) const;                                              // -1: he lacks it
  const SkillData* GetSkillByIndex(int slot) const;
  std::string GetSkillNameByIndex(int slot) const;
  std::string GetSkillShortNameByIndex(int slot) const;
  std::string GetSkillNameByID(int skillId) const { return NameOf(Find(SKILL_ID, skillId)); }
  std::string GetSkillNameByLogicID(int logicId) const { return NameOf(Find(SKILL_LOGIC_ID, logicId)); }
  std::vector<const NationalityBoostSkillData*> NationalityBoostSkills() const;

  // ---- Setting him up: from a club's footballer, from a row of the table (`owned`: with the abilities that he has in
  // the club), or as a footballer of the computer in a field slot or, without one, in goal
  void SetParameter(const OwnedFootballerData& footballer);
  void SetParameter(const CommonFootballerData& row, const OwnedFootballerData* owned = nullptr);
  void SetParameter(const PcFootballerData& row, const OwnedFootballerData* owned = nullptr);
  void SetNPCParameter(const PcFootballerData& row, const NpcParamCorrectionData& correction, int slot = -1);
  void SetParameterByLevel(const PcFootballerData& row, int level, const MaxFootballerData* more, int limit_break);
  void AddAbility(const AbilityColumns& more);
  virtual void ReuseReset();                  // forgets all but who he is, before he is set up anew
  // What he had at half time. False when the list has nothing of him.
  bool SetBackupData(const std::vector<PlayerGameBackUpData>& list);

  virtual void Positioning() {}               // works his bonuses out for his place
  std::shared_ptr<Player> Clone() const;      // in the same team, without a body
  const Rules& rules() const { return *rules_; }

  // Set by the body that shows him, while there is one. A copy has none.
  struct Body {
    PlayerBody* shown = nullptr;
    Body() = default;
    Body(const Body&) {}
  } mBody;

 protected:
  Player(RulesPtr rules, int abilities);
  Player(const Player& other) = default;
  virtual std::shared_ptr<Player> Copy() const = 0;
  virtual const std::vector<int>& Columns() const = 0;              // where his abilities stand among all seventeen
  virtual void SetAptitude(const CommonFootballerData& row) {}

 private:
  using SkillRow = std::array<int, NUM>;
  void SetSkill(int slot, int id, int level);   // 0: the level of the id's own row
  const SkillRow* Find(OwnedSkillType column, int value) const;
  const SkillData* DataOf(const SkillRow* skill) const;
  int Ratio(const SkillRow* skill) const;
  static int Level(const SkillRow* skill) { return skill ? (*skill)[LEVEL] : 0; }
  std::string NameOf(const SkillRow* skill) const;
  void SetCommon(const CommonFootballerData& row);
  void SetAbilities(const AbilityArray& all);

  RulesPtr rules_;
  int m_fieldEffectRate = 100;
  int m_backupEXPinTheGame = 0;
  float m_backupRatingOnThePlay = 0;
};

// Him at half time, for the formation of the second half.
struct PlayerGameBackUpData {
  OwnedFootballerInfo mOwnedFootballerInfo;
  int mPcFootballerID = 0, mNpcFootballerID = 0, mMemberID = 0;
  float mEnergy = 0;
  std::shared_ptr<PlayerEvaluationLog> m_EvaluationLog;
  std::vector<Player::Parameter> mParameters;   // of which the first half's count
  explicit PlayerGameBackUpData(const Player& player);
};

}  // namespace game
