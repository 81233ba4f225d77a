#pragma once
// A list of texts, a row for each. Without any, the whole list is hidden, with its heading.
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class RuleList : public engine::Component {
 public:
  void Show(const std::vector<std::string>& texts);
  engine::Ref<engine::GameObject> row;   // what each is a copy of; its first text takes the words
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<engine::Ref<engine::GameObject>> rows_;
};

}  // namespace game
