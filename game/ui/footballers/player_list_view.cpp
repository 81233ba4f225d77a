#include "game/ui/footballers/player_list_view.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/player_panel_manager.h"
#include "game/ui/footballers/sort.h"
#include "game/ui/footballers/sort_manager.h"
#include "game/ui/profile/open_profile.h"

namespace game {

COMPONENT(PlayerPanelSelectionManager, LongShortSelectionManager, e_scroll)
COMPONENT(PlayerListView, engine::Component, e_panelManager, e_selectionManager, e_lineupToggles, e_textSearchNotFind,
          e_totalPlayer, e_filtering, OnLineup, OnClickSortButton)

// ---- who is chosen

void PlayerPanelSelectionManager::ShortPress(PlayerPanelBase& panel) {
  if (!panel.player()) return;
  Sound::PlayDecideSE();
  Choose(panel.player()->shared_from_this());
}
void PlayerPanelSelectionManager::Choose(const Chosen& player) {
  const engine::Ref self = this;
  pressed_.Emit(player);
  if (!self) return;
  m_selectedPlayers.clear();
  if (player) m_selectedPlayers.push_back(player);
  ShowFrame();
}
void PlayerPanelSelectionManager::ShowFrame() {
  for (auto* shown : e_scroll->FullList())
    if (auto* panel = dynamic_cast<PlayerPanelBase*>(shown); panel && panel->player())
      panel->updateIndexText(containsPlayer(*panel->player()), "");
}
// Who changes in his profile is told anew, if it is he who is chosen.
void PlayerPanelSelectionManager::LongPress(PlayerPanelBase& panel) {
  if (!panel.player()) return;
  Sound::PlayDecideSE();
  const auto player = panel.player()->shared_from_this();
  OpenProfile(player, ProfileFrom::DEFAULT, {this, [this, player](bool changed) {
    if (!changed) return;
    e_scroll->UpdateAllPlayerPanel();   // the list may have come anew meanwhile
    if (containsPlayer(*player)) Choose(SelectPlayer());
  }});
}

// ---- the list

static PlayerSort::SettingData& Saved() { return SaveDataManager::Data().m_PlayerSortSettingPlayerList; }
static void Keep(const PlayerSort::SettingData& setting) {
  Saved() = setting;
  SaveDataManager::Save();
}

void PlayerListView::Setup() {
  auto& teams = TeamManager::GetInstance();
  teams.LoadDefaultPlayerTeam();
  teams.ReloadPlayerTeamParameter();
  m_sortSetting = Saved().Copy();
  e_lineupToggles.at(static_cast<int>(m_sortSetting.mLineupFilter))->Set(true);
  e_selectionManager->InitLink(0, 0, 0);
  is_set_up_ = true;
  ShowPlayers();
}
void PlayerListView::ShowPlayers() {
  const auto& teams = TeamManager::GetInstance();
  const auto shown = PlayerSort::Sort::Get(teams.GetLineupFilteringPlayers(m_sortSetting.mLineupFilter), m_sortSetting);
  e_panelManager->Renew(shown);
  e_totalPlayer->SetText(std::to_string(shown.size()));
  e_filtering->SetActive(m_sortSetting.IsFiltering());
  e_textSearchNotFind->SetText(Say(PlayerSort::Sort::WhyEmpty(m_sortSetting)));
  e_textSearchNotFind->object().SetActive(shown.empty());
}
bool PlayerListView::Choose(const OwnedFootballerInfo& footballer) {
  const auto& list = *e_panelManager->eScroll;
  for (int i = 0; i < list.mLength(); ++i) {
    Player* player = list.GetPlayer(i);
    if (player->mOwnedFootballerInfo != footballer) continue;
    e_selectionManager->Choose(player->shared_from_this());
    const bool is_untouched = list.mRectTransform()->placement().position.y == 0;   // else it stays where a finger has moved it
    if (is_untouched) e_panelManager->ScrollTo(i);
    return true;
  }
  return false;
}
void PlayerListView::OnDisable() { PlayerSort::SortManager::CloseOpen(); }
void PlayerListView::OnLineup(int filter) {
  if (!is_set_up_ || !e_lineupToggles.at(filter)->on) return;
  Sound::PlayDecideSE();
  m_sortSetting.mLineupFilter = static_cast<PlayerSort::Define::ELineupFilter>(filter);
  Keep(m_sortSetting);
  ShowPlayers();
}
void PlayerListView::OnClickSortButton() {
  auto& sorting = PlayerSort::SortManager::Open(m_sortSetting, {this, [this](const PlayerSort::SettingData* changed) {
    if (!changed) return;
    Keep(m_sortSetting = *changed);
    ShowPlayers();
  }});
  sorting.LieOver(object());
}

}  // namespace game
