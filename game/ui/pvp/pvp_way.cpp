#include "game/ui/pvp/pvp_way.h"

#include <algorithm>

#include "game/app/ahead.h"
#include "game/app/fade_while.h"
#include "game/app/press.h"
#include "game/data/say.h"
#include "game/net/pvp_requesters.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/session/app_locker.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/toasts.h"

namespace game {

std::string PvpWay::WhyNot() {
  if (AppLocker::CanPlayPvp()) return "";
  return Say("MSG_REQUIRED_PVP_LEVEL", AppLocker::GetRequiredPvpLevel());
}
bool PvpWay::Admit() {
  const std::string why_not = WhyNot();
  if (!why_not.empty()) Toasts::Say(why_not);
  return why_not.empty();
}
static struct {
  std::shared_ptr<GetPvPInfoApiRequester> info;
  Newness newness;
} told;

std::shared_ptr<GetPvPInfoApiRequester> PvpWay::TakeAnswer() {
  const auto info = std::exchange(told.info, nullptr);
  return told.newness.Lasts() ? info : nullptr;
}
engine::Task<> PvpWay::Enter() {
  if (!Admit()) co_return;
  Press press;
  if (!press) co_return;
  Sound::PlayDecideSE();
  auto info = std::make_shared<GetPvPInfoApiRequester>();
  told.newness.Begin();
  if (!co_await FadeWhile(Ask(info, true))) co_return;
  auto& ended = info->mFinishedUserPvpResults;
  const auto& seen = SaveDataManager::Data().mSeenPvpPlacings;   // the server is never told
  std::erase_if(ended, [&](auto& result) { return result.pvp_ranking == 0 || std::ranges::count(seen, result.pvp_schedule_id); });
  if (ended.empty()) told.info = info, told.newness.Come();
  else GameStateManager::mCurrentPvpTournamentData.mFinishedUserPvpResults = ended;
  press.LeadTo(ended.empty() ? SceneName::PVP_TOURNAMENT_DETAILS : SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT);
}

}  // namespace game
