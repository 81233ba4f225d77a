#pragma once
// A text of a page: its links are underlined and can be tapped. Stands beside the engine::Text that it speaks of.
#include <functional>

#include "engine/core/callback.h"
#include "engine/ui/graphic.h"
#include "engine/ui/touch.h"
#include "game/ui/web/web_page.h"

namespace game {

class WebText : public engine::Graphic, public engine::ClickHandler {
 public:
  using Follow = engine::Callback<void(const std::string& address)>;
  void Show(const std::string& text, std::vector<WebLink> links, Follow follow);

  void Draw(engine::Painter& painter, const engine::Rect& rect) override;
  void OnClick(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 private:
  // For each link, its parts on each line.
  void EachPart(const std::function<void(const WebLink& link, const engine::Rect& part)>& visit) const;
  std::vector<WebLink> links_;
  Follow follow_;
};

}  // namespace game
