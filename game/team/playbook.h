#pragma once
// What the tables say about attacks, found at once: who takes part in a step, and whose skills can show there. Rules has
// one, and keeps the rows that it points to.
#include <span>
#include <unordered_map>
#include <vector>

#include "game/data/tables/finish_pattern_tables.h"
#include "game/data/tables/match_tables.h"

namespace game {

struct RuleTables;

class Playbook {
 public:
  explicit Playbook(const RuleTables& tables);

  // In table order; empty where the tables have nothing.
  std::span<const FinishPatternPlayerSelection* const> GetFinishPatternPlayerSelection(int pattern_id, int attack_step,
                                                                                       int shot_type) const;
  std::span<const SkillEmittersData* const> GetSkillEmittersData(int cutscene_id, int emit_step) const;
  std::span<const int> GetPatternsOfCutScene(int cutscene_id) const;

  // 0 or none for what the tables lack.
  int FinishPatternIDtoCutSceneID(int pattern_id) const;
  const SkillEmitPositionsData* GetSkillEmitPositionsData(int cutscene_id, int emit_step) const;   // the first
  int GetSeqFromID(int skill_logic_id) const;

 private:
  static int Key(int one, int other, int third = 0) { return (one * 64 + other) * 64 + third; }
  std::unordered_map<int, std::vector<const FinishPatternPlayerSelection*>> selections_;
  std::unordered_map<int, std::vector<const SkillEmittersData*>> emitters_;
  std::unordered_map<int, std::vector<int>> patterns_;
  std::unordered_map<int, int> cutscenes_, seqs_;
  std::unordered_map<int, const SkillEmitPositionsData*> positions_;
};

}  // namespace game
