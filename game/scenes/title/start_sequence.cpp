#include "game/scenes/title/start_sequence.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "game/app/alpha_animation.h"
#include "game/data/bundles/async_asset_bundle_download.h"
#include "game/data/constants.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/say.h"
#include "game/data/tables/club_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/features.h"
#include "game/net/account_requesters.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/server_error.h"
#include "game/net/start_requesters.h"
#include "game/platform/local_notifications.h"
#include "game/platform/push_client.h"
#include "game/save/local_login_data.h"
#include "game/save/save_data.h"
#include "game/scenes/title/first_bench.h"
#include "game/scenes/title/nationality_window.h"
#include "game/scenes/title/partner_sign_in.h"
#include "game/scenes/title/title_loading.h"
#include "game/scenes/title/title_scene.h"
#include "game/ui/dialogs/agreement_window.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/loading/loading_circle.h"
#include "game/ui/loading/now_loading_image.h"

namespace game {

using Network::NetworkDefine;
using ButtonType = BaseDialog::ButtonType;
using Stage = AsyncAssetBundleDownload::Stage;

COMPONENT(StartSequence, engine::Component)

void StartSequence::OnCreate() {
  title_ = Get<TitleScene>();
  loading_ = Get<TitleLoading>();
}
void StartSequence::Forget() {
  GameStateManager::m_startGameData = {};
  m_useAgreement = is_noticed_ = false;
  m_startAfterState = StartAfterState::NOTHING;
}
void StartSequence::At(StartAfterState state) {
  m_startAfterState = state;
  engine::LogInfo("start: " + std::string(engine::EnumName(state)));
}

// After a failure: the player is being told, and the way on from there stops every step of the title.
static auto LedAway() { return engine::Until([] { return false; }); }

static GameTotalDataManager& Tables() { return GameTotalDataManager::GetInstance(); }
static int IdOfStep(const char* name) {
  TutorialsDataManager::LoadIfEmpty();
  return TutorialsDataManager::GetIdFromName(name);
}

// ---- the whole way

engine::Step<> StartSequence::afterStartProc(From from) {
  engine::Task<bool> download;
  co_await LeaveTitle();
  if (from == From::Foundation) {
    download = AssetDownloadSoFar();
  } else {
    ChooseDownloadMode();
    if (from == From::Tap) {
      co_await GetURLRedirect();
      co_await GetApplicationStatus();
    }
    co_await LogIn();
    if (!co_await RefreshTables()) co_return BackToTitle();
    At(StartAfterState::SET_UP_USER);
    if (!GameStateManager::m_startGameData.mUserData) co_await CreateDummyUser();
    if (!m_useAgreement) co_await AgreeToTerms();
    download = co_await StartAssetDownload();
  }
  co_await ShowAssetDownload(download);
  co_await EnterGame();
}
engine::Step<> StartSequence::LeaveTitle() {
  At(StartAfterState::ANIM_WAIT);
  const engine::Ref title = title_;
  if (title->IsTapStartButtonEnable()) co_await engine::Until([title] { return title->e_AnimCon->m_IsFinish; });
  title->SetTapStartButtonEnable(false);
  LoadingCircle::SetLoadingCircle(true, true);
}
void StartSequence::BackToTitle() { title_->ResetState(TitleScene::State::TITLE, false); }

engine::Step<bool> StartSequence::mstDownloadProc() {
  ChooseDownloadMode();
  co_await GetURLRedirect();
  co_await GetApplicationStatus();
  co_return co_await RefreshTables();
}

void StartSequence::ChooseDownloadMode() {
  At(StartAfterState::CHANGE_DOWNLOAD_MODE);
  const bool has_tables = Tables().AnyFileExists();
  m_masterDownloadMode = has_tables ? MasterDownloadMode::EACH : MasterDownloadMode::ALL;
}

// ---- which servers, and which client

engine::Step<> StartSequence::GetURLRedirect(bool shows_connection) {
  if (m_isGetUrlRedirect) co_return;
  At(StartAfterState::WAIT_GET_URL_REDIRECT);
  ask::tracking.report("PreCheckEnvironments");
  auto reply = std::make_shared<GetURLRedirectApiRequester>();
  if (!co_await Ask(reply, shows_connection)) co_await LedAway();
  ask::tracking.report("PostCheckEnvironments");
  const ServerAddresses& found = reply->mAddresses;
  NetworkManager::Instance().SetURLRedirect(found.api, found.asset, found.webview, found.wayfarer, found.env);
  m_isGetUrlRedirect = true;
}
engine::Step<> StartSequence::GetApplicationStatus() {
  At(StartAfterState::WAIT_GET_APPLICATION_STATUS);
  auto reply = std::make_shared<GetApplicationStatusApiRequester>();
  if (!co_await Ask(reply)) co_await LedAway();
  const ApplicationStatus& found = reply->mStatus;
  GameStateManager::m_newClientVersion = found.newest_client_version;
  GameStateManager::m_lowestClientVersion = found.lowest_client_version;
  GameStateManager::mUpdateLocation(found.update_location);
  GameStateManager::m_isServerBasedTime = found.is_server_based_time;
}

// ---- who is playing

static bool IsAccountKnown() {
  bool is_known = false;
  LocalLoginDataManager::LoadWayfarerInfo([&is_known] { is_known = true; }, [] { return true; });
  return is_known;
}
bool StartSequence::callbackErrorMessage(ResultCode code) {
  return code == ResultCode::OwnerNotFound || code == ResultCode::UserNotFound ||
         code == ResultCode::UserAlreadyExists || code == ResultCode::ZqbridgeMfaRequierdErr;
}

// Ends with the club, or without one when the server has none for this player.
engine::Step<> StartSequence::LogIn() {
  At(StartAfterState::LOGIN);
  const engine::Ref loading = loading_;
  co_await engine::Until([loading] { return loading->IsDone() || Tables().IsLoginStart(); });
  LoadingCircle::SetLoadingCircle(false, true);
  if (!IsAccountKnown()) {
    Get<PartnerSignIn>()->WayfarerLoginProcess();
    co_await LedAway();
  }

  At(StartAfterState::WAIT_LOGIN);
  NetworkManager::Instance().EndSession();   // of an earlier try: the player begins anew, whatever happens on other phones
  ask::tracking.report("PostLoginWayfarer");
  const LocalLoginData& account = LocalLoginDataManager::Data();
  auto login = std::make_shared<LoginApiRequester>(NetworkManager::Instance().mUUID, account.m_WayfarerUiid,
                                                   account.m_AccessToken);
  Listeners<LoginApiRequester> listeners{.onFailureListener = callbackErrorMessage, .showConnection = true};
  if (co_await Send(this, login, std::move(listeners))) {
    if (login->m_UserData) co_await procSuccessLoginApi(login);
  } else if (login->mResultCode == ResultCode::ZqbridgeMfaRequierdErr) {
    co_await TellSecondStep();
  } else if (login->mResultCode == ResultCode::UserAlreadyExists) {
    co_await ChooseClub();
    co_await LogIn();
  } else if (callbackErrorMessage(login->mResultCode)) {
    if (login->mResultCode == ResultCode::UserNotFound) {
      LocalPushNotificationManager::Instance().AllNotificationClear();   // its tournaments are played there
      co_await Answer({.text = Say("MSG_TITLE_D_CLUB_MOVED")});
    }
    co_await ChooseNationality();
  } else {
    co_await LedAway();
  }
}
engine::Step<> StartSequence::TellSecondStep() {
  At(StartAfterState::ZQ_MFA_REQUIRED);
  co_await Answer({.text = ErrorOf(ResultCode::ZqbridgeMfaRequierdErr, "").message,
                   .options = {.title = Say("MSG_NEWS_T_001")}});
  Get<PartnerSignIn>()->WayfarerMFALoginProcess();
  co_await LedAway();
}

// A club has moved in here, and the account has one already.
static auto AboutBothClubs(bool is_data_check, bool is_rewriting) {
  constexpr int kPartner = 1;   // among the services that have accounts
  const engine::DeviceInfo& device = engine::Device::Info();
  return std::make_shared<MessageSocialChangeUserTerminal>(
      NetworkManager::Instance().mUUID, kPartner, LocalLoginDataManager::Data().m_AccessToken, device.model,
      PushClient::sPushToken(), device.system, is_data_check, is_rewriting);
}
engine::Step<> StartSequence::ChooseClub() {
  const auto both = AboutBothClubs(true, false);
  const bool is_told = co_await Ask(both) && both->mUserList.size() == 2 && both->mUserList[0] && both->mUserList[1];
  if (!is_told) co_await LedAway();
  const DivisionUser &own = *both->mUserList[0], &moved = *both->mUserList[1];
  using Result = BaseDialog::Result;
  const Result choice = co_await Answer({.text = Say("MSG_TITLE_D_TWO_CLUBS", own.club_name, own.level, moved.club_name, moved.level),
                                         .buttons = ButtonType::LeftRightClose,
                                         .left = own.club_name,
                                         .right = moved.club_name});
  if (choice != Result::Left && choice != Result::Right) {
    BackToTitle();
    co_await LedAway();
  }
  if (!co_await Ask(AboutBothClubs(false, choice == Result::Right))) co_await LedAway();
}

engine::Step<> StartSequence::procSuccessLoginApi(std::shared_ptr<LoginApiRequester> login) {
  const UserData& user = *login->m_UserData;
  co_await FollowLanguage(user.language_id);
  At(StartAfterState::SUCCESS_LOGIN);
  BeginSession(*login);
  const int step = user.v260_tutorial_status;
  const bool is_provisional = step == IdOfStep("V260_TUTORIAL_STATUS_CREATE_DUMMY_USER") ||
                              step == IdOfStep("V260_TUTORIAL_STATUS_SAVE_USE_AGREEMENT");
  if (!is_provisional) SaveDataManager::Data().first_boot_saved = true;
  SaveDataManager::Save();
  if (!is_provisional) names_ = Ask(std::make_shared<MessageGetUserTeam>(std::nullopt, std::nullopt));
}
// The club's own. Where it is another one than the device's, the game begins anew.
engine::Step<> StartSequence::FollowLanguage(int language) {
  SaveData& save = SaveDataManager::Data();
  const bool is_other = save.m_languageID != language;
  if (!is_other && save.m_languageID == save.m_oldLanguageID) co_return;
  save.m_ChangeLanguage |= is_other;
  save.m_languageID = save.m_oldLanguageID = language;
  SaveDataManager::Save();
  co_await Tables().Idle();
  loading_->dlDataClear();
  title_->UpdateTexts();
  if (!is_other) co_return;
  title_->ResetState(TitleScene::State::CHANGE_LANGUAGE, false);
  co_await LedAway();
}
void StartSequence::BeginSession(const LoginApiRequester& login) {
  GameStateManager::GetInstance();   // it begins by forgetting everything: before more is told of the club
  const UserData& user = *login.m_UserData;
  GameStateManager::m_startGameData = {.mUserData = user,
                                       .mUserBadges = login.m_UserBadges.value_or(UserBadges{}),
                                       .mTeamDataList = login.m_TeamDataList,
                                       .mOwnedFootballers = login.mOwnedFootballers,
                                       .mFormations = login.m_Formations};
  m_useAgreement = login.m_UseAgreement != 0;
  GameStateManager::SetUserId(user.user_id);
  NetworkManager::Instance().StartSession(login.m_SessionId);
  ask::assistant.choose(user);
  SaveDataManager::Data().division_id = user.division_id;
}

engine::Step<> StartSequence::ChooseNationality() {
  At(StartAfterState::OWNER_NOT_FOUND);
  co_await RefreshRegions();
  At(StartAfterState::NATIONALITY);
  if (co_await title_->e_Nationality->Open()) co_return;
  BackToTitle();
  co_await LedAway();
}
engine::Step<> StartSequence::RefreshRegions() {
  auto reply = std::make_shared<GetMasterVersionsApiRequester>(
      std::vector{RegionDataManager::GetDatabaseName(), NationalityDataManager::GetDatabaseName()});
  if (!co_await Ask(reply)) co_await LedAway();
  At(StartAfterState::SET_UP_REGION_MASTER_INIT_WAIT);
  co_await Tables().Idle();
  if (!Tables().CheckUpdate(reply->mVersionsList)) co_return;
  At(StartAfterState::SET_UP_REGION_MASTER_WAIT);
  if (!co_await Tables().SetupAll(reply->mVersionsList, true)) co_await LedAway();
}

// A provisional one, until the club is founded.
engine::Step<> StartSequence::CreateDummyUser() {
  At(StartAfterState::WAIT_CREATE_DUMMY_USER);
  const LocalLoginData& account = LocalLoginDataManager::Data();
  auto reply = std::make_shared<CreateDummyUserApiRequester>(NetworkManager::Instance().mUUID, account.m_WayfarerUiid,
                                                             account.m_AccessToken);
  if (!co_await Ask(reply, true) || !reply->m_UserData) co_await LedAway();
  GameStateManager::m_startGameData.mUserData = reply->m_UserData;
  GameStateManager::SetUserId(reply->m_UserData->user_id);
  NetworkManager::Instance().StartSession(reply->mSessionId);
  SaveData& save = SaveDataManager::Data();
  auto tables = std::move(save.m_saveMasterVersions);   // they are this device's, not the club's
  save.CreateUserInit();
  save.m_saveMasterVersions = std::move(tables);
  save.m_oldLanguageID = save.m_languageID;
  SaveDataManager::Save();

  is_noticed_ = GameConstantDataManager::GetOrDefault("ALPHA_NOTICE_FLAG_REGISTRATION", 0) == 1;
  if (is_noticed_)
    co_await Answer({.text = Say("MSG_ALPHA_D_NOTICE"),
                     .options = {.title = Say("MSG_NEWS_T_001")}});
}

engine::Step<> StartSequence::AgreeToTerms() {
  At(is_noticed_ ? StartAfterState::AGREEMENT : StartAfterState::AGREEMENT_RENEW);
  if (!co_await title_->e_AgreementWindow->Open()) {
    if (is_noticed_) title_->e_Nationality->mSelectNationalityID = 0;
    m_isConsentDownload = false;
    BackToTitle();
    co_await LedAway();
  }
  At(StartAfterState::AGREEMENT_SAVE_WAIT);
  if (!co_await Ask(std::make_shared<SaveUseAgreementApiRequester>(), true)) co_await LedAway();
  m_useAgreement = true;
}

// ---- the tables

std::vector<Versions> StartSequence::Missing() const {
  return Tables().CheckUpdateAll(mVersionsList, true);
}
engine::Step<bool> StartSequence::RefreshTables() {
  At(StartAfterState::GET_MASTER_PACKS);
  ask::tracking.report("PreCalcMasterPack");
  auto reply = std::make_shared<GetMasterPacksApiRequester>();
  if (!co_await Ask(reply)) co_await LedAway();
  ask::tracking.report("PostCalcMasterPack");
  mVersionsList = reply->mVersionsList;
  mAssetbundleSize = reply->mAssetbundleDlSize;
  mMasterPackUrlList.clear();
  pack_bytes_ = 0;
  for (const MasterPack& pack : reply->mPacks) {
    mMasterPackUrlList.push_back(pack.file_url);
    pack_bytes_ += pack.size;
  }

  At(StartAfterState::SET_UP_MASTER_INIT);
  const engine::Ref loading = loading_;
  co_await engine::Until([loading] { return loading->IsDone() && !Tables().Preparation(); });
  const bool has_all = Missing().empty() && mAssetbundleSize < 1 && Tables().FileExists();
  if (!has_all) {
    if (!m_isConsentDownload) m_isConsentDownload = co_await ConfirmDownload();
    if (!m_isConsentDownload) co_return false;
    co_await SetUpTables();
  }
  NetworkDefine::SetupTimeOutValue();
  co_return true;
}
engine::Step<> StartSequence::SetUpTables() {
  At(StartAfterState::SET_UP_MASTER_WAIT);
  std::optional<std::vector<std::string>> packs;
  if (m_masterDownloadMode == MasterDownloadMode::ALL) packs = mMasterPackUrlList;
  if (!co_await Tables().SetupAll(mVersionsList, false, packs)) co_await LedAway();
}

std::string StartSequence::Megabytes(int64_t bytes) {
  char text[32];
  snprintf(text, sizeof text, "%.1f", std::ceil(bytes / (1024.0 * 1024.0) * 10) / 10);
  return text;
}
engine::Step<bool> StartSequence::ConfirmDownload() {
  At(StartAfterState::SET_UP_MASTER_CONFIRM_WAIT);
  int64_t bytes = mAssetbundleSize;
  if (m_masterDownloadMode == MasterDownloadMode::ALL) bytes += pack_bytes_;
  else for (const Versions& table : Missing()) bytes += table.size;
  LoadingCircle::SetLoadingCircle(false, true);
  ask::tracking.report("ShowDownloadDialog");
  const BaseDialog::Result answer =
      co_await Answer({.text = Say("MSG_TITLE_D_RES_DL_CONFIRM", Megabytes(bytes)),
                       .buttons = ButtonType::YesNoClose,
                       .options = {.ok_name = Say("MSG_TITLE_B_DOWNLOAD")}});
  if (answer != BaseDialog::Result::Yes) ask::tracking.report("CancelDownload");
  co_return answer == BaseDialog::Result::Yes;
}

// ---- pictures and sounds

// A new club first gets what its foundation needs; the rest comes meanwhile.
engine::Step<engine::Task<bool>> StartSequence::StartAssetDownload() {
  At(StartAfterState::ADD_BENCH_INIT);
  if (GameStateManager::m_startGameData.mUserData->v260_tutorial_status >= IdOfStep("V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED")) {
    ask::pvp.load_notices();
    co_return AsyncAssetBundleDownload::Instance().DLStart(Stage::COMPLETE);
  }
  At(StartAfterState::GET_USER_ITEM_STACKS_WAIT);
  auto reply = std::make_shared<GetUserItemStacksApiRequester>(0);
  if (!co_await Ask(reply)) co_await LedAway();
  std::vector<int> items;
  for (auto& stack : reply->mItems) items.push_back(stack.item_id);
  co_return AsyncAssetBundleDownload::Instance().DLStart(Stage::START, items);
}
// It has gone on while the club was founded. What went wrong meanwhile is told now.
engine::Task<bool> StartSequence::AssetDownloadSoFar() {
  auto& downloads = AsyncAssetBundleDownload::Instance();
  downloads.SetTutorialStateAll();
  downloads.ErrorMessageDialog();
  return downloads.DLStart(Stage::COMPLETE);
}

// A look at what is here takes less time than anybody notices.
engine::Step<bool> StartSequence::EndsSoon(engine::Task<bool> download) {
  const double soon = engine::Clock::unscaled + 0.3;
  co_await engine::Until([download, soon] { return !download.running() || engine::Clock::unscaled > soon; });
  co_return !download.running() && co_await download;
}
engine::Step<> StartSequence::ShowAssetDownload(engine::Task<bool> download) {
  At(StartAfterState::ASSET_DOWNLOADING);
  static constexpr int kGeneralTips = 1;
  // A new club is never shown the title in between.
  if (!GameStateManager::IsOpeningEnd && co_await EndsSoon(download)) co_return;
  auto& picture = NowLoadingImage::Instance();
  picture.SetTipsActive(true);
  picture.SetTipsType(kGeneralTips);
  picture.SetProgressActive(true);
  picture.SetProgress(0);
  picture.Enable();
  while (download.running()) {
    picture.SetProgress(AssetBundleLoader::Instance().GetDownloadPercent());
    co_await engine::NextFrame();
  }
  if (!co_await download) co_await LedAway();
  picture.SetProgress(100);
  co_await engine::NextFrame();   // so that the full gauge is seen
}

engine::Step<> StartSequence::EnterGame() {
  At(StartAfterState::INITIALIZE_TEAM);
  co_await engine::Ended(names_);
  GameStateManager::StartGame(GameStateManager::m_startGameData);
  const bool has_all = AsyncAssetBundleDownload::Instance().GetStartTutorialState() == Stage::COMPLETE;
  if (has_all) AsyncAssetBundleDownload::InstanceDestroy();
  NowLoadingImage::Instance().SetProgressActive(false);
  const engine::Ref loading = loading_;
  co_await engine::Until([loading] { return loading->HasAllFiles(); });
  GameStateManager::IsOpeningEnd = false;
  At(StartAfterState::NOTHING);
  GameStateManager::StartGame();
  FillFirstBench();
  LoadingCircle::SetLoadingCircle(false, true);
}

}  // namespace game
