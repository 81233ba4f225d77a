#include "game/scenes/pvp/one_day/information.h"

#include <algorithm>
#include <random>

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/net/one_day_requesters.h"
#include "game/platform/sound.h"
#include "game/scenes/pvp/one_day/history.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/web/web_contact_manager.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using engine::Step;

COMPONENT(Pvp1DayHowToUiPresenter, engine::Component, m_description)
COMPONENT(Pvp1DayInformation, engine::Component, m_schedule, m_playText, m_playButton, m_modeSwitcher, OnClickReward,
          OnClickHowTo, OnClickHistory)

static const char* TagOf(BigPvpScheduleData::EStatus status) {
  switch (status) {
    case BigPvpScheduleData::EStatus::InEntry: return "InEntry";
    case BigPvpScheduleData::EStatus::InProgress: return "InProgress";
    default: return "Inactive";
  }
}
Step<> Pvp1DayInformation::SetupAsync(Edition edition, Status status, engine::Ref<engine::GameObject> windows) {
  edition_ = edition;
  windows_ = windows;
  MenuCommon::Instance().UpdateSceneNameDirect(edition->name);
  SetupSchedule(*edition, status);
  m_modeSwitcher->GetSwitcher().OnUpdate(TagOf(edition->GetStatus(GameTime::GetCurrentTime())));
  co_await SetupEntryButtonAsync(edition, status);
}
void Pvp1DayInformation::SetupSchedule(const BigPvpScheduleData& edition, Status status) {
  m_schedule->object().SetActive(status != Status::Interval);
  m_schedule->SetText(Say("MSG_PVP1DAY_SCHEDULE_TEXT", GameCommonManager::GetPeriod(edition.start_at), GameCommonManager::GetPeriod(edition.end_at)));
}

// ---- the way on

engine::Event& Pvp1DayInformation::OnClickPlayButton() { return m_playButton->click; }
void Pvp1DayInformation::ShowButton(const std::string& words, const char* why_not) {
  m_playText->SetText(words);
  m_playButton->Refuse(why_not);
}
void Pvp1DayInformation::AllPlayed() { ShowButton(Say("MSG_PVP1DAY_B_ALL_PLAYED"), "MSG_PVP1DAY_T_WHY_ALL_PLAYED"); }
Step<> Pvp1DayInformation::SetupEntryButtonAsync(Edition edition, Status status) {
  if (status == Status::Interval) co_return ShowButton(Say("MSG_PVP1DAY_B_INTERVAL_TITLE"), "MSG_PVP1DAY_T_WHY_INTERVAL");
  const bool is_on = status == Status::InProgress;
  const std::string deadline = GameCommonManager::GetPeriod(edition->entry_end_at);
  ShowButton(is_on ? Say("MSG_PVP1DAY_B_PLAY_TITLE") : Say("MSG_PVP1DAY_B_ENTRY_TITLE", deadline), "MSG_PVP1DAY_T_WHY_UNKNOWN");
  auto entry = std::make_shared<GetPvp1DayEntryApiRequester>(edition->id);
  if (!co_await Ask(entry, true)) co_return;
  if (is_on) m_playButton->Refuse(entry->mEntryFlag ? "" : "MSG_PVP1DAY_T_WHY_NOT_ENTERED");
  else if (entry->mEntryFlag) ShowButton(Say("MSG_PVP1DAY_B_ENTERED_TITLE"), "MSG_PVP1DAY_T_WHY_ENTERED");
  else m_playButton->Refuse("");
}

// ---- windows

std::vector<Pvp1DayRewardUiPresenter::RewardData> Pvp1DayInformation::BuildRewards(const BigPvpScheduleData& edition) {
  std::vector<Pvp1DayRewardUiPresenter::RewardData> rewards;
  for (auto& [upper, bands] : edition.Awards())
    for (auto& [lower, awards] : bands) {
      rewards.push_back({upper, lower, awards});
      std::ranges::stable_sort(rewards.back().Awards, {}, [](auto& award) { return award->item_id; });
    }
  return rewards;
}
void Pvp1DayInformation::OnClickReward() {
  if (!edition_) return;
  Sound::PlayDecideSE();
  engine::Create<Pvp1DayRewardUiPresenter>("Pvp/OneDay/Rewards", windows_.Get())->Setup(BuildRewards(*edition_));
}

// The page changes now and then: its address has a number, so that no older copy is shown.
static std::string AsNew(const std::string& address) {
  static std::mt19937 random{std::random_device{}()};
  return address + (address.find('?') == address.npos ? "?ver=" : "&ver=") +
         std::to_string(std::uniform_int_distribution(0, 9'999'999)(random));
}
void Pvp1DayInformation::OnClickHowTo() {
  static constexpr int kHowToPlay = 303;   // a kind of page
  Sound::PlayDecideSE();
  const auto page = WebContactManager::GetWebViewDataByUrlType(kHowToPlay);
  if (!page) return (void)engine::Create("Pvp/OneDay/HowTo", windows_.Get());
  DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::Close, page->title, "", AsNew(page->GetURL()), false);
}
void Pvp1DayHowToUiPresenter::OnCreate() { m_description->SetText(Say("MSG_PVP1DAY_HOW_TO")); }

void Pvp1DayInformation::OnClickHistory() {
  if (!edition_ || history_.running()) return;
  Sound::PlayDecideSE();
  history_ = ShowHistory();
}
Step<> Pvp1DayInformation::ShowHistory() {
  auto logs = std::make_shared<GetUserBigPvpLogsApiRequester>(edition_->id);
  if (co_await Ask(logs, true))
    engine::Create<Pvp1DayHistoryUiPresenter>("Pvp/OneDay/History", windows_.Get())->Setup(logs->mUserBigPvpLogs);
}

}  // namespace game
