#include "game/scenes/cup/cup_parts.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/guild.h"
#include "game/net/legacy/requests/cups.h"
#include "game/scenes/cup/cup_offer.h"
#include "game/scenes/cup/cup_scene.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/colors.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/widgets/plain_name.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using GameCommon = GameCommonManager;

COMPONENT(CupCell, engine::Component, name, when, trophy, ring, OnClick)
COMPONENT(CupStepView, engine::Component, marks, numbers, name, days, way, way_gone)
COMPONENT(CupTableRow, engine::Component, place, emblem, own, number, name, goals, points)
COMPONENT(CupPrizeRow, engine::Component, heading, places, icons)
COMPONENT(CupNextButton, engine::Component, text, cost_text, cost, cost_icon)

// ---- a cup

static const char* TrophyOf(const CupOffer& cup) {
  if (cup.IsGuilds()) return "icon_yarn";
  return cup.type == CUP_TYPE::CHALLENGE_CUP ? "item_cup_silver" : cup.type == CUP_TYPE::BEGINNER_CUP ? "item_cup_bronze" : "item_cup_gold";
}
void CupCell::Show(const CupOffer& cup, bool is_chosen) {
  name->SetText(cup.name);
  when->SetText(cup.When());
  trophy->SetSprite(TrophyOf(cup));
  trophy->SetColor(cup.IsGuilds() ? Colors::kInk : Colors::kChalk);
  ring->SetActive(is_chosen);
}
void CupCell::OnClick() { object().GetAbove<CupScene>()->Choose(*this); }

// ---- a round

void CupStepView::Show(const CupRound& round, State state) {
  for (size_t i = 0; i < marks.size(); ++i) marks[i]->SetActive(i == size_t(state));
  for (auto& number : numbers) number->SetText(std::to_string(round.number));
  way->SetActive(round.number > 1);
  way_gone->SetActive(state != State::ToCome);
  name->SetText(round.GetShortName());
  days->SetText(DaysOf(round));
}

// ---- a club

using Line = CupTableRow::Line;
static Line LineOf(int place, const OtherUser& club) {   // clubs of players and of the tables may bear the same number
  const auto& us = GameStateManager::mUserData.mValue();
  const bool is_own = us && club.user_id == us->user_id && club.club_name == us->club_name;
  return {.place = place, .emblem = club.emblem_item_id, .name = club.club_name, .is_own = is_own};
}
Line Line::Of(const CupRanking& club) {
  Line line = LineOf(club.ranking, club.other_user.value_or(OtherUser()));
  const OtherResult result = club.other_result.value_or(OtherResult());
  line.goals = GameCommonManager::GetSignedString(result.score_diff);
  line.points = std::to_string(result.GetPoints());
  return line;
}
Line Line::Of(const GuildCupMember& member) {
  Line line = LineOf(member.in_guild_ranking.value_or(0), member.user.value_or(OtherUser()));
  line.goals = std::to_string(member.week_max_point.value_or(0));
  line.points = GameCommonManager::GetCommaString(member.total_max_get_point.value_or(0));
  return line;
}
void CupTableRow::Show(const Line& club) {
  GameCommon::SetRankingIconImage(place.Get(), club.place);
  number->SetText(!club.place ? Say("MSG_COMMON_T_HYPHEN") : club.place > 3 ? std::to_string(club.place) : "");
  GameCommon::SetEmblemItemImage(emblem.Get(), club.emblem);
  name->SetText(PlainName(club.name));
  goals->SetText(club.goals);
  points->SetText(club.points);
  own->SetActive(club.is_own);
}

// ---- prizes

void CupPrizeRow::Show(const std::string& text, const std::vector<AwardItem>& items) {
  constexpr float kHeading = 36;
  const bool is_heading = items.empty();
  heading->object().SetActive(is_heading);
  places->object().SetActive(!is_heading);
  (is_heading ? heading : places)->SetText(text);
  if (is_heading) object().SetSize({object().RectSize().x, kHeading});
  for (size_t i = 0; i < icons.size(); ++i) {
    icons[i]->SetEnable(i < items.size());
    if (i < items.size()) icons[i]->SetParam(items[i]);
  }
}

// ---- what comes next

static bool CannotPay(const CupOffer& cup) {   // other cups say so only before the match
  const auto& club = GameStateManager::mUserData.mValue();
  return cup.IsGuilds() && club && club->guild_point < cup.RoundOn()->match_point_cost;
}
static std::string WhyNot(const CupOffer& cup) {   // empty: the club can go on
  using enum CupOffer::Step;
  switch (cup.NextStep()) {
    case Play: return CannotPay(cup) ? "MSG_CUP_D_NO_GUILD_POINTS" : "";
    case Enter: return cup.why_not;
    case EnterLater: return cup.why_not.empty() ? DayOf(cup.NextTime(), "MSG_CUP_D_SIGN_UP_FROM") : cup.why_not;
    case PlayLater: return DayOf(cup.NextTime(), "MSG_CUP_D_NEXT_ROUND");
    case Rest: return Say("MSG_CUP_D_DAY_PLAYED", int(std::size(kGuildCupMatches)));
    case Over: return Say("MSG_CUP_D_OVER");
  }
  return "";
}
void CupNextButton::Show(const CupOffer& cup) {
  using enum CupOffer::Step;
  const CupOffer::Step step = cup.NextStep();
  if (step == Play) cost_text->SetText(std::to_string(cup.RoundOn()->match_point_cost));
  cost_icon->SetSprite(cup.IsGuilds() ? "icon_yarn" : "icon_whistle");
  text->SetText(Say(step == Enter || step == EnterLater ? "MSG_CUP_B_SIGN_UP" : "MSG_CUP_B_PLAY"));
  cost->SetActive(step == Play && !CannotPay(cup));
  object().Get<UiButton>()->Refuse(WhyNot(cup));
}

}  // namespace game
