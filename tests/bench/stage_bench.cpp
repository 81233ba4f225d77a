// A whole match in the picture: 23 bodies in motion, the stadium and its crowd. "Unmoved" is what the frame costs without.
#include <benchmark/benchmark.h>

#include "engine/core/world.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/world_view.h"
#include "engine/ui/screen.h"
#include "tests/engine/render/footballers.h"

namespace {

using namespace testing_stage;

struct Match {
  Camera* camera = nullptr;
  explicit Match(Screen::Mode mode) {
    Screen::Open(1334, 750, mode);
    AddStadium().GetBelow<Animator>()->SetBool("Cheer", true);
    const char* runs[] = {"FullSpeed", "HalfSpeed", "Stand", "DribbleB", "Walk", "Applause"};
    for (int i = 0; i < 22; ++i)
      Move(AddFootballer(i % 2 ? kHome : kAway, {-30.f - i % 6 * 3.5f, 0, i / 6 * 5 - 8.f}, i * 40), runs[i % 6], i * 0.07);
    Move(AddFootballer(kKeeper, {-52, 0, 0}, 90), "Ready", 0);
    AddBall({-40, 0.11f, 0});
    camera = &AddCamera({-20, 5, 8}, {-45, 1, -1}, 38);
  }
  ~Match() {
    World::Clear();
    Screen::Close();
  }
  void Frame() {
    World::Frame(1 / 60.0);
    World::EndFrame();
  }
};

void AnimateAndCull(benchmark::State& state) {
  Match match(Screen::Mode::None);
  Look look;
  for (auto _ : state) {
    match.Frame();
    look.Take(*match.camera);
  }
  state.counters["seen"] = look.order.size();
}
void AnimateAlone(benchmark::State& state) {
  Match match(Screen::Mode::None);
  for (auto _ : state) match.Frame();
}
void AnimateHidden(benchmark::State& state) {
  Match match(Screen::Mode::None);
  for (auto* body : GameObject::Root().AllBelow<BodyView>()) body->object().parent()->SetActive(false);
  for (auto _ : state) match.Frame();
}
void Drawing(benchmark::State& state) {
  Match match(Screen::Mode::Offscreen);
  for (auto _ : state) {
    match.Frame();
    benchmark::DoNotOptimize(Screen::Picture());
  }
  state.counters["calls"] = last_cost.calls;
  state.counters["triangles"] = last_cost.triangles;
}

// 40 footballers posed, drawn and kept as textures, one after the other.
void FortyPortraits(benchmark::State& state) {
  Screen::Open(1334, 750, Screen::Mode::Offscreen);
  BodyView& body = AddFootballer(kHome, {});
  Animator& animator = Move(body, "StandB", 0.5);
  Camera& camera = AddCamera({0, 1.5f, 2.2f}, {0, 1.42f, 0}, 26);
  camera.target = Texture::MakeTarget(128, 128);
  camera.Enable(false);
  for (auto _ : state) {
    std::vector<std::shared_ptr<Texture>> portraits;
    for (int i = 0; i < 40; ++i) {
      animator.Play(i % 2 ? "StatusStandA" : "ScoutStandG", 0.5);
      Screen::Draw(camera);
      portraits.push_back(camera.target->Copy());
    }
    benchmark::DoNotOptimize(portraits.back()->Read());   // waits for the drawing
  }
  World::Clear();
  Screen::Close();
}

// 22 runners among 60 volumes, and a ball.
void PhysicsOfAMatch(benchmark::State& state) {
  auto add = [](const Vec3& at) -> Collider& {
    GameObject& o = GameObject::Root().AddChild("o");
    o.SetPosition(at);
    return o.Add<Collider>();
  };
  std::vector<GameObject*> runners;
  for (int i = 0; i < 60; ++i) {
    Collider& volume = add({i % 10 * 5.f, 0, i / 10 * 5.f});
    volume.trigger = true;
    volume.Refresh();
  }
  for (int i = 0; i < 22; ++i) {
    runners.push_back(&add({i * 2.f, 0, i % 5 * 5.f}).object());
    runners.back()->Add<RigidBody>();
  }
  Collider& ball = add({0, 3, 0});
  ball.shape = Collider::Shape::Sphere;
  ball.object().Add<RigidBody>().free = true;
  ball.Refresh();
  float time = 0;
  for (auto _ : state) {
    time += 0.02f;
    for (auto* runner : runners) runner->SetPosition(runner->placement().position + Vec3(std::sin(time) * 0.1f, 0, 0));
    World::Frame(0.02);
    World::EndFrame();
  }
  World::Clear();
}

BENCHMARK(PhysicsOfAMatch)->Unit(benchmark::kMicrosecond);
BENCHMARK(FortyPortraits)->Unit(benchmark::kMillisecond);
BENCHMARK(AnimateAndCull)->Unit(benchmark::kMicrosecond);
BENCHMARK(AnimateAlone)->Unit(benchmark::kMicrosecond);
BENCHMARK(AnimateHidden)->Unit(benchmark::kMicrosecond);
BENCHMARK(Drawing)->Unit(benchmark::kMillisecond);

}  // namespace
