#pragma once
// A device with a small catalogue of bundles, and a server whose files and manners the test sets.
#include <gtest/gtest.h>

#include "engine/core/background.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/files.h"
#include "engine/render/pixels.h"
#include "game/data/bundles/asset_bundle_loader.h"
#include "game/data/tables/language_data_manager.h"
#include "game/features.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"
#include "tests/support/http_server.h"

namespace testing_bundles {

using namespace game;
using testing_device::Answer;
using testing_device::Ask;
using Result = AssetBundleLoader::DownloadResult;

inline std::string MakeBundle(const std::string& asset, const std::string& bytes) {
  return BundleEntry::Head({{asset, bytes.size(), "", BundleEntry::SumOf(bytes)}}) + bytes;
}
inline std::string Picture(int width) { return engine::EncodePng(engine::Pixels(width, 1)); }

struct BundleTest : testing::Test {
  engine::TemporaryFolder device;
  std::mutex mutex;
  std::map<std::string, std::string> files;   // on the server: "common/normal/flag1_3"
  std::vector<std::string> asked;
  std::function<void(const Ask&, Answer&)> trouble = [](auto&, auto&) {};
  testing_device::HttpServer server{[this](const Ask& ask) {
    const std::string before = "/resources/ast/android/", after = ".abundle";
    std::lock_guard lock(mutex);
    Answer answer{.status = 403};
    std::string name = ask.path.substr(before.size(), ask.path.size() - before.size() - after.size());
    asked.push_back(name);
    if (auto file = files.find(name); file != files.end()) answer = {.body = file->second};
    trouble(ask, answer);
    return answer;
  }};
  Result told = Result::SUCCESS;   // how the downloads ended

  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    ASSERT_TRUE(LanguageDataManager::Instance().Setup(
        "id,name,language_code,seq,publishers,asset_language_group,web_language_group,manual_line_break\n"
        "1,-,ja,1,[1],ja,1,1\n2,-,en,2,[1],en,2,0\n3,-,xx,3,[1],xx,2,0\n", 1));
    SaveDataManager::Data().SetLanguage(2);
    for (engine::AnyHook* hook : engine::AnyHook::All()) hook->Forget();
    ask::server.asset_address = [this] { return server.url("/"); };
    ask::server.stall_seconds = [] { return 0.5; };
  }
  void TearDown() override {
    engine::World::Clear();
    engine::FinishBackground();
  }

  // Rows of id, name, appli_version, and the files for all languages, Japanese and English.
  void Offer(const std::string& rows) {
    ASSERT_TRUE(AssetBundleDataManager::Instance().Setup(
        "id,file_name,appli_version,download_file_common,download_file_ja,download_file_en,download_file_zh_hk,"
        "download_file_fr,download_file_de,download_file_it,download_file_es,download_file_pt,download_file_zh_cn\n" +
        rows, 1));
  }
  static AssetBundleLoader& Loader() { return AssetBundleLoader::Instance(); }
  static void Frame() {
    engine::World::Frame(0.016);
    engine::World::EndFrame();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  template <class F> static bool FramesUntil(const F& is_reached, double seconds = 20) {
    for (double end = engine::Clock::Real() + seconds; engine::Clock::Real() < end; Frame())
      if (is_reached()) return true;
    return false;
  }
  template <class T> static T ValueOf(engine::Task<T> task) {
    if (!FramesUntil([&] { return task.finished(); })) throw std::runtime_error("a task that doesn't end");
    return task.operator co_await().await_resume();
  }
  // The names that were asked for.
  std::vector<std::string> Download(std::optional<std::vector<std::string>> only = {}) {
    asked.clear();
    told = ValueOf(Loader().CheckAssetBundles(only));
    std::lock_guard lock(mutex);
    return asked;
  }
  static std::string Cached(const std::string& name) { return Utility::GetCachePath() + name + ".ast"; }
  static int WidthOf(const std::string& bundle, const std::string& asset);
};

}  // namespace testing_bundles
