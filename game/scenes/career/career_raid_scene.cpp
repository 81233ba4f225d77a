#include "game/scenes/career/career_raid_scene.h"

#include <algorithm>

#include "engine/ui/text.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/record_list.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/web_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/net/legacy/requests/career.h"
#include "game/render/avatar/kits.h"
#include "game/render/avatar/portrait.h"
#include "game/scenes/career/career_mode_scene.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/widgets/remaining_time.h"

namespace game {

using engine::Step;
using ButtonType = BaseDialog::ButtonType;
using GameCommon = GameCommonManager;
using Network::StatusCode;

COMPONENT(CareerRaidScene, engine::Component, eRightTitle, eRaidLevelText, eCostText, eMissionText, eMissionItem,
          eRaidPlayerIcon, eRaidModel, e_RemainTime, next_prize, ePrizeIcon, OnButtonClickGetReady, OnButtonClickStarters,
          OnButtonClickGiveUp, OnButtonClickRaidStatus)

static CareerDataManager& Career() { return CareerDataManager::Instance(); }

// ---- who is in town

void CareerRaidScene::OnEnable() {
  Sound::Play(Sound::BGM::ID_007, true);
  MenuCommon::Instance().SetOnButtonClickReturnCallback([] { MenuCommon::Instance().DefaultOnButtonClickReturn(); });
  for (auto& prize : ePrizeIcon) prize->SetEnable(false);
  work_ = Meet();
}
// Not by way of career's state, which would send it home.
Step<> CareerRaidScene::Meet() {
  auto status = std::make_shared<MessageGetCareerStats>();
  const bool is_known = co_await Network::Ask(status);
  auto club = CareerRaidsDataManager::Get(is_known && status->mChallengeRaid ? status->mChallengeRaid->career_raid_id : 0);
  if (!club) co_return co_await Leave(Say("MSG_RAID_D_RETURN"));
  Career().mCareerStatusResponse.mChallengeRaid = status->mChallengeRaid;
  Show(*club, *status->mChallengeRaid);
}
Step<> CareerRaidScene::Leave(std::string why) {
  co_await Answer({.text = why});
  Career().mCareerStatusResponse.mChallengeRaid.reset();
  MenuCommon::Instance().UpdateSceneName("MSG_HEADER_SCENE_CAREER");
  CareerModeScene::Instance()->OpenAreas();   // which sends home whoever is still in town
}

// ---- what is shown

void CareerRaidScene::ShowStar(const CareerRaidsData& club) {
  auto star = PcFootballerDataManager::Get(club.pc_footballer_id);
  if (!star) return eRaidModel->Clear();
  const bool is_keeper = star->position_id == FootballerPositionType::GK;
  auto& worn = is_keeper ? club.keeper_uniform : club.field_uniform;
  const Kit kit = worn ? Kit::OfOpponent(worn->ToItemSet(), is_keeper) : Kit::OfClub(is_keeper);
  PlayerAvatar::AvatarInfomation looks;
  looks.SetInfomation({star->GetPersonAvatarInfomation(), kit.uniform, is_keeper ? 1 : 9, star->id}, kit.image);
  eRaidModel->Show(looks);
}

namespace {
struct WinCount : AwardItem {
  int win_count = 0;
  FIELDS_AFTER(AwardItem, win_count)
};
struct LevelCount : AwardItem {
  int level_count = 0;
  FIELDS_AFTER(AwardItem, level_count)
};
// The nearest one above what has been reached; none: there is none.
template <class Count> std::optional<Count> Nearest(const std::vector<Count>& counts, int Count::*count, int reached) {
  std::optional<Count> nearest;
  for (auto& each : counts)
    if (each.*count > reached && (!nearest || each.*count < (*nearest).*count)) nearest = each;
  return nearest;
}
}  // namespace

auto CareerRaidScene::FindNextPrize(const CareerRaidsData& club, const UserCareerRaidResult& record) -> std::optional<NextPrize> {
  if (!club.win_count_award_items.empty()) {
    const auto next = Nearest(ReadRecords<WinCount>(club.win_count_award_items), &WinCount::win_count, record.win);
    if (!next) return {};
    return NextPrize{Say("MSG_MATCH_BEFORE_T_AWARD", next->win_count - record.win), *next};
  }
  const auto next = Nearest(ReadRecords<LevelCount>(club.level_count_award_items), &LevelCount::level_count, record.raid_level - 1);
  if (!next) return {};
  return NextPrize{Say("MSG_MATCH_BEFORE_T_AWARD_NUM_01", next->level_count), *next};
}

void CareerRaidScene::Show(const CareerRaidsData& club, const UserCareerRaidResult& record) {
  ShowStar(club);
  GameCommon::SetEmblemItemImage(eRaidPlayerIcon.Get(), club.emblem_item_id);
  eRightTitle->SetText(Say("MSG_MATCH_BEFORE_T_EXPLAIN_03_NAME", club.club_name));
  eRaidLevelText->SetText(Say("MSG_MATCH_BEFORE_T_EXPLAIN_03", record.raid_level));
  eCostText->SetText(Say("MSG_MATCH_BEFORE_B_MATCH_POINT", record.match_point_cost));
  e_RemainTime->SetType(RemainingTime::RemainingType::DETAIL_MINUTE, RemainingTime::WarningType::MINUTE_1);
  e_RemainTime->SetTime(GameTime::TimeZoneType::UTC, record.raid_stay_time, true);

  const auto next = FindNextPrize(club, record);
  const AwardItem prize = next ? GameCommon::GetSubsutituteAwardItem(next->award) : AwardItem();
  eMissionText->SetText(next ? next->condition : Say("MSG_MATCH_BEFORE_T_AWARD_COMPLETE"));
  eMissionItem->SetText(next ? AwardIcon::NameOf(prize) + " " + AwardIcon::CountOf(prize) : Say("MSG_COMMON_T_HYPHEN"));
  next ? next_prize->SetParam(prize) : next_prize->SetEnable(false);

  const auto finds = ReadRecords<CareerRecords::DropAwardItems>(club.drop_award_items);
  for (size_t i = 0; i < std::min(finds.size(), ePrizeIcon.size()); ++i) {
    ePrizeIcon[i]->SetParam(GameCommon::GetSubsutituteAwardItem(finds[i]));
    ePrizeIcon[i]->SetTaken(Career().IsRaidDropItem(static_cast<int>(i)));
  }
}

// ---- buttons

// From the line-up he comes back here, and it is made for this pitch.
static void PlayOnTheirRoad() {
  const auto area = Career().GetSelectArea();
  TeamManager::GetInstance().mCareerFieldEffectGroup = area ? area->field_effect_group : 0;
  GameStateManager::mGameMode = GameStateManager::GameMode::Career;
}
void CareerRaidScene::OnButtonClickStarters() {
  if (work_.running()) return;
  Sound::PlayDecideSE();
  PlayOnTheirRoad();
  SceneChanger::Instance().SceneChange(SceneName::FORMATION, true);
}
void CareerRaidScene::OnButtonClickGetReady() {
  Sound::PlayDecideSE();
  if (!work_.running()) Do(GetReady());
}
void CareerRaidScene::OnButtonClickGiveUp() {
  Sound::PlayDecideSE();
  if (!work_.running()) Do(GiveUp());
}
void CareerRaidScene::OnButtonClickRaidStatus() {
  Sound::PlayDecideSE();
  auto type = GameConstantDataManager::GetConstantData("URL_WEBVIEW_TYPE_RAID_AWARD");
  auto& club = GameStateManager::mUserData.mValue();
  WebViewUrlDataManager::LoadIfEmpty();
  auto url = type ? WebViewUrlDataManager::GetUrlFromUrlType(club ? club->division_id : 0, GameStateManager::mUserRegionGroup,
                                                             type->intValue, true) : nullptr;
  if (url)
    DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::Close, Say("MSG_WEBCOMMON_T_TITLE_AWARDINFO"), "",
                                                Utility::StringFormat(url->GetURL(), Career().GetLeagueRaidId()), false);
}

// A club stays for some hours, and tours for some weeks: either may end first.
auto CareerRaidScene::LookAtClock() -> TimeLeft {
  auto& raid = Career().mCareerStatusResponse.mChallengeRaid;
  const auto end = raid ? ParseDateTime(raid->raid_stay_time) : std::nullopt;
  TimeLeft left{.of_stay = end ? *end - GameStateManager::GetCurrentTime() : 0};
  if (!Career().GetRaidLimitTime(left.of_tour)) left.of_tour = 0;
  return left;
}
// Where there is too little left of anything, one word says so, and the player stays.
Step<> CareerRaidScene::GetReady() {
  static constexpr double kNeeded = 600;   // seconds for a match
  const TimeLeft left = LookAtClock();
  if (left.of_stay <= 0 || left.of_tour <= 0) co_return co_await Leave(Say("MSG_MATCH_BEFORE_D_JUSTBEFORE_04"));
  auto& raid = Career().mCareerStatusResponse.mChallengeRaid;
  auto& club = GameStateManager::mUserData.mValue();
  if (!club || club->match_point < raid->match_point_cost) co_return (void)co_await Answer({.text = Say("MSG_RAID_D_TOO_FEW_POINTS")});
  const char* hurry = left.of_tour < kNeeded ? "MSG_MATCH_BEFORE_D_JUSTBEFORE_01" : "MSG_MATCH_BEFORE_D_JUSTBEFORE_02";
  const Question question{.text = Say(hurry), .buttons = ButtonType::YesNo};
  if (std::min(left.of_stay, left.of_tour) < kNeeded && co_await Answer(question) != BaseDialog::Result::Yes) co_return;

  auto reply = std::make_shared<MessageGetCareerRaidMatchOpponent>(Career().GetLeagueRaidId());
  const bool is_there = co_await Network::Ask(reply, {StatusCode::CAREER_RAID_EXPIRED, StatusCode::CAREER_RAID_STAY_TIME_OVER});
  const bool has_left = reply->mStatusCode == StatusCode::CAREER_RAID_EXPIRED || reply->mStatusCode == StatusCode::CAREER_RAID_STAY_TIME_OVER;
  if (has_left) co_return co_await Leave(Say("MSG_RAID_D_RETURN"));
  if (!is_there) co_return;
  Career().SetRaidOpponent(*reply);
  PlayOnTheirRoad();
  GameStateManager::mIsCareerMatchType = GameStateManager::CareerMatchType::Raid;
  SceneChanger::Instance().SceneChange(SceneName::MATCH, true);
}
Step<> CareerRaidScene::GiveUp() {
  const Question question{.text = Say("MSG_RAID_D_RETIRE", eRightTitle->text), .buttons = ButtonType::YesNoClose};
  if (co_await AnswerForGood(question) != BaseDialog::Result::Yes) co_return;
  if (co_await Network::Ask(std::make_shared<MessageRetireRaid>(Career().GetLeagueRaidId())))
    co_await Leave(Say("MSG_MATCH_BEFORE_D_RETIRE_02"));
}

}  // namespace game
