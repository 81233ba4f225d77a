#pragma once
// What lies between the title and the first screen: which servers and which tables hold, who is playing, and the
// pictures that are missing. Every failure tells the player why and leads back to the title, which ends the sequence.
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/app/session/game_state_manager.h"
#include "game/data/versions.h"

namespace game {

class LoginApiRequester;
class TitleLoading;
class TitleScene;

class StartSequence : public engine::Component {
 public:
  enum class From {
    Tap,          // from the beginning
    Login,        // the partner's page has brought the player's token
    Foundation,   // a new club comes from its foundation: what is still missing, and off to the first screen
  };
  engine::Step<> Run(From from);

  // Without signing in: the servers, and the tables in the player's language. False when they don't want the download.
  engine::Step<bool> PrepareTables();

  void Forget();   // an earlier attempt, but not that the player has agreed to a download
  static std::string Megabytes(int64_t bytes);   // "86.4", never less than there is
  StartGameInfo m_startGameData;
  static inline bool m_isGetUrlRedirect = false;   // this run knows its servers

  void Describe(engine::Fields& fields) override;

 private:
  enum class MasterDownloadMode { ALL, EACH };   // in packs, for a device without any tables; or one by one
  void OnCreate() override;
  engine::Step<> GetURLRedirect();
  engine::Step<> GetApplicationStatus();

  engine::Step<> LogIn();
  engine::Step<> TellSecondStep();
  engine::Step<> AfterLogin(std::shared_ptr<LoginApiRequester> login);
  engine::Step<> ChooseNationality();
  engine::Step<> CreateDummyUser();
  engine::Step<> AgreeToTerms();

  engine::Step<bool> RefreshTables();
  engine::Step<> RefreshRegions();
  engine::Step<bool> ConfirmDownload();
  std::vector<Versions> Missing() const;

  engine::Step<> StartAssetDownload();
  engine::Step<> ShowAssetDownload();
  engine::Step<> EnterGame();
  void BackToTitle();

  engine::Ref<TitleScene> title_;
  engine::Ref<TitleLoading> loading_;
  std::string m_sessionId;
  bool is_agreed_ = false;             // to the terms
  bool is_noticed_ = false;            // a test version has introduced itself
  bool m_isConsentDownload = false;
  MasterDownloadMode m_masterDownloadMode = MasterDownloadMode::EACH;
  std::vector<Versions> mVersionsList;
  std::vector<std::string> mMasterPackUrlList;
  int64_t pack_bytes_ = 0, mAssetbundleSize = 0;
};

}  // namespace game
