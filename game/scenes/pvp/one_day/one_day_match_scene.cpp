#include "game/scenes/pvp/one_day/one_day_match_scene.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/match/the_game.h"
#include "game/app/match/tournament_reports.h"
#include "game/app/press.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/render/fader.h"
#include "game/scenes/pvp/one_day/page.h"
#include "game/scenes/pvp/tournament_calls.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/stage/stadium_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/profile/footballer_views.h"
#include "game/ui/result/untold_growth.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using engine::Step;

COMPONENT(Pvp1DayMatchView, engine::Component, m_self, m_opponent)
COMPONENT(Pvp1DayResultCell, engine::Component, m_rankingCell, m_matchProgress)
COMPONENT(Pvp1DayMatchScene, SceneBaseInMenuCommon, m_pvp1DayMatchView, m_information, m_currentResult, m_dialogParent,
          m_onInitializedSwitcher)

// ---- what is seen

void Pvp1DayMatchView::Setup(const UserData& own, const OtherUser& opponent) {
  m_self->Setup(own);
  m_self->SetName(PlainName(own.club_name));
  m_opponent->Setup(opponent);
  m_opponent->SetName(PlainName(opponent.club_name));
  object().SetActive(true);
}
void Pvp1DayResultCell::Setup(const Pvp1DayRankingData& own, const BigPvpScheduleData& edition) {
  m_rankingCell->Setup(own);
  if (m_matchProgress) m_matchProgress->SetText(Say("MSG_PVP1DAY_MATCH_PROGRESS", own.Played(), edition.required_user_count));
}

// ---- coming

void Pvp1DayMatchScene::init() {
  SceneBaseInMenuCommon::init();
  auto& menu = MenuCommon::Instance();
  menu.ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  menu.SetOnButtonClickReturnCallback([] {
    if (Press press; press) press.LeadTo(SceneName::PVP_1DAY);
  });
  m_onInitializedSwitcher->GetSwitcher().OnUpdate(false);
}
void Pvp1DayMatchScene::afterInit() {
  SceneBaseInMenuCommon::afterInit();
  m_getBigPvpMatchOpponent = nullptr;
  setup_ = InitializeAsync();
}
Step<> Pvp1DayMatchScene::InitializeAsync() {
  const auto edition = BigPvpScheduleDataManager::Get(GameStateManager::mCurrentPvpTournamentData.mSelectCupScheId);
  if (!edition) co_return;
  co_await engine::Ended(m_information->SetupAsync(edition, edition->GetStatus(GameTime::GetCurrentTime()), m_dialogParent));
  if (!co_await FetchOpponentAsync(edition->id)) co_return;
  co_await FetchResultAsync(edition);
  m_information->OnClickPlayButton().Add(this, [this] { Play(); });
  m_onInitializedSwitcher->GetSwitcher().OnUpdate(true);
}
Step<bool> Pvp1DayMatchScene::FetchOpponentAsync(int edition) {
  m_getBigPvpMatchOpponent = std::make_shared<GetBigPvpMatchOpponentApiRequester>(edition);
  const bool is_there = co_await Send<GetBigPvpMatchOpponentApiRequester>(
      nullptr, m_getBigPvpMatchOpponent, {.onFailureListener = IsTroubleOfTournament, .showConnection = true});
  auto& club = GameStateManager::mUserData.mValue();
  if (is_there && club) m_pvp1DayMatchView->Setup(*club, m_getBigPvpMatchOpponent->OpponentData->other_user);
  co_await HearOfLeftMatch();
  co_return is_there;
}
Step<> Pvp1DayMatchScene::FetchResultAsync(Pvp1DayInformation::Edition edition) {
  const auto own = co_await Pvp1DayPresenter::GetSelfRankingAsync(edition->id);
  if (!own) co_return;
  m_currentResult->Setup(*own, *edition);
  GameStateManager::mCurrentPvpTournamentData.mCurrentResult = {edition->id, own->WinPoint, own->GoalDiff(), own->Rank,
                                                                own->Win, own->Lose, own->Draw, own->GoalFor, own->GoalAgainst};
}

void Pvp1DayMatchScene::EndLoadScene() {
  Fader::Instance().FadeInAsync();
  if (!m_getBigPvpMatchOpponent || !m_getBigPvpMatchOpponent->mIsSuccess) GiveUp();
}
// What concerns the whole game has been told already, and leads to the title.
engine::Task<> Pvp1DayMatchScene::GiveUp() {
  if (m_getBigPvpMatchOpponent && !IsTroubleOfTournament(m_getBigPvpMatchOpponent->mResultCode)) co_return;
  co_await Answer({.text = Say("MSG_PVP1DAY_D_NO_MATCH")});
  ask::scenes.enter(SceneName::PVP_1DAY);
}

// ---- going on

void Pvp1DayMatchScene::Play() {
  Press press;
  if (!press) return;
  Sound::PlayDecideSE();
  auto& chosen = GameStateManager::mCurrentPvpTournamentData;
  const auto edition = BigPvpScheduleDataManager::Get(chosen.mSelectCupScheId);
  if (!edition || !edition->InProgress(GameTime::GetCurrentTime())) return press.LeadTo(SceneName::PVP_1DAY);   // time is up
  chosen.mOpponentData = m_getBigPvpMatchOpponent->OpponentData;
  chosen.mOpponentResult = nullptr;
  chosen.mTransactionKey = m_getBigPvpMatchOpponent->mTransactionKey;
  auto& teams = TeamManager::GetInstance();
  teams.InstantiateOpposingTeam(chosen.mOpponentData, OpponentType::UserTeam);
  const auto game = TheGame::Begin(teams.mPlayerTeam, teams.mOpposingTeam);
  TournamentReports::Prepare(*game);
  game->mStadiumId = StadiumManager::GetRandomStadiumId(StadiumManager::STADIUM_RANDOM_SELECT_PVP);
  game->mMatchTitle = edition->name;
  press.LeadTo(SceneName::FORMATION);
}

}  // namespace game
