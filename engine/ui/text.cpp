#include "engine/ui/text.h"

#include <unicode/ubrk.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

#include "engine/core/component.h"
#include "engine/render/painter.h"
#include "engine/ui/reading_order.h"
#include "engine/ui/rich_text.h"

namespace engine {

COMPONENT(Text, Graphic, text, font, size, line_spacing, weight, align, vertical, overflow, rich, best_fit, least_size,
          least_squeeze, SetText)

COMPONENT(Outline, Component, color, width)

void Outline::SetColor(const Color& next) {
  if (color == next) return;
  color = next;
  object().MarkChanged();
}

static constexpr float kAlmost = 0.01f;   // a text fits where its own width is the width given

// A glyph with what the marks around it say.
struct Inked {
  Glyph glyph;
  float size;       // 0: the text's own
  const RichText::Span* span;
  uint8_t level;    // odd: it reads leftwards
  bool in_leftwards;   // it stands in a paragraph that does
};
struct Line {
  size_t begin, end;           // of the glyphs
  float width, size;           // size: of its largest letter
  size_t text_end;             // in the plain text: after its last letter or the end-of-line mark
};

struct Text::Shaped {
  std::string text, font;      // what it was made from
  Weight weight;
  bool rich;
  RichText styled;
  std::vector<Inked> glyphs;
  std::vector<size_t> ends;    // of the lines that the text itself begins and ends, in glyphs
  enum Break : uint8_t { kNever, kInPhrase, kAfterPhrase };
  std::vector<Break> breaks;   // by glyph: whether a line may begin with it; found when first needed

  Vec2 room{-1, -1};           // and how it was arranged last
  float asked_size = 0, spacing = 0, least_size = 0, least_squeeze = 0;
  Overflow overflow{};
  bool best_fit = false;
  float size = 0, squeeze = 1;
  std::vector<Line> lines;
  std::vector<Inked> dots;     // an ellipsis after the last line
  bool torn = false;           // a word had to be broken
  bool split = false;          // or at least a Japanese phrase

  Shaped(const Text& t) : text(t.text), font(t.font), weight(t.weight), rich(t.rich), styled(text, rich) {
    ShapeAll();
  }
  Shaped(const Shaped&) = delete;
  bool Fits(const Text& t) const { return text == t.text && font == t.font && weight == t.weight && rich == t.rich; }
  bool Arranged(const Text& t, Vec2 r) const {
    return room == r && asked_size == t.size && spacing == t.line_spacing && overflow == t.overflow &&
           best_fit == t.best_fit && least_size == t.least_size && least_squeeze == t.least_squeeze;
  }

  Weight WeightOf(const RichText::Span& span) const {
    return span.bold ? std::max(Weight::Bold, Weight(std::min(int(weight) + 1, int(Weight::Black)))) : weight;
  }
  void ShapePart(size_t begin, size_t end, const RichText::Span& span, uint8_t level, bool in_leftwards) {
    static std::vector<Glyph> part;
    part.clear();
    Fonts::Shape(styled.plain, begin, end, font, WeightOf(span), part, level & 1);
    for (Glyph& glyph : part) glyphs.push_back({glyph, span.size, &span, level, in_leftwards});
  }
  // In parts of one look that read one way.
  void ShapeParagraph(size_t begin, size_t end, const RichText::Span*& span) {
    const ReadingOrder order(std::string_view(styled.plain).substr(begin, end - begin));
    const RichText::Span* const last = &styled.spans.back();
    for (size_t at = begin, next; at < end; at = next) {
      while (span != last && span[1].begin <= at) ++span;
      next = span == last ? end : std::min(span[1].begin, end);
      const uint8_t level = order.LevelAt(at - begin);
      for (size_t to = at; to < next; ++to) if (order.LevelAt(to - begin) != level) next = to;
      ShapePart(at, next, *span, level, order.leftwards);
    }
  }
  void ShapeAll() {
    const RichText::Span* span = styled.spans.data();
    for (size_t at = 0, end = 0; at <= styled.plain.size(); at = end + 1) {
      end = std::min(styled.plain.find('\n', at), styled.plain.size());
      ShapeParagraph(at, end, span);
      ends.push_back(glyphs.size());
    }
  }

  float SizeOf(const Inked& g) const { return g.size > 0 ? g.size * size / asked_size : size; }
  float WidthOf(const Inked& g) const { return g.glyph.advance * SizeOf(g) * squeeze; }
  bool IsBlank(const Inked& g) const { return styled.plain[g.glyph.begin] == ' ' || styled.plain.compare(g.glyph.begin, 3, "\u3000") == 0; }
  float Measure(size_t begin, size_t end) const {   // blanks at the end don't count
    while (end > begin && IsBlank(glyphs[end - 1])) --end;
    float width = 0;
    for (size_t i = begin; i < end; ++i) width += WidthOf(glyphs[i]);
    return width;
  }
  float Widest() const {
    float widest = 0;
    size_t begin = 0;
    for (size_t end : ends) widest = std::max(widest, Measure(std::exchange(begin, end), end));
    return widest;
  }
  bool IsLeftwards(const Line& line) const { return line.end > line.begin && glyphs[line.begin].in_leftwards; }
  const Inked& At(size_t i) const { return i < glyphs.size() ? glyphs[i] : dots[i - glyphs.size()]; }
  std::vector<size_t> InPlace(const Line& line) const;
  float HeightOf(const Line& line) const { return line.size * kLine * spacing; }
  float Height() const {
    float height = 0;
    for (auto& line : lines) height += HeightOf(line);
    return height;
  }

  void FindBreaks();
  void MarkBreaks(UBreakIterator* rules, Break mark);
  float PhraseWidth(size_t from, size_t end) const;
  void AddLine(size_t begin, size_t end, size_t text_end);
  void BreakLine(size_t begin, size_t end, size_t text_end, float width);
  void BreakEvenly(size_t begin, size_t end, size_t text_end, float width);
  void BreakAll(float width);
  void SqueezePhrases(float width);
  void Set(float next_size, Vec2 room);
  void Cut(Vec2 room);
  template <class F> void EachLine(const Text& text, const Rect& rect, const F& look) const;
};

static UBreakIterator* RulesFor(const char* language) {
  UErrorCode error = U_ZERO_ERROR;
  return ubrk_open(UBRK_LINE, language, nullptr, 0, &error);
}
// A dictionary splits verbs from their endings. What begins with Japanese letters that aren't signs goes on with the phrase
// before, unless that ends as phrases do: in a particle or a sign. Polite prefixes stay with their word.
static bool GoesOn(UChar32 before, UChar32 after) {
  auto is_kana = [](UChar32 c) { return c >= 0x3041 && c <= 0x3096; };
  auto is_word = [](UChar32 c) { return (c >= 0x3041 && c <= 0x30FC) || c == 0x3005 || (c >= 0x4E00 && c <= 0x9FFF); };
  if (before == U'お' || before == U'ご') return is_word(after);
  if (!is_kana(after) || !is_word(before)) return false;
  static constexpr std::u32string_view kEnds = U"をはがにでとのもなへやい";
  return kEnds.find(char32_t(before)) == kEnds.npos || (before == U'い' && (after == U'て' || after == U'ま'));
}
// Where a new line may begin: between words, and within Japanese between phrases or, if need be, between most letters.
void Text::Shaped::FindBreaks() {
  if (breaks.size() == glyphs.size()) return;
  breaks.assign(glyphs.size(), kNever);
  static UBreakIterator* const letters = RulesFor("ja@lb=strict");
  static UBreakIterator* const phrases = RulesFor("ja@lb=strict;lw=phrase");
  MarkBreaks(letters, kInPhrase);
  MarkBreaks(phrases, kAfterPhrase);
}
void Text::Shaped::MarkBreaks(UBreakIterator* rules, Break mark) {
  UErrorCode error = U_ZERO_ERROR;
  UText source = UTEXT_INITIALIZER;
  utext_openUTF8(&source, styled.plain.data(), styled.plain.size(), &error);
  if (rules) ubrk_setUText(rules, &source, &error);
  if (rules && U_SUCCESS(error)) {
    int32_t next = ubrk_first(rules);
    for (size_t i = 0; i < glyphs.size() && next != UBRK_DONE; ++i) {
      int32_t here = glyphs[i].glyph.begin;
      while (next != UBRK_DONE && next < here) next = ubrk_next(rules);
      if (next != here || (i > 0 && static_cast<int32_t>(glyphs[i - 1].glyph.begin) == here)) continue;
      if (mark == kAfterPhrase && here > 0 && GoesOn(utext_previous32From(&source, here), utext_char32At(&source, here))) continue;
      breaks[i] = mark;
    }
  }
  utext_close(&source);
}
void Text::Shaped::AddLine(size_t begin, size_t end, size_t text_end) {
  float largest = begin == end ? size : 0;
  for (size_t i = begin; i < end; ++i) largest = std::max(largest, SizeOf(glyphs[i]));
  lines.push_back({begin, end, Measure(begin, end), largest, text_end});
}
float Text::Shaped::PhraseWidth(size_t from, size_t end) const {
  float width = WidthOf(glyphs[from]);
  for (size_t i = from + 1; i < end && breaks[i] != kAfterPhrase; ++i) width += IsBlank(glyphs[i]) ? 0 : WidthOf(glyphs[i]);
  return width;
}
// Greedy: as much as fits, back to the last place where a line may end. A phrase wider than the line ends in its middle,
// and a word wider than that is torn.
void Text::Shaped::BreakLine(size_t begin, size_t end, size_t text_end, float room_width) {
  float width = 0;
  size_t possible = begin, in_phrase = begin;
  for (size_t i = begin; i < end; ++i) {
    if (breaks[i] == kAfterPhrase) possible = i;
    if (breaks[i] != kNever) in_phrase = i;
    width += WidthOf(glyphs[i]);
    if (width <= room_width + kAlmost || i == begin || IsBlank(glyphs[i])) continue;
    if (possible == begin || PhraseWidth(possible, end) > room_width) {
      split |= in_phrase != possible;
      possible = in_phrase;
    }
    if (possible == begin) {
      torn = true;
      possible = i;
      while (possible > begin + 1 && glyphs[possible - 1].glyph.begin == glyphs[i].glyph.begin) --possible;
      while (possible < end && glyphs[possible].glyph.begin == glyphs[begin].glyph.begin) ++possible;   // one is wider than all the room
      if (possible == end) break;
    }
    AddLine(begin, possible, glyphs[possible].glyph.begin);
    begin = i = in_phrase = possible;
    width = WidthOf(glyphs[i]);
  }
  AddLine(begin, end, text_end);
}
// The same number of lines, but none that ends a passage with a single short word if that can be helped.
void Text::Shaped::BreakEvenly(size_t begin, size_t end, size_t text_end, float width) {
  static constexpr float kLonely = 0.25f, kNarrowest = 0.6f, kStep = 0.05f;
  const size_t before = lines.size();
  const bool was_torn = torn, was_split = split;
  BreakLine(begin, end, text_end, width);
  const size_t count = lines.size() - before;
  if (count < 2 || torn || split || lines.back().width > width * kLonely) return;
  const std::vector<Line> usual(lines.begin() + before, lines.end());
  for (float share = 1 - kStep; share > kNarrowest; share -= kStep) {
    lines.resize(before);
    BreakLine(begin, end, text_end, width * share);
    if (lines.size() - before > count || torn || split) break;
    if (lines.back().width > width * kLonely) return;
  }
  lines.resize(before);
  lines.insert(lines.end(), usual.begin(), usual.end());
  torn = was_torn;
  split = was_split;
}
void Text::Shaped::BreakAll(float width) {
  lines.clear();
  torn = split = false;
  bool whole = overflow == Overflow::Spill || Widest() <= width + kAlmost;
  if (!whole) FindBreaks();
  size_t begin = 0, text_end = 0;
  for (size_t end : ends) {
    text_end = std::min(styled.plain.find('\n', text_end), styled.plain.size() - 1) + 1;
    whole ? AddLine(begin, end, text_end) : BreakEvenly(begin, end, text_end, width);
    begin = end;
  }
}
// Rather narrower letters than a phrase in two pieces, and rather smaller ones than a word or number in two.
void Text::Shaped::SqueezePhrases(float width) {
  static constexpr float kStep = 0.04f, kSmallest = 0.7f;
  while ((split || torn) && squeeze - kStep >= least_squeeze - kAlmost) {
    squeeze -= kStep;
    BreakAll(width);
  }
  const float usual = size;
  while (torn && size * (1 - kStep) >= usual * kSmallest) {
    size *= 1 - kStep;
    BreakAll(width);
  }
  if (!split && !torn) return;
  squeeze = 1;
  size = usual;
  BreakAll(width);
}
void Text::Shaped::Set(float next_size, Vec2 space) {
  size = next_size;
  squeeze = 1;
  float widest = least_squeeze < 1 ? Widest() : 0;
  if (widest > space.x) squeeze = std::max(std::floor(space.x / widest * 100) / 100, least_squeeze);
  if (widest * squeeze > space.x + kAlmost && overflow == Overflow::Wrap) squeeze = 1;   // it wraps, so there is room
  static constexpr float kSmaller = 0.8f;   // what would be cut, and has no second line, gets a little smaller before
  const bool has_one_line = space.y < 2 * size * kLine * spacing;
  if (squeeze < 1 && overflow == Overflow::Cut && has_one_line) size *= std::clamp(space.x / (widest * squeeze), kSmaller, 1.f);
  BreakAll(space.x);
  if (squeeze == 1 && least_squeeze < 1 && overflow == Overflow::Wrap) SqueezePhrases(space.x);
}
void Text::Shaped::Cut(Vec2 space) {
  dots.clear();
  if (overflow != Overflow::Cut) return;
  size_t fitting = 0;
  for (float height = 0; fitting < lines.size(); ++fitting)
    if ((height += HeightOf(lines[fitting])) > space.y + kAlmost) break;
  fitting = std::max<size_t>(fitting, 1);
  if (fitting >= lines.size()) return;
  lines.resize(fitting);
  Line& last = lines.back();
  const RichText::Span& span = last.end > last.begin ? *glyphs[last.end - 1].span : styled.spans[0];
  std::vector<Glyph> ellipsis;
  Fonts::Shape("…", 0, 3, font, WeightOf(span), ellipsis);
  float dots_width = 0;
  for (Glyph& glyph : ellipsis) {
    dots.push_back({glyph, span.size, &span, 0, false});
    dots_width += WidthOf(dots.back());
  }
  const auto starts_letter = [&](size_t i) { return i == glyphs.size() || i == last.begin || glyphs[i].glyph.begin != glyphs[i - 1].glyph.begin; };
  while (last.end > last.begin + 1 && (!starts_letter(last.end) || Measure(last.begin, last.end) + dots_width > space.x + kAlmost)) --last.end;
  while (!starts_letter(last.end)) ++last.end;   // the first one stays, with all its marks
  while (last.end > last.begin && IsBlank(glyphs[last.end - 1])) --last.end;
  if (last.end > last.begin) for (Inked& dot : dots) dot.level = glyphs[last.end - 1].level;   // they follow what is read last
  last.width = Measure(last.begin, last.end) + dots_width;
  if (last.end < glyphs.size()) last.text_end = glyphs[last.end].glyph.begin;
}

Text::Shaped& Text::Shape() const {
  if (!shaped_ || !shaped_->Fits(*this)) shaped_ = std::make_shared<Shaped>(*this);
  return *shaped_;
}
const Text::Shaped& Text::Arrange(Vec2 room) const {
  Shaped& s = Shape();
  if (s.Arranged(*this, room)) return s;
  s.room = room;
  s.asked_size = size;
  s.spacing = line_spacing;
  s.overflow = overflow;
  s.best_fit = best_fit;
  s.least_size = least_size;
  s.least_squeeze = least_squeeze;
  s.Set(size, room);
  auto fits = [&] {
    bool wide = overflow == Overflow::Spill && s.Widest() > room.x + kAlmost;
    return !s.torn && !wide && s.Height() <= room.y + kAlmost;
  };
  if (best_fit && !fits()) {
    int low = std::ceil(std::min(least_size, size)), high = std::ceil(size) - 1;   // the largest whole size that fits
    while (low < high) {
      int middle = (low + high + 1) / 2;
      s.Set(middle, room);
      fits() ? low = middle : high = middle - 1;
    }
    s.Set(low, room);
  }
  s.Cut(room);
  return s;
}

void Text::SetText(std::string next) {
  if (text == next) return;
  text = std::move(next);
  object().MarkChanged();
}
void Text::SetSize(float next) {
  if (size == next) return;
  size = next;
  object().MarkChanged();
}
float Text::PreferredWidth() const {
  Shaped& s = Shape();
  s.room = {-1, -1};
  s.asked_size = s.size = size;
  s.squeeze = 1;
  return s.Widest();
}
float Text::PreferredHeight(float width) const {
  const Shaped& s = Arrange({width, 1e6f});
  return s.Height();
}
int Text::LineCount() const { return Arrange(object().RectSize()).lines.size(); }

// What stands in a line, from the left: places among the glyphs, and after those among the dots.
std::vector<size_t> Text::Shaped::InPlace(const Line& line) const {
  std::vector<size_t> all;
  for (size_t i = line.begin; i < line.end; ++i) all.push_back(i);
  if (&line == &lines.back()) for (size_t i = 0; i < dots.size(); ++i) all.push_back(glyphs.size() + i);
  if (std::ranges::none_of(all, [&](size_t i) { return At(i).level & 1; })) return all;
  std::vector<uint8_t> levels;
  for (size_t i : all) levels.push_back(At(i).level);
  for (size_t i = all.size(); i-- > 0 && IsBlank(At(all[i]));) levels[i] = IsLeftwards(line);   // blanks at the end stay there
  std::vector<size_t> placed;
  for (int32_t i : FromLeftToRight(levels)) placed.push_back(all[i]);
  return placed;
}

// Gives every line with its place: the pen at its left, on the baseline. The baseline lies as in a browser, which halves
// the spare room above and below the font's rounded height.
template <class F> void Text::Shaped::EachLine(const Text& t, const Rect& rect, const F& look) const {
  const Font& first = Fonts::First(font, weight);
  float spare = rect.height - Height();
  float top = rect.top() - (t.vertical == VerticalAlign::Top ? 0 : t.vertical == VerticalAlign::Middle ? spare / 2 : spare);
  for (auto& line : lines) {
    float up = std::round(first.ascent() * line.size), down = std::round(first.descent() * line.size);
    float x = t.align == Align::Left ? 0 : t.align == Align::Center ? (rect.width - line.width) / 2 : rect.width - line.width;
    if (IsLeftwards(line)) for (size_t i = line.end; i-- > line.begin && IsBlank(glyphs[i]);) x -= WidthOf(glyphs[i]);
    look(line, Vec2{rect.x + x, top - (HeightOf(line) - up - down) / 2 - up});
    top -= HeightOf(line);
  }
}
void Text::DrawLetters(Painter& painter, const Rect& rect, const Shaped& s, float edge, const Color& edge_color) const {
  auto ink = [&](const RichText::Span& span) {
    return edge > 0 ? edge_color : span.colored ? span.color.WithAlpha(span.color.a * color.a) : color;
  };
  const RichText::Span* started = nullptr;
  auto draw = [&](const Inked& g, Vec2& pen) {
    const float letter = s.SizeOf(g);
    if (g.span != std::exchange(started, g.span))
      painter.StartLetters({letter, s.squeeze, edge, g.span->italic}, ink(*g.span));
    painter.Letter(g.glyph, pen + g.glyph.offset * letter);
    pen.x += s.WidthOf(g);
  };
  s.EachLine(*this, rect, [&](const Line& line, Vec2 pen) {
    for (size_t i : s.InPlace(line)) draw(s.At(i), pen);
  });
}
void Text::Draw(Painter& painter, const Rect& rect) {
  const Shaped& s = Arrange({rect.width, rect.height});
  auto* outline = object().Get<Outline>();
  if (outline && outline->enabled())
    DrawLetters(painter, rect, s, outline->width, outline->color.WithAlpha(outline->color.a * color.a));
  DrawLetters(painter, rect, s, 0, {});
}
// Where the text elements end that a glyph shows together, as Arabic and Hindi letters do.
static std::vector<size_t> EndsOfElements(std::string_view text, size_t begin, size_t end) {
  if (end - begin <= 1 || end - begin == size_t(U8_COUNT_TRAIL_BYTES(uint8_t(text[begin])) + 1)) return {end};
  std::vector<size_t> ends;
  UErrorCode error = U_ZERO_ERROR;
  static UBreakIterator* const elements = ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error);
  UText source = UTEXT_INITIALIZER;
  utext_openUTF8(&source, text.data() + begin, end - begin, &error);
  if (elements) ubrk_setUText(elements, &source, &error);
  if (elements && U_SUCCESS(error))
    while (const int32_t next = ubrk_next(elements)) {
      if (next == UBRK_DONE) break;
      ends.push_back(begin + next);
    }
  utext_close(&source);
  return ends.empty() ? std::vector{end} : ends;
}
std::vector<Text::Letter> Text::Letters() const {
  Rect rect = object().LocalRect();
  const Shaped& s = Arrange({rect.width, rect.height});
  std::vector<Letter> letters;
  std::vector<float> lefts(s.glyphs.size() + s.dots.size());
  int number = 0;
  size_t read = 0;
  s.EachLine(*this, rect, [&](const Line& line, Vec2 pen) {
    const float start = pen.x, y = pen.y + line.size * kLine * 0.75f - line.size * kLine, height = line.size * kLine;
    for (size_t i : s.InPlace(line)) lefts[i] = std::exchange(pen.x, pen.x + s.WidthOf(s.At(i)));
    const bool is_left_empty = line.text_end == std::exchange(read, line.text_end);   // after the last end of a line
    const bool ended = !is_left_empty && s.styled.plain[line.text_end - 1] == '\n';
    for (size_t i = line.begin; i < line.end;) {
      const bool leftwards = s.glyphs[i].level & 1;
      size_t begin = s.glyphs[i].glyph.begin;
      float width = 0, left = lefts[i];
      for (; i < line.end && s.glyphs[i].glyph.begin == begin; ++i) {
        width += s.WidthOf(s.glyphs[i]);
        left = std::min(left, lefts[i]);
      }
      const std::vector<size_t> ends = EndsOfElements(s.styled.plain, begin, i < line.end ? s.glyphs[i].glyph.begin : line.text_end - ended);
      width /= ends.size();
      for (size_t n = 0; n < ends.size(); begin = ends[n++])
        letters.push_back({s.styled.Origin(begin), s.styled.Origin(ends[n] - 1) + 1,
                           {left + width * (leftwards ? ends.size() - 1 - n : n), y, width, height}, number});
    }
    const Rect after{s.IsLeftwards(line) ? start : pen.x, y, 0, height};
    if (ended) letters.push_back({s.styled.Origin(line.text_end - 1), s.styled.Origin(line.text_end - 1) + 1, after, number});
    else if (is_left_empty && !text.empty()) letters.push_back({text.size(), text.size(), after, number});
    ++number;
  });
  return letters;
}

Graphic::Wish Text::Width() { return {-1, PreferredWidth(), -1}; }
Graphic::Wish Text::Height() { return {-1, PreferredHeight(object().RectSize().x), -1}; }

}  // namespace engine
