#include <gtest/gtest.h>

#include "game/data/tables/text_data_manager.h"

using namespace game;

TEST(Texts, AreThereBeforeAnythingWasFetched) {
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_OK"), "OK");
  EXPECT_EQ(TextDataManager::Change("MSG_NOBODY_WROTE_THIS"), "MSG_NOBODY_WROTE_THIS");
}
