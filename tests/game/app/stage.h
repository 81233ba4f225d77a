#pragma once
// The game's scenes without a screen, frame by frame. Rooms with a `Witness` for a root tell what happens to them.
#include <gtest/gtest.h>

#include "engine/core/background.h"
#include "engine/core/fields.h"
#include "engine/core/hook.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/loop.h"
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "engine/ui/frame.h"
#include "game/app/scene_base.h"
#include "game/app/scene_changer.h"
#include "game/start/start.h"

namespace game {

struct Witness : SceneBaseInMenuCommon {
  static inline std::vector<std::string> heard;
  static inline bool is_ready = true;
  void init() override { SceneBaseInMenuCommon::init(), Say("init"); }
  void afterInit() override { SceneBaseInMenuCommon::afterInit(), Say("afterInit"); }
  bool waitInit() override { return is_ready; }
  void exit() override { SceneBaseInMenuCommon::exit(), Say("exit"); }
  void terminate() override { Say("terminate"); }
  void EndLoadScene() override { Say("EndLoadScene"); }
  void OnEnable() override { Say("shown"); }
  void OnDisable() override { Say("hidden"); }
  void Say(const std::string& what) { heard.push_back(object().name + "." + what); }
  void Describe(engine::Fields& fields) override;
};

struct Stage : testing::Test {
  engine::TemporaryFolder data;
  std::string shipped = engine::ContentFolder();
  SceneChanger* changer = nullptr;

  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    engine::Device::Set({});
    Witness::heard.clear();
    Witness::is_ready = true;
  }
  void TearDown() override {
    engine::FinishBackground();
    engine::Scenes::UnloadAll();
    engine::World::Clear();
    engine::FinishBackground();
    engine::RunMainThreadActions();   // what jobs bring back for those who have gone
    engine::SetContentFolder(shipped);
  }

  // Every scene is a room with a witness, but for those left out.
  void BuildRooms(const std::vector<SceneName>& left_out = {}) {
    std::map<std::string, std::string> templates;
    for (const char* path : {"templates/Common/Fader", "templates/Common/BackButtonManager"})
      templates[path] = *engine::ReadContent(path + std::string(".xml"));
    engine::SetContentFolder(data.path() + "/content");
    for (engine::AnyHook* hook : engine::AnyHook::All())   // the rooms have no frame
      if (hook->name().starts_with("menu.")) hook->Forget();
    for (auto& [path, text] : templates) Write(path, text);
    Write("scenes/AppRoot", "<Object name='AppRoot'/>");
    for (int n = 1; n < SCENE_NAME_MAX; ++n) {
      auto scene = static_cast<SceneName>(n);
      if (std::ranges::find(left_out, scene) == left_out.end())
        Write("scenes/" + SceneChanger::GetSceneString(scene),
              "<Object name='" + std::string(engine::EnumName(scene)) + "'><Witness/></Object>");
    }
    Start();
    Run(3);
    engine::Scenes::SetActive(0);
    changer = &SceneChanger::Instance();
  }
  void Write(const std::string& path, const std::string& text) {
    ASSERT_FALSE(engine::WriteFile(engine::ContentFolder() + "/" + path + ".xml", text));
  }

  static void Run(int frames = 1, double seconds = 0.05) {
    for (; frames > 0; --frames) {
      engine::FinishBackground();
      engine::RunFrame(seconds);
    }
  }
  bool Ends(int frames = 60) {   // the change
    while (changer->IsSceneChanging() && frames-- > 0) Run();
    return !changer->IsSceneChanging();
  }
  void Enter(SceneName scene, bool is_prev_set = true) {
    ASSERT_TRUE(changer->SceneChangeSelfFade(scene, is_prev_set)) << engine::EnumName(scene);
    ASSERT_TRUE(Ends()) << engine::EnumName(scene);
    ASSERT_EQ(changer->GetNowScene(), scene);
  }
  static std::vector<std::string> Heard() { return std::exchange(Witness::heard, {}); }
};

}  // namespace game
