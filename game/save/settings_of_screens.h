#pragma once
// What single features keep in the game save. Each describes its own record here; the rest of the feature builds on it.
#include <algorithm>
#include <array>
#include <cstdint>

#include "engine/core/fields.h"
#include "game/save/models/player_sort_define.h"

namespace game {

// How a list of footballers is filtered and sorted.
namespace PlayerSort {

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

// Changes one of them; without any it does nothing.
class Setting {
 public:
  explicit Setting(SettingData* data = nullptr) : m_data(data) {}
  SettingData*& Data() { return m_data; }
  void SetPostion(int position, int value) { if (m_data) m_data->m_Position.at(position) = value; }
  void ResetPostion() { if (m_data) m_data->m_Position.fill(0); }
  void SetFootType(int value) { if (m_data) m_data->mFootType = value; }
  void SetRole(Define::SortRole role) { if (m_data) m_data->mRole = role; }
  void SetType(Define::SortType type) { if (m_data) m_data->mType = type; }

 private:
  SettingData* m_data;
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

  bool IsDisplayedReview() const { return std::ranges::find(m_isDisplayData, true) != m_isDisplayData.end(); }
  bool IsDisplayedReview(EReviewRequestPoint point) const { return m_isDisplayData[static_cast<int>(point)]; }
  void ChangeDisplayedFlag(EReviewRequestPoint point, bool displayed, int64_t now) {
    if (IsDisplayedReview(point)) return;
    m_isDisplayData[static_cast<int>(point)] = displayed;
    m_lastDisplayedTime = now;
  }
  bool IsLastDisplayedTimeOneDayOld(int64_t now) const {
    constexpr int64_t kDay = 24 * 60 * 60;
    return m_lastDisplayedTime == 0 || now - m_lastDisplayedTime > kDay;
  }
  void Clear() { *this = {}; }
};

}  // namespace game
