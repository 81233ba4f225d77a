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
#include "engine/core/step.h"
#include "engine/device/http.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/data/bundles/asset_bundle.h"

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

  // Downloaded bundles, without holding up a frame. None when there is no such bundle or picture.
  engine::Task<AssetBundleRef> LoadAssetBundleFromLocalAsync(std::string name);
  engine::Task<std::shared_ptr<engine::Texture>> LoadAssetAsync(std::string name);   // a picture of the open bundle

  // The bundles that the store has installed together with the game. Once, at the start.
  engine::Task<> DownloadPlayAssetDelivery();
  std::map<std::string, AssetBundleRef> playAssetDeliveryAssetBundles;

  // ---- Downloads, one file after another

  enum class DownloadResult { SUCCESS, FAIL_NETWORK, FAIL_WRITE };   // FAIL_WRITE: most likely the disk is full

  // Fetches what has changed: of the bundles in `only`, or of the whole catalogue. It ends with the first that fails;
  // what is here isn't fetched again. One call at a time: the next begins when this one has ended.
  engine::Task<DownloadResult> CheckAssetBundles(std::optional<std::vector<std::string>> only = {});
  int GetDownloadPercent() const;
  bool IsAllAssetDl() const { return Index == DownloadNum; }
  void Abort() { m_download.Abort(); }                      // the running download, which then fails
  void Suspend() { m_suspendFlag = Index < DownloadNum; }   // after the present file
  void Resume() { m_suspendFlag = false; }
  bool IsSuspend() const { return m_suspendFlag; }

  int Index = 0, DownloadNum = 0;                                    // of the bundles that are looked at
  bool mIsDownloadSound = false, mIsDownloadLoadingBg = false;       // fetched since somebody cleared it

  static void DeleteFile(const std::string& file);                   // from the cache

  static constexpr int ASSET_BUNDLE_DELETE_ID = -1, ASSET_BUNDLE_VERSION_ERROR = -2;
  static int GetVersionId(const AssetBundleData& bundle);
  static const std::string& GetDownloadFileName(const AssetBundleData& bundle);   // in the player's language
  static std::string GetURL(int language_id, const AssetBundleData& bundle, bool common);   // of the folder
  static std::string GetResolutionPattern();

  void Describe(engine::Fields& fields) override;

 private:
  using Row = MasterRow<AssetBundleData>;
  enum class Wanted { Skip, Delete, Fetch };
  enum class Fetched { Bundle, Missing, SomethingElse, Nothing, NotWritten };
  void OnCreate() override;
  void OnPause(bool paused) override;

  engine::Task<DownloadResult> DownloadData(engine::Task<DownloadResult> earlier,
                                            std::optional<std::vector<std::string>> only);
  Wanted WhatIsWantedOf(const AssetBundleData& bundle) const;
  engine::Task<DownloadResult> Bring(Row bundle);
  engine::Task<Fetched> FetchInLanguage(Row bundle);
  engine::Task<Fetched> DownloadFile(std::string url, std::string save_name);
  void MarkFetched(const std::string& name);
  void Delete(const AssetBundleData& bundle);

  static inline engine::Ref<AssetBundleLoader> m_instance;
  std::string m_currentBundleName;
  AssetBundleRef m_currentBundle;

  engine::Task<DownloadResult> m_downloads;
  engine::HttpCall m_download;
  bool m_suspendFlag = false;
};

}  // namespace game
