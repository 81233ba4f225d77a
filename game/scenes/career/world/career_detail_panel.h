#pragma once
// What an area or a league gives for each of its stars, and what its pitches do to footballers, below its panel in the list.
// That of a league also tells what may turn up there, and how the club stands.
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/object.h"
#include "game/app/career/career_records.h"
#include "game/ui/rewards/mission_awards.h"

namespace game {

// A star, what it takes, and what it brings.
class CareerDetailInfo : public engine::Component {
 public:
  void Show(const std::vector<MissionAwardPanel::MISSION_PARAM>& prizes);   // of one star; none hides the line
  engine::Ref<engine::GameObject> won;
  engine::Ref<engine::Text> eAwardDescText;
  std::vector<engine::Ref<AwardIcon>> eAwardImage;
  std::vector<engine::Ref<engine::Text>> eAwardText;
  void Describe(engine::Fields& fields) override;
};

class CareerDetailPanel : public engine::Component {
 public:
  virtual void SetDetail(const AreaParam& entry, bool is_entered);
  void OnClickDetailButton();               // all prizes by their names, also the one for taking part
  float Height() const;                     // unfolded
  engine::Callback<void()> on_rank;
  std::vector<engine::Ref<CareerDetailInfo>> eDetailInfo;
  engine::Ref<engine::Text> pitch;
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<MissionAwardPanel::MISSION_PARAM> missions_;
};

class CareerDetailLeaguePanel : public CareerDetailPanel {
 public:
  void SetDetail(const AreaParam& entry, bool is_entered) override;
  void OnClickRankButton() { on_rank(); }
  std::vector<engine::Ref<AwardIcon>> ePrizeIcon;
  engine::Ref<engine::GameObject> eRankButton, situation;
  engine::Ref<engine::Text> eSituationText;
  void Describe(engine::Fields& fields) override;

 private:
  void setDetailAward(int league_id);
  void setDetailRank(int league_id, bool is_entered);
};

}  // namespace game
