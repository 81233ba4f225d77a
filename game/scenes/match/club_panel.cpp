#include "game/scenes/match/club_panel.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

COMPONENT(MatchClubPanel, engine::Component, e_emblem, e_flag, e_guildEmblem, e_nickname, e_standing, e_name, e_level, e_guild,
          e_hometown, e_ranking, e_score, e_played, is_mirrored)

static constexpr float kHeight = 176;   // without its standing

void MatchClubPanel::Show(const MatchDay::Side& side) {
  GameCommonManager::SetEmblemItemImage(e_emblem.Get(), side.emblem);
  GameCommonManager::SetNationalityImage(e_flag.Get(), side.nationality);
  e_name->SetText(PlainName(side.name));
  e_level->SetText(side.level ? Say("MSG_MATCH_BEFORE_T_INFO_01", side.level) : "");
  e_guild->SetText(PlainName(side.guild));
  GameCommonManager::SetGuildEmblemImage(e_guildEmblem.Get(), side.guild_emblem);
  const bool has_nickname = !side.nickname.empty() && !side.power;
  e_hometown->SetText(side.power ? Say("MSG_COMMON_T_TEAM_STRENGTH") + GameCommonManager::GetCommaString(*side.power)
                                 : has_nickname ? "" : side.hometown);
  if (is_mirrored) e_guild->object().SetSiblingIndex(0), e_guildEmblem->SetSiblingIndex(1), e_flag->SetSiblingIndex(3);
  e_nickname->SetActive(has_nickname);
  e_nickname->GetBelow<engine::Text>()->SetText(side.nickname);
  const bool is_rated = side.standing || side.guild_score;
  e_standing->SetActive(is_rated);
  object().SetSize({object().RectSize().x, kHeight + (is_rated ? e_standing->RectSize().y : 0)});
  if (side.guild_score) ShowGuildScore(*side.guild_score);
  else if (side.standing) ShowStanding(*side.standing);
}
void MatchClubPanel::ShowStanding(const MatchDay::Standing& standing) {
  const auto& [rank, win, draw, lose, points, goal_diff, tells_points] = standing;
  const bool has_place = rank && win + draw + lose > 0;   // before its first match, nobody has
  e_ranking->SetText(has_place ? GameCommonManager::GetRankString(rank) : Say("MSG_COMMON_T_GAMEPOINT4"));
  e_score->SetText(Say("MSG_COMMON_T_RESULT02", win, draw, lose));
  e_played->SetText(tells_points ? Say("MSG_COMMON_T_RESULT04_PTS", points) : Say("MSG_PVE_T_PLAYED_NUMBER", win + draw + lose));
}
void MatchClubPanel::ShowGuildScore(const GuildScore& score) {
  e_ranking->SetText(score.ranking ? GameCommonManager::GetRankString(score.ranking) : Say("MSG_COMMON_T_GAMEPOINT4"));
  e_score->SetText(Say("MSG_MATCH_BEFORE_T_UNION_SCORE_01"));
  e_played->SetText(score.best ? Say("MSG_MATCH_BEFORE_T_UNION_SCORE_02", *score.best) : Say("MSG_COMMON_T_GAMEPOINT4"));
}

}  // namespace game
