#include "game/ui/news/campaign_telop_scroll.h"

#include <algorithm>

#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/session/game_state_manager.h"
#include "game/ui/widgets/remaining_time.h"

namespace game {

COMPONENT(CampaignTelopScroll, engine::Component, e_TelopText, e_BgRect, TELOP_MARGIN_OFFSET_END, TELOP_WAIT_TIME,
          TELOP_MOVE_WIDTH, TELOP_SLIDE_IN_TIME)

using engine::Step;

// ---- what passes

void CampaignTelopScroll::AddType(const std::optional<std::vector<int>>& types) {
  const auto& club = GameStateManager::mUserData.mValue();
  for (auto& row : CampaignSchedulesDataManager::AllDataToArray()) {
    const bool is_meant = !types || std::ranges::find(*types, row->campaign_type) != types->end();
    if (is_meant && (row->division_id == 0 || (club && row->division_id == club->division_id)) &&
        GameTime::IsWithinTheTime(row->time_zone_type, row->start_at, row->end_at))
      AddString(row->text);
  }
}
void CampaignTelopScroll::AddType(const std::vector<std::string>& names) {
  std::vector<int> types;
  for (auto& name : names) types.push_back(GameConstantDataManager::Get(name)->intValue);
  AddType(types);
}
void CampaignTelopScroll::AllClear() {
  StopSteps();
  mCampaignData.clear();
  e_TelopText->SetText("");
}
bool CampaignTelopScroll::IsTimeEnd(int index) const {
  if (index < 0 || index >= Count() || !mCampaignData[index].mIsTime) return false;
  return mCampaignData[index].mEndTime < GameTime::GetCurrentTime();
}

// ---- how it passes

void CampaignTelopScroll::PutAt(float x) {
  e_TelopText->object().SetPosition({x, e_TelopText->object().placement().position.y, 0});
}
void CampaignTelopScroll::startTelop(int index) {
  if (index < 0 || index >= Count()) return;
  m_index = index;
  StopSteps();
  if (!active()) return;   // it begins when it is seen
  PassOneByOne();
  RefreshTime();
}
Step<> CampaignTelopScroll::PassOneByOne() {
  for (;; m_index = (m_index + 1) % Count()) co_await Pass();
}
Step<> CampaignTelopScroll::Pass() {
  const float width = e_BgRect->RectSize().x;
  ShowText();
  PutAt(width);
  co_await engine::TweenValue(*e_BgRect, width, 0.f, [self = engine::Ref(this)](float x) { if (self) self->PutAt(x); },
                              {.seconds = TELOP_SLIDE_IN_TIME, .ease = engine::Ease::OutCubic});
  co_await engine::Seconds(TELOP_WAIT_TIME);
  for (float x = 0; x >= -(e_TelopText->PreferredWidth() + TELOP_MARGIN_OFFSET_END); PutAt(x)) {
    co_await engine::NextFrame();
    x -= TELOP_MOVE_WIDTH * engine::Clock::delta;
  }
}

void CampaignTelopScroll::ShowText() {
  const CampaignData& shown = mCampaignData[m_index];
  std::string text = Say("MSG_TEAMTRAINING_T_CAMPAIGN", shown.mText);
  if (shown.mIsTime) {
    const double left = std::max(0.0, shown.mEndTime - GameTime::GetCurrentTime());
    text += Say("MSG_GAME_B_EVENTTIME", RemainingTime::GetString(RemainingTime::RemainingType::ALWAYS, left));
  }
  e_TelopText->SetText(text);
}
Step<> CampaignTelopScroll::RefreshTime() {
  for (;;) {
    co_await engine::UnscaledSeconds(1);
    if (mCampaignData[m_index].mIsTime) ShowText();
  }
}

}  // namespace game
