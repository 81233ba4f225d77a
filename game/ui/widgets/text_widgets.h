#pragma once
// Small things that stand beside a text, on its own object.
#include <optional>
#include <string>

#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

// Shows as much of a text as one line has room for, and an ellipsis after it.
class TextTruncator : public engine::Component {
 public:
  static constexpr const char* ELLIPSIS_MARK = "…";
  void SetText(const std::string& text);   // while hidden, it waits until it is shown
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  bool Fits(engine::Text& text, std::string shown) const;
  void Truncate(const std::string& text);
  std::optional<std::string> waiting_;
};

// For animations in code: TweenValue(..., [updater](auto color) { updater->ColorHandler(color); }).
class TextUpdater : public engine::Component {
 public:
  void ColorHandler(const engine::Color& color);
  void Describe(engine::Fields& fields) override;
};

// A text of the table that follows the language.
class CustomText : public engine::Component {
 public:
  std::string TextId;
  void TextUpdate();                       // after the language or the table has changed
  void ClearLanguage() { language = kNothingShown; }   // the next update shows it anew in any case
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr int kNothingShown = -1;
  void OnEnable() override { TextUpdate(); }
  int language = kNothingShown;
};

}  // namespace game
