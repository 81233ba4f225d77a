#include "game/ui/menu/club_level.h"

#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"
#include "game/app/alpha_animation.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/club_tables.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/kit/ex_gauge.h"

namespace game {

COMPONENT(SmallWindowClubLv, engine::Component, eTextLvUp, eTextLvUpPoint, eLvGageFront, eTouchArea)
COMPONENT(ClubLevelUp, engine::Component, e_Emblems, e_AnimCtrl, OnClickButton)

// ---- the small window

void SmallWindowClubLv::OpenView() {
  m_timer = CLOSE_TIME_NUM;
  if (object().active_self()) return;
  const auto& club = GameStateManager::mUserData.mValue();
  const auto level = club ? ClubLevelDataManager::Get(club->level) : nullptr;
  const int64_t have = club ? club->level_supporter_cnt : 0, needed = level ? level->supporter_cnt : 0;
  const bool is_top = club && club->level >= ClubLevelDataManager::Instance().LevelMax();
  eTextLvUp->SetText(Say(is_top ? "MSG_LEVELUP_T_TOP" : "MSG_LEVELUP_T_002"));
  eTextLvUpPoint->SetText(is_top ? "" : Say("MSG_LEVELUP_T_002_NUM", std::max<int64_t>(needed - have, 0)));
  object().SetActive(true);
  eLvGageFront->SetPoint(have, needed);
}
void SmallWindowClubLv::CloseView() { object().SetActive(false); }

void SmallWindowClubLv::OnFrame() {
  m_timer -= static_cast<float>(engine::Clock::delta);
  if (m_timer < 0) return CloseView();
  if (!DialogManager::IsTouchBegan()) return;
  const auto* touched = engine::Touches::At(engine::Touches::Now().front().position);
  const engine::GameObject& area = eTouchArea ? *eTouchArea : object();
  if (!touched || !touched->IsBelow(area)) CloseView();
}

// ---- a new level

void ClubLevelUp::OnStart() {
  BackButtonManager::Instance().AddList(&object(), false);
  const auto& club = GameStateManager::mUserData.mValue();
  if (!club) return;
  for (auto& emblem : e_Emblems) GameCommonManager::SetEmblemItemImage(emblem.Get(), club->emblem_item_id.value_or(0));
  Sound::Play(Sound::JINGLE::ID_003);
}
void ClubLevelUp::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickButton(); });
  if (m_state == STATE::IN && e_AnimCtrl->m_IsFinish) m_state = STATE::CLICK_WAIT;
  else if (m_state == STATE::OUT && e_AnimCtrl->m_IsFinish) m_state = STATE::FINISH;
  if (m_state != STATE::FINISH) return;
  object().SetActive(false);
  m_callback(*this);
}
void ClubLevelUp::OnClickButton() {
  auto& animator = *e_AnimCtrl->Get<engine::Animator>();
  if (m_state == STATE::IN) return animator.Advance(animator.length());   // it is there at once
  if (m_state != STATE::CLICK_WAIT) return;
  Sound::StopJingle();
  Sound::PlayDecideSE();
  m_state = STATE::OUT;
  e_AnimCtrl->m_IsFinish = false;
  animator.Play("ClubLevelUpOut");
}

}  // namespace game
