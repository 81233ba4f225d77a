/*
 * Lets the player change a deck on a copy, while the stored one stays untouched in the session.
 * Reset clones the stored deck and clears m_isEditing; Reload also works out the reserves again.
 * SetDeckName sets that mark, and while it stands ChangeCurrentDeck refuses to move on, so that
 * unsaved changes aren't lost. The copy may be missing, so each method that changes it checks for
 * it first.
 */
#include "game/session/edit_team_data.h"

#include <algorithm>

#include "game/data/say.h"
#include "game/session/session_lookups.h"
#include "game/session/team_manager.h"

namespace game {

static const OwnedFootballers& Squad() { return SessionState::mOwnedFootballerData.mValue(); }

// ---- which deck

const TeamData* EditTeamData::m_OriginTeamData() const {
  return SessionLookups::GetTeamData(m_currentEditDeckNum).get();
}
// The copy is made on first request. Null means that there is no stored deck of this number; the
// next call tries again.
TeamData* EditTeamData::m_CurrentTeamData() {
  if (!m_editTeam) Reload();
  return m_editTeam ? &*m_editTeam : nullptr;
}
void EditTeamData::Reset() {
  const TeamData* origin = m_OriginTeamData();
  m_editTeam = origin ? std::optional(origin->Clone()) : std::nullopt;
  m_isEditing = false;
}
void EditTeamData::Reload() {
  Reset();
  SetReserve(false, false);
}
bool EditTeamData::ChangeCurrentDeck(int deck_num) {
  if (m_isEditing) return false;
  const TeamManager& teams = TeamManager::GetInstance();
  // Has to come before the number changes: the flag is stored under the current deck. Going from
  // deck 1 to 3, it is deck 1 that remembers it.
  if (teams.mNowShowing) IsPlayingCurrentDeckTacticsSkillEffect(teams.IsPlayingTacticsSkillEffect);
  m_currentEditDeckNum = deck_num;
  Reload();
  return true;
}
bool EditTeamData::ChangeCurrentDeck() { return ChangeCurrentDeck(SessionLookups::GetCurrentMainDeckNum()); }

// ---- changes

void EditTeamData::SetDeckName(const std::string& name) {
  if (!m_editTeam) return;
  m_editTeam->deck_name = name;
  m_isEditing = true;
}
void EditTeamData::SetReserve(bool trade_out, bool update_current_team) {
  if (!m_editTeam) return mReserves.clear();
  // The list is worked out from the whole squad. The copy's own reserves change only on request,
  // and then only lose those who aren't in the new list.
  mReserves = m_editTeam->FindReserves(trade_out, Squad());
  if (update_current_team)
    std::erase_if(m_editTeam->reserves, [this](auto& info) { return std::ranges::count(mReserves, info) == 0; });
}
void EditTeamData::AddBenchInTutorial() {
  if (!m_editTeam) return;
  auto& bench = m_editTeam->subPlayers;
  auto& reserves = m_editTeam->reserves;
  // Taken places move to the front in their old order, and the free ones behind them are returned.
  // With 7 places, 4 of them taken, and 5 reserves, 3 move up and 2 stay reserves; with a single
  // reserve, 2 places stay free.
  auto free = std::ranges::stable_partition(bench, [](auto& place) { return place.userFootballerId != 0; });
  const auto moved = std::min(free.size(), reserves.size());
  std::copy_n(reserves.begin(), moved, free.begin());
  // Whoever sits on the bench now must not be among the reserves as well.
  reserves.erase(reserves.begin(), reserves.begin() + moved);
}
void EditTeamData::AfterSetup() {
  if (m_editTeam) m_editTeam->AfterSetup(Squad());
}
void EditTeamData::UpdateUserDeckFlag() {
  if (auto* origin = m_OriginTeamData(); origin && m_editTeam) m_editTeam->SetDeckFlag(*origin);
}

// ---- what it is for

bool EditTeamData::IsPlayingCurrentDeckTacticsSkillEffect() const {
  // Looks without adding an entry; a deck that has none counts as not playing.
  auto found = m_isPlayingTacticsSkillEffectDic.find(m_currentEditDeckNum);
  return found != m_isPlayingTacticsSkillEffectDic.end() && found->second;
}
void EditTeamData::IsPlayingCurrentDeckTacticsSkillEffect(bool is_playing) {
  m_isPlayingTacticsSkillEffectDic[m_currentEditDeckNum] = is_playing;
}

bool EditTeamData::IsEntryFlag() {
  const CUP_TYPE selected = SessionState::mCurrentPvpTournamentData.mSelectCupType;
  if (selected == CUP_TYPE::PVP_CUP && SessionState::mIsFirstEntry) return false;   // it is only open for that
  return TeamManager::GetInstance().mEditTeam.mEntryCupType == selected;
}

std::string EditTeamData::GetDefaultDeckName(int deck_num) {
  // Numbers above 100 are arena decks, counted from 101: 102 becomes 2 and its key ends in "_02".
  // 100 itself isn't shifted.
  const int number = deck_num > 100 ? deck_num - 100 : deck_num;
  if (number < 1 || number > TeamDefine::DECK_NUM) return "";
  const char* key = deck_num > 100 ? "MSG_ARENA_T_FORMATION_DEFAULT_NAME_0" : "MSG_FORMATION_T_DEFAULT_NAME_0";
  return Say(key + std::to_string(number));
}

}  // namespace game
