#include "game/ui/regulation/rule_list.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(RuleList, engine::Component, row)

static std::string WithoutLastBreak(std::string text) {
  while (text.ends_with('\n')) text.pop_back();
  return text;
}
void RuleList::Show(const std::vector<std::string>& texts) {
  for (auto& old : rows_) if (old) old->Destroy();
  rows_.clear();
  for (auto& text : texts) {
    engine::GameObject& copy = row->Clone(row->parent());
    copy.GetBelow<engine::Text>()->SetText(WithoutLastBreak(text));
    copy.SetActive(true);
    rows_.push_back(&copy);
  }
  object().SetActive(!texts.empty());
}

}  // namespace game
