#pragma once
// What single features keep in the game save. Each describes its own record here; the rest of the feature builds on it.
#include <algorithm>
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/field_list.h"
#include "game/save/player_sort_define.h"

namespace game {

// A league match that has begun, until the player has heard all that came of it: phones close games in the background.
struct UntoldMatch {
  int club = 0;                            // whose it is; 0: there is none
  std::string key, rival;                  // at the server; the other club's name
  int league_id = 0;
  int league_stars = 0, area_stars = 0;    // what the club had before, as bits; and how it stood
  int win = 0, lose = 0, goal_diff = 0;
  FIELDS(club, key, rival, league_id, league_stars, area_stars, win, lose, goal_diff)
};

// How far the game was open to a club when its player last heard of it at home.
struct ToldStage {
  int club = 0, stage = 0;                 // club 0: nobody has been told here
  FIELDS(club, stage)
};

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

  void ResetAll() {                   // but for foot and line-up
    PositionAllSet(false);
    ResetUniqueFilter();
    mRole = Define::SortRole::Up, mType = Define::SortType::Nft, mDefault = true;
  }
  SettingData Copy() {                // what an older game has stored begins anew, here too
    if (m_Version != VERSION) ResetAll(), m_Version = VERSION;
    return *this;
  }
  bool IsPositionFilter() const { return mKeeper || std::ranges::any_of(m_Position, [](int on) { return on > 0; }); }
  bool IsFiltering() const { return !mDefault && (mFootType >= 0 || mFilterType >= 0 || IsPositionFilter()); }
  void PositionAllSet(bool on) { std::fill_n(m_Position.begin(), 18, on), mKeeper = on; }   // as many places as there are
  void ResetUniqueFilter() { mUniqueFilter = Define::UniqueFilter::Nft, mFilterType = -1; }
  int DisplayFilter() const {         // which of the four kinds of choices it is one of; -1: none
    using enum Define::UniqueFilter;
    const auto kind = mUniqueFilter == SpecialSkill || mUniqueFilter == BoostSkill ? Skill
                      : mUniqueFilter == ArenaBoost || mUniqueFilter == Regulation ? Country : mUniqueFilter;
    return static_cast<int>(kind);
  }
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

// Which steps of the tutorial were reached and which guides were shown, a bit each. The server keeps both, too.
//
//   auto& tutorial = SaveDataManager::Data().m_TutorialEventData;
//   tutorial.SetEventFlag(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED);
//
// What these do, and how the server hears of the steps, stands in game/net/tutorial_event_data.h. Unknown names and
// numbers change nothing, and read as false.
namespace TutorialData {
template <class E> concept Flag = std::is_enum_v<E>;

struct EventData {
  static constexpr int BITFIELD_SIZE = 32;

  std::array<uint32_t, 3> m_EventFlag{};
  std::array<uint32_t, 1> m_FirstFlag{};
  FIELDS(m_EventFlag, m_FirstFlag)

  // Steps: by number or member of EventFlag, or by their names in "tutorials".
  static int GetEventFlagOffset(std::string_view label);   // -1 for an unknown one
  bool GetEventFlag(int flag) const;
  void SetEventFlag(int flag);
  void ResetEventFlag(int flag);
  bool GetEventFlag(std::string_view label) const { return GetEventFlag(GetEventFlagOffset(label)); }
  void SetEventFlag(std::string_view label) { SetEventFlag(GetEventFlagOffset(label)); }
  void ResetEventFlag(std::string_view label) { ResetEventFlag(GetEventFlagOffset(label)); }
  bool GetEventFlag(Flag auto flag) const { return GetEventFlag(static_cast<int>(flag)); }
  void SetEventFlag(Flag auto flag) { SetEventFlag(static_cast<int>(flag)); }
  void ResetEventFlag(Flag auto flag) { ResetEventFlag(static_cast<int>(flag)); }
  void EventFlagResetAll() { m_EventFlag.fill(0); }
  void EventFlagSetAll() { m_EventFlag.fill(~0u); }

  // Guides.
  static int GetFirstFlagOffset(std::string_view label);
  bool GetFirstFlag(int flag) const;
  void SetFirstFlag(int flag);         // also saves it, here and at the server
  void SetFirstFlagNoSave(int flag);
  void ResetFirstFlag(int flag);
  bool GetFirstFlag(std::string_view label) const { return GetFirstFlag(GetFirstFlagOffset(label)); }
  void SetFirstFlag(std::string_view label) { SetFirstFlag(GetFirstFlagOffset(label)); }
  void SetFirstFlagNoSave(std::string_view label) { SetFirstFlagNoSave(GetFirstFlagOffset(label)); }
  void ResetFirstFlag(std::string_view label) { ResetFirstFlag(GetFirstFlagOffset(label)); }
  void FirstFlagResetAll() { m_FirstFlag.fill(0); }
  void FirstFlagSetAll() { m_FirstFlag.fill(~0u); }
  void ResetAllData() { EventFlagResetAll(), FirstFlagResetAll(); }

  // The server keeps only the last step that was reached; all steps up to it count as done.
  int GetSendEventId() const;                 // its id in "tutorials", -1 when that lacks it
  void SendFirstFlagData() const;
  void ReceiveUserSaveData(int id);
  void ReceiveFirstFlagData(int64_t value);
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
