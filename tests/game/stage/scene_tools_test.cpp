#include "game/stage/scene_tools.h"

#include <gtest/gtest.h>

#include "engine/render/mesh.h"
#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "game/save/save_data.h"
#include "game/ui/debug/debug_show_save_data_scene.h"

namespace game {

TEST(SceneTools, SearchDepthFirstAndNoDeeperThanAsked) {
  engine::Player player;
  auto& root = engine::GameObject::Make("Root");
  auto& first = root.AddChild("First");
  auto& deep = first.AddChild("Ball");
  auto& near = root.AddChild("Ball");
  near.Add<engine::Text>();
  EXPECT_EQ(Utility::SearchSceneObjectInChildren(&root, "Root", 0), &root);
  EXPECT_EQ(Utility::SearchSceneObjectInChildren(&root, "Ball"), &deep);
  EXPECT_EQ(Utility::SearchSceneObjectInChildren(&root, "Ball", 1), &near);
  EXPECT_EQ(Utility::SearchSceneObjectInChildren(&root, "Ball", 0), nullptr);
  EXPECT_EQ(Utility::SearchComponentInChildren<engine::Text>(root, "Ball"), near.Get<engine::Text>());
  EXPECT_FALSE(Utility::AnimatorSetTrigger(&near, "In"));
}

TEST(SceneTools, TreatAnObjectWithAllBelow) {
  engine::Player player;
  auto& root = engine::GameObject::Make("Root");
  auto& child = root.AddChild("Child");
  auto& leaf = child.AddChild("Leaf");
  auto& shape = leaf.Add<engine::MeshView>();
  Utility::SetRendererAndColliderRecursively(root, false);
  EXPECT_FALSE(shape.enabled());
  auto& reference = engine::GameObject::Make("Reference");
  Utility::SetLayerRecursively(reference, 5);
  reference.SetActive(false);
  Utility::SetActiveAndLayerRecursively(root, reference);
  EXPECT_EQ(leaf.layer(), 5);
  EXPECT_FALSE(leaf.active_self());
  child.SetPosition({3, 4, 0});
  reference.SetPosition({100, 0, 0});
  Utility::SetParent(reference, child);
  EXPECT_EQ(child.placement().position.x, 3);
  EXPECT_EQ(Utility::SetObj<engine::MeshView>(&leaf), &shape);
  EXPECT_EQ(Utility::SetObj<engine::MeshView>(nullptr), nullptr);
}

TEST(SceneTools, FitAPictureToTheScreen) {
  engine::Player player({.screen = {1600, 900}});
  const engine::Rect narrow = Utility::calcAspect(4, 3), wide = Utility::calcAspect(32, 9);
  EXPECT_FLOAT_EQ(narrow.x, 0.125f);
  EXPECT_FLOAT_EQ(narrow.width, 0.75f);
  EXPECT_EQ(narrow.height, 1);
  EXPECT_FLOAT_EQ(wide.y, 0.25f);
  EXPECT_FLOAT_EQ(wide.height, 0.5f);
}

TEST(SaveViewer, ShowsTheSaveLineByLine) {
  EXPECT_EQ(DebugShowSaveDataScene::Lines("{\n  'a': [\n    1,\n    [\n      2\n    ]\n  ],\n  'b': 3\n}"),
            "{\n  'a': [1,[2]],\n  'b': 3\n}");
  EXPECT_EQ(DebugShowSaveDataScene::Lines("{\n  \"a\": \"[\\\"\",\n  \"b\": 3\n}"),
            "{\n  \"a\": \"[\\\"\",\n  \"b\": 3\n}");
  engine::Player player;
  player.Open("ShowSaveData");
  player.Run(2);
  EXPECT_EQ(player.Read("ShowSaveData/Canvas/View"), "");
  SaveData data;
  data.m_GuildName = "Knitters";
  SaveDataManager::SetData(data);
  player.Run(2);
  const std::string shown = player.Read("ShowSaveData/Canvas/View");
  EXPECT_TRUE(shown.starts_with("SaveData\n{\n  \"m_Version\": 3,\n"));
  EXPECT_NE(shown.find("\n  \"m_GuildName\": \"Knitters\",\n"), shown.npos);
  EXPECT_NE(shown.find("\n  \"m_TutorialCupScore\": [0,0,0,0],\n"), shown.npos);
  const float before = player.Find("View/Text").placement().position.y;
  player.Drag("ShowSaveData/Canvas/View", engine::Vec2{0, 200});
  EXPECT_GT(player.Find("View/Text").placement().position.y, before + 100);
}

}  // namespace game
