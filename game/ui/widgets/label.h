#pragma once
// A text that comes from the text table.
#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class Label : public engine::Component {
 public:
  engine::Ref<engine::Text> view;   // the text on its own object
  std::string textId;               // none: the text stays as it is
  void UpdateView();                // after a change of textId
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

// The same on what outlives a change of the language: it is read anew each time that it appears.
class CustomText : public Label {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { UpdateView(); }
};

}  // namespace game
