#pragma once
// A device without any tables, and a server that has small ones for it.
#include <filesystem>
#include <fstream>
#include <mutex>

#include <gtest/gtest.h>

#include "engine/core/background.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/files.h"
#include "game/data/constants.h"
#include "game/data/data_define.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/packing/packed_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/features.h"
#include "tests/support/http_server.h"

namespace testing_tables {

using namespace game;
using testing_device::Answer;
using testing_device::Ask;

// The real tables, but with few rows, so that a test packs them in no time. What prizes can be is all there.
inline void WriteSmallContent(const std::string& folder) {
  constexpr std::string_view kWhole[] = {"game_constants.", "languages.", "items.", "item_efficacy.", "pc_footballers.", "max_footballers.", "nicknames.", "formations."};
  for (std::string part : {"tables", "texts"})
    for (auto& entry : engine::ListFolder("content/" + part)) {
      if (!entry.name.ends_with(".csv")) continue;
      const bool whole = part == "texts" || std::ranges::any_of(kWhole, [&](auto name) { return entry.name.starts_with(name); });
      const bool needs_others = entry.name == "links.csv" || entry.name.starts_with("career_leagues.");   // each row names some
      size_t rows = needs_others ? 1 : whole ? SIZE_MAX : 4;
      std::string text = *engine::ReadFile("content/" + part + "/" + entry.name);
      size_t end = 0;
      while (rows-- > 0 && end < text.size()) end = std::min(text.find('\n', end), text.size() - 1) + 1;
      engine::WriteFile(folder + "/" + part + "/" + entry.name, text.substr(0, end), engine::Flush::Later);
    }
}

struct TablesTest : testing::Test {
  engine::TemporaryFolder device;
  const std::string content = device.path() + "/source", packed = device.path() + "/server";
  GameTotalDataManager& tables = GameTotalDataManager::GetInstance();
  PackedTables made;
  std::vector<std::string> told;         // to the player
  int went_to_title = 0;

  std::mutex mutex;
  std::vector<std::string> fetched;      // file names
  std::function<void(const Ask&, Answer&)> trouble = [](auto&, auto&) {};
  testing_device::HttpServer server{[this](const Ask& ask) {
    std::lock_guard lock(mutex);
    Answer answer;
    fetched.push_back(ask.path.substr(1));
    auto file = engine::ReadFile(packed + ask.path);
    if (file) answer.body = *file;
    else answer.status = 404;
    trouble(ask, answer);
    return answer;
  }};

  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    WriteSmallContent(content);
    Pack();
    const auto tell = [this](auto& text, auto closed) { told.push_back(text), closed(); };
    ask::dialogs.tell = tell;
    ask::dialogs.tell_error = tell;
    ask::dialogs.ask_again = [this](auto& text, auto&, auto closed) { told.push_back(text), closed(true); };
    ask::session.go_to_title = [this] { ++went_to_title; };
    ask::server.stall_seconds = [] { return 1.0; };
    ask::scenes.is_title.Forget();         // no scene runs: the tables find themselves in the title,
    ask::scenes.may_interrupt.Forget();    // and may say what they have to
  }
  void TearDown() override {
    engine::FinishBackground();
    engine::World::Clear();
  }

  void Pack() { made = PackedTables::Make(content, packed); }
  void Change(const std::string& table, const std::string& from, const std::string& to) {
    std::string path = content + "/tables/" + table + ".csv", text = *engine::ReadFile(path);
    ASSERT_NE(text.find(from), text.npos);
    engine::WriteFile(path, text.replace(text.find(from), from.size(), to));
    Pack();
  }

  std::vector<Versions> Offered(const std::string& language = "en") {
    std::vector<Versions> versions;
    for (auto* table : made.In(language))
      versions.push_back({table->name, server.url("/" + table->file), table->version, table->size});
    return versions;
  }
  std::vector<std::string> Packs(const std::string& language = "en") {
    std::vector<std::string> urls;
    for (auto* pack : made.PacksIn(language)) urls.push_back(server.url("/" + pack->file));
    return urls;
  }

  void Frames() {
    while (tables.Preparation()) {
      engine::World::Frame(0.016);
      engine::World::EndFrame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
  // What the title does on every start.
  void Start() {
    tables.InitAllManager();
    tables.LoadBinaryBoot();
    tables.DecodeBootOfMulti();
    Frames();
    tables.LoadBinaryNotBoot();
    tables.DecodeNotBootOfMulti();
    Frames();
  }
  std::vector<std::string> Refresh(const std::string& language = "en") {
    fetched.clear();
    std::optional<std::vector<std::string>> packs;
    if (!tables.AnyFileExists()) packs = Packs(language);
    tables.SetupAll(Offered(language), false, packs);
    Frames();
    std::lock_guard lock(mutex);
    return fetched;
  }
  std::string CacheOf(const std::string& table) {
    return device.path() + "/Library/Caches/" + DataDefine::Find(table)->CacheFile();
  }
};

}  // namespace testing_tables
