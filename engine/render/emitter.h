#pragma once
// Many small things that fly: sparks, confetti, dust. What they do stands in their fields, so that each kind is a file:
// see content/templates/Effects.
//
//   Create<Emitter>("Effects/Confetti", &stage)->Play();
#include <string>

#include "engine/motion/ease.h"
#include "engine/render/look.h"
#include "engine/render/sprites.h"

namespace engine {

class Emitter : public WorldGraphic {
 public:
  int burst = 0;                        // how many at the start
  float rate = 0;                       // and each second from then on,
  double seconds = 0;                   // for as long as this; 0: until Stop
  bool plays = true;                    // by itself when shown

  Vec3 area;                            // they begin somewhere in this box around the object,
  float speed = 3, spread = 25;         // and fly along its y axis, up to so many degrees aside
  float weight = 1, drag = 0.5f;        // weight: 1 falls like a stone, less than 0 rises. drag: share of speed lost a second
  double life = 1;
  float vary = 0.3f;                    // how much speed, life and size differ, as a share of them

  float size = 0.1f;
  Curve grow;                           // size over the life, both from 0 to 1; none: stays
  std::vector<Color> colors{{}};        // each has one of these,
  bool fades = true;                    // and becomes clear in the end
  bool glows = false;                   // adds its light to what lies behind
  bool soft = false;                    // a round spot in place of a square; with a sprite, that
  std::string sprite;
  float stretch = 0;                    // sparks: as long as their way in so many seconds
  float turns = 0;                      // confetti: tumbles so many times a second

  void Play();                          // anew; what flies goes on flying
  void Stop();
  bool finished() const { return !playing_ && flying_.empty(); }
  void AddTo(Look& look) override;
  void Describe(Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  void Emit();
  struct Spark {
    Vec3 at, velocity, axis;
    double age = 0, life = 1;
    float size = 1, angle = 0;
    uint32_t color = 0;
  };
  void AddSpark(Look& look, const Spark& spark, const Rect& uv, std::span<Look::Corner> corners) const;
  std::vector<Spark> flying_;
  SpriteByName found_;
  double played_ = 0, due_ = 0;
  bool playing_ = false;
};

}  // namespace engine
