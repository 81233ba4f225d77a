#pragma once
// The 38 formations: what each field slot is like, who plays which part, and what is tried how often.
#include <array>

#include "game/data/manager_base.h"

namespace game {

struct FormationData : DataBasis {
  static constexpr int kFieldSlots = 10, kAttacks = 60;
  static constexpr std::string_view FORMATION_BUNDLE_NAME = "formations";
  int id = 0;         // 1 to 38; elsewhere formations are counted from 0
  std::string name;
  int seq = 0;
  std::string image;
  // By field slot: the place on the field, the position_id of one or more "position_bonuses".
  std::array<int, kFieldSlots> position_bonus{};
  // By attack, from 0: how often a side in this formation tries it, and how much more often the other side does.
  std::array<int, kAttacks> offense_priority{}, defense_adjustment{};
  template <class Into> void EachField(Into& each_field) {   // the lists are numbered columns, from 1
    static const auto places = Columns<kFieldSlots>("position_bonus_");
    static const auto tried = Columns<kAttacks>("offense_priority_");
    static const auto answered = Columns<kAttacks>("defense_adjustment_");
    EACH(ONE_FIELD, each_field, id, name, seq, image)
    for (int i = 0; i < kFieldSlots; ++i) each_field(std::string_view(places[i]), position_bonus[i]);
    for (int i = 0; i < kAttacks; ++i) each_field(std::string_view(tried[i]), offense_priority[i]);
    for (int i = 0; i < kAttacks; ++i) each_field(std::string_view(answered[i]), defense_adjustment[i]);
  }
  std::string LoadIcon() const { return "bundles/" + std::string(FORMATION_BUNDLE_NAME) + "/" + image; }   // a sprite

 private:
  template <int count> static std::array<std::string, count> Columns(const std::string& name) {
    std::array<std::string, count> columns;
    for (int i = 0; i < count; ++i) columns[i] = name + std::to_string(i + 1);
    return columns;
  }
};
class FormationDataManager : public ManagerBase<FormationDataManager, FormationData> {
 public:
  FormationDataManager();
};

// What holds for formations whatever the tables say.
struct Formation {
  enum class FormationType {
    _4_4_2F, _4_4_2D, _4_2_2_2, _4_3_1_2, _4_1_3_2, _4_3_3F, _4_2_1_3, _4_1_2_3, _4_4_1_1, _4_2_3_1, _4_3_2_1, _3_4_1_2,
    _3_3_2_2, _3_2_3_2, _3_4_3F, _3_4_3D, _3_2_2_3, _3_3_1_3, _3_4_2_1, _3_2_4_1, _3_2_5_0, _4_2_4_0, _3_3_4_0, _4_1_5_0,
    _5_1_3_1, _5_2_2_1, _5_3_1_1, _5_4_1D, _5_4_1F, _5_1_2_2, _5_2_1_2, _5_3_2F, _4_1_4_1, _3_1_4_2, _3_1_5_1,
    _4_2_2_2Ce, _4_3_2_1Co, _3_3_4, All
  };
  enum PositionBonus {   // places on the field
    CenterBack, LeftSideBack, RightSideBack, DeffensiveHalf, CenterHalf, LeftMidFielder, RightMidFielder, LeftSideHalf,
    RightSideHalf, LeftSideAttacker, RightSideAttacker, OffensiveHalf, ShadowStriker, Forward, LeftWing, RightWing,
    CenterForward, Striker, All
  };
  static bool IsPlace(int place) { return place >= CenterBack && place < All; }
  static bool IsDefender(int place) { return place >= CenterBack && place <= RightSideBack; }
  static int GetPositionBonusID(int place) { return IsPlace(place) ? place + 1 : 0; }   // its row in "position_bonuses"
  // How many stand in the last line. Throws std::out_of_range for what is no formation's index.
  static int GetLastLineNum(int formation_index);
};

// Who plays which part in a formation.
struct TeamTacticsData : DataBasis {
  int id = 0;
  int formation_id = 0;       // counted from 0
  int position_role_id = 0;   // Team::Roles
  int number = 0;             // a field slot
  FIELDS(id, formation_id, position_role_id, number)
};
class TeamTacticsDataManager : public ManagerBase<TeamTacticsDataManager, TeamTacticsData> {
 public:
  TeamTacticsDataManager();
  static std::vector<int> roleActorsNumbers(int formationID, int position_roleID);
};

// Where a formation's field slots stand on the arena's board.
struct ArenaFormationLayoutData : DataBasis {
  struct LayoutInfo {
    int col = 0, row = 0;   // from the left, and from the own goal
  };
  int id = 0, formation_id = 0;
  std::string field_layout_items;   // JSON
  FIELDS(id, formation_id, field_layout_items)
  std::vector<LayoutInfo> field_layout;   // up to the first that isn't whole
  void AfterSetup();
};
class ArenaFormationLayoutDataManager
    : public ManagerBase<ArenaFormationLayoutDataManager, ArenaFormationLayoutData> {
 public:
  ArenaFormationLayoutDataManager();
  static MasterRow<ArenaFormationLayoutData> GetArenaFormationLayoutData(int formation_id);
  static bool IsValidFormationLayout(const ArenaFormationLayoutData* data) {   // it has a place for everybody
    return data && data->field_layout.size() >= FormationData::kFieldSlots;
  }
};

}  // namespace game
