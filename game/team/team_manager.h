#pragma once
// Both sides, and what the session knows of their footballers: the one place where session, screens and match ask for
// them. For the main thread.
//
//   auto& teams = TeamManager::GetInstance();
//   if (teams.mPlayerTeam) Show(*teams.mPlayerTeam);
//   TeamManager::mOnStatus.Subscribe(this, [this](auto& team) { total->SetText(std::to_string(team.mTotalParameter)); });
#include "engine/core/stream.h"
#include "game/team/team.h"

namespace game {

class TeamManager {
 public:
  static TeamManager& GetInstance();   // made on first use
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

  // ---- What the club knows of a footballer on the pitch, or in the stockyard. None for one of another club.
  using Footballer = std::shared_ptr<OwnedFootballerData>;
  static Footballer GetOwnedFootballer(const OwnedFootballerInfo& info);
  static Footballer GetOwnedFootballer(const Player& player) { return GetOwnedFootballer(player.mOwnedFootballerInfo); }
  static bool IsTrading(const Player& player);
  static bool IsProtect(const Player* player);
  static void UpdateOwnedFootballer(const OwnedFootballerData& data);   // takes him over, and sets the decks up anew
  // The decks that he plays in, on the pitch or on the bench, by their numbers.
  static std::vector<int> CheckStartingMemberPlayer(const OwnedFootballerInfo& info);
  void ReloadPlayerTeamParameter();    // from his record, as it is now, to everybody in the own side

 private:
  TeamManager() = default;
  static inline std::unique_ptr<TeamManager> m_instance;
};

}  // namespace game
