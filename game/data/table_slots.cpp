#include "game/data/table_slots.h"

#include <algorithm>

#include "engine/core/background.h"
#include "engine/core/log.h"
#include "game/data/data_define.h"

namespace game {

void TableSlots::ResetThread() {
  slots_.clear();
  for (int i = 0; i < m_numThread; ++i) slots_.push_back(std::make_shared<Thread>());
}

std::vector<ThreadData*> TableSlots::All() {
  std::vector<ThreadData*> all;
  for (auto& slot : slots_) for (auto& data : slot->dataList) all.push_back(&data);
  return all;
}

static Made MakeSafely(TableSlots::Make make, const ThreadData& data) {
  try {
    return make(data);
  } catch (const std::exception& e) {
    engine::LogError("table " + data.body->DatabaseName(), e.what());
    return {};
  }
}

engine::Task<> TableSlots::Run(std::string cache_folder, Make make, Take take) {
  for (auto& slot : slots_) {
    if (slot->dataList.empty()) continue;
    for (auto& data : slot->dataList) {
      data.cache_file = data.body->CacheFile();
      data.cache_path = cache_folder + data.cache_file;
      data.enc_path = cache_folder + DataDefine::DownloadName(data.body->GetBaseNamePlus());
      data.held_version = data.body->MasterVersion();
    }
    slot->working = true;
    slot->cancel = false;
    engine::InBackground([slot, make, take, jobs = slot->dataList] {
      for (auto& data : jobs) {
        if (slot->cancel) break;
        engine::OnMainThread([take, data, made = MakeSafely(make, data)] { take(data, made); });
      }
      engine::OnMainThread([slot] { slot->working = false; });
    });
  }
  co_await engine::Until([this] { return !IsWorkingOfMulti(); });
}

void TableSlots::Cancel() { for (auto& slot : slots_) slot->cancel = true; }
bool TableSlots::IsCancelled() const { return std::ranges::any_of(slots_, [](auto& slot) { return slot->cancel.load(); }); }

bool TableSlots::IsWorkingOfMulti() const {
  for (auto& slot : slots_) if (slot->working) return true;
  return false;
}

}  // namespace game
