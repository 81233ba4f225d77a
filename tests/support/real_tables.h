#pragma once
// The master tables as players have them, read straight from the content.
//
//   testing_support::SetUpTables({"items", "club_levels"});
#include <algorithm>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/data_define.h"
#include "game/data/manager_base.h"

namespace testing_support {

// Without names: all of them.
inline void SetUpTables(const std::vector<std::string>& names = {}) {
  size_t found = 0;
  for (game::IManagerBase* table : game::DataDefine::AllManager()) {
    const std::string& name = table->DatabaseName();
    if (!names.empty() && std::ranges::find(names, name) == names.end()) continue;
    const auto rows = engine::ReadFile("content/tables/" + name + (table->IsDefineLanguage() ? ".en.csv" : ".csv"));
    if (!rows) continue;   // texts lie elsewhere
    EXPECT_TRUE(table->Setup(*rows, 1)) << name;
    ++found;
  }
  EXPECT_GE(found, names.size()) << "not every name is that of a table";
}

}  // namespace testing_support
