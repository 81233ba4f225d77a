#pragma once
// How the club stands in a cup, and the table that shows it: the clubs of its group, with lines between those who rise, stay
// and fall; or the members of its guild.
//
//   table->Show(cup, CupStanding::Of(*reply));
#include <optional>
#include <string>
#include <vector>

#include "game/scenes/cup/cup_parts.h"

namespace game {

struct GuildCupResult;
struct MessageGetCupRankUsers;

struct CupStanding {
  std::vector<CupTableRow::Line> clubs;   // empty: there is no group yet
  std::string matches;                    // "Match 3 of 3"
  std::string words;                      // of the guild, in its week; empty: there are none yet

  static CupStanding Of(const MessageGetCupRankUsers& told);
  static CupStanding Of(const GuildCupResult& guild, const std::optional<std::vector<int>>& today);   // the club's points; none: nobody plays
};

class CupTable : public engine::Component {
 public:
  void Show(const CupOffer& cup, const CupStanding& standing);
  void ScrollToOwn();

  engine::Ref<engine::GameObject> clubs;             // a list, whose first child is copied
  engine::Ref<engine::GameObject> head, line, line_down;   // below the last who goes through, above the first who falls
  engine::Ref<engine::Image> grade;
  engine::Ref<engine::Text> goals_head, points_head, matches, none;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowLines(const CupOffer& cup, int clubs_there);
};

}  // namespace game
