#include "tests/game/wandering/clubs.h"

#include "game/data/date_text.h"
#include "game/data/tables/item_tables.h"
#include "game/net/one_day_requesters.h"
#include "game/net/pvp_requesters.h"
#include "server/database.h"
#include "tests/game/ui/guild/guild_calls.h"

namespace game {

void WanderersClub::Begin(Kind kind) {
  GoHome();
  if (kind == NEW) return;
  if (kind == IN_GUILD) {
    const int guild = FoundGuild(*this);
    for (int phone = 2; phone < 4; ++phone) JoinGuild(*this, guild, phone);
  }
  if (kind == IN_TOURNAMENTS) EnterTournaments();
  if (kind == NEAR_LEAGUE_END) PlayLeague();
  Enrich();
}

void WanderersClub::Sleep(int64_t seconds) {
  server->MoveClock(seconds);
  slept_ += seconds;
}
void WanderersClub::SleepUntil(const std::string& time) { Sleep(*ParseDateTime(time) - std::time(nullptr) - slept_); }
void WanderersClub::RestartServer() {
  server.reset();
  Serve();
  server->MoveClock(slept_);
}

// One of a week and one of a day, both without rules: on that Saturday both are played.
void WanderersClub::EnterTournaments() {
  server->RaiseClubs(5);
  const auto deck = *TeamManager::GetInstance().mEditTeam.m_CurrentTeamData();
  SleepUntil("2027-01-03 12:00:00");
  Sent(std::make_shared<SavePvpEntryApiRequester>(kTournament, deck, 0));
  SleepUntil("2027-01-05 12:00:00");
  Sent(std::make_shared<SavePvp1DayEntryApiRequester>(kTournament, 0, deck));
  SleepUntil("2027-01-09 12:10:00");
}
void WanderersClub::PlayLeague() {
  constexpr int kFirst = 3000001;
  EnterLeague(kFirst);
  const int days = CareerLeaguesDataManager::Get(kFirst)->official_game_num;
  while (career().PlayedGames() < days - 1 && !HasFatalFailure()) PlayDay();
}
void WanderersClub::Enrich() {
  std::vector<int> items;
  for (auto& item : ItemDataManager::AllData()) items.push_back(item.id);
  const int club = GameStateManager::mUserId();
  server.reset();
  {
    server::Database db(folder.path() + "/server.db");
    server::Transaction change(db);
    for (int item : items) db.Run("INSERT OR REPLACE INTO items(user_id, item_id, cnt) VALUES(?, ?, 20)", club, item);
    db.Run("UPDATE users SET level = 30, content_status = 6, game_point = 9000000, free_money = 90000, medal = 9000, "
           "goal_token = 9000");
    change.Commit();
  }
  RestartServer();
  GameStateManager::GotoTitle(false);
}

}  // namespace game
