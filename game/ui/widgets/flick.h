#pragma once
// One finger on the screen: where it went down, how it moves, whether that is a flick, and the trail it has drawn. Places
// are in units of a canvas, so that a flick is as long on every phone.
//
//   if (flick->IsFlicked()) { Kick(flick->GetFlickAngle(), flick->GetFlickPower()); flick->Init(false); }
#include <vector>

#include "engine/core/math.h"
#include "engine/core/object.h"
#include "game/save/common_param.h"

namespace engine { struct Touch; }

namespace game {

class Flick : public engine::Component {
 public:
  using Vec2 = engine::Vec2;
  struct Param {
    Vec2 position_start, position_end, position_delta;
    float distance_delta = 0, power_delta = 0;   // power: distance a second
  };
  static constexpr Vec2 kUp{0, 1};

  void Init(bool locus_reset);   // whoever has used a gesture forgets it; a new touch does so by itself

  bool IsTouching() const { return m_press && m_pushed; }
  bool IsTouched() const { return !m_press && m_pushed; }   // from the lift until the next Init

  // Since the frame before
  bool IsDelta() const { return m_now.position_start != Vec2() && m_now.position_end != Vec2(); }
  Vec2 GetDeltaPosition() const { return m_now.position_delta; }
  float GetDeltaDistance() const { return m_now.distance_delta; }

  // Since it went down
  Vec2 GetTouchPosition() const { return m_fit.position_end; }
  Vec2 GetSwipeStartPosition() const { return m_fit.position_start; }
  Vec2 GetSwipeEndPosition() const { return m_fit.position_end; }
  Vec2 GetSwipePosition() const { return m_fit.position_delta; }
  float GetSwipeDistance() const { return m_fit.distance_delta; }
  float GetSwipePower() const { return m_fit.power_delta; }
  float GetSwipeTime() const { return m_time_delta; }
  bool IsSwiping() const { return IsTouching() && IsLong(); }
  bool IsSwiped() const { return IsTouched() && IsLong(); }
  float GetSwipeAngle(Vec2 axis = kUp) const { return Angle(axis, m_fit.position_delta); }   // degrees, 0 to 180
  float GetSwipeAngleRaw(Vec2 axis = kUp) const { return Angle(axis, m_raw.position_delta); }

  // Once it has gone further than the range. Its time counts from there, its way from where it went down.
  bool IsFlicking() const { return m_flick; }
  bool IsFlicked() const { return IsTouched() && m_flick && m_time_delta_flick > 0; }
  Vec2 GetFlickStartPosition() const { return m_flick_start; }
  Vec2 GetFlickEndPosition() const { return m_fit.position_end; }
  Vec2 GetFlickPosition() const { return m_flick_way.position_delta; }
  float GetFlickDistance() const { return m_flick_way.distance_delta; }
  float GetFlickPower() const { return m_flick_way.power_delta; }
  float GetFlickTime() const { return m_time_delta_flick; }
  float GetFlickAngle(Vec2 axis = kUp) const { return Angle(axis, m_flick_way.position_delta); }
  float GetFlickAngleRaw(Vec2 axis = kUp) const { return Angle(axis, m_raw_flick_delta); }

  // Whether it went down on something: a point of the screen in pixels, or a rectangle of the canvas.
  bool IsPickupCircle(Vec2 screen_point, float range) const;
  bool IsPickupBox(const engine::Rect& rect) const;
  bool IsPickupBox(Vec2 screen_point, const engine::Rect& rect) const;

  void SetCanvasSize(Vec2 size) { e_CanvasBaseSize = size; }
  Vec2 GetCanvasSize() const { return e_CanvasBaseSize; }
  void SetDeltaRange(float range) { e_FlickRange = range; }
  Vec2 FitCanvasSize(Vec2 screen_point) const;

  const std::vector<Vec2>& GetLocus() const { return m_locus; }
  void LocusLock() { m_locus_lock = true; }      // the trail stays as it is
  void LocusLockFree() { m_locus_lock = false; }
  bool IsLocusLock() const { return m_locus_lock; }

  Vec2 e_CanvasBaseSize{CommonParam::GAME_SCREEN_WIDTH, CommonParam::GAME_SCREEN_HEIGHT};
  float e_FlickRange = 150;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { Init(true); }
  void OnFrame() override;
  bool ReadFinger();                             // false: there is nothing new
  void Pause();
  void Measure(Vec2 pixel);
  void Draw();
  void MeasureFlick();
  void BeginLocus();
  bool IsLong() const { return m_time_delta > 0 && m_fit.distance_delta >= e_FlickRange; }
  static float Angle(Vec2 axis, Vec2 way);
  static Param Way(Vec2 from, Vec2 to, float seconds);

  bool m_push = false, m_press = false, m_pushed = false, m_flick = false, m_new_locus = true, m_locus_lock = false;
  Param m_now_raw, m_now, m_raw, m_fit, m_flick_way;
  Vec2 m_pixel, m_flick_start, m_raw_flick_delta;
  double m_time_start = 0, m_time_end = 0, m_last_time = 0, m_time_start_flick = 0;
  float m_time_delta = 0, m_time_delta_flick = 0;
  std::vector<Vec2> m_locus;
};

}  // namespace game
