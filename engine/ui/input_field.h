#pragma once
// A text that the player writes.
#include "engine/core/event.h"
#include "engine/ui/keys.h"
#include "engine/ui/selectable.h"

namespace engine {

class Text;

// Asked for each character that is typed or pasted, and where in the text (a byte) it would go; returns what to take in
// its place, 0 for nothing.
using CharacterFilter = std::function<char32_t(const std::string& text, size_t at, char32_t typed)>;

class InputField : public Selectable, public ClickHandler, public DragHandler, public TypeHandler {
 public:
  std::string text;               // set it by SetText
  Ref<Text> view;                 // shows it; a mask around it cuts what is longer
  Ref<GameObject> placeholder;    // shown while there is no text
  int limit = 0;                  // text elements that a player may write; 0: any number
  bool several_lines = false;     // else Enter ends the editing
  Keyboard keyboard = Keyboard::Text;   // Number and Decimal take nothing else; Password shows dots
  Color cursor_color{0, 0, 0, 1}, selection_color{0.2f, 0.5f, 1, 0.35f};
  CharacterFilter filter;
  Event changed;                  // with the text, at every change
  Event ended;                    // with the text, when the player has finished

  void SetText(std::string text);
  void Edit();                    // as if tapped: the cursor stands at the end
  void EndEdit();
  bool editing() const { return editing_; }

  void OnClick(Touch& touch) override;
  void OnMayDrag(Touch& touch) override;
  void OnBeginDrag(Touch& touch) override;   // selects; while it is not edited, the list around it scrolls
  void OnDrag(Touch& touch) override;
  void OnEndDrag(Touch& touch) override;
  void OnKey(Key key, bool shift) override;
  void OnType(const std::string& typed) override;
  void OnCompose(const std::string& word) override;
  void OnTypingEnds() override;
  void Describe(Fields& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  // Places are counted in text elements.
  size_t Byte(int place) const;
  int PlaceAt(Vec2 local) const;
  int EdgeOfLine(float y, bool last) const;
  bool ReadsLeftwards() const;
  Rect CursorRect(int place) const;
  int PlaceUnder(const Touch& touch) const;
  int From() const { return std::min(cursor_, anchor_); }
  int To() const { return std::max(cursor_, anchor_); }
  void MoveTo(int place, bool select);
  void Insert(const std::string& typed);
  void Erase(int from, int to);
  std::string Selected() const;
  char32_t Take(char32_t typed, const std::string& so_far, size_t at) const;
  void Change(std::string next, int cursor);
  void ShowText();
  void ShowMarks();
  void KeepCursorInView(const Rect& cursor);
  GameObject& Mark(size_t index);
  Step<> Blink();

  bool editing_ = false, selects_ = false;
  int cursor_ = 0, anchor_ = 0;          // the selection lies between them
  std::string word_;                     // an input method's, shown at the cursor
  std::vector<Ref<GameObject>> marks_;   // the cursor, then one for each selected line
  std::optional<Vec3> home_;             // where the view stands when it has not been moved to show the cursor
  Step<> blinking_;
};

}  // namespace engine
