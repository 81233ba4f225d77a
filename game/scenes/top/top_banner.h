#pragma once
// One of the pictures that pass by at home: what it says, who stands in front, and for how long yet.
#include "engine/core/step.h"
#include "engine/ui/touch.h"
#include "game/data/tables/banner_tables.h"
#include "game/render/avatar/avatar_infomation.h"
#include "game/ui/widgets/scroll/dynamic_scroll_list.h"

namespace engine { class RawImage; class Text; class Texture; }

namespace game {

class Portrait;

struct TopBannerContentHolder {            // a place in the round; a banner may have several
  int m_ContentIndex = 0;
  MasterRow<TopBannerData> m_Data;
  std::shared_ptr<engine::Texture> m_Background, m_Texture;   // m_Texture: an item or an assistant
  std::optional<PlayerAvatar::AvatarInfomation> m_Footballer;
};

class TopBanner : public engine::Component, public engine::PressHandler {
 public:
  void UpdateView(const TopBannerContentHolder& content);
  int Id() const { return m_data ? m_data->id : 0; }
  int ContentIndex() const { return m_index; }
  void OnClick();                          // tells the manager above, as a finger on it does

  engine::Ref<engine::Text> e_Title, e_Text, e_Time;   // the first line, the others, and what is left of it
  engine::Ref<engine::RawImage> e_BackgroundImage, e_Image, e_AssistantImage;
  engine::Ref<Portrait> e_Footballer;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { CountDown(); }
  void OnDown(engine::Touch&) override;
  void OnUp(engine::Touch&) override;
  void ShowTime();
  engine::Step<> CountDown();
  MasterRow<TopBannerData> m_data;
  int m_index = 0;
};

class TopBannerScrollController : public DynamicScrollItemController {   // hands them to the list that goes round
 public:
  bool GetItemContent(const std::vector<DataObject>& contents) override;
  void OnUpdateItem(int index, engine::GameObject& item) override;
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<DataObject> contents_;
};

}  // namespace game
