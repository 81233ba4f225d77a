#include "game/scenes/cup/cup_scene.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/cups_ahead.h"
#include "game/app/half_hour.h"
#include "game/app/match/match_scene_data.h"
#include "game/app/scene_changer.h"
#include "game/models/cup_info.h"
#include "game/models/guild_cups.h"
#include "game/net/legacy/requests/guild.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/scenes/cup/cup_praise.h"
#include "game/scenes/cup/cup_road.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/news/belongings.h"
#include "game/ui/regulation/regulation_window.h"

namespace game {

using engine::Step;
using NextStep = CupOffer::Step;
using State = GameStateManager;

COMPONENT(CupScene, SceneBaseInMenuCommon, cups, steps, prizes, table, words, next, tidings, OnClickNext, OnClickLineUp)

static CupInfoAll& Info() { return State::mCurrentCupData; }

// ---- its life

void CupScene::init() {
  SceneBaseInMenuCommon::init();
  State::mGameMode = State::GameMode::Cup;
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetFooterLastScene(MenuCommon::FOOTER_MENUS::GAME);
  MenuCommon::Instance().SetOnButtonClickReturnCallback([] { SceneChanger::Instance().SceneChange(SceneName::TOP, true); });
}
void CupScene::afterInit() {
  SceneBaseInMenuCommon::afterInit();
  loading_ = Load();
}
void CupScene::EndLoadScene() {
  SceneBaseInMenuCommon::EndLoadScene();
  if (!tidings->HasMedals()) Appear();   // else the ceremony comes first
  telling_ = tidings->Tell();
  StayCurrent();   // from here on: the first answer may have put the phone's clock right
}
void CupScene::Appear() {
  Sound::Play(Sound::BGM::ID_006, true);
  Fader::Instance().FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, false);
}
void CupScene::exit() {
  MenuCommon::Instance().SetOnButtonClickReturnCallback(nullptr);
  MenuCommon::Instance().SetOnButtonClickInfoCallback(nullptr);
  SceneBaseInMenuCommon::exit();
}

static bool HasGuildPlayed() {
  const auto& club = State::mUserData.mValue();
  return club && club->guild_id && GuildCupSchedulesDataManager::GetLastTimeData(club->division_id);
}
// Without an answer there is nothing to show: the player has been told, and goes home.
Step<> CupScene::Load() {
  const CupsAhead told = co_await CupsAhead::Take();
  co_await RenewAfterLeftMatch();
  if (!State::mUserData.mValue()) co_return;   // the title has him
  if (!told || !TakeCups(*told.cups)) co_return (void)SceneChanger::Instance().Divert(SceneName::TOP);
  if (HasGuildPlayed()) co_await AskForGuild();   // its prizes come with the answer
  results_ = told.results->mCupResults;
  ChooseNews();
  Select(FindChosen());
  ScrollToChosen();
  const auto& result = Info().mCurrentResult;
  const bool has_ended = (result && !Chosen().UnseenRounds(*result).empty()) || tidings->HasMedals();
  filling_ = FillTable(!has_ended);
  if (has_ended) co_await engine::Ended(filling_);   // its prizes come with the table, and their window with the screen
}
int CupScene::FindChosen() const {
  const auto last = std::ranges::find_if(cups_, [](auto& cup) { return cup.Is(Info().mSelectCupType, Info().mSelectCupScheId); });
  return last == cups_.end() ? 0 : int(last - cups_.begin());
}
void CupScene::ScrollToChosen() {
  const auto cells = cups->Children();   // the first one is the original
  cups->GetAbove<engine::ScrollView>()->ScrollTo(*cells.at(chosen_ + 1), engine::ScrollView::Place::Middle);
}
bool CupScene::TakeCups(const MessageGetPossibilityCup& told) {
  State::SetCurrentCupData(told.mPossibilityCup);
  tidings->Hear(told);
  cups_ = CupOffer::FindAll();
  chosen_ = FindChosen();
  return !cups_.empty();
}
void CupScene::ChooseNews() {
  for (auto& result : results_)
    for (const CupOffer& cup : cups_)
      if (result && cup.IsOf(*result) && !cup.UnseenRounds(*result).empty())
        Info().mSelectCupType = cup.type, Info().mSelectCupScheId = cup.id;
}

Step<> CupScene::Renew() {
  co_await engine::Ended(telling_);
  co_await engine::Ended(filling_);
  co_await Load();
  co_await tidings->Tell();
}
// Rounds and sign-ups begin and end.
Step<> CupScene::StayCurrent() {
  for (HalfHour seen;; seen = {}) {
    co_await engine::Until([&] { return seen.IsOverFor(object()) && !work_.running(); });
    loading_ = Renew();
  }
}

// ---- one of them

void CupScene::Choose(const CupCell& cell) {
  const auto cells = cups->Children();
  const int index = int(std::ranges::find(cells, &cell.object()) - cells.begin()) - 1;   // the first is what others are copies of
  if (work_.running() || loading_.running() || index == int(chosen_)) return;
  Sound::PlayDecideSE();
  work_ = Open(index);
}
Step<> CupScene::Open(int index) {
  co_await engine::Ended(telling_);
  filling_.Stop();
  Select(index);
  co_await FillTable(false);
  co_await tidings->Tell();
}

// Shows all that is known of it; its table follows. One that the club isn't in may have a result of another day.
void CupScene::Select(int index) {
  chosen_ = index;
  Info().mSelectCupType = Chosen().type;
  Info().mSelectCupScheId = Chosen().id;
  Info().mCurrentResult.reset();
  if (Chosen().entry) for (auto& result : results_) if (result && Chosen().IsOf(*result)) Info().mCurrentResult = *result;
  tidings->TurnTo(Chosen());
  FillList<CupCell>(*cups, cups_, [&](CupCell& cell, const CupOffer& cup) { cell.Show(cup, &cup == &Chosen()); });
  FillList<CupPrizeRow>(*prizes, Chosen().Prizes(), [](CupPrizeRow& row, const CupOffer::Prize& prize) { row.Show(prize.places, prize.items); });
  prizes->GetAbove<engine::ScrollView>()->SetNormalizedPosition({0, 1});
  standing_ = {};
  ShowStanding();
  table->none->SetText("");   // nobody knows yet
}
void CupScene::ShowStanding() {
  ShowSteps();
  ShowWords();
  table->Show(Chosen(), standing_);
  next->Show(Chosen());
  if (Chosen().regulation_id > 0) MenuCommon::Instance().SetOnButtonClickInfoCallback({this, [this] { OnClickRules(); }});
  else MenuCommon::Instance().SetOnButtonClickInfoCallback({});
}
Step<> CupScene::FillTable(bool in_passing) {
  co_await AskForTable(in_passing);
  ShowStanding();
  table->ScrollToOwn();
}
using TableReply = MessageGetCupRankUsers;
static engine::Task<std::shared_ptr<TableReply>> AskForTableOf(CupKey cup, bool in_passing) {
  auto reply = std::make_shared<TableReply>(cup, 1, true);
  reply->is_in_passing = in_passing;
  if (co_await Network::Ask(reply)) co_return reply;
  if (!in_passing) co_return nullptr;
  co_return co_await AskForTableOf(cup, false);   // which says why not
}
Step<> CupScene::AskForTable(bool in_passing) {
  if (Chosen().IsGuilds()) co_return co_await AskForGuild();
  if (!Chosen().HasTable()) co_return;
  const CupOffer cup = Chosen();
  const auto reply = co_await AskForTableOf(cup.Key(), in_passing);
  if (!reply || !Chosen().Is(cup.type, cup.id)) co_return;   // he may have turned to another one meanwhile
  tidings->Hear(*reply);
  standing_ = CupStanding::Of(*reply);
  Info().mCurrentResult = reply->mCupResult;
  Info().mCurrentGrade = CUP_GRADE(reply->mCupResult ? reply->mCupResult->target_rank_group : 0);
}
Step<> CupScene::AskForGuild() {
  auto reply = std::make_shared<MessageGetGuildCupInfo>();
  if (!co_await Network::Ask(reply)) co_return;
  co_await RenewAfterLeftMatch();   // of a guild's week
  tidings->Hear(*reply);
  if (reply->mCurrentGuildCupResult && reply->mCurrentUserGuildCupResult)
    TakeWeek(*reply->mCurrentGuildCupResult, *reply->mCurrentUserGuildCupResult);
}
void CupScene::TakeWeek(const GuildCupResult& guild, const UserGuildCupResult& own) {
  const auto week = std::ranges::find_if(cups_, &CupOffer::IsGuilds);
  const CupRound* day = week == cups_.end() ? nullptr : week->RoundOn();
  const auto today = day ? std::optional(PointsOfDay(own, day->number)) : std::nullopt;
  if (today) week->is_day_played = today->size() >= std::size(kGuildCupMatches);
  standing_ = CupStanding::Of(guild, today);
  MatchSceneData::mOurGuildScore = {guild.guild_ranking.value_or(0), own.week_max_point};
}

// ---- what is shown

void CupScene::ShowSteps() {
  const auto& result = Info().mCurrentResult;
  FillList<CupStepView>(*steps, Chosen().rounds, [&](CupStepView& step, const CupRound& round) {
    using enum CupStepView::State;
    const bool is_played = result ? result->GetGames(round.number) > 0 && Chosen().HasEnded(round, *result)
                                  : Chosen().IsGuilds() && round.EndTime() < GameTime::GetCurrentTime();
    step.Show(round, is_played ? Done : round.number == Chosen().PresentRound(result) ? Present : ToCome);
  });
}

// Praise for the last round that has ended; before that, what kind of cup it is. A guild's week is told day by day.
void CupScene::ShowWords() {
  std::string text = standing_.words.empty() ? Chosen().description : standing_.words;
  if (const auto& result = Info().mCurrentResult)
    for (const CupRound& round : Chosen().rounds)
      if (result->GetGames(round.number) > 0 && Chosen().HasEnded(round, *result))
        text = PraiseFor(Chosen(), round.number, result->GetRanking(round.number)).value_or(text);
  words->SetText(text);
}

// ---- on

void CupScene::OnClickNext() {
  if (work_.running()) return;
  Sound::PlayDecideSE();
  work_ = GoOn();
}
void CupScene::OnClickLineUp() {
  if (work_.running()) return;
  Sound::PlayDecideSE();
  SceneChanger::Instance().SceneChange(SceneName::FORMATION, true);
}
static PvpRegulationData RulesOf(const CupOffer& cup) { return PvpRegulationData(RegulationDataManager::Get(cup.regulation_id)); }
void CupScene::ShowRules(engine::Callback<void()> agreed) {
  if (!rules_) rules_ = engine::Create<RegulationWindow>("Regulation/Window", &object());
  rules_->CallRegulationWindow(RulesOf(Chosen()), 0, std::move(agreed));
}
void CupScene::OnClickRules() {
  Sound::PlayDecideSE();
  ShowRules({});
}
Step<bool> CupScene::AgreesToRules() {
  auto has_agreed = std::make_shared<bool>(!Chosen().regulation_id);
  if (*has_agreed) co_return true;
  ShowRules({engine::kAlways, [has_agreed] { *has_agreed = true; }});
  co_await engine::Until([this] { return !rules_->object().active_self(); });
  co_return *has_agreed;
}

Step<> CupScene::GoOn() {
  const CupOffer cup = Chosen();
  const NextStep step = cup.NextStep();
  co_await engine::Ended(loading_);
  co_await engine::Ended(telling_);
  co_await engine::Ended(filling_);   // a match reads how the club stands
  if (!Chosen().Is(cup.type, cup.id) || Chosen().NextStep() != step) co_return;   // a new hour has brought something else
  co_await (step == NextStep::Enter ? Enter() : Play());
}
Step<> CupScene::Enter() {
  if (!co_await AgreesToRules()) co_return;
  auto entry = std::make_shared<MessageSaveEntryCup>(Chosen().Key());
  if (!co_await Network::Ask(entry)) co_return;
  co_await tidings->TellOf(entry->mGetCampaignItems);
  co_await Renew();
}
Step<> CupScene::Play() {
  if (!Chosen().IsGuilds()) co_return (void)co_await CupRoad::GoToMatch(Chosen());   // whose line-up looks at its rules
  const bool is_off = co_await CupRoad::GoToGuildMatch(Chosen());
  if (!is_off && !SaveDataManager::Data().m_GuildId) co_await Renew();   // the guild has sent the club away meanwhile
}

}  // namespace game
