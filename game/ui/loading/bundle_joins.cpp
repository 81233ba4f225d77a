// What bundles, and those who hold them, ask of the calls to the server, the sound and the loading picture.
#include "game/data/bundles/asset_bundle_loader.h"
#include "game/data/bundles/bundle_surroundings.h"
#include "game/data/table_screens.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/surroundings.h"
#include "game/platform/sound.h"
#include "game/ui/loading/now_loading_image.h"

namespace game {

static std::optional<int> UserLanguage() {
  const UserData* user = Surroundings::Instance().GetUserData();
  return user ? std::optional(user->language_id) : std::nullopt;
}
static bool HasBundle(int id) {
  auto bundle = AssetBundleDataManager::GetDataById(id);
  return bundle && AssetBundleLoader::Instance().IsExist(bundle->file_name);
}

static void DropSounds() {
  Sound::StopBgm();
  Sound::StopJingle();
  Sound::StopSe();
  Sound::mIsSoundLoad = false;
}
static engine::Task<> TakeSounds(AssetBundleRef bundle) {
  Sound::DeleteAssetsSound();
  Sound* sound = Sound::GetInstance();
  if (!sound) return {};
  return sound->SetupSound([bundle](const std::string& name) { return bundle->LoadSound(name); });
}

static void Join() {
  auto& around = BundleSurroundings::Present();
  around.asset_address = [] { return NetworkManager::Instance().mAssetURL; };
  around.authorities = NetworkManager::TrustedAuthorities;
  around.user_language = UserLanguage;
  around.has_sounds = [] { return Sound::mIsSoundLoad; };
  around.drop_sounds = DropSounds;
  around.take_sounds = TakeSounds;
  around.renew_loading_picture = [] { NowLoadingImage::Instance().SettingBgTexure(); };
  Surroundings::Instance().HasBundle = HasBundle;
  TableScreens::Present().stall_seconds = [] { return Network::NetworkDefine::GetTimeOutReadWriteTime() / 1000.0; };
}
static const bool joined = (Join(), true);

}  // namespace game
