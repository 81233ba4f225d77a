#pragma once
// What the commentator says, a line at a time. The strip is hidden while he is silent, and makes room for a skill's scarf.
#include "engine/core/component.h"
#include "engine/core/step.h"

namespace engine {
class Group;
class Text;
}  // namespace engine

namespace game {

class CommentaryStrip : public engine::Component {
 public:
  engine::Ref<engine::Text> words;
  engine::Ref<engine::Group> panel;
  void Say(const std::string& line);     // empty: he is silent
  void MakeRoom(double seconds);
  void Describe(engine::Fields& fields) override;

 private:
  void Show(bool on);
  engine::Step<> ComeBack(double seconds);
  engine::Step<> away_;
};

}  // namespace game
