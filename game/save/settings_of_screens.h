#pragma once
// What single features keep in the game save. Each describes its own record here; the rest of the feature builds on it.
#include <array>
#include <cstdint>

#include "engine/core/fields.h"

namespace game {

// How a list of footballers is filtered and sorted.
namespace PlayerSort {
namespace Define {
enum class SortRole { Up, Down };
enum class SortType {
  Nft, Position, Time, Rare, Lv, PlayerPower, Weight, Finish, Heading, Control, Assist, Vision, Deffensive, Tackle,
  KickPower, KickAccuracy, Speed, Toughness, Stamina, Saving, Jump, Positioning, Reaction, Coaching, Mental
};
constexpr int SortTypeAll = 25;
enum class UniqueFilter { Invalid = -1, Nft, Rare, Skill, Country, SpecialSkill, BoostSkill, ArenaBoost, Regulation };
enum class ELineupFilter { All, StartingPlayer, BenchPlayer, ReservePlayer };
}  // namespace Define

struct SettingData {
  static constexpr int VERSION = 2;
  int m_Version = 0;
  std::array<int, 20> m_Position{};   // above 0: this position on the field is wanted
  bool mKeeper = false;
  int mFootType = -1;                 // none
  Define::UniqueFilter mUniqueFilter = Define::UniqueFilter::Nft;
  int mFilterType = -1;               // which of that filter's choices; none
  Define::ELineupFilter mLineupFilter = Define::ELineupFilter::All;
  Define::SortRole mRole = Define::SortRole::Up;
  Define::SortType mType = Define::SortType::Nft;
  bool mDefault = true;
  FIELDS(m_Version, m_Position, mKeeper, mFootType, mUniqueFilter, mFilterType, mLineupFilter, mRole, mType, mDefault)
};
}  // namespace PlayerSort

// Which steps of the tutorial were reached and which guides were shown, a bit each.
namespace TutorialData {
struct EventData {
  std::array<uint32_t, 3> m_EventFlag{};
  std::array<uint32_t, 1> m_FirstFlag{};
  FIELDS(m_EventFlag, m_FirstFlag)
};
}  // namespace TutorialData

// Whether the player has been asked for a review, and when.
struct ReviewRequestData {
  enum class EReviewRequestPoint { PvPFirstWin, GetHighClassPlayer, LeagueRankUp };
  std::array<bool, 3> m_isDisplayData{};   // by point: the store's form was shown
  int64_t m_lastDisplayedTime = 0;         // seconds since 1970, UTC; 0: never
  FIELDS(m_isDisplayData, m_lastDisplayedTime)
};

}  // namespace game
