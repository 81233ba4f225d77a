#include "engine/ui/input_field.h"

#include "engine/ui/button.h"
#include "engine/ui/mask.h"
#include "engine/ui/text.h"
#include "tests/engine/ui/controls.h"

namespace testing_ui {

struct Writing : Controls {
  InputField& field = Control<InputField>("Name", {0, 0}, {400, 60});
  std::string heard;

  Writing() {
    GameObject& text = field.object().AddChild("Text");
    text.Place({.anchor_min = {0, 0}, .anchor_max = {1, 1}, .size = {0, 0}});
    field.view = &text.Add<Text>();
    GameObject& hint = field.object().AddChild("Placeholder");
    hint.Add<Text>().SetText("Your name");
    field.placeholder = &hint;
    field.SetText("");
    field.changed.Add(&field, [this](const Argument& now) { heard += now.text + ","; });
    field.ended.Add(&field, [this](const Argument& now) { heard += now.text + ". "; });
  }
  std::string Heard() { return std::exchange(heard, {}); }
  // Types anew, from an empty field.
  std::string Write(const std::string& text) {
    field.EndEdit();
    field.SetText("");
    player.Tap("Name");
    player.Type(text);
    return field.text;
  }
};

TEST_F(Writing, BeginsWithATapAndEndsWithATapElsewhere) {
  int sent = 0;
  auto& send = Control<Button>("Send", {0, -200});
  send.click.Add(&send, [&] { heard += "sent"; ++sent; });
  EXPECT_TRUE(player.Sees("Placeholder"));
  EXPECT_THROW(player.Type("x"), std::runtime_error);
  player.Tap("Name");
  EXPECT_TRUE(field.editing());
  player.Type("Ann");
  EXPECT_FALSE(player.Sees("Placeholder"));
  EXPECT_EQ(player.Read("Name/Text"), "Ann");
  player.Tap("Send");
  EXPECT_EQ(Heard(), "Ann,Ann. sent");
  EXPECT_FALSE(field.editing() || player.Sees("Cursor"));
}

TEST_F(Writing, BackClosesTheKeyboardFirst) {
  player.Tap("Name");
  player.Back();
  EXPECT_FALSE(field.editing() || Keys::BackDown());
  player.Back();
  EXPECT_TRUE(Keys::BackDown());
  player.Run();
  EXPECT_FALSE(Keys::BackDown());
}

TEST_F(Writing, TakesWhatIsAllowed) {
  struct Case {
    Keyboard keyboard;
    int limit;
    bool lines;
    const char* typed;
    const char* text;
  };
  for (auto& c : {Case{Keyboard::Text, 3, false, "abcd", "abc"},
                  Case{Keyboard::Text, 2, false, "e\u0301\U0001F469\u200D\U0001F467x",   // an accent; a family
                       "e\u0301\U0001F469\u200D\U0001F467"},
                  Case{Keyboard::Text, 2, false, "\u65e5\u672c\u8a9e", "\u65e5\u672c"},
                  Case{Keyboard::Text, 1, false, "ae\u0301", "a"},   // the accent of what is cut goes with it
                  Case{Keyboard::Text, 0, false, "a\nb\tc", "abc"},
                  Case{Keyboard::Text, 0, true, "a\nb", "a\nb"}, Case{Keyboard::Number, 0, false, "-1a2.3-", "-123"},
                  Case{Keyboard::Decimal, 0, false, "1.5.2", "1.52"}, Case{Keyboard::Number, 0, false, "٤२９", "429"}}) {
    field.keyboard = c.keyboard;
    field.limit = c.limit;
    field.several_lines = c.lines;
    EXPECT_EQ(Write(c.typed), c.text);
  }
  field.keyboard = Keyboard::Text;
  field.limit = 0;
  field.filter = [](const std::string&, size_t, char32_t c) { return c == ' ' ? U'_' : c > 0xffff ? 0 : c; };
  EXPECT_EQ(Write("a b\U0001F600c"), "a_bc");
}

TEST_F(Writing, TakesALongTextAtOnce) {
  std::string story;
  for (int i = 0; i < 30'000; ++i) story += "\u65e5";
  const double start = Clock::Real();
  EXPECT_EQ(Write(story), story);
  EXPECT_LT(Clock::Real() - start, 20) << "each character may cost no more than the one before";
}

TEST_F(Writing, EditsAtTheCursorAndOverASelection) {
  Write("football");
  auto press = [&](std::initializer_list<Key> keys, bool shift = false) {
    for (Key key : keys) Keys::Press(key, shift);
    player.Run();
  };
  press({Key::Home, Key::Delete, Key::Right, Key::Backspace});
  EXPECT_EQ(field.text, "otball");
  press({Key::Right, Key::Right}, true);
  player.Type("X");
  EXPECT_EQ(field.text, "Xball");
  press({Key::SelectAll, Key::Cut});
  EXPECT_EQ(field.text, "");
  press({Key::Paste, Key::Paste, Key::Enter});
  EXPECT_EQ(field.text, "XballXball");
  EXPECT_FALSE(field.editing());
}

TEST_F(Writing, AFingerPutsTheCursorAndSelects) {
  Write("wwwwwwwwww");
  auto letters = field.view->Letters();
  GameObject& text = field.view->object();
  Vec2 third = Touches::ToPixel(text, {letters[3].rect.x + 1, 0});
  Vec2 sixth = Touches::ToPixel(text, {letters[6].rect.x + 1, 0});
  Touches::Down(0, third);
  Touches::Up(0, third);
  player.Run();
  player.Type("-");
  EXPECT_EQ(field.text, "www-wwwwwww");
  field.SetText("wwwwwwwwww");
  Touches::Down(0, third);
  Touches::Move(0, sixth);
  player.Run();
  EXPECT_TRUE(player.Sees("Selection"));
  Touches::Up(0, sixth);
  player.Run();
  player.Type("-");
  EXPECT_EQ(field.text, "www-wwww");
}

TEST_F(Writing, RunsLeftwardsInArabicAndHebrew) {
  const auto cursor = [&] { return player.Find("Cursor").WorldPosition().x; };
  const auto press = [&](Key key) {
    Keys::Press(key);
    player.Run();
  };
  Write("");
  const float start = cursor();
  player.Type("אבג");
  const auto letters = field.view->Letters();
  ASSERT_EQ(letters.size(), 3u);
  EXPECT_LT(cursor(), Touches::ToPixel(field.view->object(), {letters[2].rect.center().x, 0}).x) << "it stands at the last letter's left";
  press(Key::Right);
  player.Type("-");
  EXPECT_EQ(field.text, "אב-ג");
  press(Key::Home);
  EXPECT_GT(cursor(), start + 20);
  press(Key::Delete);
  EXPECT_EQ(field.text, "ב-ג");
  press(Key::End);
  Keys::Press(Key::Right, true);
  player.Run();
  EXPECT_TRUE(player.Sees("Selection"));
  player.Type("ד");
  EXPECT_EQ(field.text, "ב-ד");
}

TEST_F(Writing, ShowsAnInputMethodsWordBeforeItIsText) {
  Write("a");
  Keys::Compose("\u306b\u307b");
  player.Run();
  EXPECT_EQ(player.Read("Name/Text"), "a\u306b\u307b");
  EXPECT_EQ(field.text, "a");
  player.Type("\u65e5\u672c");
  EXPECT_EQ(field.text, "a\u65e5\u672c");
  EXPECT_EQ(player.Read("Name/Text"), field.text);
}

TEST_F(Writing, HidesPasswords) {
  field.keyboard = Keyboard::Password;
  Write("se\u00e9");
  EXPECT_EQ(player.Read("Name/Text"), "\u25cf\u25cf\u25cf");
  Keys::SetClipboard("before");
  Keys::Press(Key::SelectAll);
  Keys::Press(Key::Copy);
  player.Run();
  EXPECT_NE(Keys::Clipboard(), field.text);
}

TEST_F(Writing, KeepsTheCursorInSight) {
  Write(std::string(100, 'w'));
  auto cursor = [&] { return player.Find("Cursor").WorldPosition().x; };
  EXPECT_NEAR(cursor(), 667 + 200, 4);
  Keys::Press(Key::Home);
  player.Run();
  EXPECT_NEAR(cursor(), 667 - 200, 4);
  Keys::Press(Key::End);
  for (int i = 0; i < 90; ++i) Keys::Press(Key::Backspace);
  player.Run();
  EXPECT_NEAR(field.view->object().WorldPosition().x, 667, 0.1f) << "the letters that are left are all in sight";

  field.view->align = Align::Center;
  Write(std::string(100, 'w'));
  Keys::Press(Key::Home);
  player.Run();
  EXPECT_NEAR(cursor(), 667 - 200, 4);
}

}  // namespace testing_ui
