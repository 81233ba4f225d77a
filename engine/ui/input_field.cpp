#include "engine/ui/input_field.h"

#include <unicode/ubrk.h>
#include <unicode/utf8.h>

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace engine {

COMPONENT(InputField, Selectable, text, view, placeholder, limit, several_lines, keyboard, cursor_color,
          selection_color, changed, ended)

// Text elements

// The byte at which each element begins, and the text's end.
static std::vector<size_t> Elements(const std::string& text) {
  std::vector<size_t> begins{0};
  UErrorCode error = U_ZERO_ERROR;
  static UBreakIterator* iterator = ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error);
  UText* reader = utext_openUTF8(nullptr, text.data(), text.size(), &error);
  ubrk_setUText(iterator, reader, &error);
  if (U_FAILURE(error)) return begins;
  for (int end = ubrk_next(iterator); end != UBRK_DONE; end = ubrk_next(iterator)) begins.push_back(end);
  utext_close(reader);
  return begins;
}
static int Count(const std::string& text) { return Elements(text).size() - 1; }
static void Append(std::string& text, char32_t c) {
  char bytes[4];
  int length = 0;
  UBool bad = false;
  U8_APPEND(bytes, length, 4, c, bad);
  if (!bad) text.append(bytes, length);
}
template <class F> static void EachCharacter(const std::string& text, const F& visit) {
  for (int i = 0, end = text.size(); i < end;) {
    UChar32 c;
    U8_NEXT(text.data(), i, end, c);
    if (c > 0) visit(static_cast<char32_t>(c));
  }
}
size_t InputField::Byte(int place) const {
  auto begins = Elements(text);
  return begins[std::clamp<int>(place, 0, begins.size() - 1)];
}

// Beginning and end

void InputField::OnEnable() {
  Selectable::OnEnable();
  ShowText();
}
void InputField::OnDisable() {
  EndEdit();
  Selectable::OnDisable();
}
void InputField::OnClick(Touch& touch) {
  if (!Usable()) return;
  Edit();
  MoveTo(PlaceUnder(touch), false);
}
void InputField::Edit() {
  if (editing_ || !Usable()) return;
  editing_ = true;
  SetSelected(true);
  Keys::Open(*this, keyboard);
  MoveTo(Count(text), false);
  blinking_ = Blink();
}
void InputField::EndEdit() { Keys::Close(*this); }
void InputField::OnTypingEnds() {
  if (!editing_) return;
  if (!word_.empty()) OnType(std::exchange(word_, {}));   // an unfinished word stays as it stands there
  editing_ = selects_ = false;
  blinking_.Stop();
  if (home_ && view) view->object().SetPosition(*home_);
  home_.reset();
  SetSelected(false);
  ShowMarks();
  ended.Fire({.text = text});
}

void InputField::SetText(std::string next) {
  int length = Count(next);
  Change(std::move(next), length);
}
void InputField::Change(std::string next, int cursor) {
  bool differs = next != text;
  text = std::move(next);
  cursor_ = anchor_ = cursor;
  ShowText();
  if (differs) changed.Fire({.text = text});
}

// Fingers

int InputField::PlaceUnder(const Touch& touch) const {
  return view ? PlaceAt(Touches::ToLocal(view->object(), touch.position)) : Count(text);
}
void InputField::OnMayDrag(Touch&) {}
void InputField::OnBeginDrag(Touch& touch) {
  selects_ = editing_;
  if (!selects_) return HandUp(object(), &DragHandler::OnBeginDrag, touch);
  MoveTo(view ? PlaceAt(Touches::ToLocal(view->object(), touch.start)) : 0, false);
}
void InputField::OnDrag(Touch& touch) {
  if (!selects_) return HandUp(object(), &DragHandler::OnDrag, touch);
  if (editing_) MoveTo(PlaceUnder(touch), true);
}
void InputField::OnEndDrag(Touch& touch) {
  if (!std::exchange(selects_, false)) HandUp(object(), &DragHandler::OnEndDrag, touch);
}

// Keys

void InputField::MoveTo(int place, bool select) {
  cursor_ = std::clamp(place, 0, Count(text));
  if (!select) anchor_ = cursor_;
  ShowMarks();
}
void InputField::OnKey(Key key, bool shift) {
  bool selected = cursor_ != anchor_;
  Rect cursor = CursorRect(cursor_);
  switch (key) {
    case Key::Left: return MoveTo(selected && !shift ? From() : cursor_ - 1, shift);
    case Key::Right: return MoveTo(selected && !shift ? To() : cursor_ + 1, shift);
    case Key::Up: return MoveTo(PlaceAt({cursor.x, cursor.center().y + cursor.height}), shift);
    case Key::Down: return MoveTo(PlaceAt({cursor.x, cursor.center().y - cursor.height}), shift);
    case Key::Home: return MoveTo(several_lines ? PlaceAt({-1e6f, cursor.center().y}) : 0, shift);
    case Key::End: return MoveTo(several_lines ? PlaceAt({1e6f, cursor.center().y}) : Count(text), shift);
    case Key::Backspace: return selected ? Erase(From(), To()) : Erase(cursor_ - 1, cursor_);
    case Key::Delete: return selected ? Erase(From(), To()) : Erase(cursor_, cursor_ + 1);
    case Key::Enter: return several_lines ? Insert("\n") : EndEdit();
    case Key::SelectAll: return anchor_ = 0, MoveTo(Count(text), true);
    case Key::Copy: return Keys::SetClipboard(Selected());
    case Key::Cut: return Keys::SetClipboard(Selected()), Erase(From(), To());
    case Key::Paste: return Insert(Keys::Clipboard());
  }
}
void InputField::OnType(const std::string& typed) {
  word_.clear();
  Insert(typed);
}
void InputField::OnCompose(const std::string& word) {
  word_ = word;
  ShowText();
}
// A hidden text is not to be read from the clipboard either.
std::string InputField::Selected() const {
  return keyboard == Keyboard::Password ? "" : text.substr(Byte(From()), Byte(To()) - Byte(From()));
}
void InputField::Erase(int from, int to) {
  from = std::max(from, 0);
  size_t begin = Byte(from), end = Byte(to);
  Change(text.substr(0, begin) + text.substr(end), from);
}
char32_t InputField::Take(char32_t typed, const std::string& so_far, size_t at) const {
  if (typed == '\r' || (typed < ' ' && typed != '\n') || typed == 0x7f) return 0;
  if (typed == '\n' && !several_lines) return 0;
  bool number = keyboard == Keyboard::Number || keyboard == Keyboard::Decimal;
  if (number && !(typed >= '0' && typed <= '9')) {
    bool minus = typed == '-' && at == 0;
    bool point = typed == '.' && keyboard == Keyboard::Decimal && so_far.find('.') == so_far.npos;
    if (!minus && !point) return 0;
  }
  return filter ? filter(so_far, at, typed) : typed;
}
// Character by character, so that a limit cuts what is too long where it is full. An element may have several.
void InputField::Insert(const std::string& typed) {
  size_t at = Byte(From()), end = Byte(To());
  std::string next = text.substr(0, at) + text.substr(end);
  int length = limit > 0 ? Count(next) : 0;   // else nobody counts: a whole book may be pasted
  bool full = false;
  EachCharacter(typed, [&](char32_t c) {
    if (full || !(c = Take(c, next, at))) return;
    std::string letter;
    Append(letter, c);
    next.insert(at, letter);
    int longer = limit > 0 ? Count(next) : 0;
    full = longer > limit && longer > length;
    if (full) next.erase(at, letter.size());
    else at += letter.size(), length = longer;
  });
  int cursor = Count(next.substr(0, at));
  Change(std::move(next), cursor);
}

// What is seen

void InputField::ShowText() {
  bool empty = text.empty() && word_.empty();
  if (placeholder) placeholder->SetActive(empty);
  if (!view) return;
  size_t at = Byte(cursor_);
  std::string shown = text.substr(0, at) + word_ + text.substr(at);
  if (keyboard == Keyboard::Password) {
    int dots = Count(shown);
    shown.clear();
    while (dots-- > 0) shown += "\u25cf";
  }
  view->rich = false;   // what is typed is meant as it is
  view->overflow = several_lines ? Overflow::Wrap : Overflow::Spill;
  view->SetText(shown);
  ShowMarks();
}

// Where a cursor stands before an element of what is shown.
Rect InputField::CursorRect(int place) const {
  constexpr float kWidth = 3;
  if (!view) return {};
  auto letters = view->Letters();
  if (place < int(letters.size())) {
    const Rect& next = letters[place].rect;
    return {next.x, next.y, kWidth, next.height};
  }
  Rect rect = view->object().LocalRect();
  float start = rect.x + rect.width * static_cast<int>(view->align) / 2.f;
  if (letters.empty()) {
    float height = view->size * 1.3f, spare = rect.height - height;
    return {start, rect.y + spare * (2 - static_cast<int>(view->vertical)) / 2.f, kWidth, height};
  }
  Rect last = letters.back().rect;
  if (view->text.ends_with('\n')) return {start, last.y - last.height, kWidth, last.height};
  return {last.right(), last.y, kWidth, last.height};
}
int InputField::PlaceAt(Vec2 point) const {
  if (!view) return 0;
  auto letters = view->Letters();
  int line = 0;
  float nearest = std::numeric_limits<float>::infinity();
  for (auto& letter : letters)
    if (float away = std::abs(letter.rect.center().y - point.y); away < nearest) nearest = away, line = letter.line;
  int place = 0;
  for (size_t i = 0; i < letters.size() && letters[i].line <= line; ++i) {
    bool passed = letters[i].line < line || letters[i].rect.center().x < point.x;
    bool breaks = letters[i].line == line && view->text[letters[i].begin] == '\n';
    if (passed && !breaks) place = i + 1;
    else if (letters[i].line == line) return i;
  }
  return place;
}

GameObject& InputField::Mark(size_t index) {
  while (marks_.size() <= index) marks_.emplace_back();
  if (marks_[index]) return *marks_[index];
  GameObject& mark = view->object().AddChild(index == 0 ? "Cursor" : "Selection");
  auto& image = mark.Add<Image>();
  image.touchable = false;
  image.color = index == 0 ? cursor_color : selection_color;
  marks_[index] = &mark;
  return mark;
}
static void PlaceMark(GameObject& mark, Vec2 parent_pivot, const Rect& rect) {
  Placement place;
  place.anchor_min = place.anchor_max = parent_pivot;
  place.pivot = {0, 0};
  place.position = Vec2{rect.x, rect.y};
  place.size = {rect.width, rect.height};
  mark.Place(place);
  mark.SetActive(true);
}
void InputField::ShowMarks() {
  for (auto& mark : marks_) if (mark) mark->SetActive(false);
  if (!editing_ || !view) return;
  Vec2 pivot = view->object().placement().pivot;
  Rect cursor = CursorRect(cursor_ + Count(word_));
  KeepCursorInView(cursor);
  PlaceMark(Mark(0), pivot, cursor);
  if (cursor_ == anchor_) return;
  auto letters = view->Letters();
  std::map<int, Rect> lines;
  for (int i = From(); i < To() && i < int(letters.size()); ++i) {
    const Rect& letter = letters[i].rect;
    Rect& line = lines.try_emplace(letters[i].line, letter).first->second;
    line.width = letter.right() - line.x;
  }
  size_t next = 1;
  for (auto& [line, rect] : lines) PlaceMark(Mark(next++), pivot, rect);
}
// A single line that is longer than its rectangle moves along, so that the cursor stays where that was. Beside letters
// that are out of sight there is no empty room.
void InputField::KeepCursorInView(const Rect& cursor) {
  if (several_lines) return;
  GameObject& shown = view->object();
  if (!home_) home_ = shown.placement().position;
  Rect frame = shown.LocalRect();
  float shift = shown.placement().position.x - home_->x;
  shift = std::clamp(shift, frame.x - cursor.x, std::max(frame.x, frame.right() - cursor.width) - cursor.x);
  float start = CursorRect(0).x, end = CursorRect(std::numeric_limits<int>::max()).right();
  shift = std::clamp(shift, std::min(frame.right() - end, 0.f), std::max(frame.x - start, 0.f));
  shown.SetPosition(*home_ + Vec3(shift, 0));
}
Step<> InputField::Blink() {
  for (bool on = true;; on = !on) {
    if (!marks_.empty() && marks_[0]) marks_[0]->SetActive(on);
    co_await UnscaledSeconds(0.5);
  }
}

}  // namespace engine
