#pragma once
// What career's state, its lists and its screens hand to each other.
#include <optional>
#include <string>
#include <vector>

#include "game/models/career.h"

namespace game {

struct AreaParam {   // an entry of the lists that one chooses from
  enum PanelType { CATEGORY, AREA, AREA_EVENT, LEAGUE, DIFFICULTY };
  int mId = 0;                      // of the category, the area, the league, or the difficulty's place among them
  int mMode = 0;                    // the difficulty itself
  std::string mName;
  int mClear = 0;                   // stars as bits: the first is 1. -1: it has none
  std::string mPanelImage;
  int mAssetbundleNo = 0;
  std::string mAwardItems, mEntryAwardItems;   // JSON
  bool mIsArea = false;
  PanelType mPanelType = CATEGORY;
  bool mIsInvalidMatch = false;     // it can't be entered now
  std::string mSpecialAreaDescText;
  bool HasFieldEffect() const;      // something in the weather there
};

struct CareerRecords {
  struct PanelData {                // an area, a league or a difficulty, as far as the club has come with it
    int id = 0, clear = 0, career_mode_id = 0;
    std::string name, text, evaluations, league_drops, panel_image;
    int panel_image_assetbundle_no = 0;
    std::string background_image;
    int background_assetbundle_no = 0;
    std::string awards;
    int entries = 0;                // in its leagues, so far; 0: the club hasn't tried it yet
    bool isAdd = false;             // it has just opened, and its list hasn't shown it yet
  };
  struct CareerStatusResponse {
    std::optional<int> mCurrentNormalAreaId, mCurrentEventAreaId;   // where the club is in a league
    std::vector<PanelData> mOpenNormalAreas, mOpenEventAreas;
    std::optional<UserCareerRaidResult> mChallengeRaid;
  };
  struct AreaStatusResponse {
    std::optional<int> current_league_id, CurrentLeagueCategory;
    std::vector<PanelData> leagues;   // of all areas that were looked at
  };

  // Out of the tables' JSON: record_list.h.
  struct LeagueAwards {
    int league_evaluation_type = 0, condition_type = 0, condition_value = 0;
    std::vector<AwardItem> league_award_items;
    bool is_clear = false;
    std::string condition_string;
    FIELDS(league_evaluation_type, condition_type, condition_value, league_award_items, engine::NotInJson(is_clear),
           engine::NotInJson(condition_string))
  };
  struct AreaAward {
    int area_evaluation_type = 0;
    std::vector<AwardItem> area_award_items;
    bool is_clear = false;
    std::string condition_string;
    FIELDS(area_evaluation_type, area_award_items, engine::NotInJson(is_clear), engine::NotInJson(condition_string))
  };
  struct DropAwardItems : AwardItem {
    int id = 0, weight = 0;
    FIELDS_AFTER(AwardItem, id, weight)
  };
};

}  // namespace game
