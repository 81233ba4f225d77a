#include "game/app/cups_ahead.h"

#include "game/app/ahead.h"
#include "game/app/cup_news.h"
#include "game/net/network_manager.h"

namespace game {

static Ahead<CupsAhead> asked;

static engine::Task<CupsAhead> AskServer() {
  if (!NetworkManager::Instance().IsSession()) co_return CupsAhead();   // he is on his way to the title
  co_await CupNews::TellServer();
  auto cups = std::make_shared<MessageGetPossibilityCup>();
  if (!co_await Network::Ask(cups)) co_return CupsAhead();
  auto results = std::make_shared<MessageGetUserCupResults>();
  co_await Network::Ask(results);
  co_return CupsAhead{cups, results};
}
void CupsAhead::Ask() { asked.Keep(AskServer()); }
bool CupsAhead::IsAsked() { return asked.IsAsked(); }
engine::Task<CupsAhead> CupsAhead::Take() {
  const engine::Task<CupsAhead> before = asked.Take();
  co_return co_await (before.run() ? before : AskServer());
}

}  // namespace game
