#include "game/ui/widgets/text_widgets.h"

#include "engine/core/component.h"

namespace game {

COMPONENT(TextTruncator, engine::Text)
COMPONENT(TextUpdater, engine::Component)

TextTruncator::TextTruncator() {
  overflow = engine::Overflow::Cut;
  least_squeeze = 0.8f;
  touchable = false;
}
void TextUpdater::ColorHandler(const engine::Color& color) { Get<engine::Text>()->SetColor(color); }

}  // namespace game
