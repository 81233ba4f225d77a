#include "game/scenes/match/result/club_line.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

COMPONENT(ClubLine, engine::Component, e_emblem, e_flag, e_name, e_score)

static std::string RecordOf(const MatchDay::Standing& standing) {
  return Say("MSG_COMMON_T_RESULT02", standing.win, standing.draw, standing.lose);
}
void ClubLine::Show(const MatchDay::Side& side) {
  GameCommonManager::SetEmblemItemImage(e_emblem.Get(), side.emblem);
  e_flag->SetActive(GameCommonManager::SetNationalityImage(e_flag.Get(), side.nationality));
  e_name->SetText(PlainName(side.name));
  if (e_score) e_score->SetText(side.standing ? RecordOf(*side.standing) : "");
}

}  // namespace game
