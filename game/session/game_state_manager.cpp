/*
 * Runs the game from login to title. StartGame with data fills the session from the reply, and
 * StartGame without it opens the first screen and marks the game as running, so the two are called
 * in that order. ExitGame empties the session through Clear, and GotoTitle and ChangeRegion go
 * through ExitGame before they begin the title. The state is static and shared by all callers; the
 * single instance serves as the owner of the subscriptions.
 */
#include "game/session/game_state_manager.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/scene/templates.h"
#include "game/data/bundles/asset_bundle_loader.h"
#include "game/data/scene_name.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/features.h"
#include "game/models/cup_info.h"
#include "game/models/stockyard_data_manager.h"
#include "game/platform/singleton.h"
#include "game/save/save_data.h"
#include "game/session/footballer_names.h"
#include "game/session/forget_club.h"
#include "game/session/growth_watch.h"
#include "game/session/match_points.h"
#include "game/session/training_choice.h"
#include "game/session/unlock_content_stage.h"

namespace game {

COMPONENT(GameStateManager, engine::Component)

StartGameInfo GameStateManager::m_startGameData;
std::string GameStateManager::m_updateLocation;

GameStateManager& GameStateManager::GetInstance() {
  // Works because OnCreate sets mInstance while the template is being created.
  if (!mInstance) engine::Create(MANAGER_RESOURCE);
  return *mInstance;
}
void GameStateManager::OnCreate() {
  // A second one leaves before Clear, which would otherwise empty the session of a running game.
  if (mInstance) return object().Destroy();
  mInstance = this;
  CommonObject::Attach(object());
  Clear();
}

// ---- the start

static bool HasReached(const char* step) {
  // Steps are compared by id, so ids have to rise in the order of the tutorial; a later step
  // includes the earlier ones.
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
  if (user.CompletedTutorial()) TutorialsDataManager::Instance().Reset();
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

// Home tells of what has opened since its player last heard of it. True for a club of which this device doesn't know that:
// he is taken to know all that is open now.
static bool TakeStage(const UserData& user) {
  ToldStage& told = SaveDataManager::Data().m_ToldStage;
  // Worked out before ForgetClub, which empties this same entry, and still needed after it.
  const bool is_other = told.club != user.user_id;
  if (is_other && told.club) {   // somebody else has signed in
    ForgetClub();
    // Comes after ForgetClub, since that clears all notifications and would take the new ones
    // along.
    ask::pvp.load_notices();   // with his own reminders
  }
  if (is_other) told = {user.user_id, user.content_status};
  UnlockContentStageManager::mAnnounced = told.stage;
  return is_other;
}

void GameStateManager::HearOfNewData() {
  // Old handlers go first, or each login would add another set and every change would be handled
  // several times.
  mUserData.ResetOnSetup();
  mUserData.mOnSetup().Subscribe(this, [](const std::shared_ptr<UserData>& user) {
    if (!user) return;
    SetUserId(user->user_id);
    MatchPoints::Take(*user);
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
  mEnteredDecks.clear();
  SelectedTrainingId = mDailyTrainingGameId = mDailyTrainingTotalPoint = mDailyTrainingMaxPoint = 0;
  mDailyTrainingTransactionKey.clear();
  mDailyTrainingClearFlag = {};
  TrainingChoice::Forget();
  mOthersButtonIndex = mGachaJumpScheduleId = mGachaScrollScheduleId = mShopItemId = 0;
  mShopDrawType = 1;
  mUnreceivedLoginBonus = false;
  StockyardDataManager::Release();
}

void GameStateManager::TakeOver(const StartGameInfo& startData) {
  mUserBadge = startData.mUserBadges;
  mAdStatuses = startData.mAdStatuses;
  SetEntryCupData(startData.mEntryCups);

  // The handlers have to be in place before the data below arrives. The decks go in before the
  // footballers, whose handler calls UpdateTeamData.
  HearOfNewData();
  for (auto& [key, footballer] : startData.mOwnedFootballers) {
    footballer->AfterSetup();
    // The footballers are reached through pointers, so this also changes those of the caller's
    // startData. Whatever name the reply had is replaced, by an empty one if none was learned.
    footballer->other_user_footballer_name = FootballerNames::Of(key);
  }
  mUserData.InitialData(ToShare(*startData.mUserData));
  mTeamData.InitialData(ToShare(startData.mTeamDataList));
  mOwnedFootballerData.UpdateData(startData.mOwnedFootballers);
  mFomationData.UpdateData(startData.mFormations);
}

void GameStateManager::StartGame(const StartGameInfo& startData) {
  if (!startData.mUserData) return;
  GameStateManager& manager = GetInstance();
  // While a game runs, only a club that was just founded may start over.
  if (m_execute && !IsOpeningEnd) return;
  // Leftovers go first, so that this can't wipe what TakeOver brings.
  ForgetErrands();
  manager.TakeOver(startData);

  const UserData& user = *startData.mUserData;
  SetRegionGroup(user.region_id);
  // Reads the user from the session, so it has to come after TakeOver.
  const bool is_signed_up = HasReached("V260_TUTORIAL_STATUS_SIGN_UP");
  TakeTutorial(user);
  SaveData& save = SaveDataManager::Data();
  // is_new gathers the reasons to save, so the save is written once at most. It starts as true if
  // this device had made no club before.
  bool is_new = !std::exchange(save.m_MakeUserData, true);
  // Until sign-up, KeepPlace isn't called, and the language and places kept on this device stay as
  // they are.
  if (is_signed_up && KeepPlace(user)) is_new = true;
  if (TakeStage(user)) is_new = true;
  GrowthWatch::TakeStock();
  if (startData.mLoginBonusAll && startData.mLoginBonusAll->mTodayFirstPlay) {
    save.m_LoginCupNotice = false;
    is_new = true;
  }
  if (is_new) SaveDataManager::Save();
  UpdateUserUniform();
  m_CanTouchSecretaryWindow = true;
}

void GameStateManager::StartGame() {
  AssetBundleLoader::UnLoadCurrentAssetBundle();
  // Missing either step leads to registration. A club past both but still in the tutorial goes to
  // the top screen without music being started here.
  if (!HasReached("V260_TUTORIAL_STATUS_SIGN_UP") || !HasReached("V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED")) {
    Sound::Play(Sound::BGM::ID_004, true);
    ask::scenes.enter(SceneName::INITIAL_REGISTRATION);
    ask::title.download_the_rest();
  } else {
    if (HasReached("V260_TUTORIAL_STATUS_COMPLETE")) Sound::Play(DEFAULT_BGM_PLAY, true);
    ask::scenes.enter(SceneName::TOP);
  }
  // From here on ExitGame has something to end, and new start data is refused.
  m_execute = true;
  played_.Start();
}

// Unlike TakeOver, this leaves subscriptions, badges and entered cups alone. Without a club in the
// reply, the present one stays.
void GameStateManager::InitializeUserDataOnSignUp(const StartGameInfo& founded) {
  if (founded.mUserData) mUserData.InitialData(ToShare(*founded.mUserData));
  mTeamData.InitialData(ToShare(founded.mTeamDataList));
  mOwnedFootballerData.UpdateData(founded.mOwnedFootballers);
  mFomationData.UpdateData(founded.mFormations);
}

// ---- the end

void GameStateManager::Clear() {
  m_execute = false;
  GameStateParamManager::ClearFinish();
  // The handlers are dropped before the data, so that they don't react to its being emptied.
  mUserData.ResetOnSetup();
  mOwnedFootballerData.ResetOnSetup();
  mUserData.ClearData();
  mTeamData.ClearData();
  mOwnedFootballerData.ClearData();
  mFomationData.ClearData();
  mItemStack.ClearData();
  mKeptInBox.clear();
  mLeftMatches.clear();
  mUserMissions.ClearData();
  mTutorialUserDataPrev = nullptr;
  mWebsocketJwt.clear();
  ClearGuildUniform();
  mCompulsoryNotice.clear();
  FootballerNames::Forget();
}

void GameStateManager::ExitGame(bool force) {
  // If there is no instance yet, this makes one, and its OnCreate already empties the session.
  GetInstance();
  if (!m_execute && !force) return;
  // Also ends m_execute, so a second unforced call does nothing.
  Clear();
  played_.Stop();
  Sound::StopBgm();
  ask::footballers.close_windows();
  ask::dialogs.close_all();
  ask::server.end_session();
  SetUserId(0);
}

void GameStateManager::ExitGameEtc() {
  ask::match.destroy();
  ask::teams.destroy();
  ask::match.destroy_stadium();
}

void GameStateManager::GotoTitle(bool isDelete, bool isMaintenance) {
  // Does nothing if no game runs; the title begins all the same.
  ExitGame(false);
  m_IsCashDelete = isDelete;
  ask::career.forget();
  ask::scenes.begin_title(TitleState::TITLE, isMaintenance);
}
void GameStateManager::ChangeRegion() {
  ExitGame(false);
  m_IsCashDelete = true;
  ask::career.forget();
  ask::scenes.begin_title(TitleState::CHANGE_LANGUAGE, false);
}

// ---- small things

std::string GameStateManager::mUpdateLocation() {
  // The device's own store page serves until another address has been set.
  return m_updateLocation.empty() ? engine::Device::Settings().store_page : m_updateLocation;
}

// Despite the name, true switches everything on, including children that were hidden on their own.
void GameStateManager::DeactivateChildren(engine::GameObject& g, bool a) {
  g.SetActive(a);
  for (engine::GameObject* child : g.Children()) DeactivateChildren(*child, a);
}
const std::string& GameStateManager::GetDeviceOS() { return engine::Device::Info().system; }
const std::string& GameStateManager::GetDeviceModel() { return engine::Device::Info().model; }

}  // namespace game
