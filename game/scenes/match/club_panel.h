#pragma once
// One of the two clubs on the screen before a match: who it is, and how it stands.
#include "engine/core/object.h"
#include "game/scenes/match/match_day.h"

namespace engine { class Text; }

namespace game {

class MatchClubPanel : public engine::Component {
 public:
  void Show(const MatchDay::Side& side);
  engine::Ref<engine::GameObject> e_emblem, e_flag, e_guildEmblem, e_nickname, e_standing;   // the last three are hidden when there is none
  engine::Ref<engine::Text> e_name, e_level, e_guild, e_hometown, e_ranking, e_score, e_played;   // no hometown beside a nickname
  bool is_mirrored = false;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowStanding(const MatchDay::Standing& standing);
  void ShowGuildScore(const GuildScore& score);
};

}  // namespace game
