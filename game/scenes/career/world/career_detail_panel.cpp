#include "game/scenes/career/world/career_detail_panel.h"

#include "engine/core/component.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/game_common_manager.h"
#include "game/data/record_list.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/team/deck_limit.h"
#include "game/team/formation.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

COMPONENT(CareerDetailInfo, engine::Component, won, eAwardDescText, eAwardImage, eAwardText)
COMPONENT(CareerDetailPanel, engine::Component, eDetailInfo, pitch, OnClickDetailButton)
COMPONENT(CareerDetailLeaguePanel, CareerDetailPanel, ePrizeIcon, eRankButton, situation, eSituationText, OnClickRankButton)

using Missions = std::vector<MissionAwardPanel::MISSION_PARAM>;

// ---- for stars

static std::string ShortNameOf(const AwardItem& award) {   // beside its picture
  const bool is_formation = award.target_type == static_cast<int>(TARGET_TYPE::FORMATIONS);
  auto formation = is_formation ? FormationDataManager::Get(award.target_value) : nullptr;
  return formation ? formation->name : AwardIcon::CountOf(award);
}
void CareerDetailInfo::Show(const Missions& prizes) {
  object().SetActive(!prizes.empty());
  if (prizes.empty()) return;
  won->SetActive(prizes.front().is_clear);
  eAwardDescText->SetText(MissionAwardPanel::ConditionOf(prizes.front()));
  for (size_t i = 0; i < eAwardImage.size(); ++i) {
    const bool is_one = i < prizes.size();
    eAwardImage[i]->object().SetActive(is_one);
    eAwardText[i]->object().SetActive(is_one);
    if (!is_one) continue;
    const AwardItem award = GameCommonManager::GetSubsutituteAwardItem(prizes[i].award_item);
    eAwardImage[i]->SetParam(award);
    eAwardText[i]->SetText(ShortNameOf(award));
  }
}

static Missions MissionsOf(const AreaParam& entry) {
  auto area = entry.mIsArea ? CareerAreasDataManager::Get(entry.mId) : nullptr;
  auto league = entry.mIsArea ? nullptr : CareerLeaguesDataManager::Get(entry.mId);
  if (area) return MissionAwardPanel::OfArea(*area, entry.mClear);
  return league ? MissionAwardPanel::OfLeague(*league, entry.mClear) : Missions();
}
static MasterRow<CareerAreasData> AreaOf(const AreaParam& entry) {
  auto league = entry.mIsArea ? nullptr : CareerLeaguesDataManager::Get(entry.mId);
  return CareerAreasDataManager::Get(league ? league->career_area_id : entry.mId);
}
void CareerDetailPanel::SetDetail(const AreaParam& entry, bool) {
  missions_ = MissionsOf(entry);
  for (size_t star = 0; star < eDetailInfo.size(); ++star) {
    Missions prizes;
    for (auto& mission : missions_)
      if (static_cast<size_t>(mission.evaluation_type) == star + 1) prizes.push_back(mission);
    eDetailInfo[star]->Show(prizes);
  }
  const auto area = entry.HasFieldEffect() ? AreaOf(entry) : nullptr;
  pitch->object().parent()->SetActive(area != nullptr);
  if (!area) return;
  std::string effects = GetFieldEffectsText(area->field_effect_group);
  effects.pop_back();   // its last line ends, too
  pitch->SetText(effects);
}
void CareerDetailPanel::OnClickDetailButton() {
  Sound::PlayDecideSE();
  MissionAwardDialog::Open(missions_);
}
float CareerDetailPanel::Height() const {
  engine::Screen::Layout();
  return object().RectSize().y;
}

// ---- of a league

void CareerDetailLeaguePanel::SetDetail(const AreaParam& entry, bool is_entered) {
  CareerDetailPanel::SetDetail(entry, is_entered);
  setDetailAward(entry.mId);
  setDetailRank(entry.mId, is_entered);
}
void CareerDetailLeaguePanel::setDetailAward(int league_id) {
  auto league = CareerLeaguesDataManager::Get(league_id);
  auto* known = CareerDataManager::Instance().GetResponseLeagueData(league_id);
  const auto finds = ReadRecords<CareerRecords::DropAwardItems>(league ? league->drop_award_items : "");
  for (size_t i = 0; i < ePrizeIcon.size(); ++i) {
    if (i < finds.size()) ePrizeIcon[i]->SetParam(GameCommonManager::GetSubsutituteAwardItem(finds[i]));
    ePrizeIcon[i]->SetTaken(known && CareerDataManager::IsNoFlag(known->league_drops, i));
    ePrizeIcon[i]->SetEnable(i < finds.size());
  }
}
static std::string SituationOf(const CareerDataManager& career) {
  const int played = career.GetCareerLeagueOfficalGameNum() - 1, matches = career.GetCareerLeagueOfficalGameNumMax();
  const std::string place = career.PlayedGames() ? GameCommonManager::GetRankString(career.GetMyRanking()) + "   " : "";
  return place + Say("MSG_CAREER_T_INFO_MATCH", played, matches) + "   " +
         Say("MSG_CAREER_T_INFO_SCORE", career.GetMyWin(), career.GetMyDraw(), career.GetMyLose()) + "   " +
         Say("MSG_CAREER_T_INFO_GD", GameCommonManager::GetSignedString(career.GetMyGoalDiff()), career.GetMyPoint());
}
void CareerDetailLeaguePanel::setDetailRank(int league_id, bool is_entered) {
  auto& career = CareerDataManager::Instance();
  const bool is_known = is_entered && career.GetLeagueId() == league_id && career.mUserCareerLeagueResult;
  eRankButton->SetActive(is_entered);
  situation->SetActive(is_known);
  if (is_known) eSituationText->SetText(SituationOf(career));
}

}  // namespace game
