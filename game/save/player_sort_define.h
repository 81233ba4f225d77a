#pragma once
// The words in which lists of footballers are sorted and filtered, and the keys of the texts for them.
#include <array>
#include <string_view>
#include <vector>

namespace game::PlayerSort::Define {

enum class Scene { Formation, ClubHouse, UserFootBaller, Sell, IndividualTraining, Rental, Trade, All };
enum class Filter { Position, Foot };
enum class UniqueFilter { Invalid = -1, Nft, Rare, Skill, Country, SpecialSkill, BoostSkill, ArenaBoost, Regulation };
enum class ELineupFilter { All, StartingPlayer, BenchPlayer, ReservePlayer };
enum class SortRole { Up, Down };
enum class SortType {
  Nft, Position, Time, Rare, Lv, PlayerPower, Weight, Finish, Heading, Control, Assist, Vision, Deffensive, Tackle,
  KickPower, KickAccuracy, Speed, Toughness, Stamina, Saving, Jump, Positioning, Reaction, Coaching, Mental
};

// By unique filter, from Nft to Country.
constexpr int UniqueTypeAll = 4;
constexpr std::array<std::string_view, UniqueTypeAll> UniqueTypeLabel{
    "MSG_SORTWINDOW_B_SORT_HEADLINE_04", "MSG_SORTWINDOW_B_SORT_HEADLINE_01", "MSG_SORTWINDOW_B_SORT_HEADLINE_02",
    "MSG_SORTWINDOW_B_SORT_HEADLINE_03"};
constexpr std::array<std::string_view, UniqueTypeAll> UniqueNoTargetLabel{
    "MSG_SORTWINDOW_B_SORT_SKILL_01", "MSG_SORTWINDOW_B_SORT_SKILL_01", "MSG_SORTWINDOW_B_SORT_SKILL_01",
    "MSG_SORTWINDOW_B_SORT_NATIONALITY_01"};
constexpr std::array<std::string_view, UniqueTypeAll> UniqueLabelFormat{
    "", "", "MSG_SORTWINDOW_B_SORT_SKILL_02", "MSG_SORTWINDOW_B_SORT_NATIONALITY_02"};

// By sort type.
constexpr int SortTypeAll = 25;
constexpr std::array<std::string_view, SortTypeAll> SortLabel{
    "MSG_SORTWINDOW_B_SORT_CONTENTS_27", "MSG_SORTWINDOW_B_SORT_CONTENTS_01", "MSG_SORTWINDOW_B_SORT_CONTENTS_02",
    "MSG_SORTWINDOW_B_SORT_CONTENTS_03", "MSG_SORTWINDOW_B_SORT_CONTENTS_04", "MSG_SORTWINDOW_B_SORT_CONTENTS_26",
    "MSG_SORTWINDOW_B_SORT_CONTENTS_28", "MSG_SORTWINDOW_B_SORT_CONTENTS_05", "MSG_SORTWINDOW_B_SORT_CONTENTS_06",
    "MSG_SORTWINDOW_B_SORT_CONTENTS_07", "MSG_SORTWINDOW_B_SORT_CONTENTS_08", "MSG_SORTWINDOW_B_SORT_CONTENTS_09",
    "MSG_SORTWINDOW_B_SORT_CONTENTS_10", "MSG_SORTWINDOW_B_SORT_CONTENTS_11", "MSG_SORTWINDOW_B_SORT_CONTENTS_12",
    "MSG_SORTWINDOW_B_SORT_CONTENTS_13", "MSG_SORTWINDOW_B_SORT_CONTENTS_14", "MSG_SORTWINDOW_B_SORT_CONTENTS_15",
    "MSG_SORTWINDOW_B_SORT_CONTENTS_16", "MSG_SORTWINDOW_B_SORT_CONTENTS_17", "MSG_SORTWINDOW_B_SORT_CONTENTS_18",
    "MSG_SORTWINDOW_B_SORT_CONTENTS_19", "MSG_SORTWINDOW_B_SORT_CONTENTS_20", "MSG_SORTWINDOW_B_SORT_CONTENTS_21",
    "MSG_SORTWINDOW_B_SORT_CONTENTS_22"};

// What a sort compares: the last of these first, then the one before it while two footballers are equal.
inline std::vector<SortType> TypeSet(SortType type) {
  using enum SortType;
  switch (type) {
    case Position: return {Time, Lv, Rare, Position};
    case Time: return {Time};
    case Rare: return {Time, Lv, Position, Rare};
    case Lv: return {Time, Rare, Position, Lv};
    case Weight: return {Time, Lv, Position, Weight};
    default: return {Time, Lv, Rare, Position, type};
  }
}

}  // namespace game::PlayerSort::Define
