#include "game/scenes/formation/start/chosen_tournament.h"

#include "game/data/game_time.h"
#include "game/models/pvp_tables.h"
#include "game/session/session_state.h"
#include "game/ui/pvp/tournament_name.h"

namespace game {

template <class Row> static std::optional<ChosenTournament> Take(const Row& row, bool is_one_day) {
  return ChosenTournament{is_one_day, row.id, row.name, row.entry_start_at, row.entry_end_at, row.start_at, row.end_at,
                          row.regulation_id, row.entry_token_cost};
}
std::optional<ChosenTournament> ChosenTournament::Get() {
  const int id = SessionState::mCurrentPvpTournamentData.mSelectCupScheId;
  if (SessionState::mGameMode == SessionState::GameMode::Pvp1Day) {
    auto row = BigPvpScheduleDataManager::Get(id);
    return row ? Take(*row, true) : std::nullopt;
  }
  auto row = PvpScheduleDataManager::Get(id);
  return row ? Take(*row, false) : std::nullopt;
}

static double SecondsWithin(const std::string& start, const std::string& end) {
  double left;
  return GameTime::IsWithinTheTime(GameTime::TimeZoneType::UTC, start, end, left) ? left : 0;
}
bool ChosenTournament::IsOpen() const {
  double left = 0;
  return is_one_day ? SecondsWithin(entry_start_at, entry_end_at) > 0 : PvpScheduleDataManager::GetEntryLimitTime(left, id);
}
double ChosenTournament::SecondsToPlay() const { return SecondsWithin(start_at, end_at); }
PvpRegulationData ChosenTournament::Regulation() const {
  return PvpRegulationData(regulation_id > 0 ? RegulationDataManager::Get(regulation_id) : nullptr);
}

std::optional<std::string> ChosenTournament::NameUntil(const std::string& end) const {
  return TournamentName(name, start_at, end);
}

}  // namespace game
