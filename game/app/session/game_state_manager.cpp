#include "game/app/session/game_state_manager.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/scene/templates.h"
#include "game/app/scene_changer.h"
#include "game/app/session/session_features.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/net/account_requesters.h"
#include "game/net/network_manager.h"
#include "game/net/server_error.h"
#include "game/models/stockyard_data_manager.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/loading/loading_circle.h"

namespace game {

COMPONENT(GameStateManager, engine::Component)

GameStateManager& GameStateManager::GetInstance() {
  if (!mInstance) engine::Create(MANAGER_RESOURCE);
  return *mInstance;
}
void GameStateManager::OnCreate() {
  if (mInstance) return object().Destroy();
  mInstance = this;
  CommonObject::Attach(object());
  Clear();
}

// ---- from scene to scene. A change is refused while another one runs, and then asked for again; the last wish counts.

template <class... A> void GameStateManager::Leave(engine::Task<> (GameStateManager::*way)(A...), A... to) {
  GameStateManager& manager = GetInstance();
  manager.leaving_.Stop();
  manager.leaving_ = (manager.*way)(to...);
}
static auto OnceFree() {
  return engine::Until([] { return !SceneChanger::Instance().IsSceneChanging(); });
}
engine::Task<> GameStateManager::Enter(SceneName scene) {
  while (!SceneChanger::Instance().SceneChange(scene, true)) co_await engine::NextFrame();
}
engine::Task<> GameStateManager::BeginTitle(TitleState state, bool is_maintenance) {
  auto& changer = SceneChanger::Instance();
  changer.Divert(SceneName::RETURN_TO_TITLE);   // the next screen would open without a club, or wait for one
  co_await OnceFree();   // until then, the title may be just on its way out
  const SceneName now = changer.GetNowScene();
  const bool is_there = now == SceneName::TITLE || now == SceneName::RETURN_TO_TITLE;
  if (!is_there) changer.SceneChange(SceneName::RETURN_TO_TITLE, true);
  if (mTitleScene) {
    SessionFeatures::reset_title(state, m_IsCashDelete);
  } else {
    mIsMaintenance = is_maintenance;
    mIsBackToTitle = state == TitleState::TITLE;
    mIsChangeRegion = !mIsBackToTitle;
  }
}

// ---- the start

static bool HasReached(const char* step) {
  return GameStateManager::TutorialStatus() >= TutorialsDataManager::GetIdFromName(step);
}
int GameStateManager::TutorialStatus() {
  auto& user = mUserData.mValue();
  return user ? user->v260_tutorial_status : 0;
}

static void TakeTutorial(const UserData& user) {
  TutorialsDataManager::LoadIfEmpty();
  TutorialData::EventData& seen = SaveDataManager::Data().m_TutorialEventData;
  seen.ReceiveUserSaveData(user.v260_tutorial_status);
  seen.ReceiveFirstFlagData(user.game_status);
  if (HasReached("V260_TUTORIAL_STATUS_COMPLETE")) TutorialsDataManager::Instance().Reset();
}

// What this device keeps of a club. True when it was something else.
static bool KeepPlace(const UserData& user) {
  SaveData& save = SaveDataManager::Data();
  const int nationality = user.nationality_id.value_or(0);
  const bool is_same = save.m_languageID == user.language_id && save.m_HometownId == user.hometown_id &&
                       (!user.nationality_id || save.nationality_id == nationality) &&
                       save.region_id == user.region_id && save.division_id == user.division_id;
  if (is_same) return false;
  save.SetLanguage(user.language_id);
  save.nationality_id = nationality;
  save.m_HometownId = user.hometown_id;
  save.region_id = user.region_id;
  save.division_id = user.division_id;
  return true;
}

void GameStateManager::HearOfNewData() {
  mUserData.ResetOnSetup();
  mUserData.mOnSetup().Subscribe(this, [](const std::shared_ptr<UserData>& user) {
    if (user) SetUserId(user->user_id);
  });
  mOwnedFootballerData.ResetOnSetup();
  mOwnedFootballerData.mOnSetup().Subscribe(this, [](const OwnedFootballers& footballers) {
    if (!footballers.empty()) UpdateTeamData();
  });
}

// What the screens of the last game have left for each other.
void GameStateManager::ForgetErrands() {
  mGameMode = GameMode::None;
  mIsStartGame = mIsReMatch = mFormationEditIs2ndHalf = mIsFirstEntry = mIsDeckSignUp = mIsClubInformation = false;
  mUserAbroads.clear();
  mCurrentCupData = {};
  mCurrentPvpTournamentData = {};
  SelectedTrainingId = mDailyTrainingGameId = mDailyTrainingTotalPoint = mDailyTrainingMaxPoint = 0;
  mDailyTrainingTransactionKey.clear();
  mDailyTrainingClearFlag = {};
  mOthersButtonIndex = mGachaJumpScheduleId = mGachaScrollScheduleId = mShopItemId = 0;
  mShopDrawType = 1;
  mUnreceivedLoginBonus = false;
  StockyardDataManager::Release();
}

void GameStateManager::StartGame(const StartGameInfo& startData) {
  if (!startData.mUserData) return;
  GameStateManager& manager = GetInstance();
  if (m_execute && !SessionFeatures::is_opening_end()) return;
  ForgetErrands();
  mUserBadge = startData.mUserBadges;
  mAdStatuses = startData.mAdStatuses;
  SetEntryCupData(startData.mEntryCups);

  manager.HearOfNewData();
  for (auto& [key, footballer] : startData.mOwnedFootballers) footballer->AfterSetup();
  mUserData.InitialData(ToShare(*startData.mUserData));
  mTeamData.InitialData(ToShare(startData.mTeamDataList));
  mOwnedFootballerData.UpdateData(startData.mOwnedFootballers);
  mFomationData.UpdateData(startData.mFormations);

  const UserData& user = *startData.mUserData;
  SetRegionGroup(user.region_id);
  const bool is_signed_up = HasReached("V260_TUTORIAL_STATUS_SIGN_UP");
  TakeTutorial(user);
  SaveData& save = SaveDataManager::Data();
  bool is_new = !std::exchange(save.m_MakeUserData, true);
  if (is_signed_up && KeepPlace(user)) is_new = true;
  if (startData.mLoginBonusAll && startData.mLoginBonusAll->mTodayFirstPlay) {
    save.m_LoginCupNotice = false;
    is_new = true;
  }
  if (is_new) SaveDataManager::Save();
  UpdateUserUniform();
  m_CanTouchSecretaryWindow = true;
}

void GameStateManager::StartGame() {
  SessionFeatures::release_bundle();
  if (!HasReached("V260_TUTORIAL_STATUS_SIGN_UP") || !HasReached("V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED")) {
    Sound::Play(Sound::BGM::ID_004, true);
    Leave(&GameStateManager::Enter, SceneName::INITIAL_REGISTRATION);
    SessionFeatures::download_for_tutorial();
  } else {
    if (HasReached("V260_TUTORIAL_STATUS_COMPLETE")) Sound::Play(DEFAULT_BGM_PLAY, true);
    Leave(&GameStateManager::Enter, SceneName::TOP);
  }
  m_execute = true;
  played_.Start();
}

void GameStateManager::InitializeUserDataOnSignUp(const SignUpApiRequester& msg) {
  if (msg.m_UserData) mUserData.InitialData(ToShare(*msg.m_UserData));
  mTeamData.InitialData(ToShare(msg.mUserTeams));
  mOwnedFootballerData.UpdateData(msg.mUserFootballers);
  mFomationData.UpdateData(msg.mUserFormations);
}

// ---- the end

void GameStateManager::Clear() {
  m_execute = false;
  GameStateParamManager::ClearFinish();
  mUserData.ResetOnSetup();
  mOwnedFootballerData.ResetOnSetup();
  mUserData.ClearData();
  mTeamData.ClearData();
  mOwnedFootballerData.ClearData();
  mFomationData.ClearData();
  mItemStack.ClearData();
  mUserMissions.ClearData();
  mTutorialUserDataPrev = nullptr;
  mWebsocketJwt.clear();
  ClearGuildUniform();
  mCompulsoryNotice.clear();
}

void GameStateManager::ExitGame(bool force) {
  GetInstance();
  if (!m_execute && !force) return;
  Clear();
  played_.Stop();
  Sound::StopBgm();
  SessionFeatures::close_footballer_windows();
  if (DialogManager::IsExistInstance()) DialogManager::Instance().AllClose();
  NetworkManager::Instance().EndSession();
  SetUserId(0);
}

void GameStateManager::ExitGameEtc() {
  SessionFeatures::destroy_match();
  SessionFeatures::destroy_teams();
  SessionFeatures::destroy_stadium();
}

void GameStateManager::GotoTitle(bool isDelete, bool isMaintenance) {
  DropWaitingError();
  ExitGame(false);
  m_IsCashDelete = isDelete;
  SessionFeatures::forget_career();
  Leave(&GameStateManager::BeginTitle, TitleState::TITLE, isMaintenance);
}
void GameStateManager::ChangeRegion() {
  DropWaitingError();
  ExitGame(false);
  m_IsCashDelete = true;
  Leave(&GameStateManager::BeginTitle, TitleState::CHANGE_LANGUAGE, false);
}

// ---- small things

int GameStateManager::mUserId() { return NetworkManager::Instance().mUserId; }
void GameStateManager::SetUserId(int id) { NetworkManager::Instance().mUserId = id; }
std::string GameStateManager::mUpdateLocation() {
  return m_updateLocation.empty() ? engine::Device::Settings().store_page : m_updateLocation;
}

void GameStateManager::SetLoadingCircleActive(bool flg) { LoadingCircle::Instance().object().SetActive(flg); }
void GameStateManager::SetLoadingCircle(bool is_active, bool is_save_activate) {
  LoadingCircle::SetLoadingCircle(is_active, is_save_activate);
}
void GameStateManager::UpdateLoadingCircleState() { LoadingCircle::UpdateLoadingCircleState(); }
bool GameStateManager::IsActiveLoadingCircle() { return LoadingCircle::IsActiveLoadingCircle(); }
void GameStateManager::SetProgressActive(bool flg) { LoadingCircle::Instance().SetProgressActive(flg); }
void GameStateManager::SetProgress(int percent) { LoadingCircle::Instance().SetProgress(percent); }

void GameStateManager::DeactivateChildren(engine::GameObject& g, bool a) {
  g.SetActive(a);
  for (engine::GameObject* child : g.Children()) DeactivateChildren(*child, a);
}
const std::string& GameStateManager::GetDeviceOS() { return engine::Device::Info().system; }
const std::string& GameStateManager::GetDeviceModel() { return engine::Device::Info().model; }

}  // namespace game
