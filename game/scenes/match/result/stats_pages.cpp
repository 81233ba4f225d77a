#include "game/scenes/match/result/stats_pages.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using engine::GameObject;
using engine::Text;

COMPONENT(StatsLine, engine::Component, ours_format, theirs_format, ours_text, theirs_text, ours_gauge, theirs_gauge)
COMPONENT(RatingsPage, engine::Component, flag, bench_title, name_text, row, eleven, bench, panel)

void StatsLine::Show(int ours, int theirs) {
  ours_text->SetText(Say(ours_format, ours));
  theirs_text->SetText(Say(theirs_format, theirs));
  ours_gauge->SetPoint(ours, ours + theirs);
  theirs_gauge->SetPoint(theirs, ours + theirs);
}

static std::string MarkOf(const MatchStats::Footballer& footballer) {
  const std::string mark = footballer.mark < 1 ? Say("MSG_MATCH_T_STATS_12") : Utility::StringFormat("{0:F1}", footballer.mark);
  return Say("MSG_MATCH_T_STATS_35", mark);
}
void RatingsPage::Add(GameObject& column, const MatchStats::Footballer& footballer) {
  GameObject& made = row->Clone(&column);
  made.SetActive(true);
  GameCommonManager::SetPositionImage(made.Find("Position"), footballer.position);
  made.Find("Name")->Get<Text>()->SetText(Say("MSG_COMMON_T_PLAYERNAME", PlainName(footballer.name), footballer.playing_year));
  made.Find("Point")->Get<Text>()->SetText(MarkOf(footballer));
}
void RatingsPage::Show(const MatchStats::Side& side) {
  static constexpr size_t kRows = 6;   // in a column
  static constexpr float kWidth = 1142, kBench = 354;
  flag->SetActive(GameCommonManager::SetNationalityImage(flag.Get(), side.club.nationality));
  name_text->SetText(PlainName(side.club.name));
  for (auto& column : eleven) for (GameObject* old : column->Children()) old->Destroy();
  for (GameObject* old : bench->Children()) old->Destroy();
  size_t count = 0;
  for (auto& footballer : side.footballers)
    Add(footballer.is_substitute ? *bench : *eleven[std::min(count++ / kRows, eleven.size() - 1)], footballer);
  const bool has_bench = std::ranges::any_of(side.footballers, &MatchStats::Footballer::is_substitute);
  bench_title->SetActive(has_bench);
  panel->SetSize({has_bench ? kWidth : kWidth - kBench, panel->RectSize().y});
}

}  // namespace game
