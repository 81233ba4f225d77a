#include "game/scenes/cup/cup_scene.h"

#include <algorithm>
#include <numeric>

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/cup_news.h"
#include "game/app/cups_ahead.h"
#include "game/app/half_hour.h"
#include "game/app/match/match_scene_data.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/models/cup_info.h"
#include "game/models/guild_cups.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/guild.h"
#include "game/platform/sound.h"
#include "game/render/avatar/kits.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/scenes/cup/cup_praise.h"
#include "game/scenes/cup/cup_road.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/guidance/simple_tutorial_manager.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/news/belongings.h"
#include "game/ui/regulation/regulation_window.h"
#include "game/ui/result/untold_growth.h"
#include "game/ui/rewards/award_dialog.h"
#include "game/ui/rewards/kept_in_box.h"
#include "game/ui/rewards/reward_sequences.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using engine::Step;
using NextStep = CupOffer::Step;
using State = GameStateManager;

COMPONENT(CupScene, SceneBaseInMenuCommon, cups, steps, clubs, prizes, table_head, line, line_down, grade, cost, cost_icon, goals_head,
          matches, no_table, words, next_text, cost_text, next, OnClickNext, OnClickLineUp)

static CupInfoAll& Info() { return State::mCurrentCupData; }
static CupKey KeyOf(const CupOffer& cup) { return {int(cup.type), cup.id}; }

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
  if (MedalsDue().empty()) Appear();   // else the ceremony comes first
  telling_ = TellNews();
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
static int UnseenRound(const CupOffer& cup, const CupResult& result);
// Without an answer there is nothing to show: the player has been told, and goes home.
Step<> CupScene::Load() {
  const CupsAhead told = co_await CupsAhead::Take();
  co_await RenewAfterLeftMatch();
  if (!State::mUserData.mValue()) co_return;   // the title has him
  if (!told || !TakeCups(*told.cups)) co_return (void)SceneChanger::Instance().Divert(SceneName::TOP);
  if (HasGuildPlayed()) co_await AskForGuild();   // its prizes come with the answer
  results_ = told.results->mCupResults;
  FindNews();
  const auto last = std::ranges::find_if(cups_, [](auto& cup) { return cup.Is(Info().mSelectCupType, Info().mSelectCupScheId); });
  Select(last == cups_.end() ? 0 : int(last - cups_.begin()));
  ScrollToChosen();
  const auto& result = Info().mCurrentResult;
  const bool has_ended = (result && UnseenRound(Chosen(), *result)) || !MedalsDue().empty();
  filling_ = FillTable(!has_ended);
  if (has_ended) co_await engine::Ended(filling_);   // its prizes come with the table, and their window with the screen
}
void CupScene::ScrollToChosen() {
  const auto cells = cups->Children();   // the first one is the original
  cups->GetAbove<engine::ScrollView>()->ScrollTo(*cells.at(chosen_ + 1), engine::ScrollView::Place::Middle);
}
bool CupScene::TakeCups(const MessageGetPossibilityCup& told) {
  State::SetCurrentCupData(told.mPossibilityCup);
  gifts_ = told.mGifts;
  cups_ = CupOffer::FindAll();
  return !cups_.empty();
}

Step<> CupScene::Renew() {
  co_await engine::Ended(telling_);
  co_await engine::Ended(filling_);
  co_await Load();
  co_await TellNews();
}
// Rounds and sign-ups begin and end.
Step<> CupScene::StayCurrent() {
  for (HalfHour seen;; seen = {}) {
    co_await engine::Until([&] { return seen.IsOverFor(object()) && !work_.running(); });
    work_ = Renew();
  }
}

// ---- one of them

void CupScene::Choose(const CupCell& cell) {
  const auto cells = cups->Children();
  const int index = int(std::ranges::find(cells, &cell.object()) - cells.begin()) - 1;   // the first is what others are copies of
  if (work_.running() || index == int(chosen_)) return;
  Sound::PlayDecideSE();
  work_ = Open(index);
}
Step<> CupScene::Open(int index) {
  co_await engine::Ended(telling_);
  filling_.Stop();
  Select(index);
  co_await FillTable(false);
  co_await TellNews();
}

static bool IsOf(const CupOffer& cup, const CupResult& result) {
  return cup.Is(CUP_TYPE(result.cup_type.value_or(0)), result.target_schedule_value.value_or(0));
}
// Shows all that is known of it; its table follows. One that the club isn't in may have a result of another day.
void CupScene::Select(int index) {
  chosen_ = index;
  Info().mSelectCupType = Chosen().type;
  Info().mSelectCupScheId = Chosen().id;
  Info().mCurrentResult.reset();
  if (Chosen().entry) for (auto& result : results_) if (result && IsOf(Chosen(), *result)) Info().mCurrentResult = *result;
  ShowCups();
  ShowPrizes();
  prizes->GetAbove<engine::ScrollView>()->SetNormalizedPosition({0, 1});
  ShowStanding();
  table_.clear();
  matches_.clear();
  standing_.clear();
  prizes_won_.clear();
  ShowTable();
  no_table->SetText("");   // nobody knows yet
}
void CupScene::ShowStanding() {
  ShowSteps();
  ShowWords();
  ShowNext();
}
Step<> CupScene::FillTable(bool in_passing) {
  co_await AskForTable(in_passing);
  ShowStanding();
  ShowTable();
  ScrollToOwn();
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
  const auto reply = co_await AskForTableOf(KeyOf(Chosen()), in_passing);
  if (!reply) co_return;
  for (auto& row : reply->mCupRankings) if (row) table_.push_back(CupTableRow::Line::Of(*row));
  Info().mCurrentResult = reply->mCupResult;
  prizes_won_ = reply->mResultAwards;
  Info().mCurrentGrade = CUP_GRADE(reply->mCupResult ? reply->mCupResult->target_rank_group : 0);
  if (table_.empty() || !reply->mCupResult) co_return;
  if (!reply->mCupResult->GetCurrentGames()) for (auto& club : table_) club.place = 0;   // before the first match, nobody has one
  const int phase = reply->mCupResult->GetCurrentPhase(), most = reply->mCupResult->GetMatchMax();
  matches_ = Say("MSG_CUP_T_MATCH_OF", reply->mCupResult->GetDispGameCount(phase, most, true), most);
}
Step<> CupScene::AskForGuild() {
  auto reply = std::make_shared<MessageGetGuildCupInfo>();
  if (!co_await Network::Ask(reply)) co_return;
  co_await RenewAfterLeftMatch();   // of a guild's week
  guild_ = reply->mGuild;
  const auto& finished = reply->mFinishedGuildCupResult;   // until the server knows that he has heard of it
  if (finished && finished->guild_cup_schedule_id != told_week_) last_week_ = finished;
  if (reply->mCurrentGuildCupResult && reply->mCurrentUserGuildCupResult)
    TakeWeek(*reply->mCurrentGuildCupResult, *reply->mCurrentUserGuildCupResult);
}
void CupScene::TakeWeek(const GuildCupResult& guild, const UserGuildCupResult& own) {
  auto members = guild.guild_cup_members;
  std::ranges::stable_sort(members, [](auto& a, auto& b) { return GuildCupMemberToSortAtInGuildRanking::Compare(&a, &b) < 0; });
  table_.clear();
  for (auto& member : members) table_.push_back(CupTableRow::Line::Of(member));
  const auto week = std::ranges::find_if(cups_, &CupOffer::IsGuilds);
  const CupRound* day = week == cups_.end() ? nullptr : week->RoundOn();
  const std::vector<int> today = day ? PointsOfDay(own, day->number) : std::vector<int>();
  const int most = int(std::size(kGuildCupMatches)), points = std::accumulate(today.begin(), today.end(), 0);
  if (day) week->is_day_played = int(today.size()) >= most;
  matches_ = day ? Say("MSG_CUP_T_MATCH_OF", std::min(int(today.size()) + 1, most), most) : "";
  const int place = guild.guild_ranking.value_or(0);
  MatchSceneData::mOurGuildScore = {place, own.week_max_point};
  standing_ = place ? Say("MSG_CUP_T_GUILD_STANDING", PlacesText(place, place), guild.total_guild_get_point.value_or(0), points) : "";
}

// ---- what is shown

// The first child stays hidden: a copy of it for each of them.
template <class Part, class List, class F> static std::vector<Part*> Fill(engine::GameObject& list, const List& all, F show) {
  const auto old = list.Children();
  for (size_t i = 1; i < old.size(); ++i) if (old[i]->Get<Part>()) old[i]->DestroyNow();
  std::vector<Part*> made;
  for (auto& each : all) {
    engine::GameObject& copy = old.front()->Clone(&list);
    copy.SetActive(true);
    made.push_back(copy.Get<Part>());
    show(*made.back(), each);
  }
  return made;
}

void CupScene::ShowCups() {
  Fill<CupCell>(*cups, cups_, [&](CupCell& cell, const CupOffer& cup) { cell.Show(cup, &cup == &Chosen()); });
}

// The round that counts now: the club's own, or whichever is on.
static int PresentRound(const CupOffer& cup) {
  if (Info().mCurrentResult) return Info().mCurrentResult->GetCurrentPhase();
  return cup.RoundOn() ? cup.RoundOn()->number : 1;
}
static bool HasEnded(const CupOffer& cup, const CupRound& round, const CupResult& result) {
  const int present = result.GetCurrentPhase();
  return round.number < present || (round.number == present && result.IsMatchMax()) || cup.IsOut();
}
void CupScene::ShowSteps() {
  const auto& result = Info().mCurrentResult;
  Fill<CupStepView>(*steps, Chosen().rounds, [&](CupStepView& step, const CupRound& round) {
    using enum CupStepView::State;
    const bool is_played = result ? result->GetGames(round.number) > 0 && HasEnded(Chosen(), round, *result)
                                  : Chosen().IsGuilds() && round.EndTime() < GameTime::GetCurrentTime();
    step.Show(round, is_played ? Done : round.number == PresentRound(Chosen()) ? Present : ToCome);
  });
}

void CupScene::ShowTable() {
  Fill<CupTableRow>(*clubs, table_, [](CupTableRow& row, const CupTableRow::Line& club) { row.Show(club); });
  ShowLines();
  table_head->SetActive(!table_.empty());
  goals_head->SetText(Say(Chosen().IsGuilds() ? "MSG_CUP_T_GUILD_BEST" : "MSG_CUP_T_GOAL_DIFFERENCE"));
  matches->SetText(matches_);
  const char* empty = Chosen().IsGuilds() ? "MSG_CUP_T_GUILD_NOBODY" : "MSG_CUP_T_NO_GROUP";
  const bool is_to_come = Chosen().NextStep() == NextStep::PlayLater;   // late in the evening, tomorrow's daily cup
  no_table->SetText(table_.empty() ? DayOf(is_to_come ? Chosen().NextTime() : Chosen().rounds.front().StartTime(), empty) : "");
}

void CupScene::ScrollToOwn() {
  for (auto* row : clubs->AllBelow<CupTableRow>(false))
    if (row->own->active_self()) clubs->GetAbove<engine::ScrollView>()->ScrollTo(row->object(), engine::ScrollView::Place::Middle);
}
void CupScene::ShowLines() {
  const int played_for = Info().mCurrentResult ? Info().mCurrentResult->target_rank_group : 0;
  const auto [last_up, first_down] = Chosen().LinesAfter(PresentRound(Chosen()), played_for);
  const int clubs_there = int(table_.size());
  const bool has_up = last_up > 0 && last_up < clubs_there, has_down = first_down > last_up && first_down <= clubs_there;
  for (auto* each : {&line, &line_down}) (*each)->SetSiblingIndex(clubs_there + 2);   // behind the clubs, and then up
  if (has_up) line->SetSiblingIndex(last_up + 1);
  if (has_down) line_down->SetSiblingIndex(first_down + has_up);
  line->SetActive(has_up);
  line_down->SetActive(has_down);
  grade->object().SetActive(played_for > 0);
  if (played_for > 0) grade->SetSprite("Scene/Match/Sprite/Grade0" + std::to_string(played_for - 1));
}

void CupScene::ShowPrizes() {
  Fill<CupPrizeRow>(*prizes, Chosen().Prizes(), [](CupPrizeRow& row, const CupOffer::Prize& prize) {
    row.Show(prize.places, prize.items);
  });
}

// Praise for the last round that has ended; before that, what kind of cup it is. A guild's week is told day by day.
void CupScene::ShowWords() {
  std::string text = standing_.empty() ? Chosen().description : standing_;
  if (const auto& result = Info().mCurrentResult)
    for (const CupRound& round : Chosen().rounds)
      if (result->GetGames(round.number) > 0 && HasEnded(Chosen(), round, *result))
        text = PraiseFor(Chosen(), round.number, result->GetRanking(round.number)).value_or(text);
  words->SetText(text);
}

void CupScene::ShowNext() {
  const NextStep step = Chosen().NextStep();
  const bool plays = step == NextStep::Play;
  if (plays) cost_text->SetText(std::to_string(Chosen().RoundOn()->match_point_cost));
  cost_icon->SetSprite(Chosen().IsGuilds() ? "icon_yarn" : "icon_whistle");
  next_text->SetText(Say(step == NextStep::Enter || step == NextStep::EnterLater ? "MSG_CUP_B_SIGN_UP" : "MSG_CUP_B_PLAY"));
  const auto& club = State::mUserData.mValue();
  const bool is_poor = plays && Chosen().IsGuilds() && club && club->guild_point < Chosen().RoundOn()->match_point_cost;
  cost->SetActive(plays && !is_poor);
  switch (step) {
    case NextStep::Play: next->Refuse(is_poor ? "MSG_CUP_D_NO_GUILD_POINTS" : ""); break;
    case NextStep::Enter: next->Refuse(Chosen().why_not); break;
    case NextStep::EnterLater:
      next->Refuse(Chosen().why_not.empty() ? DayOf(Chosen().NextTime(), "MSG_CUP_D_SIGN_UP_FROM") : Chosen().why_not);
      break;
    case NextStep::PlayLater: next->Refuse(DayOf(Chosen().NextTime(), "MSG_CUP_D_NEXT_ROUND")); break;
    case NextStep::Rest: next->Refuse(Say("MSG_CUP_D_DAY_PLAYED", int(std::size(kGuildCupMatches)))); break;
    case NextStep::Over: next->Refuse(Say("MSG_CUP_D_OVER")); break;
  }
  if (Chosen().regulation_id > 0) MenuCommon::Instance().SetOnButtonClickInfoCallback({this, [this] { OnClickRules(); }});
  else MenuCommon::Instance().SetOnButtonClickInfoCallback({});
}

// ---- how a round has ended

static int UnseenRound(const CupOffer& cup, const CupResult& result) {   // that has ended; 0: none
  for (const CupRound& round : cup.rounds)
    if (!result.IsResultView(round.number) && HasEnded(cup, round, result)) return round.number;
  return 0;
}
// A round that has ended while nobody looked: its cup is shown first.
void CupScene::FindNews() {
  for (auto& result : results_)
    for (const CupOffer& cup : cups_)
      if (result && IsOf(cup, *result) && UnseenRound(cup, *result))
        Info().mSelectCupType = cup.type, Info().mSelectCupScheId = cup.id;
}
Step<> CupScene::TellWeek() {
  const auto result = std::exchange(last_week_, std::nullopt);
  const auto week = result ? GuildCupSchedulesDataManager::Get(result->guild_cup_schedule_id) : nullptr;
  if (!week) co_return;
  told_week_ = week->id;
  AwardDialog::Awards awards;
  for (auto* items : {&result->individual_award_items, &result->join_award_items}) for (auto& item : *items) awards.push_back({item});
  const auto praise = GuildCupPraiseTextsDataManager::GetRankData(result->guild_ranking);
  const int ranking = result->guild_ranking;   // 0: the club had left its guild by then
  const std::string place = ranking ? PlacesText(ranking, ranking) : Say("MSG_CUP_T_FOR_TAKING_PART");
  AwardDialog::Open(week->name, praise ? Say("MSG_CUP_D_PRIZES", place, State::GetAssistantMessage(praise->text_key)) : place, awards, {});
  co_await Closed(DialogCallType::Award);
  CupNews::Heard(*result);
}
std::vector<ask::Medals> CupScene::MedalsDue() const {
  constexpr int kMedals = 3;
  std::vector<ask::Medals> due;
  const auto add = [&](ask::Medals medals) { if (medals.place > 0 && medals.place <= kMedals) due.push_back(std::move(medals)); };
  const auto& result = Info().mCurrentResult;
  const CupRound* last = cups_.empty() ? nullptr : &Chosen().rounds.back();
  if (result && last && UnseenRound(Chosen(), *result) == last->number && result->GetGames(last->number))
    add({result->GetRanking(last->number), Chosen().name, last->stadium_type});
  if (const auto week = last_week_ ? GuildCupSchedulesDataManager::Get(last_week_->guild_cup_schedule_id) : nullptr)
    add({last_week_->guild_ranking, week->name, week->stadium_type, true});
  return due;
}
Step<> CupScene::Celebrate(ask::Medals medals) {
  medals.is_guild = medals.is_guild && guild_ && Kit::LayOutGuilds(guild_->field_guild_uniform_items, guild_->keeper_guild_uniform_items);
  const auto is_over = std::make_shared<bool>(false);
  ask::career.celebrate(medals, {engine::kAlways, [is_over] { *is_over = true; }});
  co_await engine::Until([is_over] { return *is_over; });
  State::ClearGuildUniform();
  Sound::Play(Sound::BGM::ID_006, true);
}
Step<> CupScene::TellOf(Records<CupGift> gifts) {
  co_await CallCampaignItemDialog({gifts.begin(), gifts.end()});
  CupNews::Heard(gifts);
}
// The prizes come once he has seen all of it: whoever is cut short sees it again.
Step<> CupScene::TellResult() {
  const int round = cups_.empty() || !Info().mCurrentResult ? 0 : UnseenRound(Chosen(), *Info().mCurrentResult);
  if (!round) co_return;
  co_await engine::Ended(filling_);   // its prizes come with the table
  const int ranking = Info().mCurrentResult->GetRanking(round);
  AwardDialog::Awards awards;
  for (auto& award : std::exchange(prizes_won_, {})) awards.push_back({award});
  if (!awards.empty()) {
    AwardDialog::Open(Chosen().name, Say("MSG_CUP_D_PRIZES", Chosen().rounds.at(round - 1).GetShortName(), PlacesText(ranking, ranking)), awards, {});
    co_await Closed(DialogCallType::Award);
  }
  if (auto seen = co_await CupNews::Heard(KeyOf(Chosen()))) Info().mCurrentResult = seen;
  const std::string boxed = KeptInBox::After("", {awards.begin(), awards.end()}, "");   // they have come only now
  if (!boxed.empty()) Toasts::Say(boxed);
}
Step<> CupScene::TellNews() {
  for (auto& medals : MedalsDue()) co_await Celebrate(medals);
  if (SimpleTutorialManager::CheckShow(SimpleTutorialManager::Mode::Cup)) co_await Closed(DialogCallType::SimpleTutorial);
  co_await TellUntoldGrowth();
  co_await TellWeek();
  co_await TellOf(std::exchange(gifts_, {}));
  co_await TellResult();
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
  co_await engine::Ended(telling_);
  co_await engine::Ended(filling_);   // a match reads how the club stands
  co_await (Chosen().NextStep() == NextStep::Enter ? Enter() : Play());
}
Step<> CupScene::Enter() {
  if (!co_await AgreesToRules()) co_return;
  auto entry = std::make_shared<MessageSaveEntryCup>(KeyOf(Chosen()));
  if (!co_await Network::Ask(entry)) co_return;
  co_await TellOf(entry->mGetCampaignItems);
  co_await Renew();
}
Step<> CupScene::Play() {
  if (!Chosen().IsGuilds()) co_return (void)co_await CupRoad::GoToMatch(Chosen());   // whose line-up looks at its rules
  const bool is_off = co_await CupRoad::GoToGuildMatch(Chosen());
  if (!is_off && !SaveDataManager::Data().m_GuildId) co_await Renew();   // the guild has sent the club away meanwhile
}

}  // namespace game
