#pragma once
// The catalogue of asset bundles, and which of them holds the parts of an avatar or the picture of a footballer.
#include "game/data/manager_base.h"

namespace game {

struct AssetBundleData : DataBasis {
  enum class MODEL_TYPE { HAIR_TEXTURE, FACEALL_TEXTURE, SKIN_TEXTURE, BODY_MODEL, HAIR_MODEL, HEAD_MODEL, MAX };

  int id = 0;
  std::string file_name;     // what the game calls it
  int appli_version = 0;     // -1: withdrawn
  std::string download_file_common, download_file_ja, download_file_en, download_file_zh_hk, download_file_fr;
  std::string download_file_de, download_file_it, download_file_es, download_file_pt, download_file_zh_cn;
  FIELDS(id, file_name, appli_version, download_file_common, download_file_ja, download_file_en, download_file_zh_hk,
         download_file_fr, download_file_de, download_file_it, download_file_es, download_file_pt, download_file_zh_cn)

  bool IsCommonLanguage() const { return download_file_ja.empty() || download_file_ja == "NULL"; }
  std::string GetLanguageFolderName(int language_id) const;   // "common", "ja", "en", ...
  const std::string& GetDownloadFileName(int language_id, bool common = false) const;   // on the server
};

class AssetBundleDataManager : public ManagerBase<AssetBundleDataManager, AssetBundleData> {
 public:
  enum class CARD_TYPE { STATUS, FORMATION };
  AssetBundleDataManager() : ManagerBase({.name = "assetbundles"}) {}

  // The `file_name` of the bundle whose range of numbers holds the id; empty when none does.
  static std::string GetAssetModelName(AssetBundleData::MODEL_TYPE type, int id);
  static std::string GetAssetCardImageName(int footballer_id, CARD_TYPE type);
  static std::string CardName(int footballer_id);   // of the picture in that bundle: "player007"

  static MasterRow<AssetBundleData> GetData(int index);   // in table order
  static MasterRow<AssetBundleData> GetDataById(int id);
};

}  // namespace game
