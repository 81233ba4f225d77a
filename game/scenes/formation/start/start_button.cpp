#include "game/scenes/formation/start/start_button.h"

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/app/button_exclusive_control.h"
#include "game/data/say.h"
#include "game/net/team_requesters.h"
#include "game/platform/sound.h"
#include "game/scenes/formation/limit_check.h"
#include "game/scenes/formation/start/game_start_button.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/time_activation_button.h"

namespace game {

COMPONENT(StartButton, engine::Component, e_button, e_deadline, words, OnClick)

using Button = BaseDialog::ButtonType;
using Lock = ButtonExclusiveControl;
using Result = BaseDialog::Result;
using Type = FormationMenu::Type;

static bool IsEntry(Type type) { return type == Type::ENTRY || type == Type::PVP_ENTRY || type == Type::PVP_1DAY_ENTRY; }
static bool HasDeadline(Type type) {
  return type == Type::PVP_ENTRY || type == Type::PVP_SELECT || type == Type::PVP_1DAY_ENTRY || type == Type::PVP_1DAY_FIRST_HALF;
}
static const char* LabelOf(Type type) {
  if (type == Type::EDIT) return "MSG_FORMATION_B_SAVE";
  const bool is_in = type == Type::PVP_ENTRY && !GameStateManager::mIsFirstEntry;   // and may enter another line-up
  if (IsEntry(type) && !is_in) return "MSG_PVP_TOURNAMENT_DETAILS_ENTRY_BUTTON";
  return is_in || FormationMenu::IsHalfTime(type) ? "MSG_PVP_TEAM_FORMATION_NEXT_BUTTON_TEXT" : "MSG_FORMATION_B_KICK_OFF";
}

// ---- the button

void StartButton::Init(FormationMenu& menu, std::shared_ptr<TheGame> game, Type type) {
  menu_ = &menu;
  type_ = type;
  GetGameStart()->Init(menu, std::move(game));
  SetDisp(true);
  SetTouchable(true);
  e_deadline->EnableButton(Say(LabelOf(type)), "");
  const bool is_match = type != Type::EDIT && !IsEntry(type);
  words->object().Find("Icon")->Get<engine::Image>()->SetSprite(is_match ? "icon_whistle" : "icon_check");
  MakeRoom(false);
  if (HasDeadline(type)) ShowDeadline();
}
bool StartButton::IsShown() const { return type_ != Type::SURVEY; }   // other clubs are only looked at
void StartButton::SetDisp(bool shown) { object().SetActive(shown && IsShown()); }
void StartButton::SetTouchable(bool on) { object().Get<engine::Group>()->SetInteractable(on); }
GameStartButton* StartButton::GetGameStart() const { return object().Get<GameStartButton>(); }
void StartButton::CancelLock() {
  SetTouchable(true);
  menu_->TakeInput(true);
  if (MenuCommon::IsInstance()) MenuCommon::Instance().SetRayCasterEnable(true);
  Lock::GetInstance().Unlock(Lock::Layer::Global);
}

void StartButton::MakeRoom(bool for_deadline) {
  words->padding.bottom = for_deadline ? 24 : 0;
  words->object().MarkChanged();
}
void StartButton::ShowDeadline() {
  auto tournament = ChosenTournament::Get();
  if (!tournament) return;
  const std::string end = IsEntry(type_) ? tournament->entry_end_at : tournament->end_at;
  const engine::Callback<void()> close = {this, [this] {
    e_deadline->DisenableButton(Say("MSG_PVP_TEXT_IN_BUTTONS_DEADLINE"), "");
    MakeRoom(false);
  }};
  MakeRoom(true);
  if (IsEntry(type_) ? !tournament->IsOpen() : !tournament->SecondsToPlay()) {
    close();
    return TellItIsOver(*tournament, end);
  }
  e_deadline->InitSetting(true, Say(LabelOf(type_)), Say("MSG_PVP_TEAM_FORMATION_DEADLINE_TEXT"),
                          Say("MSG_PVP_TEXT_IN_BUTTONS_DEADLINE"), close, 0, end, true);
}
void StartButton::TellItIsOver(const ChosenTournament& tournament, const std::string& end) {
  const auto name = tournament.NameUntil(end);
  const std::string words = Say("MSG_PVP_PLAY_END_TOURNAMENT_DIALOG");
  DialogManager::Instance().CallAppliDialogBase(
      Utility::StringFormat(words, name ? *name : tournament.name), Button::Ok,
      {this, [this, home = tournament.Home()] { menu_->UpdateScene(true, home); }});
}

// ---- presses

void StartButton::OnClick() {
  if (!takes_press && !Lock::GetInstance().Lock(Lock::Layer::Global)) return;
  Sound::PlayDecideSE();
  if (takes_press) return takes_press();
  if (type_ == Type::EDIT) SaveByPress();
  else if (IsEntry(type_)) EnterByPress();
  else Start();
}
engine::Task<> StartButton::Start() {
  if (MenuCommon::IsInstance()) MenuCommon::Instance().SetRayCasterEnable(false);
  SetTouchable(false);
  menu_->TakeInput(false);
  co_await GetGameStart()->StartTheGame();
}
engine::Task<> StartButton::EnterByPress() {
  if (!co_await EntryAction()) Lock::GetInstance().Unlock(Lock::Layer::Global);
}
engine::Task<> StartButton::SaveByPress() {
  const std::string question = Say("MSG_FORMATION_D_DECKCHECK_01");
  if (co_await Answer({.text = question, .buttons = Button::YesNoClose}) == Result::Yes) co_await SaveTeam();
  Lock::GetInstance().Unlock(Lock::Layer::Global);
}

// ---- decks

static EditTeamData& Edited() { return TeamManager::GetInstance().mEditTeam; }
static engine::Task<> Tell(std::string text) { co_await Answer({.text = text}); }

// The sign-up of a tournament that the club is in already: what is saved there may play in it, too.
static std::optional<ChosenTournament> Entered(Type type) {
  return type == Type::PVP_ENTRY && !GameStateManager::mIsFirstEntry ? ChosenTournament::Get() : std::nullopt;
}
engine::Task<bool> StartButton::SaveTeam(bool tells) {
  const auto entered = Entered(type_);
  if (entered && !IsLimitCheck({.pvp_schedule_id = entered->id, .is_entry = true, .is_club_level_checked = false})) co_return false;
  if (menu_->CheckDuplicateFootballer()) {
    co_await Tell(Say("MSG_ERROR_D_PLAYERS_DUPLICATE"));
    co_return false;
  }
  TeamManager::GetInstance().UpdateTeamData();
  if (!co_await UpdateDeck()) co_return false;
  if (!tells) co_return true;
  const std::string question = Say("MSG_PVP_ENTRY_TEAM_FORMATION_CONFIRMATION_DIALOG_HAVE_NFT");
  const bool plays = entered && co_await Answer({.text = question, .buttons = Button::YesNo}) == Result::Yes;
  if (plays && !Follow(co_await ChangeEntry(*entered))) co_return false;
  co_await Tell(Say(plays ? "MSG_FORMATION_D_SAVE_DECK_01" : "MSG_FORMATION_D_DECKCHECK_05"));
  co_return true;
}

static engine::Task<Outcome> Save(TeamData deck, bool has_match) {
  auto save = std::make_shared<SaveUserTeamApiRequester>(deck.deck_num, deck);
  const Outcome outcome = co_await (has_match ? SendTeamBeforeMatch(save) : SendTeam(save));
  if (outcome != Outcome::Done) co_return outcome;
  TakeSaved(save->mUserTeams);
  co_return outcome;
}
bool StartButton::Follow(Outcome outcome) {
  auto tournament = outcome == Outcome::Leave ? ChosenTournament::Get() : std::nullopt;
  if (tournament) menu_->UpdateScene(true, tournament->Home());
  return outcome == Outcome::Done;
}
engine::Task<bool> StartButton::UpdateDeck() { co_return Follow(co_await Save(*Edited().m_CurrentTeamData(), GetGameStart()->IsStartBtn())); }

engine::Task<bool> StartButton::CreateTeam(int deck_num, std::optional<std::string> name, bool copies_main_deck) {
  const bool is_arena = GameStateManager::mGameMode == GameStateManager::GameMode::Arena && !copies_main_deck;
  auto original = GameStateManager::GetTeamData(is_arena ? GameStateManager::GetCurrentArenaMainDeckNum()
                                                         : GameStateManager::GetCurrentMainDeckNum());
  if (!original) co_return false;
  TeamData deck = *original;
  deck.deck_num = deck_num;
  deck.deck_name = name ? *name : EditTeamData::GetDefaultDeckName(deck_num);
  for (int* flag : {&deck.main_deck_flag, &deck.cup_deck_flag, &deck.regulation_cup_deck_flag, &deck.guild_cup_deck_flag,
                    &deck.spare_deck_flag1, &deck.spare_deck_flag2, &deck.spare_deck_flag3, &deck.spare_deck_flag4,
                    &deck.spare_deck_flag5, &deck.spare_deck_flag6})
    *flag = 0;
  co_return Follow(co_await Save(std::move(deck), GetGameStart()->IsStartBtn()));
}

}  // namespace game
