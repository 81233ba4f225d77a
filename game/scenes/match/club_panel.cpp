#include "game/scenes/match/club_panel.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

COMPONENT(MatchClubPanel, engine::Component, e_emblem, e_flag, e_nickname, e_standing, e_name, e_level, e_guild, e_hometown,
          e_ranking, e_score, e_played, is_mirrored)

static constexpr float kHeight = 176;   // without its standing

void MatchClubPanel::Show(const MatchDay::Side& side) {
  GameCommonManager::SetEmblemItemImage(e_emblem.Get(), side.emblem);
  GameCommonManager::SetNationalityImage(e_flag.Get(), side.nationality);
  e_name->SetText(PlainName(side.name));
  e_level->SetText(side.level ? Say("MSG_MATCH_BEFORE_T_INFO_01", side.level) : "");
  e_guild->SetText(PlainName(side.guild));
  const bool has_nickname = !side.nickname.empty() && !side.power;
  e_hometown->SetText(side.power ? Say("MSG_COMMON_T_TEAM_STRENGTH") + GameCommonManager::GetCommaString(*side.power)
                                 : has_nickname ? "" : side.hometown);
  if (is_mirrored) e_guild->object().SetSiblingIndex(0), e_flag->SetSiblingIndex(2);
  e_nickname->SetActive(has_nickname);
  e_nickname->GetBelow<engine::Text>()->SetText(side.nickname);
  e_standing->SetActive(side.standing.has_value());
  object().SetSize({object().RectSize().x, kHeight + (side.standing ? e_standing->RectSize().y : 0)});
  if (!side.standing) return;
  const auto& [rank, win, draw, lose, points, goal_diff, tells_points] = *side.standing;
  const bool has_place = rank && win + draw + lose > 0;   // before its first match, nobody has
  e_ranking->SetText(has_place ? GameCommonManager::GetRankString(rank) : Say("MSG_COMMON_T_GAMEPOINT4"));
  e_score->SetText(Say("MSG_COMMON_T_RESULT02", win, draw, lose));
  e_played->SetText(tells_points ? Say("MSG_COMMON_T_RESULT04_PTS", points) : Say("MSG_PVE_T_PLAYED_NUMBER", win + draw + lose));
}

}  // namespace game
