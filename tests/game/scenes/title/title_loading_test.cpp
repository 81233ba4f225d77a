#include "game/scenes/title/title_loading.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/files.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/save_data.h"

namespace game {

TEST(TitleTexts, AreThoseOfTheLanguageBeforeUntilTheNewOnesArrive) {
  engine::PrintFrom(engine::LogLevel::Error);
  const engine::TemporaryFolder device;
  auto& loading = engine::GameObject::Make("title").Add<TitleLoading>();
  auto& texts = TextDataManager::Instance();
  SaveData& save = SaveDataManager::Data();
  save.SetLanguage(2);
  ASSERT_TRUE(texts.Setup("id,text_key,text\n1,MSG_COMMON_B_OK,Right you are\n", 3));
  ASSERT_TRUE(texts.Save());
  texts.Clear();
  save.m_languageID = 8;   // French, which doesn't ship with the game
  loading.localDBSetUp();
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_OK"), "Right you are");
  EXPECT_EQ(save.m_languageID, 8);

  texts.Clear();
  save.m_oldLanguageID = 8;
  loading.localDBSetUp();
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_OK"), "OK") << "the shipped ones, in English";
  engine::World::Clear();
}

}  // namespace game
