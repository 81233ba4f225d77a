// Into a tournament: its rules, the deck, the fee, and what the club gets for it.
#include <algorithm>

#include "engine/core/component.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/features.h"
#include "game/models/pvp_tables.h"
#include "game/net/one_day_requesters.h"
#include "game/net/pvp_requesters.h"
#include "game/save/save_data.h"
#include "game/save/utility.h"
#include "game/scenes/formation/start/game_start_button.h"
#include "game/scenes/formation/start/rules_of_play.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/news/belongings.h"
#include "game/ui/pvp/pvp_notification.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/rewards/kept_in_box.h"

namespace game {

static EditTeamData& Edited() { return TeamManager::GetInstance().mEditTeam; }
static const TeamData& Deck() { return *Edited().m_CurrentTeamData(); }
static int Strength() { return TeamManager::GetInstance().mPlayerTeam->mTotalParameter; }
static engine::Task<> Tell(std::string text) { co_await Answer({.text = text}); }
static engine::Task<bool> AgreesTo(std::string question) {
  co_return co_await Answer({.text = question, .buttons = BaseDialog::ButtonType::YesNo}) == BaseDialog::Result::Yes;
}

engine::Task<bool> StartButton::EntryAction() {
  auto tournament = ChosenTournament::Get();
  if (!tournament) co_return false;
  auto& teams = TeamManager::GetInstance();
  const RulesOfPlay rules = RulesOfPlay::Of(nullptr);
  const auto result = rules.regulation.CheckRegulation(GameStateManager::mUserData.mValue().get(), teams.mPlayerTeam.get(), rules.ignored);
  if (!result.IsPass()) {
    co_await GetGameStart()->TellBrokenRules(result.ErrorTextList);
    co_return false;
  }
  if (menu_->CheckDuplicateFootballer()) {
    co_await Tell(Say("MSG_ERROR_D_PLAYERS_DUPLICATE"));
    co_return false;
  }
  teams.UpdateTeamData();
  co_return co_await Enter(*tournament);
}

// The deck goes along as it is now, also when its changes aren't saved.
engine::Task<bool> StartButton::Enter(ChosenTournament tournament) {
  const bool wants_to_save = Edited().m_isEditing && co_await AgreesTo(Say("MSG_FORMATION_D_DECKCHECK_01"));
  if (wants_to_save && !co_await UpdateDeck()) co_return false;
  if (!co_await AgreesTo(Say("MSG_PVP_ENTRY_TEAM_FORMATION_CONFIRMATION_DIALOG_HAVE_NFT"))) co_return false;
  if (!Follow(co_await SendEntry(tournament))) co_return false;
  Edited().Reload();
  co_await Welcome(tournament);
  TeamManager::GetInstance().SwitchPlayerTeam();   // what he didn't want to save has gone along, and stays nowhere else
  menu_->UpdateScene(true, tournament.Home());
  co_return true;
}
engine::Task<Outcome> StartButton::SendEntry(ChosenTournament tournament) {
  if (tournament.is_one_day) {
    const bool agrees = tournament.entry_token_cost ? co_await Pays(tournament) : co_await AgreesTo(Say("MSG_PVP1DAY_CONFIRM_ENTRY"));
    if (!agrees) co_return Outcome::Stay;
    co_return co_await SendTeam(std::make_shared<SavePvp1DayEntryApiRequester>(tournament.id, Strength(), Deck()));
  }
  if (!GameStateManager::mIsFirstEntry) co_return co_await ChangeEntry(tournament);
  if (!co_await Pays(tournament)) co_return Outcome::Stay;
  const auto entry = std::make_shared<SavePvpEntryApiRequester>(tournament.id, Deck(), Strength());
  const Outcome outcome = co_await SendTeam(entry);
  if (outcome == Outcome::Done) TakeSaved(entry->mUserTeams);
  co_return outcome;
}
// The one that he is in already. Changes that he hasn't wanted to save are for the tournament alone.
engine::Task<Outcome> StartButton::ChangeEntry(ChosenTournament tournament) {
  const auto change = std::make_shared<SaveUserPvpTeamApiRequester>(tournament.id, Deck(), !Edited().m_isEditing, true, Strength());
  const Outcome outcome = co_await SendTeam(change);
  if (outcome == Outcome::Done) TakeSaved(change->mUserTeams);
  co_return outcome;
}
engine::Task<bool> StartButton::Pays(ChosenTournament tournament) {
  auto& club = GameStateManager::mUserData.mValue();
  const uint64_t cost = tournament.entry_token_cost;
  if (!club || club->goal_token < cost) {
    co_await Tell(Say("MSG_PVP_D_SHORTAGE_ENTRY_TOKEN"));
    co_return false;
  }
  co_return co_await AgreesTo(Say("MSG_PVP_ENTRY_TOKEN_PAYMENT_CONFIRMATION",
                                  tournament.NameAndDays().value_or(tournament.name), Utility::GetGoalTokenStr(cost)));
}

// ---- afterwards

engine::Task<> StartButton::Welcome(ChosenTournament tournament) {
  const std::string name = tournament.is_one_day ? tournament.name : tournament.NameAndDays().value_or(tournament.name);
  const char* words = tournament.is_one_day ? "MSG_PVP1DAY_ENTRY_COMPLETE"
                      : GameStateManager::mIsFirstEntry ? "MSG_PVP_ENTRY_COMPLETE" : "MSG_PVP_ENTRY_COMPLETE_UPDATE";
  co_await Tell(Say(words, name));
  RememberEntry(tournament);
  if (tournament.is_one_day) co_await TellPresents();
}

void StartButton::RememberEntry(const ChosenTournament& tournament) {
  const CUP_TYPE type = GameStateManager::mCurrentPvpTournamentData.mSelectCupType;
  Edited().mEntryCupType = type;
  Edited().mEntryScheduleValue = tournament.id;
  SaveData& saved = SaveDataManager::Data();
  saved.m_EntryCupType = static_cast<int>(type);
  saved.m_EntryTargetScheduleValue = tournament.id;
  saved.m_IsLostEntryCup = false;
  auto& played = saved.mPlayedPvp1DayIds;
  if (tournament.is_one_day && std::ranges::find(played, tournament.id) == played.end()) played.push_back(tournament.id);
  SaveDataManager::Save();
  if (tournament.is_one_day) return;
  ask::pvp.load_notices();
  if (const auto row = PvpScheduleDataManager::Get(tournament.id)) RemindOf(*row);
}

static std::string LineFor(const BigPvpEntryPresentData& present) {
  const std::string count = Utility::GetGoalTokenStr(present.item_count);
  const auto fill = [](const char* key, auto&... values) { return Say(key, values...) + "\n"; };
  if (present.ItemType() == ETargetItemType::Goal) return fill("MSG_PVP1DAY_GET_GOAL_BY_ENTRY", count);
  if (present.ItemType() == ETargetItemType::Footballer) {
    auto footballer = PcFootballerDataManager::Get(present.item_id);
    return footballer ? fill("MSG_PVP1DAY_GET_FOOTBALLER_BY_ENTRY", footballer->name) : "";
  }
  auto item = ItemDataManager::Get(present.item_id);
  return item ? fill("MSG_PVP1DAY_GET_ITEM_BY_ENTRY", item->name, count) : "";
}
engine::Task<> StartButton::TellPresents() {
  auto schedule = BigPvpScheduleDataManager::Get(GameStateManager::mCurrentPvpTournamentData.mSelectCupScheId);
  std::string lines;
  std::vector<AwardItem> things;
  if (schedule)
    for (auto& present : schedule->GetEntryPresents()) {
      lines += LineFor(*present);
      things.push_back({static_cast<int>(TARGET_TYPE::ITEM), present->item_id, present->item_count});
    }
  if (lines.empty()) co_return;
  RenewBelongings(things);   // the reply hasn't brought them
  co_await Tell(KeptInBox::After(Say("MSG_PVP1DAY_D_ENTRY_GET_ITEM", lines), things, ""));
}

}  // namespace game
