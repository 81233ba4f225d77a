#pragma once
// One thing to tell after a match or a training: who has risen, that the club has, or what that brings. LevelUpReportList
// collects them.
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/data/award_item.h"
#include "game/models/owned_footballer_info.h"

namespace game {

struct OwnedFootballerData;

struct LevelUpReportData {
  enum class ReportType {
    FootballerLevelUp, ClubLevelUp, AwardItem, TeacherAwardItem, TeacherEnd, AbroadRelease, EntireTrainingRelease,
    TeacherRelease, ShoesRelease, GrowStadium
  };
  struct ListItemParam {   // a footballer, or a thing
    OwnedFootballerInfo mOwnedFootballerInfo;
    std::string mName;
    int mOldLevel = 0, mNewLevel = 0;
    int64_t mOldExperience = 0, mExperience = 0;         // in all
    int mOldLevelExperience = 0, mLevelExperience = 0;   // within the level
    bool mIsSingle = false;                              // he has a panel to himself, which shows how he rises
    int mLimitBreak = 0;
    game::AwardItem mAwardItem;
    static ListItemParam Of(const OwnedFootballerData& before, const OwnedFootballerData& after);
  };
  using ListItemParams = std::vector<ListItemParam>;

  ReportType m_Type{};
  std::string m_Message;                                 // a title, or the assistant's words
  ListItemParams m_ItemParams;
  int m_OldStadiumType = 0, m_NewStadiumType = 0;        // of GrowStadium alone

  static LevelUpReportData CreateFootballerLevelUp(ListItemParams footballers, const std::string& title = "");
  static LevelUpReportData CreateClubLevelUp(int old_level, int new_level);
  static std::optional<LevelUpReportData> CreateClubLevelUpCost(int old_level, int new_level);   // none: no limit has moved
  static LevelUpReportData CreateLevelUpAward(int new_level);
  static LevelUpReportData CreateLevelUpTeacherAward();
  static LevelUpReportData CreateLevelUpAbroadRelease();
  static LevelUpReportData CreateLevelUpTeacherRelease();
  static LevelUpReportData CreateLevelUpGrowStadium(int old_type, int new_type);
};

}  // namespace game
