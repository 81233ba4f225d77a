#pragma once
// Both sides, and what the session knows of their footballers: the one place where session, screens and match ask for
// them. For the main thread.
//
//   auto& teams = TeamManager::GetInstance();
//   if (teams.mPlayerTeam) Show(*teams.mPlayerTeam);
//   TeamManager::mOnStatus.Subscribe(this, [this](auto& team) { total->SetText(std::to_string(team.mTotalParameter)); });
#include "engine/core/stream.h"
#include "game/save/player_sort_define.h"
#include "game/session/edit_team_data.h"
#include "game/team/effects.h"
#include "game/team/line_up.h"

namespace game {

struct OfficialGameNpcClubId;

class TeamManager {
 public:
  static TeamManager& GetInstance();   // made on first use; as soon as there are decks, the main one is on the pitch
  static bool IsExistInstance() { return m_instance != nullptr; }
  static void DestroyManager() { m_instance.reset(); }   // with both sides

  std::shared_ptr<Team> mPlayerTeam, mOpposingTeam;      // none: not loaded yet
  std::shared_ptr<Team> mNowShowing;                     // the one on the formation screen
  void DestroyOpposingTeam();
  static inline bool mOtherClubInfo = false;             // the other side is a club that is only looked at
  int m_NpcParamCorrectionSeed = 0;                      // for clubs of the computer; below 1: left to chance

  std::shared_ptr<Team> MakeTeam(TeamDefine::TEAM whose);   // an empty side by the present rules, which reports here
  static inline engine::Stream<const Team&> mOnStatus;      // a side's new totals

  bool IsTeamManagerSettingFinish() const { return mPlayerTeam && mPlayerTeam->m_teamSetUp; }
  // And their bodies stand ready; `are_bodies_ready` is set by those who make them.
  bool IsTeamManagerSettingFinishWithModel() const { return IsTeamManagerSettingFinish() && are_bodies_ready(); }
  static inline std::function<bool()> are_bodies_ready = [] { return true; };

  // ---- The own side
  EditTeamData mEditTeam;              // the deck that the player is changing
  void LoadPlayerTeam();               // anew from it
  void LoadDefaultPlayerTeam();        // the main deck, and changes are forgotten
  void SwitchPlayerTeam();             // to it, after another one was opened
  bool UpdateTeamData();               // from the side into it, before it is saved; false: there is none
  void ChangeFormation(int formation_index);
  int GetTotalTeamPower(const TeamData& deck);   // as a side that played here in place of the present one
  std::optional<int> GetNewMainDeckNum() const;   // that a match makes the main one; none: it is that already

  // ---- The other one: a club with a deck of its own, or one that the computer leads, as its league wants it
  std::shared_ptr<Team> InstantiateOpposingTeam(std::shared_ptr<const OpponentData> opponent, OpponentType type);
  std::shared_ptr<Team> InstantiateNPCTeam(std::shared_ptr<const NpcClubData> club, const OfficialGameNpcClubId& wanted,
                                           int formation_id, int nationality_id = -1);   // -1: the club's own

  // ---- What both are made of, for as long as it lasts
  struct Match {
    Helpers helpers;                   // lent for it; none where nobody is
    std::optional<HalfTime> half_time; // while formations are changed then
  };
  std::optional<Match> mMatch;         // none: nobody plays
  int mCareerFieldEffectGroup = 0;     // of the area where the career plays; 0: none
  bool mIsForLeague = false;           // the line-up is open, to make it for that area's pitch
  int GetFieldEffectGroupId() const;   // of whatever is being played, or lined up for; 0: none
  void ApplyEffects();                 // field effects, habits and friendships of both sides, and what follows from them
  static void ComeHome();              // nothing is played there: what a tournament's pitch did to the side ends with it

  // ---- Reserves, when the club has gained or lost footballers
  using OwnedList = std::vector<std::shared_ptr<OwnedFootballerData>>;
  OwnedList CheckOutOfPlayer(const OwnedList& footballers) const;        // those who aren't in the own side
  bool AddPlayerReserves(const OwnedList& footballers);                  // false: all were there
  void RemovePlayerReserves(const std::vector<OwnedFootballerInfo>& keep);   // all others, and whoever was lent
  Team::PlayerList GetLineupFilteringPlayers(PlayerSort::Define::ELineupFilter filter) const;

  // ---- What the club knows of a footballer on the pitch, or in the stockyard. None for one of another club.
  using Footballer = std::shared_ptr<OwnedFootballerData>;
  static Footballer GetOwnedFootballer(const OwnedFootballerInfo& info);
  static Footballer GetOwnedFootballer(const Player& player) { return GetOwnedFootballer(player.mOwnedFootballerInfo); }
  static bool IsTrading(const Player& player);
  static bool IsProtect(const Player* player);
  static void UpdateOwnedFootballer(const OwnedFootballerData& data);   // wherever he stays; the decks are set up anew
  // The decks that he plays in, on the pitch or on the bench, by their numbers.
  static std::vector<int> CheckStartingMemberPlayer(const OwnedFootballerInfo& info);
  bool IsPlayingTacticsSkillEffect = false;   // the formation screen shows that its tactics have changed
  void SetNoGame(FieldPlayer& player);   // shown by himself, he defends in front of the keeper of the deck under edit
  void ReloadPlayerTeamParameter();    // from his record, as it is now, to everybody in the own side

 private:
  TeamManager() = default;
  void ApplyHabits(Team& own);         // to a side that plays here, and to whoever it meets
  static inline std::unique_ptr<TeamManager> m_instance;
};

}  // namespace game
