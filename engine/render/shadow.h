#pragma once
// A dark spot on the ground under whatever moves. Under a body it takes the shape in which that stands, runs or lies.
//
//   <Object name="Ball"><ModelView model="ball" part="Ball"/><Shadow size="0.12"/></Object>
#include "engine/render/look.h"

namespace engine {

class BodyView;

class Shadow : public WorldGraphic {
 public:
  float size = 0.26f;                  // radius; what a body has around its bones
  float ground = 0;                    // the height on which it lies
  Color color{0, 0, 0, 0.3f};
  Ref<BodyView> body;                  // none: the one below its object, if there is one
  void AddTo(Look& look) override;
  void Describe(Fields& fields) override;
};

}  // namespace engine
