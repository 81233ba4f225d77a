#pragma once
// The bundles of this device: opens them by name, and fetches those whose version the catalogue has changed. It is made
// on first use and lives as long as the app.
//
//   auto bundle = AssetBundleLoader::Instance().LoadAssetBundleFromLocal("flag1");
//   if (bundle) flag->SetTexture(bundle->LoadTexture("flag_jp"));
//
// One bundle is open at a time; what was taken out of it stays. AsyncAssetBundleDownload runs the downloads.
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/data/bundles/asset_bundle.h"

namespace engine { class HttpCall; }

namespace game {

class AssetBundleLoader : public engine::Component {
 public:
  static AssetBundleLoader& Instance();
  static bool IsExistInstance() { return static_cast<bool>(m_instance); }

  // ---- Opening. A downloaded bundle comes before one that was installed with the game.

  AssetBundleRef LoadAssetBundleFromLocal(const std::string& name);   // none when this device doesn't have it
  void UnLoadAssetBundle();                // the open one; harmless without one
  static void UnLoadCurrentAssetBundle();
  AssetBundleRef GetcurrentBundle() const { return m_currentBundle; }

  bool IsExistFile(const std::string& name) const;                  // downloaded
  bool IsExistFileInLocalCommon(const std::string& name) const;     // installed with the game
  bool IsExistFileInLocalLanguage(const std::string& name) const;   // the same, in the player's language
  bool IsExist(const std::string& name) const;                      // any of the three
  std::string GetAssetBundlePath(const std::string& name) const;

  // Downloaded bundles, without holding up a frame: wait for the task, or ask whether it is done.
  engine::Task<> LoadAssetBundleFromLocalAsync(const std::string& name);
  bool IsLoadAssetBundleFromLocalAsync() const { return m_asyncCreateRequest.finished(); }
  bool IsDoneLoadAssetBundleFromLocalAsync() const { return m_asyncCreateRequest.finished(); }
  engine::Task<> LoadAssetAsync(const std::string& name);   // a picture of the open bundle
  bool IsLoadAssetAsync() const { return m_asyncRequest.finished(); }
  bool IsDoneLoadAssetAsync() const { return m_asyncRequest.finished(); }
  std::shared_ptr<engine::Texture> GetObjectFromLoadAssetAsync() const { return m_loadedAsset; }

  // The bundles that the store has installed together with the game. Once, at the start.
  engine::Task<> DownloadPlayAssetDelivery();
  std::map<std::string, AssetBundleRef> playAssetDeliveryAssetBundles;

  // ---- Downloads, one file after another

  enum class DownloadResult { SUCCESS, FAIL_NETWORK, FAIL_WRITE };   // FAIL_WRITE: most likely the disk is full
  using DownloadCallback = engine::Callback<void(DownloadResult)>;      // of one file
  using SetupCallback = engine::Callback<void(DownloadResult)>;         // of all

  // Begins with the first bundle, or goes on: to be called each frame until the callback comes. After a failure, going
  // on tries the same bundle again. `only` names the bundles to fetch; without it, all of the catalogue.
  void CheckAssetBundles(SetupCallback callback, bool start, const std::optional<std::vector<std::string>>& only = {});
  int GetDownloadPercent() const;
  bool IsAllAssetDl() const { return Index == DownloadNum; }
  void Abort();     // the running download, which then fails
  void Suspend();   // after the present file
  void Resume();
  bool IsSuspend() const { return m_suspendFlag; }
  bool mIsDownload() const { return m_isDownload; }

  int Index = 0, DownloadNum = 0;                                    // in the catalogue
  bool mIsDownloadSound = false, mIsDownloadLoadingBg = false;       // fetched since somebody cleared it

  // Fetches one file. Only a whole bundle replaces the old one.
  engine::Task<> DownloadFile(std::string url, std::string save_name, DownloadCallback callback);
  static void DeleteFile(const std::string& file);                   // from the cache

  static constexpr int ASSET_BUNDLE_DELETE_ID = -1, ASSET_BUNDLE_VERSION_ERROR = -2;
  static int GetVersionId(const AssetBundleData& bundle);
  static const std::string& GetDownloadFileName(const AssetBundleData& bundle);   // in the player's language
  static std::string GetURL(int language_id, const AssetBundleData& bundle, bool common);   // of the folder
  static std::string GetResolutionPattern();

  void Describe(engine::Fields& fields) override;

 private:
  enum class Wanted { Skip, Delete, Fetch };
  void OnCreate() override;
  void OnDestroy() override;
  engine::Task<> Open(std::string name);
  engine::Task<> TakeOut(std::string name);

  void DownloadData();
  bool FindNext();
  Wanted WhatIsWantedOf(const AssetBundleData& bundle) const;
  void Fetch(const MasterRow<AssetBundleData>& bundle);
  void MarkFetched(const std::string& name);
  void CallbackDownloadFile(DownloadResult result, int id, int version);
  void Advance() { ++(m_downloadList ? m_downloadListNo : Index); }
  void Report(DownloadResult result);

  static inline engine::Ref<AssetBundleLoader> m_instance;
  std::string m_currentBundleName;
  AssetBundleRef m_currentBundle;
  engine::Task<> m_asyncCreateRequest, m_asyncRequest;
  std::shared_ptr<engine::Texture> m_loadedAsset;

  std::optional<std::vector<MasterRow<AssetBundleData>>> m_bundleData;   // the catalogue when the downloads began
  std::optional<std::vector<std::string>> m_downloadList;
  int m_downloadListNo = 0;
  SetupCallback m_scallback;
  std::shared_ptr<engine::HttpCall> m_download;
  std::string m_commonRetryDlUrl;      // of the same bundle for all languages, if that is still to be tried
  bool m_isDownload = false, m_isWritten = false, m_suspendFlag = false;
};

}  // namespace game
