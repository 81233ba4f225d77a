/*
 * Fills two small marks: a number with an upper limit and an optional text around it, and a
 * picture picked by index. SetCount remembers what it was given so that SetLimit can draw it
 * again.
 */
#include "game/ui/footballers/count_badge.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/say.h"

namespace game {

COMPONENT(CountBadge, engine::Component, eImage, eText, eFormatID, eLimit)
COMPONENT(IconSetting, engine::Component, eIcon, eSpriteList)

bool CountBadge::SetCount(int count, bool force) {
  m_count = count, m_forceDisp = force;
  const bool is_shown = count != 0 || force;
  eImage->SetActive(is_shown);
  // Only the shown number is cut: 1200 reads 999, and after SetLimit(2000) it reads 1200.
  const int shown = std::min(count, eLimit);
  eText->SetText(eFormatID.empty() ? std::to_string(shown) : Say(eFormatID, shown));
  return is_shown;
}
bool CountBadge::SetCount(int count, const engine::Color& color, bool force) {
  eText->SetColor(color);
  return SetCount(count, force);
}
void CountBadge::SetLimit(int limit) {
  eLimit = limit;
  SetCount(m_count, m_forceDisp);
}

bool IconSetting::SetIcon(int index) {
  if (index < 0 || index >= int(eSpriteList.size())) return false;
  eIcon->SetSprite(eSpriteList[index]);
  return true;
}

}  // namespace game
