#include "game/session/team_manager.h"

#include "game/data/constants.h"
#include "game/models/stockyard_data_manager.h"
#include "game/models/team_data.h"
#include "game/session/session_lookups.h"
#include "game/team/current_rules.h"

namespace game {

TeamManager& TeamManager::GetInstance() {
  if (!m_instance) {
    m_instance.reset(new TeamManager);
    SessionState::mIsStartGame = false;
  }
  if (!m_instance->mPlayerTeam && !SessionLookups::GetAllTeamData().empty()) {
    m_instance->mPlayerTeam = m_instance->MakeTeam(TeamDefine::PLAYER);   // for whoever asks meanwhile
    m_instance->LoadDefaultPlayerTeam();
  }
  return *m_instance;
}

void TeamManager::DestroyOpposingTeam() {
  if (mNowShowing == mOpposingTeam) mNowShowing = mPlayerTeam;
  mOpposingTeam = nullptr;
}

std::shared_ptr<Team> TeamManager::MakeTeam(TeamDefine::TEAM whose) {
  auto team = std::make_shared<Team>(CurrentRules());
  team->mTeamType = whose;
  team->on_status = [](const Team& team) { mOnStatus.Emit(team); };
  return team;
}

// ---- footballers

TeamManager::Footballer TeamManager::GetOwnedFootballer(const OwnedFootballerInfo& info) {
  if (auto stored = StockyardDataManager::mInstance().Get(info)) return stored;
  auto& squad = SessionState::mOwnedFootballerData.mValue();
  auto found = squad.find(info);
  return found == squad.end() ? nullptr : found->second;
}
bool TeamManager::IsTrading(const Player& player) {
  auto owned = GetOwnedFootballer(player);
  return owned && owned->IsOtherTrade();
}
bool TeamManager::IsProtect(const Player* player) {
  auto owned = player ? GetOwnedFootballer(*player) : nullptr;
  return owned && owned->IsProtect();
}
void TeamManager::UpdateOwnedFootballer(const OwnedFootballerData& data) {
  auto& stock = StockyardDataManager::mInstance();
  if (stock.Get(data.OwnedFootballerInfo())) stock.Add(std::make_shared<OwnedFootballerData>(data));
  SessionLookups::OverwriteOwnedFootballerData(data);
  SessionLookups::UpdateTeamData();
}

std::vector<int> TeamManager::CheckStartingMemberPlayer(const OwnedFootballerInfo& info) {
  std::vector<int> decks;
  for (int number = 1; number <= GameConstantDataManager::Get("MAX_DECK_NUM")->intValue; ++number) {
    auto deck = SessionLookups::GetTeamData(number);
    if (deck && deck->IsPlayerInTeam(info)) decks.push_back(number);
  }
  return decks;
}

void TeamManager::SetNoGame(FieldPlayer& player) {
  const TeamData* deck = mEditTeam.m_CurrentTeamData();
  const auto keeper = deck ? GetOwnedFootballer(deck->goalKeeper) : nullptr;
  player.mDeckLastLine.reset();
  if (keeper && keeper->dynamicData && player.rules().formations.Find(deck->formation_id))
    player.mDeckLastLine = LastLine{keeper->dynamicData->coarching, Formation::GetLastLineNum(deck->formation_id - 1)};
}

void TeamManager::ReloadPlayerTeamParameter() {
  if (!mPlayerTeam) return;
  for (Player* player : mPlayerTeam->Players()) {
    auto owned = player->IsHelper() ? nullptr : GetOwnedFootballer(*player);
    if (owned) player->SetParameter(*owned);
  }
}

}  // namespace game
