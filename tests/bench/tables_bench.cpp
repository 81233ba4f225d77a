// What every start waits for: all caches read, deciphered and set up, next to OpenSSL alone on the same bytes.
#include <benchmark/benchmark.h>
#include <openssl/evp.h>

#include <thread>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/files.h"
#include "game/data/data_define.h"
#include "game/data/game_total_data_manager.h"
#include "game/data/master_save_load.h"
#include "game/data/packing/packed_tables.h"
#include "game/save/cipher.h"

using namespace game;

// A device that holds every table of the game.
struct FullDevice {
  engine::TemporaryFolder folder;
  std::string caches = folder.path() + "/Library/Caches/";
  std::vector<std::string> files;
  int64_t bytes = 0;

  FullDevice() {
    engine::PrintFrom(engine::LogLevel::Error);
    PackedTables made = PackedTables::Make("content", folder.path() + "/server");
    for (auto* table : made.In("en")) {
      IManagerBase* manager = DataDefine::Find(table->name);
      manager->MakeFromEnc(folder.path() + "/server/" + table->file, caches + manager->CacheFile(), table->version);
      files.push_back(*engine::ReadFile(caches + manager->CacheFile()));
      bytes += files.back().size();
    }
  }
  static FullDevice& Get() {
    static FullDevice device;
    return device;
  }
  static void Report(benchmark::State& state) {
    state.SetBytesProcessed(state.iterations() * Get().bytes);
    state.counters["MB"] = double(Get().bytes) / 1e6;
  }
};

// Keys and AES, and nothing else.
static void OpensslAlone(benchmark::State& state) {
  auto& device = FullDevice::Get();
  std::string_view phrase = Utility::getEncryptPassphrase(Utility::PhraseType::LOCALSAVE);
  std::string plain(8 << 20, '\0');
  EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
  for (auto _ : state)
    for (auto& file : device.files) {
      auto [key, iv] = Utility::GenerateKeyFromPassphrase(phrase, std::string_view(file).substr(12, 8));
      auto bytes = [](auto& text) { return reinterpret_cast<unsigned char*>(const_cast<char*>(text.data())); };
      int size = 0;
      EVP_DecryptInit_ex(context, EVP_aes_256_cbc(), nullptr, bytes(key), bytes(iv));
      EVP_DecryptUpdate(context, bytes(plain), &size, bytes(file) + 20, int(file.size()) - 20);
      benchmark::DoNotOptimize(plain.data());
    }
  EVP_CIPHER_CTX_free(context);
  FullDevice::Report(state);
}
BENCHMARK(OpensslAlone)->Unit(benchmark::kMillisecond);

// The same bytes with their digests, which guard every cache.
static void Deciphering(benchmark::State& state) {
  for (auto _ : state)
    for (auto& file : FullDevice::Get().files)
      benchmark::DoNotOptimize(
          Utility::decodeData(file, Utility::getEncryptPassphrase(Utility::PhraseType::LOCALSAVE)));
  FullDevice::Report(state);
}
BENCHMARK(Deciphering)->Unit(benchmark::kMillisecond);

// Rows as most tables have them. Those of tables that nobody has described yet are cheaper.
struct SampleData : DataBasis {
  int id = 0, skill_id = 0, level = 0, next_skill_id = 0, possibility = 0, skill_type = 0, item_id = 0, seq = 0,
      text_id = 0;
  std::string name, image, start_at;
  FIELDS(id, skill_id, level, next_skill_id, possibility, skill_type, item_id, seq, text_id, name, image, start_at)
};
static void DescribedRows(benchmark::State& state) {
  std::string text = "id,skill_id,level,next_skill_id,possibility,skill_type,item_id,seq,text_id,name,image,start_at\n";
  for (int i = 0; i < 20000; ++i)
    text += std::to_string(i) + "," + std::to_string(i * 97) +
            ",3,0,100,1,7402,12,1500,Long pass,icon_skill_12,2026/04/01 09:00\n";
  TableFault fault;
  std::string cache = WriteCache(*ReadTable(text, RowTypeOf<SampleData>(), {}, fault), 1);
  for (auto _ : state) benchmark::DoNotOptimize(ReadCache(cache, RowTypeOf<SampleData>(), true));
  state.SetBytesProcessed(state.iterations() * int64_t(cache.size()));
  state.SetItemsProcessed(state.iterations() * 20000);
}
BENCHMARK(DescribedRows)->Unit(benchmark::kMillisecond);

// From the disk to rows, on one thread: even of those tables that the game reads only when it needs them.
static void AllRowsOnOneThread(benchmark::State& state) {
  FullDevice::Get();
  for (auto _ : state)
    for (auto* table : DataDefine::AllManager()) {
      table->LoadBinary();
      benchmark::DoNotOptimize(table->MakeFromCache(table->CacheFile(), true));
    }
  FullDevice::Report(state);
}
BENCHMARK(AllRowsOnOneThread)->Unit(benchmark::kMillisecond)->UseRealTime();

// As the title does it.
static void EveryStart(benchmark::State& state) {
  FullDevice::Get();
  auto& tables = GameTotalDataManager::GetInstance();
  auto wait = [&] {   // without taking the processor from the workers
    for (; tables.Preparation(); std::this_thread::sleep_for(std::chrono::microseconds(50))) {
      engine::World::Frame(0);
      engine::World::EndFrame();
    }
  };
  for (auto _ : state) {
    tables.InitAllManager();
    tables.LoadBinaryBoot();
    tables.DecodeBootOfMulti();
    wait();
    tables.LoadBinaryNotBoot();
    tables.DecodeNotBootOfMulti();
    wait();
  }
  FullDevice::Report(state);
}
BENCHMARK(EveryStart)->Unit(benchmark::kMillisecond)->UseRealTime();
