#include "game/ui/widgets/text_widgets.h"

#include "engine/core/component.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/save_data.h"

namespace game {

using engine::Text;

COMPONENT(TextTruncator, engine::Component)
COMPONENT(TextUpdater, engine::Component)
COMPONENT(CustomText, engine::Component, TextId)

void TextTruncator::SetText(const std::string& text) {
  if (active()) Truncate(text);
  else waiting_ = text;
}
void TextTruncator::OnEnable() {
  if (auto text = std::exchange(waiting_, std::nullopt)) Truncate(*text);
}
bool TextTruncator::Fits(Text& text, std::string shown) const {
  text.SetText(std::move(shown));
  if (text.overflow == engine::Overflow::Spill) return text.PreferredWidth() <= object().RectSize().x;
  return text.LineCount() <= 1;
}
void TextTruncator::Truncate(const std::string& whole) {
  auto* text = Get<Text>();
  if (!text) return;
  engine::Screen::Layout();   // its width may have changed
  if (Fits(*text, whole)) return;
  std::vector<size_t> ends{0};   // of the letters, so that none is cut in two
  for (auto& letter : text->Letters()) if (letter.end > ends.back()) ends.push_back(letter.end);
  size_t fits = 0, too_long = ends.size();
  while (fits + 1 < too_long) {
    size_t middle = (fits + too_long) / 2;
    (Fits(*text, whole.substr(0, ends[middle]) + ELLIPSIS_MARK) ? fits : too_long) = middle;
  }
  text->SetText(whole.substr(0, ends[fits]) + ELLIPSIS_MARK);
}

void TextUpdater::ColorHandler(const engine::Color& color) {
  if (auto* text = Get<Text>()) text->SetColor(color);
}

void CustomText::TextUpdate() {
  int now = SaveDataManager::Data().m_languageID;
  if (!TextDataManager::IsSetup() || (language != kNothingShown && language == now)) return;
  auto* text = Get<Text>();
  if (text && !TextId.empty()) text->SetText(TextDataManager::Change(TextId));
  language = now;
}

}  // namespace game
