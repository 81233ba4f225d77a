#pragma once
// The table of footballers: who there is to be had, and what becomes of each with levels and limit breaks.
#include <optional>

#include "game/models/common_footballer_data.h"

namespace game {

struct GrowthTables;   // game/models/growth_tables.h

struct PcFootballerData : CommonFootballerData {
  struct AbilityData {
    enum AbilityIndex {
      FINISH, HEADING, CONTROL, ASSIST, VISION, DEFFENSE, TACKLE, KICK_POWER, KICK_ACCURACY, SPEED, TOUGHNESS, STAMINA,
      SAVING, JUMP, POSITIONING, REACTION, COACHING, NUM
    };
    AbilityArray m_abilities{};

    const AbilityArray& Abilities() const { return m_abilities; }
    int Sum() const;
    // The record's abilities before any level; with `keep`, they become this object's own too. None without a record.
    std::optional<AbilityArray> CreateAbilities(const CommonFootballerData* record, bool keep);
    int Finish() const { return m_abilities[FINISH]; }
    int Heading() const { return m_abilities[HEADING]; }
    int Control() const { return m_abilities[CONTROL]; }
    int Assist() const { return m_abilities[ASSIST]; }
    int Vision() const { return m_abilities[VISION]; }
    int Deffense() const { return m_abilities[DEFFENSE]; }
    int Tackle() const { return m_abilities[TACKLE]; }
    int Kick_power() const { return m_abilities[KICK_POWER]; }
    int Kick_accuracy() const { return m_abilities[KICK_ACCURACY]; }
    int Speed() const { return m_abilities[SPEED]; }
    int Toughness() const { return m_abilities[TOUGHNESS]; }
    int Stamina() const { return m_abilities[STAMINA]; }
    int Saving() const { return m_abilities[SAVING]; }
    int Jump() const { return m_abilities[JUMP]; }
    int Positioning() const { return m_abilities[POSITIONING]; }
    int Reaction() const { return m_abilities[REACTION]; }
    int Coaching() const { return m_abilities[COACHING]; }
  };
  static_assert(AbilityData::NUM == kAbilities);

  int id = 0;
  int other_is_dictionary = 0, other_can_sell = 0, other_sell_price = 0, other_sell_medal = 0;
  int other_can_present = 0, other_can_trade = 0, other_can_rename = 0;
  int footballer_card_image_no = 0;
  int nft_type = 0;
  int footballer_core_id = 0;   // the same for all seasons of one footballer
  FIELDS_AFTER(CommonFootballerData, id, other_is_dictionary, other_can_sell, other_sell_price, other_sell_medal,
               other_can_present, other_can_trade, other_can_rename, footballer_card_image_no, nft_type,
               footballer_core_id)

  // The seventeen abilities at a level and after so many limit breaks: what was gained, or with `add_initial` all of
  // it. The same on every device. None without a record, or when the tables lack the level or the limit break.
  static std::optional<AbilityData> CalcLeveledAbilities(const PcFootballerData* record, int level, bool add_initial,
                                                         int limit_break);
  static std::optional<AbilityData> CalcLeveledAbilities(const PcFootballerData* record, int level, bool add_initial,
                                                         int limit_break, const GrowthTables& tables);
};

class PcFootballerDataManager : public ManagerBase<PcFootballerDataManager, PcFootballerData> {
 public:
  PcFootballerDataManager();
  static MasterRow<PcFootballerData> GetPcFootBaller(int id) { return Get(id); }
  static std::vector<MasterRow<PcFootballerData>> GetPcFootBallerListNftType(int nft_type);
  static int GetNameLength(std::string_view name);   // its width: Latin letters and narrow katakana 1, others 2
};

}  // namespace game
