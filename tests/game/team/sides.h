#pragma once
// Sides for tests, from the tables that players have.
//
//   auto side = MakeSide();                        // formation 1, captain in field slot 5, seven on the bench
//   auto striker = Footballer(3, {.level = 12});
#include "game/models/owned_footballer_data.h"
#include "game/team/team.h"
#include "server/rules.h"

namespace testing_team {

using namespace game;

inline RulesPtr RealRules() {
  static const RulesPtr rules = server::ReadRules(server::Tables("content"));
  return rules;
}

struct Having {
  int level = 30, uniform_number = -1, user_id = 7, passive_skill = 0;
  std::array<int, 4> skills{};
};
inline OwnedFootballerData Footballer(int footballer_id, const Having& having = {}) {
  OwnedFootballerData footballer(1000 + footballer_id, having.user_id, OwnedFootballerType::Pc, footballer_id);
  footballer.level = having.level;
  footballer.other_uniform_number = having.uniform_number;
  footballer.passive_skill_id = having.passive_skill;
  std::tie(footballer.skill_id1, footballer.skill_id2, footballer.skill_id3, footballer.setplay_skill_id) =
      std::tuple_cat(having.skills);
  footballer.AfterSetup(RealRules()->Growth());
  return footballer;
}

// In the order of the table.
inline std::vector<int> FootballersOf(FootballerPositionType position, size_t count) {
  std::vector<int> ids;
  for (auto& row : RealRules()->pc_footballers)
    if (row.position_id == position && ids.size() < count) ids.push_back(row.id);
  return ids;
}

template <class T = Player> std::shared_ptr<T> MakePlayer(int footballer_id, const Having& having = {}) {
  return std::static_pointer_cast<T>(Player::Make(RealRules(), Footballer(footballer_id, having)));
}

inline std::unique_ptr<Team> MakeSide(int formation_id = 1) {
  using enum FootballerPositionType;
  auto team = std::make_unique<Team>(RealRules());
  team->mFormationID = formation_id;
  std::vector<int> field = FootballersOf(DF, 4);
  for (auto ids : {FootballersOf(MF, 4), FootballersOf(FW, 2)}) field.insert(field.end(), ids.begin(), ids.end());
  for (int i = 0; i < 10; ++i) team->mFieldPlayers[i] = MakePlayer<FieldPlayer>(field[i]);
  const auto keepers = FootballersOf(GK, 2);
  team->mGoalKeeper = MakePlayer<GoalKeeper>(keepers[0]);
  team->mSubPlayers[0] = MakePlayer(keepers[1]);
  const auto bench = FootballersOf(DF, 10);
  for (int i = 1; i < 7; ++i) team->mSubPlayers[i] = MakePlayer(bench[3 + i]);
  team->SetupRole(6, 1, 10, 11, -1, 5);
  team->SetupAll();
  return team;
}

}  // namespace testing_team
