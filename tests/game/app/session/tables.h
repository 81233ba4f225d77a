#pragma once
// The game's own tables, without a download.
#include <algorithm>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/data_define.h"
#include "game/data/manager_base.h"

namespace testing_session {

inline void SetUpTables(const std::vector<std::string>& only = {}) {
  for (game::IManagerBase* table : game::DataDefine::AllManager()) {
    const std::string& name = table->DatabaseName();
    if (!only.empty() && std::ranges::find(only, name) == only.end()) continue;
    const auto rows = engine::ReadFile("content/tables/" + name + (table->IsDefineLanguage() ? ".en.csv" : ".csv"));
    if (rows) EXPECT_TRUE(table->Setup(*rows, 1)) << name;
  }
}

}  // namespace testing_session
