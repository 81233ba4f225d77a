#pragma once
// Fetches bundles in the background, tells the player when that fails, and goes on when they want to. A new player
// first gets what the first minutes need; all the rest comes while they found their club.
//
//   if (co_await AsyncAssetBundleDownload::Instance().DLStart(AsyncAssetBundleDownload::Stage::COMPLETE)) EnterGame();
#include <string>
#include <vector>

#include "game/data/bundles/asset_bundle_loader.h"

namespace game {

class AsyncAssetBundleDownload : public engine::Component {
 public:
  using DownloadResult = AssetBundleLoader::DownloadResult;
  // What is fetched: what the first minutes need; all, with failures left to the caller; all.
  enum class TUTORIAL_DOWNLOAD_PROGRESS { NONE, START, INITIAL_REGISTRATION, COMPLETE };
  using Stage = TUTORIAL_DOWNLOAD_PROGRESS;

  static AsyncAssetBundleDownload& Instance();   // made on first use
  static AsyncAssetBundleDownload& GetInstance() { return Instance(); }
  static bool IsExistInstance() { return static_cast<bool>(m_instance); }
  static void InstanceDestroy();
  void Nop() {}   // for whoever only wants it to be there

  // True once all of it is here. Failures are told, and the player tries again; false when they don't. A stage under way
  // goes on, whatever is asked for, and it is that one whose end comes back. The ids of the player's items matter to the
  // first stage only.
  engine::Task<bool> DLStart(Stage required, std::vector<int> items = {});
  void SetTutorialStateAll();    // whoever waited for everything but would bear failures now wants to be told
  void ErrorMessageDialog();     // tells again of a failure that was left behind; DLStart then waits for the answer
  void Abort();
  void deleteCachePathAssetData();   // all that was fetched; from now on in the usual quality

  bool IsRequiredPredownload() const { return IsAll(m_prerequisite); }
  bool CompletedTutorialDownload() const { return IsAll(m_progress); }
  bool IsDlStateAll() const { return IsAll(m_prerequisite) || IsAll(m_progress); }
  bool IsDlStateStart() const { return m_prerequisite == Stage::START || m_progress == Stage::START; }
  static bool IsAllAssetDl() { return AssetBundleLoader::Instance().IsAllAssetDl(); }
  Stage GetStartTutorialState() const { return m_prerequisite; }   // what was asked for last
  Stage GetTutorialState() const { return m_progress; }            // what is being fetched, or was

  void Describe(engine::Fields& fields) override;

 private:
  static bool IsAll(Stage stage) { return stage >= Stage::INITIAL_REGISTRATION; }
  void OnCreate() override;
  void OnDestroy() override;

  engine::Task<bool> Download();
  engine::Task<> restart();
  engine::Task<bool> WantsToTryAgain();
  engine::Task<> SetupData();
  engine::Task<> SetupSounds();
  std::vector<std::string> requiredAssetBundlesAtStart() const;
  std::vector<std::string> initialItemBundles() const;

  static inline engine::Ref<AsyncAssetBundleDownload> m_instance;
  engine::Task<bool> m_download;
  Stage m_progress = Stage::NONE, m_prerequisite = Stage::NONE;
  DownloadResult m_result = DownloadResult::SUCCESS;
  std::vector<int> m_initialItems;
};

}  // namespace game
