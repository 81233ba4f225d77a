#pragma once
// Which tournaments a player wants to see: by what their rules are about, and whom their pitch helps. Any of the things
// chosen is enough.
//
//   if (PvpTournamentFilterMatching(categories, effects).IsMatching(*schedule)) Show(*schedule);
#include "engine/core/callback.h"
#include "engine/core/object.h"
#include "game/models/pvp_tables.h"

namespace game {

class ToggleButton;

class PvpTournamentFilterMatching {
 public:
  enum RegulationCategory : int { CLUB_LEVEL = 1, RARITY = 2, NATIONALITY = 4, FORMATION = 8, NFT = 16, NEED_PLAYERS = 32, TEAM_STRENGTH = 64 };
  enum class FieldEffectCategory { NATIONALITY = 1, FOOTBALLER = 2, RARITY = 4, FORMATION = 8, NFT = 64 };

  // Sets of flags. Without any, every tournament is wanted.
  PvpTournamentFilterMatching(int regulation, int field_effect) : m_regulationCategory(regulation), m_fieldEffectCategory(field_effect) {}
  bool IsMatching(const PvpScheduleData& schedule) const;

 private:
  bool IsRegulationWanted(const PvpScheduleData& schedule) const;
  bool IsFieldEffectWanted(const PvpScheduleData& schedule) const;
  int m_regulationCategory, m_fieldEffectCategory;
};

// The window where he chooses. It always opens with nothing chosen.
class PvpTournamentFilterPresenter : public engine::Component {
 public:
  using CallbackFunc = engine::Callback<void(int regulation, int field_effect)>;
  void Setup(CallbackFunc decided);   // called by OK alone
  void OnClickDecision();
  void OnClickReturn();               // and the back key
  void Close();

  struct RegulationToggle {
    PvpTournamentFilterMatching::RegulationCategory Category{};
    engine::Ref<ToggleButton> toggle;
    FIELDS(Category, toggle)
  };
  struct FieldEffectToggle {
    PvpTournamentFilterMatching::FieldEffectCategory Category{};
    engine::Ref<ToggleButton> toggle;
    FIELDS(Category, toggle)
  };
  std::vector<RegulationToggle> e_regulationToggles;
  std::vector<FieldEffectToggle> e_fieldToggles;
  std::vector<engine::Ref<engine::GameObject>> e_fieldEffectObjects;   // hidden while pitches help nobody
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  CallbackFunc m_callbackFunc;
  int m_regulationCategory = 0, m_fieldEffectCategory = 0;
};

}  // namespace game
