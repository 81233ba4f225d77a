/*
 * Indexes the tables once, in the constructor, so that each question is a single hash lookup. The
 * maps hold pointers to the rows, so the tables must neither move nor go away while a Playbook is
 * in use.
 */
#include "game/team/playbook.h"

#include "game/team/rules.h"

namespace game {

template <class T> static T Look(const std::unordered_map<int, T>& map, int key) {
  auto found = map.find(key);
  return found == map.end() ? T{} : found->second;
}
// The span points into the map's own vector and is valid as long as the Playbook.
template <class T> static std::span<const T> List(const std::unordered_map<int, std::vector<T>>& map, int key) {
  auto found = map.find(key);
  return found == map.end() ? std::span<const T>() : found->second;
}

Playbook::Playbook(const RuleTables& tables) {
  for (auto& logic : tables.skill_logics) seqs_.emplace(logic.id, logic.seq);
  for (auto& pattern : tables.finish_patterns) {
    cutscenes_.emplace(pattern.id, pattern.finish_pattern_cutscene_id);
    patterns_[pattern.finish_pattern_cutscene_id].push_back(pattern.id);
  }
  for (auto& row : tables.finish_pattern_player_selections)
    selections_[Key(row.finish_pattern_id, row.attack_step, row.shot_type)].push_back(&row);

  std::unordered_map<int, std::vector<const SkillEmittersData*>> by_position;
  for (auto& emitter : tables.skill_emitters) by_position[emitter.skill_emit_position_id].push_back(&emitter);
  for (auto& position : tables.skill_emit_positions) {
    // Cutscene 3 at step 2 becomes (3 * 64 + 2) * 64 = 12416. The step must stay below 64:
    // cutscene 1 with step 64 would get the key of cutscene 2 with step 0.
    const int key = Key(position.finish_pattern_cutscene_id, position.skill_emit_step);
    // Where two positions share a key, emplace keeps the first, while the emitters of both are
    // joined below in the order of the positions.
    positions_.emplace(key, &position);
    auto &here = emitters_[key], &more = by_position[position.id];
    here.insert(here.end(), more.begin(), more.end());
  }
}

std::span<const FinishPatternPlayerSelection* const> Playbook::GetFinishPatternPlayerSelection(
    int pattern_id, int attack_step, int shot_type) const {
  return List(selections_, Key(pattern_id, attack_step, shot_type));
}
std::span<const SkillEmittersData* const> Playbook::GetSkillEmittersData(int cutscene_id, int emit_step) const {
  return List(emitters_, Key(cutscene_id, emit_step));
}
std::span<const int> Playbook::GetPatternsOfCutScene(int cutscene_id) const { return List(patterns_, cutscene_id); }
int Playbook::FinishPatternIDtoCutSceneID(int pattern_id) const { return Look(cutscenes_, pattern_id); }
const SkillEmitPositionsData* Playbook::GetSkillEmitPositionsData(int cutscene_id, int emit_step) const {
  return Look(positions_, Key(cutscene_id, emit_step));
}
int Playbook::GetSeqFromID(int skill_logic_id) const { return Look(seqs_, skill_logic_id); }

}  // namespace game
