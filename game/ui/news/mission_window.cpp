#include "game/ui/news/mission_window.h"

#include <algorithm>

#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/rewards/kept_in_box.h"

namespace game::Mission {

COMPONENT(MissionPanelView, engine::Component, m_descriptionText, m_achievedCountText, m_rewardNumText, m_achievedGaugeLine,
          m_rewardImage, m_completeImage)
COMPONENT(MissionNotice, engine::Component, m_icon, m_notice, OnClickOk)
COMPONENT(MissionWindowUiPresenter, engine::Component, e_row, e_notice, m_noticeRoot, state, OnClickClose)

using Status = GameStateManager::MissionStatus;
using Row = MissionDataManager::Row;

static std::shared_ptr<UserMission> ProgressOf(int mission_id) {   // none: the club hasn't begun it
  const auto& all = GameStateManager::mUserMissions.mValue();
  const auto found = std::ranges::find_if(all, [=](auto& progress) { return progress->mission_id == mission_id; });
  return found == all.end() ? nullptr : *found;
}

std::string HowTheyStand() {
  const auto& all = GameStateManager::mUserMissions.mValue();
  const auto is = [](Status status) { return [=](auto& progress) { return progress->status == static_cast<int>(status); }; };
  if (const auto done = std::ranges::count_if(all, is(Status::Clear))) return Say("MSG_TOP_T_MISSIONS", done);
  const bool is_over = !all.empty() && std::ranges::all_of(all, is(Status::Received));
  return Say(is_over ? "MSG_TOP_T_MISSIONS_OVER" : "MSG_TOP_T_MISSIONS_NONE");
}

// ---- a line

void MissionPanelView::Setup(const MissionData& mission) {
  const auto progress = ProgressOf(mission.id);
  const int achieved = std::min(progress ? progress->clear_count : 0, mission.arg1);
  m_descriptionText->SetText(mission.title);
  m_achievedCountText->SetText(Utility::StringFormat("{0}/{1}", achieved, mission.arg1));
  m_achievedGaugeLine->SetPoint(achieved, mission.arg1, true);
  m_rewardNumText->SetText(Say("MSG_MISSION_REWARD_T_ITEM_NUM", mission.count));
  GameCommonManager::SetItemImage(m_rewardImage.Get(), mission.item_id);
  m_completeImage->SetActive(progress && progress->status > 0);
}

// ---- what has come

void MissionNotice::Setup(const std::string& text, int item_id) {
  m_notice->SetText(text);
  m_icon->SetActive(GameCommonManager::SetItemImage(m_icon.Get(), item_id));
}
void MissionNotice::OnClickOk() {
  Sound::PlayDecideSE();
  object().Destroy();
}

// ---- the window

MissionWindowUiPresenter* MissionWindowUiPresenter::Create() {
  return engine::Create<MissionWindowUiPresenter>("Scene/Mission/MissionWindow");
}
void MissionWindowUiPresenter::Initialize() {
  auto missions = MissionDataManager::AllDataToArray();
  std::ranges::sort(missions, {}, [](const Row& mission) {
    const auto progress = ProgressOf(mission->id);
    return std::pair(progress ? progress->status : 0, mission->id);
  });
  for (auto& mission : missions) {
    engine::GameObject& line = e_row->object().Clone(e_row->object().parent());
    line.SetActive(true);
    line.Get<MissionPanelView>()->Setup(*mission);
  }
  state->SetText(HowTheyStand());
  GameStateManager::mUserMissions.mOnSetup().Subscribe(this, [this](auto&) { state->SetText(HowTheyStand()); });
  BackButtonManager::Instance().AddList(&object(), false);
  claiming_ = ClaimAll(this, std::move(claiming_));
}
void MissionWindowUiPresenter::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickClose(); });
}
void MissionWindowUiPresenter::OnClickClose() {
  Sound::PlayCancelSE();
  BackButtonManager::Instance().DeleteList(&object());
  m_onEndSubject.Emit();
  object().Destroy();
}

// ---- rewards

engine::Ref<MissionNotice> MissionWindowUiPresenter::Tell(const MissionData& mission) {
  engine::GameObject& notice = e_notice->object().Clone(m_noticeRoot.Get());
  notice.SetActive(true);
  const AwardItem reward{static_cast<int>(TARGET_TYPE::ITEM), mission.item_id, mission.count};
  notice.Get<MissionNotice>()->Setup(KeptInBox::After(MissionDataManager::GetClearMessage(&mission), {reward}), mission.item_id);
  return notice.Get<MissionNotice>();
}

engine::Task<> MissionWindowUiPresenter::Claimed() { co_await engine::Ended(claiming_); }
// Once the window has closed, the others wait for the next time.
engine::Task<> MissionWindowUiPresenter::ClaimAll(engine::Ref<MissionWindowUiPresenter> window, engine::Task<> before) {
  co_await engine::Ended(before);   // of a window that was closed: nothing is asked for twice
  auto done = GameStateManager::mUserMissions.mValue();
  std::erase_if(done, [](auto& progress) { return progress->status != static_cast<int>(Status::Clear); });
  std::ranges::sort(done, {}, [](auto& progress) { return progress->mission_id; });
  for (size_t i = 0; i < done.size() && window; ++i) {
    auto claim = std::make_shared<GetUserMissionPresentsApiRequester>(done[i]->id);
    if (!co_await Ask(claim)) co_return;
    const auto mission = MissionDataManager::GetData(done[i]->mission_id);
    if (!window || MissionDataManager::GetClearMessage(mission.get()).empty()) continue;
    const auto notice = window->Tell(*mission);
    co_await engine::Until([notice] { return !notice; });
  }
}

}  // namespace game::Mission
