/*
 * Gives tests a transcript of words, a component that writes its life events into it, and a
 * fixture that clears the transcript before each test and the world after it.
 */
#pragma once
// A component that tells what happens to it, and a frame to let it happen.
#include <gtest/gtest.h>

#include "engine/core/component.h"
#include "engine/core/log.h"

namespace testing_core {

inline std::string said;
// Each word is followed by one space, so expected texts end in a space too.
inline void Say(std::string_view word) { said.append(word) += ' '; }
inline std::string Said() { return std::exchange(said, {}); }
inline void Frame(double seconds = 0.1) {
  engine::World::Frame(seconds);
  engine::World::EndFrame();
}

struct Noisy : engine::Component {
  std::string tag = "n";
  engine::Ref<Noisy> other;
  std::function<void()> on_create, on_enable, on_frame, on_fixed_frame, on_disable, on_destroy;
  void OnCreate() override { Tell("create", on_create); }
  void OnEnable() override { Tell("enable", on_enable); }
  void OnDisable() override { Tell("disable", on_disable); }
  void OnDestroy() override { Tell("destroy", on_destroy); }
  void OnTap(int number) { Say(tag + ".tap" + std::to_string(number)); }
  void Describe(engine::Fields& fields) override;

 protected:
  void OnStart() override { Say(tag + ".start"); }
  void OnFrame() override { Tell("frame", on_frame); }
  // The callback is taken out before it is called, so it runs once, however often fixed frames
  // come; the other callbacks stay.
  void OnFixedFrame() override { if (on_fixed_frame) std::exchange(on_fixed_frame, nullptr)(); }

 private:
  void Tell(const char* what, const std::function<void()>& then) {
    Say(tag + "." + what);
    if (then) then();
  }
};

struct WorldTest : testing::Test {
  void SetUp() override {
    said.clear();
    engine::PrintFrom(engine::LogLevel::Error);
  }
  void TearDown() override { engine::World::Clear(); }
  Noisy& Add(const std::string& tag, engine::GameObject* under = nullptr) {
    auto& noisy = (under ? under : &engine::GameObject::Root())->AddChild(tag).Add<Noisy>();
    // The tag is set only after Add has returned, so words said during Add carry the default n.
    noisy.tag = tag;
    return noisy;
  }
};

}  // namespace testing_core
