#include "game/scenes/formation/deck_switch_btn.h"

#include <map>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/team/current_rules.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/footballers/deck_name.h"

namespace game {

COMPONENT(CupIcon, engine::Component, eType)
COMPONENT(DeckRow, engine::Component, number, name_text, line, chosen, missing, main)
COMPONENT(DeckSwitchBtn, engine::Component, e_deckIcons, OnClickDeck, OnClickDeckName)

using engine::Task;
using Buttons = BaseDialog::ButtonType;
using Lock = ButtonExclusiveControl;
using Mode = GameStateManager::GameMode;
using Result = BaseDialog::Result;

static Task<Result> AskPlayer(std::string text) {
  return Answer({.text = std::move(text), .buttons = Buttons::YesNoClose});
}
static EditTeamData& Edit() { return TeamManager::GetInstance().mEditTeam; }

// ---- what there is

void CupIcon::SetIcon(const TeamData* deck) {
  static const std::map<Type, std::vector<const char*>> kTypes{
      {Type::Main, {"DECK_TYPE_MAIN"}}, {Type::Cup, {"DECK_TYPE_CUP", "DECK_TYPE_REGULATION_CUP"}}};
  const auto types = kTypes.find(eType);
  if (types == kTypes.end()) return;
  object().SetActive(deck && std::ranges::any_of(types->second, [&](const char* type) {
    return deck->CheckDeckType(GameConstantDataManager::Get(type)->intValue);
  }));
}
void DeckRow::Show(int deck_num, bool is_current) {
  const auto deck = is_current && Edit().m_CurrentTeamData() ? std::make_shared<TeamData>(*Edit().m_CurrentTeamData())
                                                             : GameStateManager::GetTeamData(deck_num);
  number->SetText(std::to_string(deck_num % 100));
  name_text->SetText(deck ? DeckName(*deck) : EditTeamData::GetDefaultDeckName(deck_num));
  chosen->SetActive(is_current);
  missing->SetActive(!deck);
  main->SetIcon(deck.get());
  if (!deck) return line->SetText(Say("MSG_FORMATION_T_DECK_MISSING"));
  auto* formation = CurrentRules()->formations.Find(deck->formation_id);
  const int power = TeamManager::GetInstance().GetTotalTeamPower(*deck);
  line->SetText(Say("MSG_FORMATION_T_DECK_LINE", formation ? formation->name : "", GameCommonManager::GetCommaString(power)));
}
int DeckSwitchBtn::NumberOf(int index) const {
  return index + (GameStateManager::mGameMode == Mode::Arena ? 101 : 1);
}
void DeckSwitchBtn::Refresh() {
  const int current = Edit().GetCurrentEditDeckNum();
  for (size_t i = 0; i < e_deckIcons.size(); ++i) e_deckIcons[i]->Show(NumberOf(i), NumberOf(i) == current);
}

// ---- another one

void DeckSwitchBtn::OnClickDeck(int index) {
  if (NumberOf(index) == Edit().GetCurrentEditDeckNum() || !Lock::GetInstance().Lock(Lock::Layer::Global)) return;
  Sound::PlayDecideSE();
  Open(NumberOf(index));
}
Task<> DeckSwitchBtn::Open(int deck_num) {
  engine::Ref self = this;
  const bool may_leave = !Edit().m_isEditing || co_await SettlesChanges();
  const bool exists = may_leave && (GameStateManager::GetTeamData(deck_num) || co_await Create(deck_num));
  Lock::GetInstance().Unlock(Lock::Layer::Global);
  if (!self || !may_leave) co_return;
  e_formationEditMenu->DeckChange(exists ? deck_num : Edit().GetCurrentEditDeckNum());
  if (!exists) co_return;
  const bool plays_at_once = GameStateManager::mGameMode == Mode::Guild;
  if (plays_at_once) co_await e_formationEditMenu->e_start->UpdateDeck();
}
// A side with guests can't be saved.
Task<bool> DeckSwitchBtn::SettlesChanges() {
  const bool has_guests = TeamManager::GetInstance().mPlayerTeam->GetSettingFriendPlayerNum() > 0;
  const Result wish = has_guests ? Result::No : co_await AskPlayer(Say("MSG_FORMATION_D_DECKCHECK_01"));
  if (wish == Result::Yes) co_return co_await e_formationEditMenu->e_start->SaveTeam(false);
  if (wish != Result::No) co_return false;
  if (co_await AskPlayer(Say("MSG_FORMATION_D_DECKCHECK_06")) != Result::Yes) co_return false;
  Edit().Reset();
  TeamManager::GetInstance().IsPlayingTacticsSkillEffect = false;   // they go with whoever had brought them
  co_return true;
}
Task<bool> DeckSwitchBtn::Create(int deck_num) {
  const std::string usual = EditTeamData::GetDefaultDeckName(deck_num);
  Question offer{.text = Say("MSG_FORMATION_D_DECKCHECK_11", usual)};
  offer.buttons = Buttons::OkClose;
  offer.options.ok_name = Say("MSG_FORMATION_DECKCREATE_THUMBNAIL_01");
  if (co_await Answer(offer) != Result::Ok) co_return false;
  const bool is_arena = GameStateManager::mGameMode == Mode::Arena;
  const char* copy = is_arena ? "MSG_ARENA_D_FORMATION_DECKCHECK_COPY" : "MSG_FORMATION_D_DECKCHECK_COPY";
  if (co_await AskPlayer(Say(copy, deck_num % 100)) != Result::Yes) co_return false;
  co_return co_await e_formationEditMenu->e_start->CreateTeam(deck_num);
}

// ---- its name

void DeckSwitchBtn::OnClickDeckName() {
  const TeamData* deck = Edit().m_CurrentTeamData();
  if (!deck || DialogManager::Instance().IsExistBaseDialog()) return;
  Sound::PlayDecideSE();
  const std::string now = Say("MSG_FORMATION_D_CHANGE_DECK_NAME_01", DeckName(*deck));
  DialogManager::Instance().CallAppliDialogBaseInput(
      Say("MSG_FORMATION_T_TEAM_NAME"), now, Say("MSG_FORMATION_D_CHANGE_DECK_NAME_02"), Buttons::OkClose,
      INPUT_LENGTH_MAX,
      {this, [this](Dialog& dialog, int button) {
        const std::string name = static_cast<BaseDialog&>(dialog).GetInputText();
        if (button != static_cast<int>(Result::Ok) || name.empty()) return;
        Edit().SetDeckName(name);
        e_formationEditMenu->Refresh();
      }});
}

}  // namespace game
