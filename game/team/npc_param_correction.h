#pragma once
// Makes eleven footballers of the computer exactly as strong as their club shall be: by levels as far as they reach, and
// then ability by ability, preferring what each one's place on the field asks for.
//
//   NpcParamCorrectionData club{.m_footballerID = ..., .m_footballerIDKeeper = ..., .m_clubPower = 5200};
//   SetNpcParamCorrection(rules, club, formation_id, seed);
//   striker.SetNPCParameter(row, club, slot);
#include <array>
#include <vector>

#include "game/team/rules.h"

namespace game {

struct NpcParamCorrectionData {
  std::array<int, FormationData::kFieldSlots> m_footballerID{};   // by field slot
  int m_footballerIDKeeper = 0;
  int m_clubPower = 0;      // the sum of all abilities of the eleven; below 1: they stay as they are
  int m_teamPower = 0;      // before any correction
  int m_skill1Level = 0, m_skill2Level = 0, m_skill3Level = 0, m_setplaySkillLevel = 0;   // 0: as the skills come

  // The result: their levels, and what comes on top of the abilities in the table.
  std::array<int, FormationData::kFieldSlots> m_fieldPlayerLevel{1, 1, 1, 1, 1, 1, 1, 1, 1, 1};
  int m_goalKeeperLevel = 1;
  std::array<std::vector<int>, FormationData::kFieldSlots> m_fieldPlayerParam;
  std::vector<int> m_goalkeeperParam;
  const std::vector<int>& ParamOf(int slot) const {   // beyond the field slots: the keeper
    return slot >= 0 && slot < FormationData::kFieldSlots ? m_fieldPlayerParam[slot] : m_goalkeeperParam;
  }
};

// The same seed corrects in the same way everywhere; below 1, it's left to chance.
constexpr int kLeagueSeed = 1;   // of a league's clubs: each is the same whenever one meets it
void SetNpcParamCorrection(const Rules& rules, NpcParamCorrectionData& data, int formation_id, int seed);

}  // namespace game
