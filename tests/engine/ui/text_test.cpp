// How texts are measured and broken into lines; nothing here needs a screen.
#include "engine/ui/text.h"

#include "engine/core/quote.h"

#include "tests/engine/render/scene.h"

namespace testing_pictures {

struct Texts : PictureTest {
  Text& Make(const std::string& words, float width = 300, float height = 100) {
    return PutText(words, 24, Weight::Medium, 0, 0, width, height);
  }
  // The first words of each line.
  static std::vector<std::string> Lines(const Text& text) {
    std::vector<std::string> lines;
    for (auto& letter : text.Letters()) {
      if (letter.line >= int(lines.size())) lines.resize(letter.line + 1);
      lines[letter.line] += text.text.substr(letter.begin, letter.end - letter.begin);
    }
    return lines;
  }
};

TEST_F(Texts, BreakWhereTheLanguageAllowsIt) {
  struct Case {
    const char* words;
    float width;
    std::vector<std::string> lines;
  };
  for (const Case& c : {
           Case{"Shall we start the match?", 180, {"Shall we start ", "the match?"}},
           {"One\nTwo\n\nFour", 300, {"One\n", "Two\n", "\n", "Four"}},
           {"残留です。試合開始", 24 * 4 + 1, {"残留で", "す。試合", "開始"}},        // no line begins with a full stop
           {"「ゴール」です", 24 * 4 + 1, {"「ゴー", "ル」です"}},
           {"左サイドバック", 24 * 5 + 1, {"左サイド", "バック"}},                       // nor with a small letter
           {"選手も、購入した物も、消えます。", 24 * 10 + 1, {"選手も、購入した", "物も、消えます。"}},   // between phrases
           {"新しい人を探しましょう。", 24 * 10 + 1, {"新しい人を", "探しましょう。"}},         // a verb keeps its ending
           {"There is room on the bus.", 250, {"There is room on ", "the bus."}},         // no short word alone
           {"Saltmarshington", 60, {"Salt", "mars", "hing", "ton"}},                      // torn, as nothing else helps
           {"ทีมของเราชนะแล้ว", 120, {"ทีมของเรา", "ชนะแล้ว"}},                              // Thai has no blanks between words
           {"", 100, {}},
       }) {
    Text& text = Make(c.words, c.width);
    EXPECT_EQ(Lines(text), c.lines) << c.words;
    EXPECT_FLOAT_EQ(text.PreferredHeight(c.width), std::max<size_t>(c.lines.size(), 1) * 30) << c.words;
  }
}

// What a reader sees, from the left.
static std::string Seen(const Text& text) {
  auto letters = text.Letters();
  std::ranges::stable_sort(letters, {}, [](auto& letter) { return letter.rect.x; });
  std::string seen;
  for (auto& letter : letters) seen += text.text.substr(letter.begin, letter.end - letter.begin);
  for (std::string_view quote : {kBeginQuote, kEndQuote})
    for (size_t at; (at = seen.find(quote)) != seen.npos;) seen.erase(at, quote.size());
  return seen;
}

TEST_F(Texts, RunAsTheirLettersDo) {
  const std::string one = Quote("אבג"), other = Quote("דהו");
  for (auto& [words, seen] : std::vector<std::pair<std::string, std::string>>{
           {"FC אבג", "FC גבא"},
           {"אבג!", "!גבא"},                                    // all of it runs leftwards
           {one + " 2:1 " + other, "גבא 2:1 והד"},              // but no name turns a result round
           {one + " <b>has won</b>.", "גבא <b>has won</b>."},
           {"a אב<b>גד</b> b", "a <b>דג</b>בא b"},
           {"Atlético", "Atlético"}}) {
    Text& text = Make(words, 1000);
    std::string plain = seen;
    for (std::string_view mark : {"<b>", "</b>"})
      for (size_t at; (at = plain.find(mark)) != plain.npos;) plain.erase(at, mark.size());
    EXPECT_EQ(Seen(text), plain) << words;
  }
  Text& cut = Make("אבגדהוזחט אבגדהוזחט", 100, 30);
  cut.overflow = Overflow::Cut;
  for (auto& letter : cut.Letters()) EXPECT_GT(letter.rect.x, 8) << "the ellipsis stands where one reads on";
}

TEST_F(Texts, TurnBracketsWithTheWordsAroundThem) {
  Open();
  Text& text = Make("(12)", 300, 40);
  text.color = {};
  const int width = text.PreferredWidth();
  const Pixels alone = Look();
  text.SetText("אב (12)");   // the second bracket stands at the left, and opens
  const Pixels with_others = Look();
  for (int x = 0; x < width; ++x)
    for (int y = 0; y < 40; ++y) ASSERT_EQ(*with_others.At(x, y), *alone.At(x, y)) << x << " " << y;
}

// Also where both never become one.
TEST_F(Texts, PutAccentsOverTheirLetters) {
  Open();
  PutImage("", 0, 0, 400, 100, Hex("ffffff"));
  for (const char* letter : {"ọ́", "m̄", "x̌"}) {
    Text& text = PutText(letter, 60, Weight::Bold, 0, 0, 400, 100);
    const Pixels picture = Look();
    for (int x = int(text.PreferredWidth()) + 2; x < 400; ++x)
      for (int y = 0; y < 100; ++y) ASSERT_EQ(At(picture, x, y), "ffffff") << letter << " at " << x;
    text.object().DestroyNow();
  }
}

TEST_F(Texts, CountLettersThatAreWrittenAsOne) {
  for (auto& [words, count] : std::vector<std::pair<const char*, size_t>>{{"لا", 2}, {"ที่", 1}, {"e\u0301", 1}, {"क्ष", 1}}) {
    const auto letters = Make(words).Letters();
    ASSERT_EQ(letters.size(), count) << words;
    for (auto& letter : letters) EXPECT_GT(letter.rect.width, 0) << words;
  }
}

TEST_F(Texts, NeverPartLettersFromTheirMarks) {
  for (Overflow overflow : {Overflow::Wrap, Overflow::Cut}) {
    Text& text = Make("ที่บ้าน", 2, 30);
    text.overflow = overflow;
    EXPECT_EQ(text.Letters()[0].end, std::string_view("ที่").size());
  }
}

TEST_F(Texts, FitInExactlyTheirPreferredWidth) {
  for (const char* words : {"Line-up 編成", "2–1 72%", "<b>He</b> stays.", "a b c d e f g"})
    for (float size : {17.3f, 24.f, 36.f}) {
      Text& text = Make(words);
      text.size = size;
      text.object().SetSize({text.PreferredWidth(), 100});
      EXPECT_EQ(text.LineCount(), 1) << words;
      text.object().SetSize({text.PreferredWidth() - 1, 100});
      EXPECT_EQ(text.LineCount(), 2) << words;
    }
}

TEST_F(Texts, AreMeasuredTheSameWithAndWithoutDrawing) {
  Text& text = Make("Start match 試合開始 🧣", 200);
  float width = text.PreferredWidth();
  auto letters = text.Letters();
  Open(2400, 1080);
  Screen::Draw();
  text.SetText("");
  text.SetText("Start match 試合開始 🧣");
  EXPECT_EQ(text.PreferredWidth(), width);
  auto drawn = text.Letters();
  ASSERT_EQ(drawn.size(), letters.size());
  for (size_t i = 0; i < drawn.size(); ++i) EXPECT_EQ(drawn[i].rect, letters[i].rect);
}

TEST_F(Texts, HaveFiguresOfEvenWidth) {
  for (Weight weight : {Weight::Medium, Weight::Bold, Weight::ExtraBold, Weight::Black}) {
    Text &ones = Make("1111"), &eights = Make("8888");
    ones.weight = eights.weight = weight;
    EXPECT_FLOAT_EQ(ones.PreferredWidth(), eights.PreferredWidth());
  }
}

TEST_F(Texts, TakeMarksOnlyWhereTheyAreClosed) {
  auto plain = [&](const char* words) {
    std::string seen;
    Text& text = Make(words, 2000);
    for (auto& letter : text.Letters()) seen += text.text.substr(letter.begin, letter.end - letter.begin);
    return seen;
  };
  EXPECT_EQ(plain("a<b>b</b>c"), "abc");
  EXPECT_EQ(plain("a<b>b<i>c</i></b>"), "abc");
  EXPECT_EQ(plain("<color=#ff0000>red</color> <size=40>big</size>"), "red big");
  EXPECT_EQ(plain("1 < 2 > 1"), "1 < 2 > 1");
  EXPECT_EQ(plain("<b>open"), "<b>open");
  EXPECT_EQ(plain("<color=purple>x</color>"), "<color=purple>x</color>");
  EXPECT_EQ(plain("<size=-1>x</size>"), "<size=-1>x</size>");
  Text& big = Make("<size=48>big</size>");
  EXPECT_FLOAT_EQ(big.PreferredHeight(300), 60);
}

TEST_F(Texts, ShrinkToTheLargestSizeThatFits) {
  Text& text = Make("Shall we start the match?", 150, 30);
  text.best_fit = true;
  text.size = 40;
  EXPECT_EQ(text.LineCount(), 1);
  float width = 0;
  for (auto& letter : text.Letters()) width += letter.rect.width;
  EXPECT_LE(width, 150);
  EXPECT_GT(width, 130);
  text.object().SetSize({1000, 100});
  EXPECT_FLOAT_EQ(text.Letters()[0].rect.height, 50);   // not larger than asked for
  text.object().SetSize({20, 5});
  text.SetSize(8);   // less than the least
  EXPECT_FLOAT_EQ(text.Letters()[0].rect.height, 10);
}

TEST_F(Texts, SqueezeBeforeTheyWrap) {
  Text& text = Make("Spielerwechsel jetzt");
  float full = text.PreferredWidth();
  text.least_squeeze = 0.8f;
  text.object().SetSize({full * 0.85f, 60});
  EXPECT_EQ(text.LineCount(), 1);
  auto last = text.Letters().back().rect;
  EXPECT_LE(last.right(), full * 0.85f + 0.1f);
  text.object().SetSize({full * 0.7f, 60});
  EXPECT_EQ(text.LineCount(), 2);
}

TEST_F(Texts, EndInAnEllipsisWhenCut) {
  Open();
  Text& text = Make("Shall we start the match?", 150, 30);
  text.overflow = Overflow::Cut;
  EXPECT_EQ(text.LineCount(), 1);
  float end = text.Letters().back().rect.right();
  EXPECT_LT(end, 150);
  text.color = {};
  Pixels picture = Look();
  int beyond = 0, dots = 0;
  for (int x = int(end) + 1; x < 400; ++x) (x < 150 ? dots : beyond) += picture.At(x, 21)[0] > 100 || picture.At(x, 22)[0] > 100;
  EXPECT_GT(dots, 2);
  EXPECT_EQ(beyond, 0);
}

TEST_F(Texts, ShowNothingForMarksThatAreNoLetters) {
  EXPECT_FLOAT_EQ(Make("a\r\x01" "b").PreferredWidth(), Make("ab").PreferredWidth());
  EXPECT_EQ(Lines(Make("One\r\nTwo")).size(), 2u);
  EXPECT_FLOAT_EQ(Make("a\tb").PreferredWidth(), Make("ab").PreferredWidth() + 48);
}

TEST_F(Texts, SurviveWhatPlayersType) {
  Open();
  for (const char* words : {"👨‍👩‍👧‍👦🏳️‍🌈👍🏽", "e\u0301\u0301\u0301\u0301", "\xff\xfe\x80 broken \xc3", "\u202eabc\u202c", "\t\r\n\r\n", "مرحبا",
                            "\u200d\u200d", "<b></b>", "<<<<>>>></b></i>", "𠮷野家"}) {
    Text& text = Make(words, 30, 30);
    text.best_fit = true;
    text.Letters();
    Screen::Draw();
    text.object().DestroyNow();
  }
}

TEST_F(Texts, WearAnOutline) {
  Open();
  PutImage("", 0, 0, 400, 200, Hex("ffffff"));
  Text& text = PutText("I", 100, Weight::Black, 100, 20, 100, 130);
  auto count = [](const Pixels& picture, const std::string& color) {
    int pixels = 0;
    for (int x = 0; x < 400; ++x) pixels += At(picture, x, 85) == color;   // across the letter's middle
    return pixels;
  };
  int stem = count(Look(), "221f2b");
  Outline& outline = text.object().Add<Outline>();
  outline.width = 4;
  outline.SetColor(Hex("ff0000"));
  Pixels picture = Look();
  EXPECT_EQ(count(picture, "221f2b"), stem);
  EXPECT_NEAR(count(picture, "ff0000"), 8, 2);
}

TEST_F(Texts, StandInsideTheirRectangle) {
  Open();
  for (auto [align, left, right] : {std::tuple{Align::Left, 100, 145}, {Align::Center, 175, 225}, {Align::Right, 255, 300}}) {
    Text& text = PutText("Hn", 24, Weight::Black, 100, 100, 200, 30);
    text.align = align;
    text.color = {};
    Pixels picture = Look();
    int inside = 0, all = 0;
    for (int y = 0; y < 300; ++y)
      for (int x = 0; x < 500; ++x) {
        bool ink = picture.At(x, y)[0] > 60;
        all += ink;
        inside += ink && x >= left && x < right && y >= 100 && y < 130;
      }
    EXPECT_GT(all, 100);
    EXPECT_EQ(inside, all);
    text.object().DestroyNow();
  }
}

}  // namespace testing_pictures
