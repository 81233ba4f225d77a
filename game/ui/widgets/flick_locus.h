#pragma once
// What one sees of a flick: its trail, for a moment, and the ring where it has to begin. Both lie on a canvas that fills the
// screen.
#include <vector>

#include "engine/ui/graphic.h"

namespace engine { class Camera; }

namespace game {

class Flick;

class FlickLocus : public engine::Graphic {
 public:
  void Reset();                                      // nothing is shown any more
  void SetColorRatio(float ratio) { m_colorRatio = ratio; }   // from the first colour to the second: time runs out
  bool IsShowing() const { return m_remain > 0; }
  float Progress() const { return IsShowing() ? (e_ShowTime - m_remain) / e_ShowTime : 1; }

  engine::Ref<Flick> e_Flick;                        // gets the size of this object as that of its canvas
  float e_ShowTime = 0.5f, e_Width = 14;
  engine::Color e_StartColor{1, 0.92f, 0.016f, 1}, e_EndColor{1, 0, 0, 1};
  float e_StartAlpha = 0.5f, e_EndAlpha = 0;         // at the trail's beginning: at first, and before it goes
  void Draw(engine::Painter& painter, const engine::Rect& rect) override;
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  float m_remain = 0, m_colorRatio = 0;
  bool m_shown = false;
  std::vector<engine::Vec2> m_points;
};

// Follows something in the world, and shows where the finger must go down.
class TouchRing : public engine::Component {
 public:
  void StartTouchRing(engine::GameObject* ball, engine::Camera* camera);
  void EndTouchRing() { StartTouchRing(nullptr, nullptr); }
  void SetVisible(bool on) { circle->SetActive(on); }
  void SetSize(engine::Vec2 size) { circle->SetSize(size); }
  engine::Ref<engine::GameObject> e_CanvasRect, circle;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  engine::Ref<engine::GameObject> m_ball;
  engine::Ref<engine::Camera> m_ball_camera;
};

}  // namespace game
