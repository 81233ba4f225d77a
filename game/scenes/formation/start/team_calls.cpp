#include "game/scenes/formation/start/team_calls.h"

#include "game/app/match/match_reports.h"
#include "game/data/say.h"
#include "game/net/server_error.h"
#include "game/scenes/formation/start/chosen_tournament.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/team/deck_limit.h"
#include "game/ui/dialogs/answer.h"

namespace game {

using enum ResultCode;

// Whether a deadline has passed that the tournament can tell of.
static bool IsDeadline(ResultCode code) { return code == PvpEntryOutOfPeriod || code == PvpMatchOutOfPeriod; }
static std::optional<std::string> TournamentName() {
  auto tournament = ChosenTournament::Get();
  return tournament ? tournament->NameAndDays() : std::nullopt;
}
bool IsTeamError(ResultCode code) {
  return code == PvpEntryAlreadyEntriedMultiple || code == PvpTeamDeckNumNotCorrect || code == PvpRegulationViolation ||
         (IsDeadline(code) && TournamentName());
}

static const char* KeyOf(ResultCode code) {
  switch (code) {
    case PvpEntryOutOfPeriod:
      return GameStateManager::mIsFirstEntry ? "MSG_PVP_ENTRY_AFTER_DEADLINE_TOKEN_PAY" : "MSG_PVP_ENTRY_AFTER_DEADLINE_UPDATE";
    case PvpMatchOutOfPeriod: return "MSG_PVP_PLAY_END_TOURNAMENT_DIALOG";
    case PvpEntryAlreadyEntriedMultiple: return "MSG_ERROR_PVP_ALREADY_ENTERED";
    case PvpRegulationViolation: return "MSG_FORMATION_D_MATCH_ENTRY_01";
    default: return "MSG_ERROR_01";
  }
}
static std::string WordsFor(ResultCode code, const std::vector<RegulationCheck>& broken) {
  const std::string words = Say(KeyOf(code));
  if (IsDeadline(code)) return Utility::StringFormat(words, *TournamentName());
  if (code != PvpRegulationViolation) return Utility::StringFormat(words, static_cast<int>(code));
  auto tournament = ChosenTournament::Get();
  auto regulation = tournament ? RegulationDataManager::Get(tournament->regulation_id) : nullptr;
  return broken.empty() ? words : words + GetRegulationErrorLog(broken, regulation.get());
}

engine::Task<Outcome> TellTeamError(ResultCode code, std::vector<RegulationCheck> broken) {
  co_await Answer({.text = WordsFor(code, broken)});
  if (code == PvpTeamDeckNumNotCorrect) GameStateManager::GotoTitle(false);
  co_return IsDeadline(code) ? Outcome::Leave : Outcome::Stay;
}
engine::Task<Outcome> TellAnyError(std::shared_ptr<ApiRequesterBase> failed, std::vector<RegulationCheck> broken) {
  if (co_await LeadsToTitle(failed)) co_return Outcome::Stay;
  if (!failed->mStatusCode && IsTeamError(failed->mResultCode)) co_return co_await TellTeamError(failed->mResultCode, broken);
  const ServerError error = failed->mStatusCode ? ErrorOf(failed->mStatusCode) : ErrorOf(failed->mResultCode, failed->mErrorMessage);
  co_await Answer({.text = error.message});
  co_return Outcome::Stay;
}

void TakeSaved(const std::vector<TeamData>& decks) {
  if (!decks.empty()) GameStateManager::UpdateTeamData(decks);
  TeamManager::GetInstance().mEditTeam.Reload();
}

}  // namespace game
