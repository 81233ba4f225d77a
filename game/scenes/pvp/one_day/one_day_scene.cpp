#include "game/scenes/pvp/one_day/one_day_scene.h"

#include "engine/scene/templates.h"
#include "game/app/half_hour.h"
#include "game/data/game_time.h"
#include "game/platform/sound.h"
#include "game/scenes/pvp/one_day/page.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(Pvp1DayScene, SceneBaseInMenuCommon, m_topPageParent, m_dialogParent, none_yet)

void Pvp1DayScene::OnEnable() { Sound::Play(Sound::BGM::ID_000, true); }
void Pvp1DayScene::init() {
  SceneBaseInMenuCommon::init();
  auto& menu = MenuCommon::Instance();
  menu.ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  menu.SetOnButtonClickReturnCallback([] { MenuCommon::Instance().DefaultOnButtonClickReturn(); });
}
void Pvp1DayScene::afterInit() {
  SceneBaseInMenuCommon::afterInit();
  setup_ = SetupAsync();
}
engine::Step<> Pvp1DayScene::SetupAsync() {
  if (m_topPagePresenter) m_topPagePresenter->object().Destroy();   // of an hour that has passed
  BigPvpScheduleDataManager::LoadIfEmpty();
  const auto edition = BigPvpScheduleDataManager::GetCurrent();
  none_yet->SetActive(!edition);
  if (!edition) co_return MenuCommon::Instance().UpdateSceneName("MSG_HEADER_SCENE_PVP_1DAY");
  const auto status = edition->GetStatus(GameTime::GetCurrentTime());
  const bool is_in_entry = status == BigPvpScheduleData::EStatus::InEntry;
  m_topPagePresenter = engine::Create<Pvp1DayPresenter>(is_in_entry ? "Pvp/OneDay/EntryPage" : "Pvp/OneDay/Page", m_topPageParent.Get());
  co_await engine::Ended(m_topPagePresenter->SetupAsync(edition, status, m_dialogParent));
}

// Entries close, matches begin, and others play theirs.
engine::Step<> Pvp1DayScene::StayCurrent() {
  for (HalfHour seen;; seen = {}) {
    co_await engine::Until([&] { return seen.IsOverFor(object()); });
    co_await engine::Ended(setup_ = SetupAsync());
  }
}

}  // namespace game
