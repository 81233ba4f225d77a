#pragma once
// What the club's assistant says to a place in a cup, in her own voice. None: nothing.
//
//   if (auto words = PraiseFor(cup, 2, 1)) bubble->SetText(*words);
#include <optional>
#include <string>

#include "game/data/manager_base.h"
#include "game/scenes/cup/cup_offer.h"

namespace game {

std::optional<std::string> PraiseFor(const CupOffer& cup, int phase_number, int ranking);

struct CupPraiseTextsData : DataBasis {
  int id = 0, world_cup_type = 0, phase_number = 0, rank_min = 0, rank_max = 0;
  std::string text_key;
  FIELDS(id, world_cup_type, phase_number, rank_min, rank_max, text_key)
};
class CupPraiseTextsDataManager : public ManagerBase<CupPraiseTextsDataManager, CupPraiseTextsData> {
 public:
  static constexpr int UPPER_VALUE = -2, LOWER_VALUE = -1;   // as bounds: the last place that rises, the first that falls
  CupPraiseTextsDataManager();
  static std::optional<std::string> GetPraiseText(int step, int phase_number, int rank, int upper_line, int lower_line);
};

struct BeginnerCupPraiseTextsData : DataBasis {
  int id = 0, phase_number = 0, rank_min = 0, rank_max = 0;
  std::string text_key;
  FIELDS(id, phase_number, rank_min, rank_max, text_key)
};
class BeginnerCupPraiseTextsDataManager
    : public ManagerBase<BeginnerCupPraiseTextsDataManager, BeginnerCupPraiseTextsData> {
 public:
  static constexpr int UPPER_VALUE = -2;
  BeginnerCupPraiseTextsDataManager();
  static std::optional<std::string> GetPraiseText(int phase_number, int rank, int upper_line);
};

struct ChallengeCupPraiseTextsData : DataBasis {
  int id = 0, rank_min = 0, rank_max = 0;
  std::string text_key;
  FIELDS(id, rank_min, rank_max, text_key)
};
class ChallengeCupPraiseTextsDataManager
    : public ManagerBase<ChallengeCupPraiseTextsDataManager, ChallengeCupPraiseTextsData> {
 public:
  ChallengeCupPraiseTextsDataManager();
  static std::optional<std::string> GetPraiseText(int rank);
};

}  // namespace game
