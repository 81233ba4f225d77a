#include "game/data/bundles/play_asset_delivery_test.h"

#include "engine/core/log.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/string_format.h"

namespace game {

COMPONENT(PlayAssetDeliveryTest, engine::Component, _progressText, _image, begins, is_missing, OnClick, OnClickDownload)

void PlayAssetDeliveryTest::OnClick() {
  const auto names = AssetPacks::InstalledBundles();
  const int at = currentIndex;
  currentIndex = at + 1 < static_cast<int>(names.size()) ? at + 1 : 0;
  LoadAssetBundleAsync(at < static_cast<int>(names.size()) ? names[at] : "");
}
void PlayAssetDeliveryTest::OnClickDownload() { AllDownload(); }

engine::Step<> PlayAssetDeliveryTest::LoadAssetBundleAsync(std::string name) {
  _progressText->SetText(begins);
  if (!playAssetDeliveryAssetBundles.contains(name)) {
    if (!AssetPacks::Present().is_downloaded(name)) {
      _progressText->SetText(Utility::StringFormat(is_missing, name));
      co_return;
    }
    auto request = AssetPacks::Present().retrieve_bundle(name);
    while (!request->is_done) {
      co_await checkWifiAsync(request);
      ShowProgress(*request);
      co_await engine::NextFrame{};
    }
    if (!request->bundle) co_return;
    playAssetDeliveryAssetBundles[name] = request->bundle;
  }
  _assetBundle = playAssetDeliveryAssetBundles[name];
  ShowPicture();
}

engine::Step<> PlayAssetDeliveryTest::checkWifiAsync(std::shared_ptr<AssetBundleRequest> request) {
  auto is_waiting = [request] { return request->status == AssetBundleRequest::Status::WaitingForWifi; };
  if (!is_waiting()) co_return;
  co_await AssetPacks::Present().ask_for_mobile_data();
  co_await engine::Until([is_waiting] { return !is_waiting(); });
}

engine::Step<> PlayAssetDeliveryTest::AllDownload() {
  const double since = engine::Clock::Real();
  for (const std::string& name : AssetPacks::InstalledBundles()) {
    if (playAssetDeliveryAssetBundles.contains(name) || !AssetPacks::Present().is_downloaded(name)) continue;
    auto request = AssetPacks::Present().retrieve_bundle(name);
    while (!request->is_done) {
      ShowProgress(*request);
      co_await engine::NextFrame{};
    }
    if (request->bundle) playAssetDeliveryAssetBundles[name] = request->bundle;
  }
  engine::LogInfo("all bundles after " + std::to_string(engine::Clock::Real() - since) + " s");
}

void PlayAssetDeliveryTest::ShowProgress(const AssetBundleRequest& request) {
  _progressText->SetText(std::to_string(static_cast<int>(request.progress * 100)) + "%");
}
void PlayAssetDeliveryTest::ShowPicture() {
  const auto names = _assetBundle->GetAllAssetNames();
  if (!names.empty()) _image->SetTexture(_assetBundle->LoadTexture(names.front()));
}

}  // namespace game
