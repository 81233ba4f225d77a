#pragma once
// What the chase shows besides the frame of all games: a row of colours with a marker that runs to and fro, to be stopped on
// a good one; and how much strength the attacker has left, with a line to him.
#include <vector>

#include "engine/core/component.h"
#include "game/render/effects/result_effects.h"

namespace engine { class Camera; class Group; class Image; }

namespace game {

class HardChaserGauge : public engine::Component {
 public:
  using GRADE = MiniGameDefine::GRADE;
  static constexpr int kPatterns = 10, kSegments = 18;
  void StartMove(int pattern, double move_time, bool from_left);   // move_time: seconds there and back
  GRADE Stop();                    // what the marker stands on, as the player has seen it
  void Fade(bool show);
  static GRADE GradeAt(int pattern, float share);                  // share: of the way from left to right
  float Share() const;             // where the marker is now
  int pattern() const { return ePattern; }

  std::vector<engine::Ref<engine::Image>> eSegments;               // from left to right, all equally wide
  engine::Ref<engine::GameObject> eCursor, eStopMark;              // eStopMark: shown while the marker is stopped
  engine::Ref<engine::Group> eGaugeRoot;
  double eFadeTime = 0.15;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void ApplyPattern();
  void MoveCursor();
  int ePattern = 0;
  bool m_isMoving = false;
  double began_ = 0, m_moveTime = 1;                               // began_: when the marker left the left end, or would have
  float seen_ = 0;
};

class HardChaserStamina : public engine::Component {
 public:
  void Reset();
  int Damage(int damage);          // what is left
  int GetStamina() const { return m_stamina; }
  int eMaxStamina = 32;
  float eDrainStep = 24;           // how fast the bar follows, in points a second
  engine::Ref<engine::GameObject> eBar;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void Redraw();
  int m_stamina = 0;
  float m_displayStamina = 0, full_width_ = 0;
};

class HardChaserLineRender : public engine::Component {
 public:
  engine::Ref<engine::Camera> eCamera;
  engine::Ref<engine::GameObject> eTarget, end;   // the footballer's place, and what stands on his chest
  void Describe(engine::Fields& fields) override;

 private:
  void OnLateFrame() override;
  engine::Ref<engine::GameObject> targetTrans;
};

}  // namespace game
