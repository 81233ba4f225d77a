#include "game/scenes/pvp/ranking/league_details.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/fade_while.h"
#include "game/app/press.h"
#include "game/data/say.h"
#include "game/models/pvp_tables.h"
#include "game/net/pvp_match_requesters.h"
#include "game/scenes/pvp/pvp_header.h"
#include "game/scenes/pvp/ranking/place_text.h"
#include "game/scenes/pvp/tournament_calls.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/widgets/remaining_time.h"
#include "game/ui/widgets/time_activation_button.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(PvpLeagueDetailsPresenter, engine::Component, e_headerUiPresenter, e_pvpRankingPanelController, e_playButton,
          e_timeActivationButton, e_timeRoot, e_remainingTimeMinute, e_remainingTimeSeconds, days_left, clickPlayButton)

using Schedules = PvpScheduleDataManager;

static PvpTournamentInfo& Chosen() { return GameStateManager::mCurrentPvpTournamentData; }

void PvpLeagueDetailsPresenter::Initialize(const Context& context) {
  m_nowPvpResult = context.own;
  e_pvpRankingPanelController->Init(context.ranking);
  setTimeActivateButton();
  e_headerUiPresenter->ChangeMode(PvpHeaderUiPresenter::LEAGUE_INFO | PvpHeaderUiPresenter::TIMER);
  if (auto schedule = Schedules::Get(Chosen().mSelectCupScheId))
    e_headerUiPresenter->SetLeagueInfo(schedule->name, schedule->start_at, schedule->end_at);
}

// ---- the time

void PvpLeagueDetailsPresenter::OnFrame() {
  const auto left = std::chrono::duration_cast<std::chrono::seconds>(e_timeActivationButton->GetRemainingTime());
  const int64_t seconds = std::max<int64_t>(0, left.count());
  if (std::exchange(shown_seconds_, seconds) == seconds) return;
  const bool is_long = seconds >= 100 * 60;
  e_timeRoot->SetActive(!is_long);
  days_left->object().SetActive(is_long);
  days_left->SetText(RemainingTime::GetString(RemainingTime::RemainingType::ABOUT_TIME, double(seconds)));
  e_remainingTimeMinute->SetText(Utility::StringFormat("{0:D2}", seconds / 60));
  e_remainingTimeSeconds->SetText(Utility::StringFormat("{0:D2}", seconds % 60));
}

void PvpLeagueDetailsPresenter::Close(const char* text, const char* why) {
  e_timeActivationButton->DisenableButton(Say(text), "");
  e_playButton->why = why;
}
// In a group of eight there are seven matches.
void PvpLeagueDetailsPresenter::setTimeActivateButton() {
  const int id = Chosen().mSelectCupScheId, next = Chosen().GetCurrentMyMatchNum() + 1;
  const auto schedule = Schedules::Get(id);
  const std::string end = schedule ? schedule->end_at : "";
  const engine::Callback<void()> close = {
      this, [this] { Close("MSG_PVP_TEXT_IN_BUTTONS_DEADLINE", "MSG_PVP_T_WHY_DEADLINE"); }};
  double left = 0;
  if (!Schedules::GetPlayLimitTime(left, id)) {
    e_timeActivationButton->SetTime(0, end, true);
    close();
    TellTrouble(ResultCode::PvpMatchOutOfPeriod, id);   // and leads back
  } else if (next >= static_cast<int>(Chosen().mCurrentPvpRanking.size())) {
    e_timeActivationButton->SetTime(0, end, true);
    Close("MSG_PVP_TEXT_IN_BUTTONS_ALL_GAME_FINISH", "MSG_PVP_T_WHY_ALL_PLAYED");
  } else {
    const std::string which = Say("MSG_PVP_RANKING_DETAILS_LEAGUE_ONLY_START_BUTTON_TEXT", PlaceText(next), next);
    e_timeActivationButton->InitSetting(true, which, "", "", close, 0, end, true);
  }
}

// ---- the next match

void PvpLeagueDetailsPresenter::clickPlayButton() { Play(); }

static engine::Task<> TellWhyNot(ResultCode code, int schedule_id) {
  switch (code) {
    case ResultCode::PvpEntryOutOfPeriod: co_await Answer({.text = Say("MSG_PVP_D_NONE_OPEN")}); break;
    case ResultCode::PvpEntryAlreadyEntried: co_await Answer({.text = Say("MSG_ERROR_PVP_ALREADY_ENTERED")}); break;
    case ResultCode::NotEnoughPvpEntryCost: co_await Answer({.text = Say("MSG_PVP_D_SHORTAGE_ENTRY_TOKEN")}); break;
    default: co_await TellTrouble(code, schedule_id);
  }
}
engine::Step<> PvpLeagueDetailsPresenter::Play() {
  Press press;
  if (!press) co_return;
  Sound::PlayDecideSE();
  const int id = Chosen().mSelectCupScheId;
  auto call = std::make_shared<GetPvpMatchOpponentApiRequester>(id);
  const bool is_answered = co_await FadeWhile(Send<GetPvpMatchOpponentApiRequester>(
      nullptr, call, {.onFailureListener = IsTroubleOfTournament, .showConnection = true}));
  if (!is_answered) co_return co_await TellWhyNot(call->mResultCode, id);
  if (!call->mOpponent) StayHere();
  if (!call->mOpponent) co_return (void)co_await Answer({.text = Say("MSG_PVP_GAME_END_DIALOG", NameOfTournament(id))});
  GoToMatch(*call);
  press.LeadTo(SceneName::MATCH);
}
void PvpLeagueDetailsPresenter::GoToMatch(const GetPvpMatchOpponentApiRequester& found) {
  PvpTournamentInfo& chosen = Chosen();
  chosen.mOpponentData = found.mOpponent;
  chosen.mOpponentResult = std::make_shared<UserPvpResult>(found.mOtherResult);
  chosen.mCurrentResult = m_nowPvpResult;
  chosen.mTransactionKey = found.mTransactionKey;
  GameStateManager::mIsDeckSignUp = false;
  GameStateManager::mGameMode = GameStateManager::GameMode::PvpTournament;
}

}  // namespace game
