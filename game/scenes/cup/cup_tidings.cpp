#include "game/scenes/cup/cup_tidings.h"

#include "engine/core/component.h"
#include "game/app/cup_news.h"
#include "game/data/say.h"
#include "game/models/cup_info.h"
#include "game/models/guild_cups.h"
#include "game/net/legacy/requests/guild.h"
#include "game/platform/sound.h"
#include "game/render/avatar/kits.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/guidance/simple_tutorial_manager.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/result/untold_growth.h"
#include "game/ui/rewards/award_dialog.h"
#include "game/ui/rewards/kept_in_box.h"
#include "game/ui/rewards/reward_sequences.h"

namespace game {

using engine::Step;
using State = GameStateManager;

COMPONENT(CupTidings, engine::Component)

static std::optional<CupResult>& Result() { return State::mCurrentCupData.mCurrentResult; }

void CupTidings::TurnTo(const CupOffer& cup) {
  cup_ = cup;
  prizes_.clear();
}
void CupTidings::Hear(const MessageGetGuildCupInfo& told) {
  guild_ = told.mGuild;
  const auto& finished = told.mFinishedGuildCupResult;
  if (finished && finished->guild_cup_schedule_id != told_week_) last_week_ = finished;
}

Step<> CupTidings::Tell() {
  for (auto& medals : MedalsDue()) co_await Celebrate(medals);
  if (SimpleTutorialManager::CheckShow(SimpleTutorialManager::Mode::Cup)) co_await Closed(DialogCallType::SimpleTutorial);
  co_await TellUntoldGrowth();
  co_await TellWeek();
  co_await TellOf(std::exchange(gifts_, {}));
  co_await TellResult();
}

// ---- medals

std::vector<ask::Medals> CupTidings::MedalsDue() const {
  constexpr int kMedals = 3;
  std::vector<ask::Medals> due;
  const auto add = [&](ask::Medals medals) { if (medals.place > 0 && medals.place <= kMedals) due.push_back(std::move(medals)); };
  for (int round : UnseenRounds())
    if (round == cup_.rounds.back().number && Result()->GetGames(round))
      add({Result()->GetRanking(round), cup_.name, cup_.rounds.back().stadium_type});
  if (const auto week = last_week_ ? GuildCupSchedulesDataManager::Get(last_week_->guild_cup_schedule_id) : nullptr)
    add({last_week_->guild_ranking, week->name, week->stadium_type, true});
  return due;
}
Step<> CupTidings::Celebrate(ask::Medals medals) {
  medals.is_guild = medals.is_guild && guild_ && Kit::LayOutGuilds(guild_->field_guild_uniform_items, guild_->keeper_guild_uniform_items);
  const auto is_over = std::make_shared<bool>(false);
  ask::career.celebrate(medals, {engine::kAlways, [is_over] { *is_over = true; }});
  co_await engine::Until([is_over] { return *is_over; });
  State::ClearGuildUniform();
  Sound::Play(Sound::BGM::ID_006, true);
}

// ---- gifts and prizes

Step<> CupTidings::TellWeek() {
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
Step<> CupTidings::TellOf(Records<CupGift> gifts) {
  co_await CallCampaignItemDialog({gifts.begin(), gifts.end()});
  CupNews::Heard(gifts);
}
std::vector<int> CupTidings::UnseenRounds() const { return Result() ? cup_.UnseenRounds(*Result()) : std::vector<int>(); }
// The prizes come once he has seen all of it: whoever is cut short sees it again.
Step<> CupTidings::TellResult() {
  std::string places;
  for (int round : UnseenRounds()) {
    const int ranking = Result()->GetRanking(round);
    places += (places.empty() ? "" : "\n") + Say("MSG_CUP_D_PRIZES", cup_.rounds.at(round - 1).GetShortName(), PlacesText(ranking, ranking));
  }
  if (places.empty()) co_return;
  AwardDialog::Awards awards;
  for (auto& award : std::exchange(prizes_, {})) awards.push_back({award});
  if (!awards.empty()) {
    AwardDialog::Open(cup_.name, places, awards, {});
    co_await Closed(DialogCallType::Award);
  }
  if (auto seen = co_await CupNews::Heard(cup_.Key())) Result() = seen;
  const std::string boxed = KeptInBox::After("", {awards.begin(), awards.end()}, "");   // they have come only now
  if (!boxed.empty()) Toasts::Say(boxed);
}

}  // namespace game
