#pragma once
// The catalogue of asset bundles, and which of them holds the parts of an avatar or the picture of a footballer.
#include <array>
#include <memory>
#include <string_view>

#include "game/data/manager_base.h"

namespace engine { class Texture; }

namespace game {

struct AssetBundleData : DataBasis {
  enum class FOLDER_NAME { COMMON, JA, EN, ZH_HK, FR, DE, IT, ES, PT, ZH_CN };
  enum class MODEL_TYPE { HAIR_TEXTURE, FACEALL_TEXTURE, SKIN_TEXTURE, BODY_MODEL, HAIR_MODEL, HEAD_MODEL, MAX };
  enum class ASSET_TYPE { SOUND, CAMPAIGN, LOADING_BG };
  enum class SCOUT { LANGUAGE, BACK_GROUND, PREFAB, ANIMATOR, PANEL, HISTORY_PANEL };
  enum class LOGIN_BONUS { LANGUAGE, CAMPAIGN };
  enum class MINI_GAME { ANIMATOR_FREEKICK };

  // By the enumerations above. In some, "{0}" stands for a bundle's number.
  static constexpr std::array<std::string_view, 10> FOLDER_NAME_STR{"common", "ja", "en", "zh_hk", "fr",
                                                                    "de",     "it", "es", "pt",    "zh_cn"};
  static constexpr std::array<std::string_view, 6> MODEL_TYPE_STR{"tex_hair",   "tex_faceall", "tex_skin",
                                                                  "model_body", "model_hair",  "model_head"};
  static std::string GetAssetFileName(ASSET_TYPE type);
  static std::string GetScoutAssetFileName(SCOUT type);
  static std::string GetLoginBonusAssetFileName(LOGIN_BONUS type);
  static std::string GetMiniGameAssetFileName(MINI_GAME type);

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

struct AssetBundleDefine {   // pictures in the bundles of footballers, by their number: "player007"
  static constexpr std::string_view BUNDLE_CARD_NAME = "player{0:d3}", BUNDLE_FORMATION_CARD_NAME = "player{0:d3}";
};

class AssetBundleDataManager : public ManagerBase<AssetBundleDataManager, AssetBundleData> {
 public:
  enum class CARD_TYPE { STATUS, FORMATION };
  AssetBundleDataManager();

  // The `file_name` of the bundle whose range of numbers holds the id; empty when none does.
  static std::string GetAssetModelName(AssetBundleData::MODEL_TYPE type, int id);
  static std::string GetAssetCardImageName(int footballer_id, CARD_TYPE type);
  static std::shared_ptr<engine::Texture> GetFaceIcon(int footballer_id);   // none when it isn't on this device

  static MasterRow<AssetBundleData> GetData(int index);   // in table order
  static MasterRow<AssetBundleData> GetDataById(int id);
};

}  // namespace game
