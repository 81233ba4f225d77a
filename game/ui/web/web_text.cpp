#include "game/ui/web/web_text.h"

#include "engine/core/component.h"
#include "engine/render/painter.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(WebText, engine::Graphic)

static constexpr engine::Color kLink{0, 0, 1, 1};

void WebText::Show(const std::string& text, std::vector<WebLink> links, Follow follow) {
  Get<engine::Text>()->SetText(text);
  links_ = std::move(links);
  follow_ = std::move(follow);
}

void WebText::EachPart(const std::function<void(const WebLink&, const engine::Rect&)>& visit) const {
  if (links_.empty()) return;
  const auto letters = Get<engine::Text>()->Letters();
  for (const WebLink& link : links_) {
    std::optional<engine::Rect> part;
    int line = 0;
    for (auto& letter : letters) {
      if (letter.begin < link.begin || letter.end > link.end) continue;
      if (part && letter.line != line) visit(link, *std::exchange(part, std::nullopt));
      if (!part) part = letter.rect;
      part->width = letter.rect.x + letter.rect.width - part->x;
      line = letter.line;
    }
    if (part) visit(link, *part);
  }
}

void WebText::Draw(engine::Painter& painter, const engine::Rect&) {
  EachPart([&](const WebLink&, const engine::Rect& part) {
    painter.Fill({part.x, part.y + part.height * 0.1f, part.width, 2}, kLink);
  });
}

// A finger may miss the letters by a little.
void WebText::OnClick(engine::Touch& touch) {
  static constexpr float kAround = 8;
  const engine::Vec2 at = engine::Touches::ToLocal(object(), touch.position);
  std::string address;
  EachPart([&](const WebLink& link, const engine::Rect& part) {
    const engine::Rect reach{part.x - kAround, part.y - kAround, part.width + 2 * kAround, part.height + 2 * kAround};
    if (address.empty() && reach.Has(at)) address = link.address;
  });
  if (!address.empty() && follow_) follow_(address);
}

}  // namespace game
