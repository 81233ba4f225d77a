#pragma once
// Fetches bundles in the background, tells the player when that fails, and goes on when they want to. A new player
// first gets what the first minutes need; all the rest comes while they found their club.
//
//   auto& download = AsyncAssetBundleDownload::Instance();
//   download.DLStart(AsyncAssetBundleDownload::TUTORIAL_DOWNLOAD_PROGRESS::COMPLETE);
//   ... AssetBundleLoader::Instance().GetDownloadPercent() ... until download.IsLoadEnd()
#include <optional>
#include <string>
#include <vector>

#include "game/data/bundles/asset_bundle_loader.h"

namespace game {

class AsyncAssetBundleDownload : public engine::Component {
 public:
  using DownloadResult = AssetBundleLoader::DownloadResult;
  enum class STATE { IDLE, START, WAIT, QUIT, PAUSE, NONE };
  // What is fetched: what the first minutes need; all, with failures left to the caller; all.
  enum class TUTORIAL_DOWNLOAD_PROGRESS { NONE, START, INITIAL_REGISTRATION, COMPLETE };
  using Stage = TUTORIAL_DOWNLOAD_PROGRESS;

  static AsyncAssetBundleDownload& Instance();   // made on first use
  static AsyncAssetBundleDownload& GetInstance() { return Instance(); }
  static bool IsExistInstance() { return static_cast<bool>(m_instance); }
  static void InstanceDestroy();
  void Nop() {}   // for whoever only wants it to be there

  // The ids of the player's items matter to the first stage only. A stage under way goes on, whatever is asked for.
  void DLStart(Stage required, std::vector<int> items = {});
  void SetTutorialStateAll();    // whoever waited for everything but would bear failures now wants to be told
  void ErrorMessageDialog();     // tells of a failure that nobody has seen
  void restart();                // from the first bundle; what has been fetched is skipped
  void Reset();
  void Abort();
  void deleteCachePathAssetData();   // all that was fetched; from now on in the usual quality

  bool IsLoading() const { return m_nowState == STATE::WAIT && m_oldState == STATE::WAIT; }
  bool IsLoadEnd() const;
  bool IsAllDownloadFail() const { return IsAll(m_prerequisite) && m_isFail; }
  bool IsDownloadFail() const;
  bool IsDownloadFailNow() const { return m_isFail; }
  bool IsRequiredPredownload() const { return IsAll(m_prerequisite); }
  bool CompletedTutorialDownload() const { return IsAll(m_progress); }
  bool IsDlStateAll() const { return IsAll(m_prerequisite) || IsAll(m_progress); }
  bool IsDlStateStart() const { return m_prerequisite == Stage::START || m_progress == Stage::START; }
  bool IsPause() const { return m_pauseRequest || m_nowState == STATE::PAUSE; }
  bool IsErrorDialog() const { return m_isDialog; }
  static bool IsAllAssetDl() { return AssetBundleLoader::Instance().IsAllAssetDl(); }
  Stage GetStartTutorialState() const { return m_prerequisite; }
  Stage GetTutorialState() const { return m_progress; }

  void Describe(engine::Fields& fields) override;

 private:
  static bool IsAll(Stage stage) { return stage >= Stage::INITIAL_REGISTRATION; }
  void OnCreate() override;
  void OnStart() override { if (m_nowState == STATE::NONE) m_nowState = STATE::IDLE; }
  void OnLateFrame() override;
  void OnDestroy() override;

  void Start();
  void Wait();
  void Quit();
  void Pause();
  void Check(bool start);
  void ClearMarks();

  void callbackAssetBundle(DownloadResult result);
  void ShowDialog();
  void OnNoSpaceRead();
  void FailLater();
  engine::Task<> SetupData();
  engine::Task<> SetupSounds();
  const std::vector<std::string>& requiredAssetBundlesAtStart();
  std::vector<std::string> initialItemBundles() const;

  static inline engine::Ref<AsyncAssetBundleDownload> m_instance;
  STATE m_nowState = STATE::NONE, m_oldState = STATE::NONE;
  Stage m_progress = Stage::NONE, m_prerequisite = Stage::NONE;
  DownloadResult m_result = DownloadResult::SUCCESS;
  bool m_isSetup = false, m_isFail = false, m_isDialog = false, m_isDialogDue = false, m_pauseRequest = false;
  std::vector<int> m_initialItems;
  std::optional<std::vector<std::string>> m_requiredAssetBundlesAtStart;
};

}  // namespace game
