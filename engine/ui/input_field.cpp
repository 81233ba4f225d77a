#include "engine/ui/input_field.h"

#include <unicode/uchar.h>
#include <unicode/ubrk.h>
#include <unicode/utf8.h>

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/reading_order.h"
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
static int PlaceOf(const std::string& text, size_t byte) {
  auto begins = Elements(text);
  return std::ranges::lower_bound(begins, byte) - begins.begin();
}
static void Append(std::string& text, char32_t c) {
  char bytes[4];
  int length = 0;
  UBool bad = false;
  U8_APPEND(bytes, length, 4, c, bad);
  if (!bad) text.append(bytes, length);
}
// Where it begins, and how it reads.
static std::pair<size_t, ReadingOrder> ParagraphAround(const std::string& text, size_t at) {
  const size_t begin = at == 0 ? 0 : text.rfind('\n', at - 1) + 1;
  return {begin, ReadingOrder(std::string_view(text).substr(begin, text.find('\n', at) - begin))};
}
static bool IsLeftwards(const std::string& text, size_t at) {   // a letter, or the end of a paragraph
  const auto [begin, order] = ParagraphAround(text, at);
  return at - begin < order.levels.size() ? order.levels[at - begin] & 1 : order.leftwards;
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
bool InputField::ReadsLeftwards() const { return ParagraphAround(text, Byte(cursor_)).second.leftwards; }
void InputField::OnKey(Key key, bool shift) {
  bool selected = cursor_ != anchor_;
  Rect cursor = CursorRect(cursor_);
  switch (key) {
    case Key::Left: case Key::Right:
      if ((key == Key::Left) != ReadsLeftwards()) return MoveTo(selected && !shift ? From() : cursor_ - 1, shift);
      return MoveTo(selected && !shift ? To() : cursor_ + 1, shift);
    case Key::Up: return MoveTo(PlaceAt({cursor.x, cursor.center().y + cursor.height}), shift);
    case Key::Down: return MoveTo(PlaceAt({cursor.x, cursor.center().y - cursor.height}), shift);
    case Key::Home: return MoveTo(several_lines ? EdgeOfLine(cursor.center().y, false) : 0, shift);
    case Key::End: return MoveTo(several_lines ? EdgeOfLine(cursor.center().y, true) : Count(text), shift);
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
  if (number && u_charDigitValue(typed) >= 0) typed = '0' + u_charDigitValue(typed);   // Arabic phones type others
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
  const auto letters = view->Letters();
  if (letters.empty()) {
    const Rect rect = view->object().LocalRect();
    const float height = view->size * 1.3f, spare = rect.height - height;
    return {rect.x + rect.width * static_cast<int>(view->align) / 2.f, rect.y + spare * (2 - static_cast<int>(view->vertical)) / 2.f,
            kWidth, height};
  }
  const auto begins = Elements(view->text);
  const size_t at = begins[std::clamp<int>(place, 0, begins.size() - 1)];
  const auto next = std::ranges::find_if(letters, [=](auto& letter) { return letter.end > at || letter.begin == at; });
  const Text::Letter& beside = next == letters.end() ? letters.back() : *next;
  const bool leftwards = IsLeftwards(view->text, beside.begin), at_right = leftwards == (next != letters.end());
  return {(at_right ? beside.rect.right() : beside.rect.x) - kWidth * leftwards, beside.rect.y, kWidth, beside.rect.height};
}
static std::vector<Text::Letter> LineAt(const Text& text, float y) {
  auto letters = text.Letters();
  const auto away = [=](const Text::Letter& letter) { return std::abs(letter.rect.center().y - y); };
  const auto nearest = std::ranges::min_element(letters, {}, away);
  if (nearest != letters.end()) std::erase_if(letters, [line = nearest->line](auto& letter) { return letter.line != line; });
  return letters;
}
int InputField::EdgeOfLine(float y, bool last) const {
  const auto line = view ? LineAt(*view, y) : std::vector<Text::Letter>();
  if (line.empty()) return 0;
  const Text::Letter& end = line.back();
  return PlaceOf(view->text, !last ? line.front().begin : view->text[end.begin] == '\n' ? end.begin : end.end);
}
int InputField::PlaceAt(Vec2 point) const {
  auto line = view ? LineAt(*view, point.y) : std::vector<Text::Letter>();
  if (line.empty()) return 0;
  if (line.size() > 1 && view->text[line.back().begin] == '\n') line.pop_back();
  const auto away = [=](const Text::Letter& letter) { return std::max({letter.rect.x - point.x, point.x - letter.rect.right(), 0.f}); };
  const Text::Letter& letter = *std::ranges::min_element(line, {}, away);
  const bool has_passed = view->text[letter.begin] != '\n' && (letter.rect.center().x < point.x) != IsLeftwards(view->text, letter.begin);
  return PlaceOf(view->text, has_passed ? letter.end : letter.begin);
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
  const auto begins = Elements(view->text);
  const auto at = [&](int place) { return begins[std::min<size_t>(place, begins.size() - 1)]; };
  std::vector<Rect> parts;   // what stands side by side shares one
  for (const Text::Letter& letter : view->Letters()) {
    if (letter.begin < at(From()) || letter.begin >= at(To())) continue;
    const Rect& r = letter.rect;
    Rect* last = parts.empty() || parts.back().y != r.y ? nullptr : &parts.back();
    if (last && std::abs(last->right() - r.x) < 1) last->width = r.right() - last->x;
    else if (last && std::abs(last->x - r.right()) < 1) *last = {r.x, r.y, last->right() - r.x, r.height};
    else parts.push_back(r);
  }
  for (size_t i = 0; i < parts.size(); ++i) PlaceMark(Mark(i + 1), pivot, parts[i]);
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
  float start = cursor.x, end = cursor.right();
  for (const Text::Letter& letter : view->Letters()) start = std::min(start, letter.rect.x), end = std::max(end, letter.rect.right());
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
