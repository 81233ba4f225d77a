#pragma once
// For the root of a scene that asks the server for what it shows: it may begin while the screen before it still fades.
//
//   class ShopScene : public SceneBaseInMenuCommon, public Expected { void OnExpected() override { fetching_ = Fetch(); } };
namespace game {

class Expected {
 public:
  virtual void OnExpected() = 0;   // before `init`, if the scene is loaded by then
 protected:
  ~Expected() = default;
};

}  // namespace game
