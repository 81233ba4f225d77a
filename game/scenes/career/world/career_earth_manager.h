#pragma once
// The globe of the away days. A camera of its own looks at it, and what it sees stands on the screen. It turns slowly until
// it is shown an area: then that comes to the front, nearer and in its colour.
//
//   CareerEarthManager::SetRawImage(picture);
//   CareerEarthManager::Show(true);
//   CareerEarthManager::LookAtAreaById(area->id);   // of none, or of one without a place: it turns on
//
// All of these do nothing where there is no globe.
#include "engine/core/step.h"
#include "engine/motion/tween.h"

namespace engine { class Camera; class MeshView; class RawImage; }

namespace game {

struct EarthLocationData;

class CareerEarthManager : public engine::Component {
 public:
  static void LookAtAreaById(int area_id);
  static void SetRawImage(engine::RawImage& image);
  static void Show(bool animate);
  static void Hide(bool animate);

  engine::Ref<engine::GameObject> e_Earth, road, shade;   // road: what is coloured
  engine::Ref<engine::Camera> e_Camera;
  float e_EarthDefaultAnimationSpeed = 6;                 // degrees a second
  double e_AnimationDisplayAnimationTime = 0.4, e_FieldOfViewAnimationTime = 0.3, turning_time = 0.7;
  float e_MoveToPositionX = -620;                         // where it waits, beside the screen
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnEnable() override;
  void OnFrame() override;
  void OnDisable() override;
  void LookAt(int area_id);
  void ShowRoad(const EarthLocationData* location);
  engine::Step<> lookAt(engine::Quat rotation, float view_angle);
  engine::Tween animationFieldOfView(float target);
  void Slide(bool in, bool animate);

  static inline engine::Ref<CareerEarthManager> s_instance;
  engine::Ref<engine::RawImage> m_rawImage;
  engine::Step<> m_lookAtRoutine;
  engine::Tween zoom_, turn_, slide_;
  bool m_isAutoRotate = true;
  int m_currentDisplayLocationDataId = 0;                 // 0: none
  float m_defaultFieldOfView = 0, m_imageDefaultX = 0;
};

}  // namespace game
