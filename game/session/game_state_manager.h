#pragma once
// The running game: how it starts after a login, how it ends, and how the player gets back to the title. What it knows
// meanwhile, what it answers, and how it reads the time stand in its bases.
//
//   GameStateManager::StartGame({.mUserData = *login->m_UserData, .mTeamDataList = login->m_TeamDataList, ...});
//   GameStateManager::StartGame();                   // off to the first screen
//   GameStateManager::GotoTitle(false, false);       // from anywhere, at any time
#include "engine/core/component.h"
#include "game/data/game_time.h"
#include "game/platform/sound.h"
#include "game/session/session_lookups.h"
#include "game/session/stop_watch_timer.h"
#include "game/session/uniform_textures.h"

namespace game {

struct LoginBonusAll {
  bool mTodayFirstPlay = false;
};

// What a login brings.
struct StartGameInfo {
  std::optional<UserData> mUserData;
  std::optional<LoginBonusAll> mLoginBonusAll;
  std::optional<UserBadges> mUserBadges;
  std::vector<TeamData> mTeamDataList;
  OwnedFootballers mOwnedFootballers;
  std::vector<int> mFormations;
  std::vector<EntryCup> mEntryCups;
  Records<AdStatus> mAdStatuses;
};

class GameStateManager : public engine::Component,
                         public SessionLookups,
                         public GameTime,
                         public UniformTextures {
 public:
  static constexpr const char* MANAGER_RESOURCE = "Common/Game/GameStateManager";
  static constexpr Sound::BGM DEFAULT_BGM_PLAY = Sound::BGM::ID_000;

  static GameStateManager& GetInstance();   // made from its template on first use
  static bool mIsExistInstance() { return static_cast<bool>(mInstance); }

  // Fills the session. Nothing happens without a club, or while a game runs, unless that has just been founded.
  static void StartGame(const StartGameInfo& startData);
  static void StartGame();                  // to the home screen, or to what a new club has yet to choose
  static void InitializeUserDataOnSignUp(const StartGameInfo& founded);   // the club, its decks and footballers
  static bool IsInGame() { return m_execute; }
  static int TutorialStatus();              // the step that was reached last; 0 without a club
  static double PlaySeconds() { return played_.GetElapsed(); }

  // Empties the session, ends that with the server and closes all dialogs. Only a game that runs can end, unless it is
  // forced.
  static void ExitGame(bool force);
  static void ExitGameEtc();                // match, teams and stadium

  // Both end the game and begin the title anew, also in the middle of a change of scenes: that then leads there.
  static void GotoTitle(bool isDelete, bool isMaintenance = false);   // isDelete: the downloads, too
  static void ChangeRegion();               // at the choice of language and region

  // What the title sets and reads. It begins as these say, and clears them.
  static inline engine::Ref<engine::GameObject> mTitleScene;
  static inline bool IsOpeningEnd = false;       // a club that was just founded goes on to its first screen
  static StartGameInfo m_startGameData;          // what the next game begins with
  static inline bool mIsBackToTitle = false, mIsMaintenance = false, mIsChangeRegion = false, m_IsCashDelete = false;

  static int mUserId() { return m_userId; }   // of the club that has logged in; 0: none
  static void SetUserId(int id) { m_userId = id; }
  // What the server told of clients before any login.
  static inline int m_newClientVersion = 0, m_lowestClientVersion = 0;
  static inline bool m_isServerBasedTime = false;
  static std::string mUpdateLocation();     // the game's page in the store, as the server or the phone knows it
  static void mUpdateLocation(std::string address) { m_updateLocation = std::move(address); }

  static void DeactivateChildren(engine::GameObject& g, bool a);   // it and everything below gets the same mark
  static const std::string& GetDeviceOS();
  static const std::string& GetDeviceModel();

  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnQuit() override { object().Destroy(); }
  void HearOfNewData();
  void TakeOver(const StartGameInfo& startData);
  static void ForgetErrands();
  static void Clear();

  static inline engine::Ref<GameStateManager> mInstance;
  static inline bool m_execute = false;
  static std::string m_updateLocation;
  static inline StopWatchTimer played_;
};

}  // namespace game
