#pragma once
// A side on the pitch: the eleven, the bench and the reserves, who plays which part and takes which role, and what all
// of that makes of them. Plain data for any thread, like its footballers. line_up.h fills it from a deck.
//
//   Team team(rules);
//   team.mFormationID = deck.formation_id;
//   team.mFieldPlayers[0] = ...; team.mGoalKeeper = ...;         // all that there are; a place may stay empty
//   team.SetupRole(takers); team.SetupAll();                     // places, habits and totals
//   team.ChangePlayer(out, in, true); team.UpdateTheTotal();     // after a change
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/models/guild_uniform.h"
#include "game/models/team_define.h"
#include "game/team/field_player.h"
#include "game/team/goal_keeper.h"

namespace game {

struct NpcClubData;
struct OpponentData;
struct TeamData;

enum class OpponentType { NpcTeam = 1, UserTeam };

struct TeamResult {   // how a club stands in its league
  int mWin = 0, mLoose = 0, mDraw = 0, mWinPts = 0, mGoalPts = 0;
};

// A tactic that one of the footballers knows. Of several with the same trigger, one works.
struct EditTacticsSkill {
  Player* player = nullptr;
  const TacticsSkillData* tacticsSkill = nullptr;
  bool enable = true;       // it works
  bool duplicate = false;   // another footballer's equal one works in its place
};

class Team {
 public:
  static constexpr int UNIFORM_NUMBER_OFFSET = 2, OFFSET_OPPONENT_MEMBER_ID = 100;
  enum TeamRole { None = -1, Captain, PK, RightCornerKick, LeftCornerKick, LongFreeKick, ShortFreeKick };
  enum Roles : int {   // parts in a formation
    LeftSide, RightSide, CenterMF, FW, LeftFW, RightFW, CenterFW, Top, SecondTop, DeffensiveMF, LeftDF, RightDF,
    CenterBack, LastLine, ForeCheck, BuildUp, MidControl, MidPressure, LeftControl, RightControl, LeftSideBack,
    RighSideBack, LeftCenterBack, RighCenterBack, LeftSideHalf, RightSideHalf, LeftDH, RightDH, LeftWing, RightWing,
    ExcludeAllMax, All = 99
  };

  explicit Team(RulesPtr rules) : rules_(std::move(rules)) {}
  Team(const Team&) = delete;
  ~Team();
  const Rules& rules() const { return *rules_; }
  const RulesPtr& shared_rules() const { return rules_; }

  // ---- The club
  std::string mTeamName, m_ShortTeamName;
  int mEmblermID = 0, mNationalityID = 0;
  TeamDefine::TEAM mTeamType = TeamDefine::PLAYER;
  OpponentType mUserOrNPC = OpponentType::UserTeam;
  std::shared_ptr<const OpponentData> mTeamSource;      // what it was made from: one of them, or the player's deck
  std::shared_ptr<const NpcClubData> mNpcTeamSource;
  TeamResult mResult;
  bool mIsUseGuildUniform = false;                      // the player's side, in the kit that the session has laid together
  std::optional<GuildKit> mGuildKit;                    // the other side's, when it plays for its guild
  bool m_teamSetUp = false;                             // it has been loaded

  // ---- Who is there. The arrays may be filled directly; Place tells the footballers where they are then.
  std::array<std::shared_ptr<FieldPlayer>, TeamDefine::FIELD_PLAYER_NUM> mFieldPlayers;
  std::shared_ptr<GoalKeeper> mGoalKeeper;
  std::array<std::shared_ptr<Player>, TeamDefine::SUB_PLAYER_NUM> mSubPlayers;
  std::vector<std::shared_ptr<Player>> mReserves;       // without gaps
  void Place();

  GoalKeeper* GetGoalKeeperData() const { return mGoalKeeper.get(); }
  FieldPlayer* GetFieldPlayerData(int i) const { return i >= 0 && i < 10 ? mFieldPlayers[i].get() : nullptr; }
  Player* GetSubPlayerData(int i) const { return i >= 0 && i < 7 ? mSubPlayers[i].get() : nullptr; }
  Player* GetReserveData(int i) const { return i >= 0 && i < GetReserveNum() ? mReserves[i].get() : nullptr; }
  int GetReserveNum() const { return mReserves.size(); }

  // Of one position, a Player::Category, or of all. Empty places are left out.
  using PlayerList = std::vector<Player*>;
  PlayerList PlayersOnThePitch(int category = Player::CATEGORY_ALL) const;   // the keeper last
  PlayerList SubstitutePlayers(int category = Player::CATEGORY_ALL) const;
  PlayerList ReservePlayers(int category = Player::CATEGORY_ALL) const;
  PlayerList Players(int category = Player::CATEGORY_ALL) const;             // all of these
  PlayerList MatchPlayers() const;                                           // the keeper, the field and the bench

  bool IsInPitchFootballerId(int id) const;
  bool IsExistPlayerScript() const { return PlayersOnThePitch().size() == 11; }
  std::string GetAwardPlayerName(int footballer_id) const;
  bool CheckBelongOwnedFootballer(const OwnedFootballerInfo& info) const;    // he is on the pitch

  // ---- Roles
  // By TeamRole: a field slot, ROLE_GK_POSITION_ID or ROLE_NONE.
  std::array<int, TeamDefine::MAX_TEAM_ROLE> mRolePositions{-1, -1, -1, -1, -1, -1};
  // As decks count them: 1 to 10 a field slot, 11 the keeper, anything else nobody.
  void SetupRole(int captain, int fk_short, int fk_long, int ck_left, int ck_right, int pk);
  void SetupRole(const TeamData& deck);
  void SetRole(TeamRole role, int position);            // as mRolePositions counts; whoever had it, loses it
  void ResetPlayerRole();                               // nobody knows of his roles any more
  Player* GetRolePlayerData(TeamRole role) const;
  int GetRolePlayerMemberID(TeamRole role) const;

  // ---- Formation
  int mFormationID = 0;                                 // 1 to 38
  std::vector<int> mFormationList;                      // those that the club knows
  int SelectedFormationIndex() const { return mFormationID - 1; }
  std::vector<std::vector<int>> mRoleIndex;             // by Roles: the field slots that play this part
  const std::vector<int>& SlotsOf(Roles role) const;
  int LastLineNum() const { return mRoleIndex.empty() ? 1 : SlotsOf(LastLine).size(); }
  void DefineTheRole(int formation_index);
  void SetupPosition();                                 // everybody's place and bonuses
  void UpdateDefenseLines();                            // after a change of keepers

  // ---- Members of a match: 1 to 18, and 101 to 118 for the other side
  void SetupMemberID(bool is_opposing, bool force);     // once for a match, unless it's forced
  void ResetMemberID();
  Player* SearchPlayerData(int member_id) const;
  std::vector<int> GetFieldPlayersMemberIDs() const;    // 0 for an empty slot
  static int MemberID(const Player* player) { return player ? player->mMemberID : 0; }

  // ---- Totals, as of the last UpdateTheTotal
  int mTotalParameter = 0, mTotalBonus = 0, mTotalFieldEffectBonus = 0;
  bool mIsSwitchingTeamList = false;                    // meanwhile, nothing is added up
  std::function<void(const Team&)> on_status;           // hears of new totals
  void UpdateTheTotal();
  void SumTheTotal();
  void UpdateCaptaincyBonus();
  void SetupAll();                                      // all that follows from who is where

  // ---- Tactics
  std::vector<int> mHelperUserIds;                      // who lends footballers, in the order of the match's list
  std::vector<EditTacticsSkill> mEditTacticsSkillList;
  bool IsUpdatedTacticsSkill = false;                   // they have changed; whoever shows it clears this
  void UpdateActiveTacticsSkillList();
  // Those that work for a chance: whether this side attacks, and whether they are for one of its own footballers.
  std::vector<const TacticsSkillData*> FindActiveTacticsSkillList(TacticsSkillData::TriggerTacticsType trigger,
                                                                  bool is_attacking, bool is_belonging) const;

  // ---- Habits and friendships that work: see effects.h
  std::vector<EnabledPassiveSkill> mEnabledPassiveSkillList;
  std::vector<EnabledNationalityBoostSkill> mEnabledNationalityBoostSkillList;

  // ---- Exchanges. None is an empty place: the bench for whoever comes in, the reserves for whoever goes out. Roles stay
  // with the places on the pitch, unless two field players change theirs. A keeper never plays in the field, nor anybody
  // else in goal: then, and when there is no room, nothing changes and the answer is false.
  bool ChangePlayer(Player* target, Player* source, bool by_user);
  std::function<void()> on_edit;                        // hears of exchanges by the user
  void UpdateTeamData(TeamData& deck) const;            // writes both forms of it, without borrowed footballers
  int GetBenchCount() const { return SubstitutePlayers().size(); }
  void Refresh();                                       // reserves fill the bench
  void AddReserve(std::shared_ptr<Player> player);
  std::shared_ptr<Player> RemoveReserve(const Player& player);   // none: he isn't one

  // ---- What regulations count among the eleven
  int GetMaxTotalWeight() const;
  int GetMaxRearity() const;
  int GetMinRearity() const;
  int GetNationalityNum(int nationality_id) const;
  int GetNftPlayersNum() const;
  int GetFriendPlayerNum() const;                       // borrowed footballers, with the bench
  int GetSettingFriendPlayerNum() const;                // and with the reserves

  // ---- Half time, and the end
  void SaveParametersAndTacticalPointsInFirstHalf();
  int GetFirstHalfKeeperFromSubPlayers() const;         // member ids and counts of those who went off
  int GetFirstHalfPlayerFromSubPlayersNum() const;
  void ResetEvaluationLog();
  void ResetPlayersParamInGame();
  void ResetPlayersStamina();
  std::vector<PlayerGameBackUpData> GetPlayerGameBackUpDataList() const;
  int SetPlayerGameBackUpDataList(const std::vector<PlayerGameBackUpData>& list);   // how many it says nothing of

  // ---- Shirt numbers: the keeper's, the field's, the bench's
  std::vector<int> mUniformNumberList;
  void UpdateFieldAndSubUniformNumber();                // anew, and onto their backs
  // For lists that show reserves as well: they get theirs when they are asked for, and keep it in the list.
  std::vector<int> GetUniformNumberList() const;
  int GetUniformNumber(int footballer_id, std::vector<int>& list) const;   // 1 for somebody else
  int GetUniformNumber(const OwnedFootballerInfo& info) const;             // of the eleven; 0 for anybody else
  // For a figure that stands for a position, and for nobody: his number, and a field slot that suits him.
  static int GetUniformNumber(FootballerPositionType position);
  static int GetDummyIndexInTeam(FootballerPositionType position);

 private:
  void MarkRoles();
  std::shared_ptr<Player> Take(int place);
  int PlaceOf(const Player& player) const;
  bool CanStand(const Player& player, int place) const;
  void Put(int place, std::shared_ptr<Player> player);
  bool Exchange(Player& one, Player& other);
  bool MoveToBench(Player& player);
  bool MoveToReserves(Player& player);

  RulesPtr rules_;
  bool m_IsSetupedMemberID = false;
  std::optional<std::string> tactics_signature_;        // none: never worked out
};

}  // namespace game
