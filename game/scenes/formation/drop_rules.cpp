#include "game/scenes/formation/drop_rules.h"

namespace game {

using Panel = PlayerPanelBase;

static Drop FindDropOnFootballer(const Panel& dragged, const Panel& target) {
  const bool are_alike = dragged.player()->IsKeeper() == target.player()->IsKeeper();
  const bool is_about_pitch = dragged.ePanelCategory == Panel::Field || target.ePanelCategory == Panel::Field;
  if (dragged.ePanelCategory == Panel::Reserve && target.ePanelCategory == Panel::Reserve) return Drop::None;
  return are_alike || !is_about_pitch ? Drop::Exchange : Drop::None;
}
Drop FindDrop(const Panel& dragged, const Panel& target, bool moves_out) {
  if (!dragged.player() || &dragged == &target) return Drop::None;
  const Panel::Category from = dragged.ePanelCategory, to = target.ePanelCategory;
  const bool goes_out = moves_out && to == Panel::Icon && from == Panel::Reserve;
  if (moves_out || to == Panel::Icon) return goes_out ? Drop::MoveOut : Drop::None;
  if (to == Panel::Role) return from == Panel::Field ? Drop::TakeRole : Drop::Nothing;
  if (target.player()) return FindDropOnFootballer(dragged, target);
  return from == Panel::Reserve && to == Panel::Bench ? Drop::JoinBench : Drop::None;
}

static int CoreIdOf(const Player& player) {
  auto* row = player.rules().pc_footballers.Find(player.FootballerID());
  return row ? row->footballer_core_id : 0;
}
bool IsSameFootballerCoreId(const Team& team, const Panel& dragged, const Panel& target) {
  const Panel::Category from = dragged.ePanelCategory, to = target.ePanelCategory;
  const int mine = CoreIdOf(*dragged.player()), theirs = target.player() ? CoreIdOf(*target.player()) : 0;
  if (from == to || mine == theirs) return false;
  return std::ranges::any_of(team.MatchPlayers(), [&](const Player* player) {
    const int id = CoreIdOf(*player);
    return id && ((from == Panel::Reserve && id == mine) || (to == Panel::Reserve && id == theirs));
  });
}
bool HasSomebodyTwice(const Team& team) {
  std::vector<int> ids;
  for (const Player* player : team.MatchPlayers())
    if (const int id = CoreIdOf(*player)) ids.push_back(id);
  std::ranges::sort(ids);
  return std::ranges::adjacent_find(ids) != ids.end();
}

}  // namespace game
