#include "game/scenes/top/top_banner_manager.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "game/platform/sound.h"
#include "game/scenes/top/banner_link.h"
#include "game/session/game_state_manager.h"
#include "game/ui/guidance/tutorial_manager.h"
#include "game/ui/widgets/button_panel.h"
#include "game/ui/widgets/scroll/center_on_child.h"

namespace game {

COMPONENT(TopBannerManager, engine::Component, e_ScrollList, e_ScrollRect, e_CenterOnChild, e_LightObject, e_ScrollMinItem,
          e_BaneerAutoChangeTime)

// ---- making them

void TopBannerManager::OnCreate() {
  e_CenterOnChild->on_center = {this, [this](engine::GameObject& child) { OnCenter(child); }};
}
void TopBannerManager::Clear() {
  StopSteps();
  m_isCreated = false;
}
void TopBannerManager::Create() {
  const auto& club = GameStateManager::mUserData.mValue();
  if (m_isCreated || !club) return;
  m_isCreated = true;
  auto banners = TopBannerDataManager::GetShownList(club->level);
  object().SetActive(!banners.empty());
  if (!banners.empty()) Run(std::move(banners));
}
engine::Step<> TopBannerManager::Run(Banners banners) {
  const bool is_whole = std::ranges::all_of(m_contentHolder, [](auto& content) { return content.m_Background != nullptr; });
  if (banners != m_bannerDataList || !is_whole) co_await Make(std::move(banners));
  else TurnTo(m_currentContentIndex);   // the player may have left while they moved
  m_changeTime = 0;
  if (m_contentHolder.size() > 1) co_await Advance();
}
// A picture a frame, so that home doesn't stumble. Meanwhile those of before stay.
engine::Step<> TopBannerManager::Make(Banners banners) {
  pictures_.KeepOnly(banners);
  std::vector<TopBannerContentHolder> made;
  for (auto& banner : banners) {
    made.push_back(pictures_.Of(banner));
    co_await engine::NextFrame();
  }
  e_ScrollList->Clear();   // it shows what m_contentHolder has
  m_bannerDataList = std::move(banners);
  m_contentHolder = std::move(made);
  RepeatContents();
  std::vector<DataObject> contents;
  for (auto& content : m_contentHolder) {
    content.m_ContentIndex = static_cast<int>(contents.size());
    contents.push_back(&content);
  }
  e_ScrollList->Create(contents, 0);
  MakeLights();
  e_CenterOnChild->Stop();
  m_currentContentIndex = 0;
  e_ScrollRect->Enable(contents.size() > 1);
}
void TopBannerManager::RepeatContents() {
  const std::vector<TopBannerContentHolder> once = m_contentHolder;
  while (once.size() > 1 && static_cast<int>(m_contentHolder.size()) < e_ScrollMinItem)
    m_contentHolder.insert(m_contentHolder.end(), once.begin(), once.end());
}

// ---- one after the other

engine::Step<> TopBannerManager::Advance() {
  for (;;) {
    co_await engine::NextFrame();
    m_changeTime = m_isPointerDown ? 0 : m_changeTime + engine::Clock::delta;
    if (m_changeTime <= e_BaneerAutoChangeTime) continue;
    m_changeTime = 0;
    engine::GameObject& content = e_ScrollList->object();
    content.SetPosition(content.placement().position + engine::Vec3(-0.1f, 0, 0));   // so that the next one is there
    co_await engine::NextFrame();
    TurnTo((m_currentContentIndex + 1) % static_cast<int>(m_contentHolder.size()));
  }
}
void TopBannerManager::TurnTo(int next) {
  for (auto& item : e_ScrollList->ScrollItemList()) {
    auto* banner = item && item->active_self() ? item->GetBelow<TopBanner>() : nullptr;
    if (!banner || banner->ContentIndex() != next) continue;
    m_currentContentIndex = next;
    e_CenterOnChild->CenterOn(*item);
    return ShowLight(banner->Id());
  }
}
void TopBannerManager::OnCenter(engine::GameObject& child) {
  const auto* banner = child.GetBelow<TopBanner>();
  if (!banner) return;
  m_isPointerDown = false;
  m_changeTime = 0;
  m_currentContentIndex = banner->ContentIndex();
  ShowLight(banner->Id());
}
void TopBannerManager::OnPointer(bool is_down) {
  m_changeTime = 0;
  m_isPointerDown = is_down || e_CenterOnChild->IsDrag();
}

// ---- lights

void TopBannerManager::MakeLights() {
  for (auto& light : std::exchange(m_lightImages, {})) light->Destroy();
  for (size_t i = 0; i < m_bannerDataList.size(); ++i) {
    engine::GameObject& light = e_LightObject->Clone(e_LightObject->parent());
    light.SetActive(true);
    m_lightImages.push_back(&light);
  }
  ShowLight(m_bannerDataList[0]->id);
}
void TopBannerManager::ShowLight(int banner_id) {
  for (size_t i = 0; i < m_lightImages.size(); ++i)
    m_lightImages[i]->Find("On")->SetActive(m_bannerDataList[i]->id == banner_id);
}

// ---- what they promise

void TopBannerManager::OnClickBanner(const TopBannerData& banner) {
  if (TutorialManager::IsButtonDisable() || banner.link.empty()) return;
  Sound::PlayDecideSE();
  FollowLink(banner);
}

}  // namespace game
