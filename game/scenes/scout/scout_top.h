#pragma once
// The scouts who are ready to travel, under three tabs: for goal tokens, for tickets, and those who look for things. The
// first scout of a new club leads, and until he has travelled nobody else can be sent.
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/object.h"

namespace engine { class Group; class Toggle; }

namespace game {

class ScoutBannerView;
class UiButton;
struct GachaSchedulesData;
enum class GachaHistoryType;

class ScoutTopContent : public engine::Component {   // a banner that can be pressed
 public:
  void Show(const GachaSchedulesData& scout, engine::Callback<void(int schedule_id)> on_click);
  void SetLocked(bool locked);
  void OnClickPanel();
  engine::Ref<ScoutBannerView> e_bannerView;
  engine::Ref<engine::Group> e_content;   // fades while it is locked, or not for this club
  engine::Ref<UiButton> e_panelButton;
  void Describe(engine::Fields& fields) override;

 private:
  int schedule_id_ = 0;
  engine::Callback<void(int)> m_OnClick;
};

class ScoutTop : public engine::Component {
 public:
  engine::Callback<void(int schedule_id)> on_choose;
  GachaHistoryType HistoryType() const;   // of the present tab
  void ShowFirstTab();
  void ShowTabOf(const GachaSchedulesData& scout);
  void Rebuild();                         // scouts come and go while one looks
  void Guide();                           // shows who may be sent: anew, once the server has told of the club
  void OnTab(bool on);

  engine::Ref<engine::GameObject> e_contentRoot, finger, way_back;   // what new clubs are led by
  engine::Ref<engine::Toggle> e_gToggle, e_ticketToggle, e_itemGachaToggle;
  engine::Ref<engine::Group> all;         // that can be touched here
  engine::Ref<UiButton> e_historyButton;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void ShowTab(engine::Toggle& wanted);
  bool IsOnTab(const GachaSchedulesData& scout) const;
  std::vector<engine::Ref<ScoutTopContent>> m_scoutTopContents;
};

}  // namespace game
