// The chat as a player sees it, with others at the same server.
#include "engine/core/json.h"
#include "engine/core/quote.h"
#include "engine/device/web_socket.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/models/chat_message.h"
#include "game/ui/chat/chat_room_ui.h"
#include "game/ui/chat/chat_text.h"
#include "game/ui/chat/validate_ng_word.h"
#include "game/ui/widgets/plain_name.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/server/phone.h"
#include "tests/support/errors.h"

namespace game {

struct Chat : GrownClub {
  struct Club {   // another player's
    server::Phone phone;
    engine::WebSocket room;
    std::vector<ChatMessage> heard;
    Club(const Chat& chat, const std::string& uuid, const std::string& short_name) : phone(*chat.server, uuid) {
      auto registration = server::Phone::Registration();
      registration.set_club_name(short_name + " United");
      registration.set_short_club_name(short_name);
      phone.Begin();
      EXPECT_EQ(phone.Ask(&user::UserService::Stub::SignUp, registration), ResultCode::Success);
      room = chat.Enter(phone.session);
    }
    void Say(const std::string& comment, const std::string& as = "") {
      EXPECT_TRUE(room.Send(engine::ToJson(ChatMessage{.sender = as, .message = {comment, "BOSS", "0"}})));
    }
    size_t Listen() {
      while (auto text = room.Receive()) {
        ChatMessages news;
        engine::FromJson(*text, news);
        heard.insert(heard.end(), news.messages.begin(), news.messages.end());
      }
      return heard.size();
    }
  };
  engine::WebSocket Enter(const std::string& session) const {
    return engine::WebSocket({.url = server->chat_address() + "PUBLIC_KWT",
                              .headers = {{"Authorization", "Bearer " + session}},
                              .authorities = NetworkManager::TrustedAuthorities()});
  }
  bool IsOpen(const Club& club) {
    return Comes([&] { return club.room.state() == engine::WebSocket::State::Open; });
  }
  static std::vector<ChatText*> Lines() { return engine::GameObject::Root().AllBelow<ChatText>(false); }
  bool Shows(size_t lines) { return Comes([=] { return Lines().size() == lines; }); }
  static std::string Last() { return Lines().back()->e_teamText->text + " " + Lines().back()->e_commentText->text; }
};

TEST_F(Chat, IsHeardByAllAndKeepsTheNewestLinesInOrder) {
  GoHome();
  Club knitters(*this, "0a1b2c3d-0000-4000-8000-000000000002", "KNI");
  ASSERT_TRUE(IsOpen(knitters)) << knitters.room.error();
  const std::string own = std::to_string(GameStateManager::mUserId());
  player.Tap("Safe/Right/Chat");
  ASSERT_TRUE(Comes([&] { return player.Sees("Frame/Note"); }));
  Look("chat_empty");

  knitters.Say("Anyone for a <size=90>friendly</size>? \nWe have lanterns.", own);
  ASSERT_TRUE(Shows(1));
  EXPECT_EQ(Last(), "KNI: Anyone for a <size=90>friendly</size>? We have lanterns.") << "in his own name, whatever he says";

  player.Tap("Frame/Comment");
  player.Type("  Only if   the fucking wind stops ");
  player.Tap("Frame/Send");
  ASSERT_TRUE(Shows(2));
  EXPECT_EQ(player.Read("Frame/Comment/View/Text"), "");
  EXPECT_EQ(Lines()[1]->e_commentText->text, "Only if the # wind stops ");
  EXPECT_TRUE(Lines()[1]->e_ownGround->active());
  ASSERT_TRUE(Comes([&] { return knitters.Listen() == 2; }));
  EXPECT_EQ(knitters.heard[1].sender, own);
  Look("chat");

  player.Tap("Line/Club");
  ASSERT_TRUE(Comes([&] { return player.Sees("ClubInformation"); })) << "whoever speaks can be visited";
  EXPECT_EQ(player.Read("Basic/Name/View/Text"), "KNI United");
  player.RunSeconds(0.5);
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Safe/Right/Chat");
  ASSERT_TRUE(Shows(2)) << "what was said before";

  constexpr int kMore = 103;
  for (int i = 1; i <= kMore; ++i) {
    knitters.Say("Stitch " + std::to_string(i));
    ASSERT_TRUE(Comes([&] { return Last() == "KNI: Stitch " + std::to_string(i); }));
    server->MoveClock(1);   // nobody is heard more often than once in a second
  }
  const auto lines = Lines();
  ASSERT_EQ(lines.size(), 100u);
  for (int i = 0; i < 100; ++i) EXPECT_EQ(lines[i]->e_commentText->text, "Stitch " + std::to_string(kMore - 99 + i));
  Look("chat_full");

  Club late(*this, "0a1b2c3d-0000-4000-8000-000000000003", "LAT");
  ASSERT_TRUE(Comes([&] { return late.Listen() >= 100; }));
  ASSERT_EQ(late.heard.size(), 100u);
  EXPECT_EQ(late.heard.front().Get(EDataOfIndex::COMMENT), "Stitch 4");
  EXPECT_EQ(late.heard.back().Get(EDataOfIndex::COMMENT), "Stitch 103");
  player.Back();
  EXPECT_TRUE(Comes([&] { return !player.Sees("ChatRoomDialog"); }));
}

// The whole field, and more marks than anybody could mean.
TEST_F(Chat, TakesWhateverIsPastedOrSent) {
  GoHome();
  Club knitters(*this, "0a1b2c3d-0000-4000-8000-000000000002", "KNI");
  ASSERT_TRUE(IsOpen(knitters)) << knitters.room.error();
  player.Tap("Safe/Right/Chat");
  ASSERT_TRUE(Comes([&] { return player.Sees("Frame/Note"); }));
  player.Tap("Frame/Comment");
  player.Type("Brr" + std::string(300'000, ' ') + "!");
  player.Tap("Frame/Send");
  ASSERT_TRUE(Shows(1));
  EXPECT_EQ(Lines()[0]->e_commentText->text, "Brr ") << "what the field has room for";

  player.Find("ChatRoomDialog/Frame").Get<ChatRoomUi>()->OnEndEdit(std::string(300'000, ' ') + "\r\n\t\u3000 tea" + std::string(300'000, ' '));
  EXPECT_EQ(player.Read("Frame/Comment/View/Text"), " tea ");
}

// Whatever a name looks like, and however long it is: its letters are all that is read.
TEST(PlainNames, StandLetterByLetter) {
  for (const std::string& name : {std::string("Tea <b>Urn</b>"), "<color=" + std::string(1'000'000, ' ') + ">", std::string(100'000, '<') + "b>"}) {
    const std::string text = PlainName(name) + "!";
    EXPECT_EQ(engine::EndOfQuote(text, 0), text.size() - 1);
  }
  // Typed by somebody, they would open or end a quote for the words around him, or turn those round.
  for (const char* signs : {"\u2068", "\u2069", "\u2068\u202e\u2066\u2069"}) EXPECT_EQ(PlainName(std::string(signs) + "Tea"), "Tea");
}

TEST_F(Chat, LetsInWhoHasASessionAndNeverKeepsThePlayerWaiting) {
  auto stranger = Enter("somebody");
  ASSERT_TRUE(Comes([&] { return stranger.state() == engine::WebSocket::State::Closed; }));
  EXPECT_EQ(stranger.refusal(), 401);

  GoHome();
  server->EndSessions();
  player.Tap("Safe/Right/Chat");
  EXPECT_TRUE(Comes([&] { return player.Sees("Frame/Note") && player.Find("Frame/Send").Get<engine::Button>()->Usable(); }))
      << "with another session";
  player.Back();
  player.Run(3);

  server->Behave({.silent = true});
  player.Tap("Safe/Right/Chat");
  EXPECT_TRUE(Comes([&] { return player.Sees("Frame/Note"); }));
  EXPECT_FALSE(DialogManager::Instance().IsNetworkAccess());
  Look("chat_silent");
  player.Tap("Frame/Close");
  EXPECT_TRUE(Comes([&] { return !player.Sees("ChatRoomDialog"); }));
  server->Behave({});
}

TEST(ForbiddenWords, AreTakenOutWhateverTheirListHolds) {
  const ValidateNGWord words("ab\n\n(\nrude\\w*");
  struct Case {
    const char *text, *replacement, *expected;
  };
  for (const Case& one : {Case{"Good evening", "#", "Good evening"}, Case{"How rudely said", "#", "How # said"},
                          Case{"aabb ab", "", " "}, Case{"ab", "ab", "ab"}})
    EXPECT_EQ(words.ReplaceNgWords(one.text, one.replacement), one.expected);
  EXPECT_FALSE(words.IsMatchNgWords("")) << "an empty line is no pattern";
  EXPECT_FALSE(ValidateNGWord::Instance().IsMatchNgWords("We support the official staff in Scunthorpe"));
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre("chat/ng_words.txt: ("));
}

}  // namespace game
