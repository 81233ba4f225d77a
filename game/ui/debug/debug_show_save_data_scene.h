#pragma once
// For developers: the game save as a text that scrolls. It only reads.
#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "engine/ui/text.h"

namespace game {

class DebugShowSaveDataScene : public engine::Component {
 public:
  // A line per member; an array stays on one line.
  static std::string Lines(std::string_view indented_json);
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  engine::Ref<engine::Text> shown;
};

}  // namespace game
