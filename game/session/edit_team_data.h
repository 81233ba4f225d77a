#pragma once
// The deck that the player is changing: a copy of a stored one, which stays as it is until the change has been saved.
//
//   EditTeamData& edit = TeamManager::GetInstance().mEditTeam;
//   if (edit.ChangeCurrentDeck(2)) edit.SetDeckName("Away");
//   auto save = std::make_shared<SaveUserTeamApiRequester>(2, *edit.m_CurrentTeamData());
//   if (co_await Ask(save)) GameStateManager::UpdateTeamData(save->mUserTeams), edit.Reload();
#include <map>

#include "game/models/cups.h"
#include "game/models/team_data.h"

namespace game {

class EditTeamData {
 public:
  enum class SelectType { MAIN, PVP_ENTRY, PVP_1DAY_ENTRY, ALL };   // which decks the formation screen offers

  bool m_isEditing = false;                                // there are changes that aren't saved
  CUP_TYPE mEntryCupType = CUP_TYPE::INVALID;              // what the deck is entered for, and for which one
  std::optional<int> mEntryScheduleValue;
  std::vector<OwnedFootballerInfo> mReserves;              // who has no place in the copy

  TeamData* m_CurrentTeamData();                           // the copy; none: there is no such deck
  const TeamData* m_OriginTeamData() const;                // the stored one
  bool IsEqualsOriginalTeamData() { return TeamData::Equals(m_CurrentTeamData(), m_OriginTeamData()); }
  int GetCurrentEditDeckNum() const { return m_currentEditDeckNum; }

  // Opens another deck, or the main one. Refused while there are changes: save or `Reset` first.
  bool ChangeCurrentDeck(int deck_num);
  bool ChangeCurrentDeck();
  void Reset();                                            // the copy anew, without the changes
  void Reload();                                           // and who has no place in it

  // Without a copy, nothing happens.
  void SetDeckName(const std::string& name);
  void SetReserve(bool trade_out, bool update_current_team);   // the second: the copy has no other reserves, either
  void AddBenchInTutorial();                               // reserves fill the bench
  void AfterSetup();                                       // its work form anew
  void UpdateUserDeckFlag();                               // what the stored one is used for by now

  // Whether the effect of its tactics is being shown: each deck remembers.
  bool IsPlayingCurrentDeckTacticsSkillEffect() const;
  void IsPlayingCurrentDeckTacticsSkillEffect(bool is_playing);

  static bool IsEntryFlag();                               // it is entered for the tournament that the player has chosen
  static std::string GetDefaultDeckName(int deck_num);     // empty for a number that no deck has

 private:
  int m_currentEditDeckNum = 1;
  std::optional<TeamData> m_editTeam;
  std::map<int, bool> m_isPlayingTacticsSkillEffectDic;
};

}  // namespace game
