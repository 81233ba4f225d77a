#pragma once
// All missions with how far they are. While it is open, the reward of each one that is done comes by itself, one after the
// other, and is shown until the player has seen it.
//
//   auto* window = Mission::MissionWindowUiPresenter::Create();
//   window->OnEndObservable().Subscribe(this, [this] { ShowMissions(); });
//   window->Initialize();
#include <string>

#include "engine/core/component.h"
#include "engine/core/stream.h"
#include "game/data/tables/mission_tables.h"
#include "game/net/bonus_requesters.h"

namespace engine { class Text; }

namespace game {

class ExGauge;

namespace Mission {

std::string HowTheyStand();   // "3 ready to claim"

class MissionPanelView : public engine::Component {   // a line
 public:
  void Setup(const MissionData& mission);
  engine::Ref<engine::Text> m_descriptionText, m_achievedCountText, m_rewardNumText;
  engine::Ref<ExGauge> m_achievedGaugeLine;
  engine::Ref<engine::GameObject> m_rewardImage, m_completeImage;
  void Describe(engine::Fields& fields) override;
};

class MissionNotice : public engine::Component {   // what one of them has brought, until OK is pressed
 public:
  void Setup(const std::string& text, int item_id);
  void OnClickOk();
  engine::Ref<engine::GameObject> m_icon;
  engine::Ref<engine::Text> m_notice;
  void Describe(engine::Fields& fields) override;
};

class MissionWindowUiPresenter : public engine::Component {
 public:
  static MissionWindowUiPresenter* Create();
  void Initialize();
  engine::Stream<>& OnEndObservable() { return m_onEndSubject; }   // once, when the player closes it
  static engine::Task<> Claimed();                                 // a reward may still be on its way then
  void OnClickClose();

  engine::Ref<MissionPanelView> e_row;      // copied for each mission
  engine::Ref<MissionNotice> e_notice;      // for each reward
  engine::Ref<engine::GameObject> m_noticeRoot;
  engine::Ref<engine::Text> state;          // how they stand, while there is no reward
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  engine::Ref<MissionNotice> Tell(const MissionData& mission);
  static engine::Task<> ClaimAll(engine::Ref<MissionWindowUiPresenter> window, engine::Task<> before);
  static inline engine::Task<> claiming_;
  engine::Stream<> m_onEndSubject;
};

}  // namespace Mission
}  // namespace game
