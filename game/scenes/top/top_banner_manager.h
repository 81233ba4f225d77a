#pragma once
// The pictures that pass by at home: one after the other comes into the middle by itself, or under a finger. A tap leads
// to what they promise.
//
//   banners->Clear();    // whoever comes home sees what is on now
//   banners->Create();
#include "engine/core/step.h"
#include "game/scenes/top/top_banner_pictures.h"

namespace engine { class Image; class ScrollView; }

namespace game {

class CenterOnChild;
class DynamicScrollList;

class TopBannerManager : public engine::Component {
 public:
  void Create();                             // once, until the next Clear; the same ones stay as they are
  void Clear();
  void OnClickBanner(const TopBannerData& banner);
  void OnPointer(bool is_down);              // a finger on a banner keeps them all

  engine::Ref<DynamicScrollList> e_ScrollList;
  engine::Ref<engine::ScrollView> e_ScrollRect;
  engine::Ref<CenterOnChild> e_CenterOnChild;
  engine::Ref<engine::GameObject> e_LightObject;   // one for each banner
  int e_ScrollMinItem = 7;                   // of them, the same ones again, so that there is always a next one
  float e_BaneerAutoChangeTime = 6;          // seconds
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  using Banners = std::vector<TopBannerDataManager::Row>;
  engine::Step<> Run(Banners banners);
  engine::Step<> Make(Banners banners);
  void RepeatContents();
  engine::Step<> Advance();
  void TurnTo(int content);
  void OnCenter(engine::GameObject& child);
  void MakeLights();
  void ShowLight(int banner_id);

  TopBannerPictures pictures_;
  Banners m_bannerDataList;
  std::vector<TopBannerContentHolder> m_contentHolder;
  std::vector<engine::Ref<engine::GameObject>> m_lightImages;
  float m_changeTime = 0;                    // since the last one
  int m_currentContentIndex = 0;
  bool m_isPointerDown = false, m_isCreated = false;
};

}  // namespace game
