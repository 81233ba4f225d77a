#include "game/scenes/top/top_banner.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/render/avatar/portrait.h"
#include "game/scenes/top/top_banner_manager.h"
#include "game/ui/widgets/remaining_time.h"

namespace game {

COMPONENT(TopBanner, engine::Component, e_Title, e_Text, e_Time, e_BackgroundImage, e_Image, e_AssistantImage, e_Footballer,
          OnClick)
COMPONENT(TopBannerScrollController, engine::Component)

static void Show(engine::RawImage& image, const std::shared_ptr<engine::Texture>& picture) {
  image.object().SetActive(picture != nullptr);
  image.SetTexture(picture);
}
void TopBanner::UpdateView(const TopBannerContentHolder& content) {
  m_data = content.m_Data;
  m_index = content.m_ContentIndex;
  const size_t end = m_data->text.find('\n');
  e_Title->SetText(m_data->text.substr(0, end));
  e_Text->SetText(end == std::string::npos ? "" : m_data->text.substr(end + 1));
  const bool is_assistant = m_data->display_type == TopBannerData::DisplayType::ASSISTANT;
  Show(*e_BackgroundImage, content.m_Background);
  Show(*e_Image, is_assistant ? nullptr : content.m_Texture);
  Show(*e_AssistantImage, is_assistant ? content.m_Texture : nullptr);
  e_Footballer->object().SetActive(content.m_Footballer.has_value());
  if (content.m_Footballer) e_Footballer->Show(*content.m_Footballer);
  ShowTime();
}

void TopBanner::ShowTime() {
  const bool shown = m_data && m_data->IsDisplayCountdown();
  e_Time->object().SetActive(shown);
  if (!shown) return;
  double left = 0;
  GameTime::IsWithinTheTime(m_data->time_zone_type, m_data->start_at, m_data->end_at, left);
  e_Time->SetText(RemainingTime::GetString(RemainingTime::RemainingType::DETAIL_MINUTE, left,
                                           {Say("MSG_REMAININGTIME_T_MINUTES_LEFT"), Say("MSG_REMAININGTIME_T_TIMES_LEFT"),
                                            Say("MSG_REMAININGTIME_T_DAYS_LEFT")}));
}
engine::Step<> TopBanner::CountDown() {
  for (;;) {
    co_await engine::Seconds(1);
    ShowTime();
  }
}

void TopBanner::OnClick() {
  if (auto* manager = object().GetAbove<TopBannerManager>(); manager && m_data) manager->OnClickBanner(*m_data);
}
void TopBanner::OnDown(engine::Touch&) {
  if (auto* manager = object().GetAbove<TopBannerManager>()) manager->OnPointer(true);
}
void TopBanner::OnUp(engine::Touch&) {
  if (auto* manager = object().GetAbove<TopBannerManager>()) manager->OnPointer(false);
}

// ---- for the list

bool TopBannerScrollController::GetItemContent(const std::vector<DataObject>& contents) {
  if (contents.empty() || !contents[0].As<TopBannerContentHolder>()) return false;
  contents_ = contents;
  return true;
}
void TopBannerScrollController::OnUpdateItem(int index, engine::GameObject& item) {
  if (index < 0 || index >= static_cast<int>(contents_.size())) return;
  if (auto* banner = item.GetBelow<TopBanner>()) banner->UpdateView(*contents_[index].As<TopBannerContentHolder>());
}

}  // namespace game
