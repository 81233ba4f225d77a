#pragma once
// Controls whose handle moves along a track.
#include "engine/core/event.h"
#include "engine/ui/selectable.h"

namespace engine {

enum class Toward { Right, Left, Up, Down };   // where the value grows

class SlidingControl : public Selectable, public DragHandler {
 public:
  Toward toward = Toward::Right;
  Ref<GameObject> handle;   // moves within its parent, which is the track
  Event changed;            // with the new value, only when it really changed

  void OnDown(Touch& touch) override;   // on the track: the handle jumps there
  void OnDrag(Touch& touch) override;
  void Describe(Fields& fields) override;

 protected:
  virtual float Share() const = 0;                   // of the way that the handle has gone
  virtual void SetShare(float share) = 0;
  virtual float HandleShare() const { return 0; }    // how much of the track the handle covers
  void ShowPart(GameObject* part, float from, float to) const;

 private:
  float Along(Vec2 pixel) const;
  void Follow(Vec2 pixel);
  float grip_ = 0;   // from the handle's middle to the finger
};

class Slider : public SlidingControl {
 public:
  float value = 0, least = 0, most = 1;
  bool whole = false;       // only whole numbers
  Ref<GameObject> fill;     // from the track's start to the handle
  void Set(float value);    // brought within the limits
  void Describe(Fields& fields) override;

 protected:
  float Share() const override { return most == least ? 0 : (value - least) / (most - least); }
  void SetShare(float share) override { Set(least + share * (most - least)); }
  void OnEnable() override;

 private:
  float Allowed(float value) const;
  void ShowValue();
};

class ScrollBar : public SlidingControl {
 public:
  float value = 0, size = 1;   // shares: of the way that has been scrolled, and of the content that is in view
  void Set(float value);
  void Show(float value, float size);   // what a view shows; nobody is told. Hidden when that is all there is
  void Describe(Fields& fields) override;

 protected:
  float Share() const override { return value; }
  void SetShare(float share) override { Set(share); }
  float HandleShare() const override { return size; }
  void OnEnable() override;

 private:
  void ShowValue();
};

}  // namespace engine
