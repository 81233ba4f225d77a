#pragma once
// A ring that closes in on something in the world, and changes its colour on the way: the player sees when to press.
//
//   ring->SetChangeInfo({0.5f, 0.8f, 1});      // when the next colour is reached, on an axis of its own
//   ring->StartTargetRing(&ball, 2, camera);   // two seconds for the whole axis
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine { class Animator; class Camera; class Image; }

namespace game {

class TargetRing : public engine::Component {
 public:
  struct ChangeInfo {
    engine::Color eColor;
    float eTime = 0;   // where the next colour is reached; the last one's is the axis' length
    FIELDS(eColor, eTime)
  };

  // Without a camera it stands where the target does in its own parent. Nothing happens without a target or colours.
  void StartTargetRing(engine::GameObject* target, float seconds, engine::Camera* camera);
  void EndTargetRing();
  void Reset();   // looks for its picture anew

  // The times of the colours that there are, or other colours. Nothing happens while eIsOverrideChangeInfo is off.
  void SetChangeInfo(const std::vector<float>& times, size_t count);
  void SetChangeInfo(const std::vector<float>& times) { SetChangeInfo(times, times.size()); }
  void SetChangeInfo(std::vector<ChangeInfo> colors);
  void ColorHandler(const engine::Color& color);

  // Where a camera shows a place of the world, from the middle of a canvas that its picture fills.
  static engine::Vec2 OnCanvas(const engine::Camera& camera, const engine::Vec3& place, engine::Vec2 canvas);

  std::vector<ChangeInfo> eChangeInfo;
  bool eIsOverrideChangeInfo = true;
  engine::Ref<engine::GameObject> eCanvasRect;   // what the camera's picture fills
  float eLastColorChangeRate = 1;                // stretches the last change
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { Reset(); }
  void OnFrame() override;
  void OnLateFrame() override { Follow(); }   // once the target and the camera have moved
  void Follow();
  void ChangeColor(float seconds);
  int LastColor() const { return static_cast<int>(eChangeInfo.size()) - 1; }

  static constexpr float m_anim_time = 1;   // seconds that its animation takes by itself
  engine::Ref<engine::GameObject> m_target;
  engine::Ref<engine::Camera> m_targetCamera;
  engine::Ref<engine::Image> m_image;
  int m_currentColor = 0;
  float m_time = 0, m_pre_time = 0, m_rate = 1;   // what is left, in seconds; the last change; seconds for one of the axis
};

}  // namespace game
