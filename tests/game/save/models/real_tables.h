#pragma once
// Master tables as players have them, read straight from the content.
#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/data/manager_base.h"

namespace testing_models {

template <class... TManager> void SetUpTables() {
  auto set_up = [](game::IManagerBase& table) {
    const std::string file = table.DatabaseName() + (table.IsDefineLanguage() ? ".en.csv" : ".csv");
    ASSERT_TRUE(table.Setup(*engine::ReadFile("content/tables/" + file), 1)) << file;
  };
  (set_up(TManager::Instance()), ...);
}

}  // namespace testing_models
