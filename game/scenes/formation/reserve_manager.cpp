#include "game/scenes/formation/reserve_manager.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/club_tables.h"
#include "game/net/tutorial_event_data.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/player_panel.h"
#include "game/ui/footballers/sort.h"
#include "game/ui/footballers/sort_manager.h"
#include "game/ui/kit/colors.h"

namespace game {

COMPONENT(ReserveManager, PlayerPanelManager, eMemberNumText, e_EmptyText)

static constexpr int kPlaces = TeamDefine::PITCH_PLAYER_NUM;   // a club with no more than that has no reserves

// Until the player sorts them himself, the strongest come first.
static PlayerSort::SettingData Setting() {
  auto setting = SaveDataManager::Data().m_PlayerSortSettingFormation.Copy();
  if (!setting.mDefault) return setting;
  setting.mType = PlayerSort::Define::SortType::PlayerPower;
  setting.mRole = PlayerSort::Define::SortRole::Down;
  return setting;
}

// The guide of a new club knows nothing of those who are one of a kind.
static bool IsShown(const Player* player) {
  return HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE) ||
         player->mOwnedFootballerInfo.nftType != GameConstantDataManager::Get("NFT_FOOTBALLER")->intValue;
}
void ReserveManager::SetTeam(const Team& team) {
  setting_ = Setting();
  auto reserves = team.ReservePlayers();
  std::erase_if(reserves, [](const Player* player) { return !IsShown(player); });
  SetSortList(PlayerSort::Sort::Get(std::move(reserves), setting_));
  ShowCount();
}
void ReserveManager::ExchangePlayer(const Player& gone, Player& come) {
  if (!eScroll->ChangePlayer(eScroll->GetPlayerIndex(&gone), &come)) return;
  eScroll->UpdateAllPlayerPanel();
}
void ReserveManager::MovePlayer(const Player& gone) {
  eScroll->DeletePlayer(&gone);
  ShowCount();
}
PlayerPanel* ReserveManager::GetPanel(int index) const {
  return dynamic_cast<PlayerPanel*>(eScroll->GetPlayerPanel(index));
}

void ReserveManager::ShowCount() {
  const auto& club = GameStateManager::mUserData.mValue();
  const int owned = GameStateManager::mOwnedFootballerData.mValue().size();
  const bool filters = setting_.IsFiltering();
  const Team& side = *TeamManager::GetInstance().mPlayerTeam;
  const int placed = int(side.MatchPlayers().size()) - side.GetSettingFriendPlayerNum();   // whom others have lent isn't its own
  const int most = filters || !club || !club->clubLevelData ? owned : club->clubLevelData->footballer_cnt_max;
  const std::string words = Say("MSG_COMMON_T_PLAYERNUMBER");
  eMemberNumText->SetText(Utility::StringFormat(words, placed + PlayerCount(), most));
  eMemberNumText->SetColor(filters ? Colors::kGo : Colors::kQuiet);
  e_EmptyText->SetActive(!PlayerCount() && owned > kPlaces);
}

void ReserveManager::Sort() {
  PlayerSort::SortManager::Open(Setting(), {this, [this](const PlayerSort::SettingData* changed) {
    if (!changed) return;
    SaveDataManager::Data().m_PlayerSortSettingFormation = *changed;
    SaveDataManager::Save();
    SetTeam(*TeamManager::GetInstance().mPlayerTeam);
  }});
}

}  // namespace game
