#include "game/ui/profile/profile_window.h"

#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/models/received_footballers.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/team/current_rules.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/footballers/player_facts.h"
#include "game/ui/help/help_window_manager.h"
#include "game/ui/profile/allocate_window.h"
#include "game/ui/profile/deck_icon.h"
#include "game/ui/profile/footballer_views.h"
#include "game/ui/profile/growing.h"
#include "game/ui/profile/heat_map_viewer.h"
#include "game/ui/profile/open_profile.h"
#include "game/ui/profile/parameters.h"
#include "game/ui/profile/player_edit_window.h"
#include "game/ui/profile/position_advice.h"
#include "game/ui/profile/profile_panels.h"
#include "game/ui/profile/skill_dialog.h"
#include "game/ui/profile/spilit_effect.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(ProfileWindow, FootballerWindow, title, eBaseFootballerName, eSubInfoText, eSubInfoObj, eSubInfoCheckedTextBg, eHeader, eFaceViwer, eStatus, eSkill,
          eHeatMap, eAdvice, eIcon, eArenaIcon, e_PlayerEditButton, eProtectButton, growth, points, eAllocate,
          eAutoAllocButton, e_experienceButton, eProfileSpilitButton, eAwakeButton, eUseSkillBallButton, m_skillOverwriteButtons, OnButtonClickHelp, OnClickPlayerEditButton,
          OnClickProtectButton, OnClickAllocatableButton, OnClickAutoAllocatableButton, OnClickExperienceButton,
          OnClickSkills, OnClickOverwrite, OnClickSpilitButton, OnClickAwakeButton, OnClickUseSkillBallButton)

// ---- opening

ProfileWindow& ProfileWindow::Open(std::shared_ptr<Player> player, Type type, PlayerCallback closed) {
  auto& window = Make<ProfileWindow>("Profile/Window");
  window.Init(std::move(player), type, std::move(closed));
  return window;
}
ProfileWindow& ProfileWindow::Open(const OwnedFootballerData& footballer, Type type, PlayerCallback closed) {
  auto player = Player::Make(CurrentRules(), footballer);
  player->mPositionID = TeamDefine::INDEX_START_STOCK_YARD;
  if (auto* field = dynamic_cast<FieldPlayer*>(player.get())) TeamManager::GetInstance().SetNoGame(*field);
  return Open(std::move(player), type, std::move(closed));
}

void OpenProfile(std::shared_ptr<Player> player, ProfileFrom from, engine::Callback<void(bool changed)> closed) {
  ProfileWindow::Open(std::move(player), from, {engine::kAlways, [closed = std::move(closed)](Player* changed) {
    closed(changed != nullptr);
  }});
}

ProfileWindow* ProfileWindow::Open(const AwardItem& award, PlayerCallback closed, std::optional<SubInfo> line) {
  const auto footballer = MakeFootballerIn(award);
  const UserBox present{.target_type = award.target_type, .target_value = award.target_value, .cnt = std::max(award.cnt, 1)};
  if (footballer) footballer->SetupUserBox(&present);
  if (!footballer || !footballer->commonData) {
    closed(nullptr);
    return nullptr;
  }
  Sound::PlayDecideSE();
  auto& window = Open(*footballer, Type::AWARD, std::move(closed));
  window.eSubInfoText->SetText(line ? line->m_InfoText : "");
  window.eSubInfoCheckedTextBg->SetActive(line && line->is_checked);
  window.eSubInfoObj->SetActive(line.has_value());
  return &window;
}

void ProfileWindow::Init(std::shared_ptr<Player> player, Type type, PlayerCallback closed) {
  m_player = std::move(player);
  m_dispType = DispOf(type);
  m_playerCallback = std::move(closed);
  if (type != Type::OPPOSING_TEAM) m_ownedPlayerData = TeamManager::GetOwnedFootballer(*m_player);
  Refresh();
  if (CanGrow()) LookIntoBag();
}

// ---- closing

void ProfileWindow::OnClickClose() {
  Leave();
  if (m_playerCallback) std::exchange(m_playerCallback, {})(m_changed ? m_player.get() : nullptr);
}
void ProfileWindow::DeleteAll() {
  engine::GameObject& all = CommonObject::Instance().object();
  for (auto* window : all.AllBelow<FootballerWindow>()) window->object().Destroy();
  for (auto* effect : all.AllBelow<SpilitEffect>()) effect->object().Destroy();
}

// ---- what it shows

void ProfileWindow::Refresh() {
  Player& player = *m_player;
  if (m_ownedPlayerData) m_ownedPlayerData = TeamManager::GetOwnedFootballer(player);
  const bool is_opponent = m_dispType == DispType::ParameterMask;
  if (!is_opponent) player.Positioning();
  PlayerParameter::GetPlayerParameters(player, is_opponent);
  title->SetText(ShownName(player));
  eFaceViwer->SetPlayerParams(player);
  eHeader->SetPlayerParams(player, m_dispType);
  eStatus->SetPlayerParams(player);
  eSkill->SetPlayerParams(player);
  eHeatMap->SetPlayer(player);
  ShowButtons();
  ShowNotes();
}

bool ProfileWindow::CanGrow() const {
  return ProfileTypes::CanGrow(m_dispType) && m_ownedPlayerData && IsOwnedPlayer(*m_player) &&
         !m_ownedPlayerData->IsOtherTrade();
}
void ProfileWindow::ShowButtons() {
  const bool can_grow = CanGrow(), has_points = m_player->mAllocatablePt > 0;
  e_PlayerEditButton->SetActive(ProfileTypes::CanGrow(m_dispType) && m_ownedPlayerData &&
                                !GameStateManager::mFormationEditIs2ndHalf);
  eProtectButton->SetActive(m_ownedPlayerData != nullptr);
  if (m_ownedPlayerData)
    eProtectButton->GetBelow<engine::Image>()->SetSprite(m_ownedPlayerData->IsProtect() ? "icon_lock" : "icon_unlock");
  growth->SetActive(can_grow);
  if (can_grow) ShowWays();
  eAutoAllocButton->Refuse(has_points ? "" : "MSG_PROFILE_T_NO_POINTS");
  points->SetActive(has_points);
  points->GetBelow<engine::Text>()->SetText(std::to_string(m_player->mAllocatablePt));
  const bool is_open = can_grow && ask::skills.overwrite &&
                       GameConstantDataManager::GetOrDefault("SKILL_OVERWRITE_ENABLED", 0) == 1;
  for (int place = 0; place < int(m_skillOverwriteButtons.size()); ++place)
    m_skillOverwriteButtons[place]->SetActive(is_open && m_ownedPlayerData->IsSkillEnable(place));
}
void ProfileWindow::ShowNotes() {
  const bool is_elsewhere = !ProfileTypes::CanGrow(m_dispType) && NameOf(*m_player) != m_player->mName;
  eBaseFootballerName->SetText(
      is_elsewhere ? Say("MSG_PLAYEREDIT_T_PLAYERNAME_ORIGINAL", m_player->mName, m_player->mPlayingYear) : "");
  const bool is_ours = m_dispType == DispType::Default || m_dispType == DispType::SellScene;
  for (auto& icon : {eIcon, eArenaIcon}) {
    icon->object().SetActive(is_ours && m_ownedPlayerData);
    if (is_ours && m_ownedPlayerData) icon->SetupIcon(m_player->mOwnedFootballerInfo);
  }
  eAdvice->object().SetActive(m_dispType == DispType::Default || m_dispType == DispType::Award);
  eAdvice->Init(m_player);
}

// ---- what leads on

void ProfileWindow::Change() {
  m_changed = true;
  Refresh();
}
// It stays below the window that it opens: hidden, it would let the screen behind both be seen while they fade.
engine::Callback<void(Player*)> ProfileWindow::WhenChanged() {
  return {this, [this](Player* changed) {
    if (changed) Change();
  }};
}

void ProfileWindow::OnButtonClickHelp() {
  auto& help = HelpWindowManager::Instance();
  help.Open(HelpWindowManager::HelpID::FOOTBALLERS);
  help.Get<engine::Canvas>()->LieOver(object());
}
void ProfileWindow::OnClickSkills() {
  Sound::PlayDecideSE();
  SkillDialog::Open(*m_player);
}
void ProfileWindow::OnClickOverwrite(int place) {
  Sound::PlayDecideSE();
  ask::skills.overwrite(m_player, place, {this, [this] { Change(); }});
}
void ProfileWindow::OnClickPlayerEditButton() {
  Sound::PlayDecideSE();
  PlayerEditWindow::Open(m_player, WhenChanged());
}
void ProfileWindow::Allocate(bool automatically) {
  if (!CanGrow()) return;
  Sound::PlayDecideSE();
  AllocateWindow::Open(m_player, automatically, WhenChanged());
}
void ProfileWindow::OnClickProtectButton() {
  Sound::PlayDecideSE();
  if (m_ownedPlayerData->IsOtherTrade())
    DialogManager::Instance().CallAppliDialogBase(Say("MSG_PLAYERSTATUS_D_CANNOT_PROTECT_ON_TRADE"),
                                                  BaseDialog::ButtonType::Ok);
  else Protect();
}
engine::Step<> ProfileWindow::Protect() {
  auto save = std::make_shared<MessageSaveUserFootballer>(m_ownedPlayerData->id, std::nullopt, std::nullopt,
                                                          !m_ownedPlayerData->IsProtect());
  if (!co_await Ask(save) || !save->mUserFootballers) co_return;
  auto saved = save->mUserFootballers->find(m_player->mOwnedFootballerInfo);
  if (saved == save->mUserFootballers->end()) co_return;
  TakeOver(*m_player, *saved->second);
  Change();
}

}  // namespace game
