// Models and motions whose files are broken.
#include "engine/render/model.h"

#include "engine/device/files.h"
#include "engine/motion/motion.h"
#include "tests/engine/core/world.h"
#include "tests/support/errors.h"

namespace testing_models {

using namespace engine;

struct BrokenFiles : testing_core::WorldTest {
  std::string content = ContentFolder();
  TemporaryFolder folder;
  void SetUp() override {
    WorldTest::SetUp();
    SetContentFolder(folder.path());
  }
  void TearDown() override {
    SetContentFolder(content);
    WorldTest::TearDown();
  }
  void Write(const std::string& name, std::string json) {
    auto word = [](uint32_t number) { return std::string(reinterpret_cast<char*>(&number), 4); };
    json.resize((json.size() + 3) / 4 * 4, ' ');
    ASSERT_FALSE(WriteFile(folder.path() + "/bodies/" + name + ".glb",
                           "glTF" + word(2) + word(20 + json.size()) + word(json.size()) + "JSON" + json));
  }
};

TEST_F(BrokenFiles, AreRefusedWithALineInTheLog) {
  const std::pair<const char*, const char*> models[] = {
      {"ring", R"({"nodes": [{"children": [1]}, {"children": [0]}]})"},
      {"shared", R"({"nodes": [{"children": [2]}, {"children": [2]}, {}]})"},
      {"boneless", R"({"nodes": [{"skin": 0}]})"},
      {"empty", R"({"meshes": [{"primitives": []}]})"},
      {"endless", R"({"meshes": [{"primitives": [{"attributes": {"POSITION": 0}, "indices": 0}]}], "bufferViews": [{"byteLength": 0}],
                      "accessors": [{"bufferView": 0, "componentType": 5126, "count": 6148914691236517206}]})"}};
  for (auto [name, json] : models) {
    Write(name, json);
    EXPECT_FALSE(Model::Find(name)) << name;
    EXPECT_EQ(testing_support::TakeErrors().size(), 1) << name;
  }
  Write("stiff", R"({"animations": [{"name": "Still", "samplers": [], "channels": []}]})");
  EXPECT_FALSE(Motions::Find("stiff"));
  EXPECT_EQ(testing_support::TakeErrors().size(), 1);
}

}  // namespace testing_models
