#pragma once
// What lies between the title and the first screen: which servers and which tables hold, who is playing, and the
// pictures that are missing. Every failure tells the player why and leads back to the title, which ends the sequence.
// It tells its place to the log: "start: WAIT_LOGIN".
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/data/versions.h"
#include "game/net/result_code.h"
#include "game/session/game_state_manager.h"

namespace game {

class LoginApiRequester;
class TitleLoading;
class TitleScene;

// Where it stands: "wait" is for the server, or for the tables. Some are left from older versions; the numbers count.
enum class StartAfterState {
  ANIM_WAIT, CHANGE_DOWNLOAD_MODE, GET_URL_REDIRECT, WAIT_GET_URL_REDIRECT, GET_APPLICATION_STATUS,
  WAIT_GET_APPLICATION_STATUS, LOGIN, WAIT_LOGIN, SUCCESS_LOGIN, AFTER_LOGIN, GET_MASTER_PACKS, SET_UP_MASTER_INIT,
  SET_UP_MASTER_CONFIRM_WAIT, SET_UP_MASTER_INIT_WAIT, SET_UP_MASTER_WAIT, SET_UP_USER, OWNER_NOT_FOUND,
  ZQ_MFA_REQUIRED, SET_UP_REGION_MASTER_INIT, SET_UP_REGION_MASTER_INIT_WAIT, SET_UP_REGION_MASTER_WAIT,
  GET_USER_ITEM_STACKS_RETRY, GET_USER_ITEM_STACKS_WAIT, ASSET_DOWNLOADING, CREATE_DUMMY_USER, WAIT_CREATE_DUMMY_USER,
  INITIALIZE_TEAM_START_WAIT, INITIALIZE_TEAM, NATIONALITY, AGREEMENT_RENEW, AGREEMENT, AGREEMENT_SAVE_WAIT,
  GAME_CENTER_LOGIN_WAIT, NOTHING, ADD_BENCH_INIT, ADD_BENCH_INIT_WAIT, ADD_BENCH_FIRST_TEAM_WAIT, ADD_BENCH_TEAM,
  ADD_BENCH_TEAM_WAIT, REFUND
};

class StartSequence : public engine::Component {
 public:
  enum class From {
    Tap,          // from the beginning
    Login,        // the partner's page has brought the player's token
    Foundation,   // a new club comes from its foundation: what is still missing, and off to the first screen
  };
  engine::Step<> afterStartProc(From from);

  // Without signing in: the servers, and the tables in the player's language. False when they don't want the download.
  engine::Step<bool> mstDownloadProc();
  engine::Step<> GetURLRedirect(bool shows_connection = false);   // the servers alone, once in each run

  StartAfterState state() const { return m_startAfterState; }
  static bool callbackErrorMessage(ResultCode code);   // true: the login's refusal is no error, but another road

  void Forget();   // an earlier attempt, but not that the player has agreed to a download
  static std::string Megabytes(int64_t bytes);   // "86.4", never less than there is
  static inline bool m_isGetUrlRedirect = false;   // this run knows its servers

  void Describe(engine::Fields& fields) override;

 private:
  enum class MasterDownloadMode { ALL, EACH };   // in packs, for a device without any tables; or one by one
  void OnCreate() override;
  void At(StartAfterState state);

  engine::Step<> LeaveTitle();
  void ChooseDownloadMode();
  engine::Step<> GetApplicationStatus();

  engine::Step<> LogIn();
  engine::Step<> TellSecondStep();
  engine::Step<> ChooseClub();
  engine::Step<> procSuccessLoginApi(std::shared_ptr<LoginApiRequester> login);
  engine::Step<> FollowLanguage(int language);
  void BeginSession(const LoginApiRequester& login);
  engine::Step<> ChooseNationality();
  engine::Step<> CreateDummyUser();
  engine::Step<> AgreeToTerms();

  engine::Step<bool> RefreshTables();
  engine::Step<> SetUpTables();
  engine::Step<> RefreshRegions();
  engine::Step<bool> ConfirmDownload();
  std::vector<Versions> Missing() const;

  engine::Step<engine::Task<bool>> StartAssetDownload();
  static engine::Task<bool> AssetDownloadSoFar();
  engine::Step<bool> EndsSoon(engine::Task<bool> download);
  engine::Step<> ShowAssetDownload(engine::Task<bool> download);
  engine::Step<> EnterGame();
  void BackToTitle();

  StartAfterState m_startAfterState = StartAfterState::NOTHING;
  engine::Ref<TitleScene> title_;
  engine::Ref<TitleLoading> loading_;
  bool m_useAgreement = false;         // the player has agreed to the terms
  bool is_noticed_ = false;            // a test version has introduced itself
  bool m_isConsentDownload = false;
  MasterDownloadMode m_masterDownloadMode = MasterDownloadMode::EACH;
  std::vector<Versions> mVersionsList;
  std::vector<std::string> mMasterPackUrlList;
  int64_t pack_bytes_ = 0, mAssetbundleSize = 0;
  engine::Task<bool> names_;   // how the club calls its footballers, which the login doesn't tell
};

}  // namespace game
