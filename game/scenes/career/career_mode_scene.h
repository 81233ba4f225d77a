#pragma once
// Away days: one screen for all of career. It shows one of its pages at a time; each begins anew when it is shown, and
// says itself where the header's arrow leads.
#include "game/app/scene_base.h"

namespace game {

class CareerModeScene : public SceneBaseInMenuCommon {
 public:
  static CareerModeScene* Instance() { return m_instance.Get(); }   // none before the first visit
  void OpenAreas() { Open(areas); }
  void OpenSituation() { Open(situation); }
  void OpenRanking() { Open(ranking); }
  void OpenResult();                    // what a match has brought; then the next one, or the final table

  engine::Ref<engine::GameObject> areas, situation, ranking, raid, result;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void EndLoadScene() override;
  void init() override;
  void exit() override;
  void Open(const engine::Ref<engine::GameObject>& page);
  void ClosePages();
  static inline engine::Ref<CareerModeScene> m_instance;
};

}  // namespace game
