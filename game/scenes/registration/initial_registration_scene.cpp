#include "game/scenes/registration/initial_registration_scene.h"

#include "game/app/scene_changer.h"
#include "game/data/tables/assistant_tables.h"
#include "game/features.h"
#include "game/net/tutorial_event_data.h"
#include "game/net/user_requesters.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/save/save_data.h"
#include "game/scenes/registration/registration_form.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/closed.h"

namespace game {

using TutorialStep = TutorialData::Define::EventFlag;

COMPONENT(InitialRegistrationScene, SceneBase, e_RegistrationForm)

// Whoever has founded the club already, but was interrupted, goes on with its looks.
engine::Step<> InitialRegistrationScene::Found() {
  Sound::Play(Sound::BGM::ID_004, true);
  Fader::Instance().FadeStart(Fader::Type::FADE_IN, Fader::DEFAULT_FADE_TIME, false);
  co_await engine::NextFrame();
  if (!HasReached(TutorialStep::V260_TUTORIAL_STATUS_SIGN_UP)) {
    co_await Introduce();
    const engine::Ref form = e_RegistrationForm;
    form->object().SetActive(true);
    co_await engine::Until([form] { return form->IsSignedUp(); });
    form->object().SetActive(false);
  }
  co_await ask::customization.start();
  co_await SaveProgress();
  GameStateManager::IsOpeningEnd = true;
  SceneChanger::Instance().SceneChange(SceneName::TITLE, true);
}

engine::Step<> InitialRegistrationScene::Introduce() {
  auto& user = GameStateManager::mUserData.mValue();
  const auto assistant = user ? AssistantDataManager::GetFromItemId(user->assistant_item_id) : nullptr;
  DialogManager::Instance().CallSecretaryDialogClear(
      assistant ? assistant->name : "", GameStateManager::GetAssistantMessage("MSG_USER_REGISTRATION_GUIDE"), {}, true);
  co_await Closed(DialogCallType::Secretary);
}

// Whoever is told that it has failed is led away from here.
engine::Step<> InitialRegistrationScene::SaveProgress() {
  auto& tutorial = SaveDataManager::Data().m_TutorialEventData;
  tutorial.SetEventFlag(TutorialStep::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED);
  const auto saved = co_await TutorialData::SendUserSaveData(tutorial);
  if (!saved) co_await engine::Until([] { return false; });
  GameStateManager::m_startGameData.mUserData = saved->m_UserData;
  ask::tracking.report_founded();
}

}  // namespace game
