#pragma once
// Beside an Animator: all that have the same key show the same moment of their loop.
#include <map>
#include <string>

#include "engine/core/object.h"
#include "engine/motion/clip.h"

namespace engine { class Animator; }

namespace game::Common {

class SyncAnimator : public engine::Component {
 public:
  std::string m_key = "default";
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  struct Clock {
    double seconds = 0;
    int frame = -1;   // in which it has gone on: whoever comes first in a frame moves it
  };
  static inline std::map<std::string, Clock> s_timer;
  engine::Ref<engine::Animator> m_target;
  double m_frameCount = 0;   // the loop's length
  engine::NameId state_ = 0;
};

}  // namespace game::Common
