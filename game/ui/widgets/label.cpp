#include "game/ui/widgets/label.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"

namespace game {

COMPONENT(Label, engine::Component, textId)
COMPONENT(CustomText, Label)

void Label::OnStart() {
  view = Get<engine::Text>();
  UpdateView();
}
void Label::UpdateView() {
  if (!textId.empty() && view) view->SetText(Say(textId));
}

}  // namespace game
