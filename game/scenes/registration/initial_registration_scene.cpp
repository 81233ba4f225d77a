#include "game/scenes/registration/initial_registration_scene.h"

#include "game/app/scene_changer.h"
#include "game/app/session/game_state_manager.h"
#include "game/features.h"
#include "game/net/tutorial_event_data.h"
#include "game/data/tables/assistant_tables.h"
#include "game/net/user_requesters.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/scenes/registration/registration_form.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

using TutorialStep = TutorialData::Define::EventFlag;

COMPONENT(InitialRegistrationScene, SceneBase, e_RegistrationForm)

// Whoever has founded the club already, but was interrupted, goes on with its looks.
engine::Step<> InitialRegistrationScene::Begin() {
  Sound::Play(Sound::BGM::ID_004, true);
  Fader::Instance().FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, false);
  if (Fader::Instance().IsFade()) co_await engine::NextFrame();
  const bool is_founded = HasReached(TutorialStep::V260_TUTORIAL_STATUS_SIGN_UP);
  m_state = is_founded ? STATE::START_CUSTOMIZATION : STATE::START_INTRODUCTION;
}

void InitialRegistrationScene::OnFrame() {
  switch (m_state) {
    case STATE::START_INTRODUCTION: return Introduce();
    case STATE::SIGNING:
      e_RegistrationForm->object().SetActive(true);
      if (e_RegistrationForm->IsSignedUp()) m_state = STATE::START_CUSTOMIZATION;
      return;
    case STATE::START_CUSTOMIZATION:
      e_RegistrationForm->object().SetActive(false);
      ask::customization.start();
      m_state = STATE::CUSTOMIZING;
      return;
    case STATE::CUSTOMIZING:
      if (ask::customization.is_done()) SaveProgress();
      return;
    case STATE::FINISHED: return finish();
    case STATE::INITIALIZING:
    case STATE::INTRODUCING:
    case STATE::CUSTOMIZED_WAITING: return;
  }
}

void InitialRegistrationScene::Introduce() {
  m_state = STATE::INTRODUCING;
  auto& user = GameStateManager::mUserData.mValue();
  const auto assistant = user ? AssistantDataManager::GetFromItemId(user->assistant_item_id) : nullptr;
  DialogManager::Instance().CallSecretaryDialogClear(
      assistant ? assistant->name : "", GameStateManager::GetAssistantMessage("MSG_USER_REGISTRATION_GUIDE"),
      [self = engine::Ref(this)](Dialog&, int) {
        if (self) self->m_state = STATE::SIGNING;
      },
      true);
}

void InitialRegistrationScene::SaveProgress() {
  auto& tutorial = SaveDataManager::Data().m_TutorialEventData;
  tutorial.SetEventFlag(TutorialStep::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED);
  const bool is_sent = tutorial.SendUserSaveData([self = engine::Ref(this)](SaveUserApiRequester& saved) {
    if (!self) return;
    self->m_state = STATE::FINISHED;
    GameStateManager::m_startGameData.mUserData = saved.m_UserData;
    ask::tracking.report_founded();
  });
  if (is_sent && m_state == STATE::CUSTOMIZING) m_state = STATE::CUSTOMIZED_WAITING;
}

void InitialRegistrationScene::finish() {
  GameStateManager::IsOpeningEnd = true;
  SceneChanger::Instance().SceneChange(SceneName::TITLE, true);
}

}  // namespace game
