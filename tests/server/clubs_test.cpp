// From the first start to a club and back to it.
#include <gtest/gtest.h>

#include "proto/app_state.grpc.pb.h"
#include "proto/footballer.grpc.pb.h"
#include "proto/item.grpc.pb.h"
#include "proto/team.grpc.pb.h"
#include "server/regulations.h"
#include "server/tables.h"
#include "tests/server/phone.h"
#include "tests/support/changed_content.h"

namespace game::server {
namespace {

using Users = user::UserService::Stub;
using Teams = team::TeamService::Stub;

struct Clubs : testing::Test {
  engine::TemporaryFolder folder;
  std::optional<LocalServer> server{std::in_place, Options{.data = folder.path() + "/server"}};
  Phone phone{*server};
};

TEST_F(Clubs, AreFoundedWithEverythingThatAMatchNeeds) {
  EXPECT_EQ(phone.LogIn(), ResultCode::OwnerNotFound);
  ASSERT_EQ(phone.Begin(), ResultCode::Success);
  EXPECT_GT(phone.club.id(), 0);
  EXPECT_EQ(phone.club.use_agreement(), 0);
  EXPECT_EQ(phone.Ask(&Users::SaveUseAgreement, {}), ResultCode::Success);
  EXPECT_NE(phone.club.use_agreement(), 0);

  user::SignUpResponse founded;
  ASSERT_EQ(phone.Ask(&Users::SignUp, Phone::Registration(), founded), ResultCode::Success);
  EXPECT_EQ(phone.club.club_name(), "Tea Urn Rovers");
  EXPECT_EQ(phone.club.nationality_id(), 3);
  EXPECT_EQ(phone.club.division_id(), 1);
  EXPECT_GT(phone.club.emblem_item_id(), 0);
  EXPECT_EQ(phone.club.field_uniform_items(), R"({"shirt_item_id":51001,"pants_item_id":52004,"socks_item_id":53001,)"
                                              R"("shoes_item_id":131,"gloves_item_id":55000})");
  EXPECT_EQ(phone.club.v260_tutorial_status(), 66);
  EXPECT_GE(founded.user_footballers_size(), 19);
  EXPECT_GT(phone.user, 1000) << "the clubs of the tables have the numbers below";
  std::set<int> ids;
  for (auto& footballer : founded.user_footballers()) {
    EXPECT_EQ(footballer.footballer_type(), 1);
    EXPECT_EQ(footballer.user_id(), phone.user);
    EXPECT_GT(footballer.nft_type(), 0);
    ids.insert(footballer.id());
  }
  ASSERT_EQ(founded.user_teams_size(), 1);
  const team::UserTeam& deck = founded.user_teams(0);
  EXPECT_EQ(deck.main_deck_flag(), 1);
  EXPECT_GE(deck.role_captain_num(), 1);
  for (int field = 5; field <= 22; ++field) {
    auto* place = deck.GetDescriptor()->FindFieldByNumber(field);
    ASSERT_TRUE(deck.GetReflection()->HasField(deck, place)) << place->name();
    auto& key = static_cast<const footballer::UserFootballerInfo&>(deck.GetReflection()->GetMessage(deck, place));
    EXPECT_EQ(ids.erase(key.user_footballer_id()), 1u) << place->name();
  }
}

TEST_F(Clubs, AreAskedAgainOnceTheTermsHaveChanged) {
  phone.Found();
  ASSERT_EQ(phone.Ask(&Users::SaveUseAgreement, {}), ResultCode::Success);
  const auto agreed = [this] {
    EXPECT_EQ(phone.LogIn(), ResultCode::Success);
    return phone.club.use_agreement() != 0;
  };
  EXPECT_TRUE(agreed());
  server.reset();
  const std::string newer = testing_support::ChangedContent(folder.path() + "/content", "regions.en.csv",
                                                            {"3,United Kingdom,GB,0,1,2,8001,", "3,United Kingdom,GB,0,1,2,8001,1"});
  server.emplace(Options{.data = folder.path() + "/server", .content = newer});
  phone = Phone(*server);
  EXPECT_FALSE(agreed());
  const int step = phone.club.v260_tutorial_status();
  EXPECT_EQ(phone.Ask(&Users::SaveUseAgreement, {}), ResultCode::Success);
  EXPECT_TRUE(agreed());
  EXPECT_EQ(phone.club.v260_tutorial_status(), step) << "the club is as far as it was";
}

struct Card {
  int id = 0, position_id = 0;
  FIELDS(id, position_id)
};
TEST_F(Clubs, HaveSomebodyForEachLineOnTheirFirstBench) {
  const Tables tables("content");
  user::SignUpResponse founded;
  ASSERT_EQ(phone.Found(founded), ResultCode::Success);
  const team::UserTeam& deck = founded.user_teams(0);
  std::set<int> lines;
  for (auto& footballer : founded.user_footballers())
    for (auto* place : {&deck.user_footballer_id_bench1(), &deck.user_footballer_id_bench2(), &deck.user_footballer_id_bench3(),
                        &deck.user_footballer_id_bench7()})
      if (place->user_footballer_id() == footballer.id())
        lines.insert(tables.Get<Card>("pc_footballers", footballer.footballer_id())->position_id);
  EXPECT_EQ(lines, (std::set{1, 2, 3, 4}));
}

TEST_F(Clubs, AreThereAgainAfterARestart) {
  user::SignUpResponse founded;
  ASSERT_EQ(phone.Found(founded), ResultCode::Success);
  server.reset();
  server.emplace(Options{.data = folder.path() + "/server"});
  Phone again(*server);
  user::LoginResponse login;
  ASSERT_EQ(again.LogIn(login), ResultCode::Success);
  EXPECT_EQ(again.club.club_name(), "Tea Urn Rovers");
  ASSERT_EQ(login.user_footballers_size(), founded.user_footballers_size());
  EXPECT_EQ(login.user_teams(0).SerializeAsString(), founded.user_teams(0).SerializeAsString());
  EXPECT_EQ(login.user_formations_size(), 3);
}

TEST_F(Clubs, RefuseWhatARegistrationMayNotSay) {
  ASSERT_EQ(phone.Begin(), ResultCode::Success);
  struct Case {
    const char* what;
    std::function<void(user::SignUpRequest&)> change;
    ResultCode result = ResultCode::UnknownError;
  };
  const Case cases[] = {
      {"no name", [](auto& ask) { ask.set_club_name(""); }},
      {"only underscores", [](auto& ask) { ask.set_club_name("___"); }},
      {"a long name", [](auto& ask) { ask.set_club_name("Twenty-five letters long."); }},
      {"thirteen wide letters", [](auto& ask) { ask.set_club_name("あいうえおかきくけこさしす"); }},
      {"a line break", [](auto& ask) { ask.set_club_name("Tea\nUrn"); }},
      {"an emoji", [](auto& ask) { ask.set_club_name("Tea ⚽🫖"); }},
      {"nothing to be seen", [](auto& ask) { ask.set_club_name("\u3164"); }},
      {"a mark that turns the line round", [](auto& ask) { ask.set_club_name("Tea\u202eUrn"); }},
      {"a swear word in wide letters", [](auto& ask) { ask.set_club_name("ＦＵＣＫ United"); }, ResultCode::NgWord},
      {"a swear word in pieces", [](auto& ask) { ask.set_club_name("Fu ck United"); }, ResultCode::NgWord},
      {"a long short name", [](auto& ask) { ask.set_short_club_name("TURN"); }},
      {"small letters", [](auto& ask) { ask.set_short_club_name("tur"); }},
      {"a town abroad", [](auto& ask) { ask.set_hometown_id(1); }},
      {"no country", [](auto& ask) { ask.set_nationality_id(0); }},
  };
  for (auto& [what, change, result] : cases) {
    auto ask = Phone::Registration();
    change(ask);
    EXPECT_EQ(phone.Ask(&Users::SignUp, ask), result) << what;
  }
  auto ask = Phone::Registration();
  ask.set_club_name("あいうえおかきくけこさし");
  EXPECT_EQ(phone.Ask(&Users::SignUp, ask), ResultCode::Success);
  EXPECT_EQ(phone.Ask(&Users::SignUp, ask), ResultCode::UserAlreadyExists);
}

TEST_F(Clubs, ChangeOnlyWhatIsSavedAndTheirs) {
  phone.Found();
  user::SaveUserRequest ask;
  ask.set_club_phrase_id(2);
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::Success);
  EXPECT_EQ(phone.club.club_phrase_id(), 2);
  EXPECT_EQ(phone.club.club_name(), "Tea Urn Rovers");

  std::string kit = R"({"shirt_item_id":51103,"pants_item_id":52000,"socks_item_id":53000,"shoes_item_id":54005})";
  ask.Clear();
  ask.set_field_uniform_items(kit);
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::InvalidItemNotFound) << "no gloves";
  kit.insert(kit.size() - 1, R"(,"gloves_item_id":55000)");
  ask.set_field_uniform_items(kit);
  ask.set_game_status(16385);
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::Success);
  EXPECT_EQ(phone.club.field_uniform_items(), kit);
  EXPECT_EQ(phone.club.game_status(), 16385);
  ask.Clear();
  ask.set_game_status(2);
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::Success);
  EXPECT_EQ(phone.club.game_status(), 16387) << "another phone lowered a flag";

  ask.Clear();
  ask.set_nickname_id(101);   // has to be won
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::UnknownError);

  ask.Clear();
  ask.set_club_name("Second Thoughts");
  ask.set_emblem_item_id(60001);   // another club's
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::UnknownError);
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::Success);
  EXPECT_EQ(phone.club.club_name(), "Tea Urn Rovers") << "half of a refused change was kept";
}

TEST_F(Clubs, ChangeTheirShirtAlsoOnceAnUpdateHasTakenTheirBoots) {
  phone.Found();
  server.reset();
  const std::string newer = testing_support::ChangedContent(folder.path() + "/content", "items.en.csv", {"\n131,Leather", "\n999131,Leather"});
  server.emplace(Options{.data = folder.path() + "/server", .content = newer});
  phone = Phone(*server);
  ASSERT_EQ(phone.LogIn(), ResultCode::Success);
  user::SaveUserRequest ask;
  ask.set_field_uniform_items(
      R"({"shirt_item_id":51103,"pants_item_id":52004,"socks_item_id":53001,"shoes_item_id":131,"gloves_item_id":55000})");
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::Success);
}

TEST_F(Clubs, KeepFootballersWhomAnUpdateHasTakenOutOfTheTables) {
  user::SignUpResponse founded;
  ASSERT_EQ(phone.Found(founded), ResultCode::Success);
  const auto& keeper = founded.user_teams(0).user_footballer_id_keeper();
  const auto& one = *std::ranges::find(founded.user_footballers(), keeper.user_footballer_id(), &footballer::UserFootballer::id);
  server.reset();
  const std::string card = std::to_string(one.footballer_id()) + ",";
  const std::string newer = testing_support::ChangedContent(folder.path() + "/content", "pc_footballers.en.csv", {"\n" + card, "\n999" + card});
  server.emplace(Options{.data = folder.path() + "/server", .content = newer});
  phone = Phone(*server);
  user::LoginResponse club;
  ASSERT_EQ(phone.LogIn(club), ResultCode::Success);
  team::SaveUserTeamRequest deck;
  *deck.mutable_user_team() = club.user_teams(0);
  EXPECT_NE(club.user_teams(0).user_footballer_id_keeper().user_footballer_id(), one.id());
  EXPECT_EQ(phone.Ask(&Teams::SaveUserTeam, deck), ResultCode::Success) << "another keeper can play";

  footballer::AssignBonusPointsRequest ask;
  ask.mutable_user_footballer()->set_id(one.id());
  ask.set_ability_toughness(1);
  EXPECT_EQ(phone.Ask(&footballer::FootballerService::Stub::AssignBonusPoints, ask), ResultCode::Success);

  server.reset();
  State state(folder.path() + "/server", newer);
  Transaction reading(state.db);
  Call call{state};
  call.user = phone.user;
  PlayedDeck played;   // in a match that has begun before
  played.user_footballer_id1 = {.userFootballerId = one.id()};
  constexpr int kOfALeague = 11;
  BrokenRules(call, kOfALeague, played, 1);
}

TEST_F(Clubs, EarnEveryTutorialStepOnce) {
  phone.Found();
  user::SaveUserRequest ask;
  ask.set_v260_tutorial_status(71);   // the first match: 30 goal tokens
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::Success);
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::Success);
  EXPECT_EQ(phone.club.goal_token(), 30u);
  ask.set_v260_tutorial_status(66);
  EXPECT_EQ(phone.Ask(&Users::SaveUser, ask), ResultCode::Success);
  EXPECT_EQ(phone.club.v260_tutorial_status(), 71);
}

TEST_F(Clubs, ShowTheirBagByCategory) {
  phone.Found();
  item::GetUserItemStacksRequest ask;
  item::GetUserItemStacksResponse reply;
  ask.set_category(6);
  ASSERT_EQ(phone.Ask(&item::ItemService::Stub::GetUserItemStacks, ask, reply), ResultCode::Success);
  EXPECT_EQ(reply.items_size(), 9);
  ask.set_category(-1);
  ASSERT_EQ(phone.Ask(&item::ItemService::Stub::GetUserItemStacks, ask, reply), ResultCode::Success);
  EXPECT_GT(reply.items_size(), 80);
}

TEST_F(Clubs, PutOnlyTheirOwnFootballersInADeck) {
  user::SignUpResponse founded;
  phone.Found(founded);
  Phone rival(*server, "a rival's phone");
  user::SignUpResponse theirs;
  rival.Found(theirs);

  team::SaveUserTeamRequest ask;
  *ask.mutable_user_team() = founded.user_teams(0);
  ask.mutable_user_team()->set_deck_num(2);
  ask.mutable_user_team()->clear_user_footballer_id_bench7();
  team::SaveUserTeamResponse reply;
  ASSERT_EQ(phone.Ask(&Teams::SaveUserTeam, ask, reply), ResultCode::Success);
  ASSERT_EQ(reply.user_teams_size(), 2);
  EXPECT_FALSE(reply.user_teams(1).has_user_footballer_id_bench7());
  EXPECT_EQ(reply.user_teams(1).main_deck_flag(), 0);

  team::GetUserTeamRequest main;
  main.set_deck_type(1);
  team::GetUserTeamResponse squad;
  ASSERT_EQ(phone.Ask(&Teams::GetUserTeam, main, squad), ResultCode::Success);
  EXPECT_EQ(squad.user_teams_size(), 1);

  auto refused = [&](auto change) {
    team::SaveUserTeamRequest bad = ask;
    change(*bad.mutable_user_team());
    return phone.Ask(&Teams::SaveUserTeam, bad);
  };
  int lent = theirs.user_footballers(0).id(), twice = ask.user_team().user_footballer_id2().user_footballer_id();
  team::SaveUserTeamRequest theft = ask;
  theft.mutable_user_team()->mutable_user_footballer_id1()->set_user_footballer_id(lent);
  EXPECT_EQ(phone.Ask(&Teams::SaveUserTeam, theft, reply), ResultCode::SomebodyHasLeft);
  EXPECT_EQ(reply.user_teams(1).user_footballer_id1().user_footballer_id(),
            ask.user_team().user_footballer_id1().user_footballer_id()) << "the decks as they are";
  EXPECT_EQ(refused([&](auto& deck) { deck.mutable_user_footballer_id1()->set_user_footballer_id(twice); }),
            ResultCode::UnknownError);
  EXPECT_EQ(refused([](auto& deck) { deck.set_formation_id(2); }), ResultCode::UnknownError);
  EXPECT_EQ(refused([](auto& deck) { deck.set_deck_num(6); }), ResultCode::UnknownError);
  EXPECT_EQ(refused([](auto& deck) { deck.set_role_captain_num(12); }), ResultCode::UnknownError);
}

TEST_F(Clubs, ShowVisitorsTheirLineUp) {
  Phone rival(*server, "a rival's phone");
  user::SignUpResponse theirs;
  rival.Found(theirs);
  phone.Found();
  team::GetUserTeamRequest ask;
  ask.set_user_id(rival.user);
  team::GetUserTeamResponse seen;
  ASSERT_EQ(phone.Ask(&Teams::GetUserTeam, ask, seen), ResultCode::Success);
  ASSERT_EQ(seen.user_teams_size(), 1);
  EXPECT_EQ(seen.user_teams(0).SerializeAsString(), theirs.user_teams(0).SerializeAsString());
  EXPECT_EQ(seen.user_footballers_size(), theirs.user_footballers_size());
  EXPECT_EQ(seen.formation_ids_size(), 0) << "what else it can play is its own business";
  EXPECT_EQ(phone.club.id(), phone.user);
  ask.set_user_id(rival.user + 100);
  EXPECT_EQ(phone.Ask(&Teams::GetUserTeam, ask), ResultCode::UserNotFound);
}

TEST_F(Clubs, CanPlayWithTheirMainDeckAtAnyTime) {
  user::SignUpResponse founded;
  phone.Found(founded);
  const team::UserTeam deck = founded.user_teams(0);
  auto save = [&](int number, auto change) {
    team::SaveUserTeamRequest ask;
    *ask.mutable_user_team() = deck;
    ask.mutable_user_team()->set_deck_num(number);
    change(*ask.mutable_user_team());
    return phone.Ask(&Teams::SaveUserTeam, ask);
  };
  const std::pair<const char*, void (*)(team::UserTeam&)> cases[] = {
      {"nobody in goal", [](auto& deck) { deck.clear_user_footballer_id_keeper(); }},
      {"nine in the field", [](auto& deck) { deck.mutable_user_footballer_id4()->set_user_footballer_id(0); }},
      {"a forward in goal", [](auto& deck) {
         deck.mutable_user_footballer_id_keeper()->Swap(deck.mutable_user_footballer_id10());
       }}};
  for (auto& [what, change] : cases) {
    EXPECT_EQ(save(1, change), ResultCode::UnknownError) << what;
    EXPECT_EQ(save(2, change), ResultCode::Success) << what;
  }
  EXPECT_EQ(save(1, [](auto& deck) { deck.clear_user_footballer_id_bench3(); }), ResultCode::Success);
}

TEST_F(Clubs, BelongSomewhereEvenWithoutACountry) {
  phone.region = -1;
  ASSERT_EQ(phone.Begin(), ResultCode::Success);
  EXPECT_EQ(phone.club.region_id(), 99);
}

TEST_F(Clubs, CanBeGivenUpAndFoundedAnew) {
  phone.Found();
  int first = phone.user;
  EXPECT_EQ(phone.Ask(&Users::AccountDelete, {}), ResultCode::Success);
  EXPECT_EQ(phone.Ask(&Users::GetMyData, {}), ResultCode::SessionError);
  EXPECT_EQ(phone.LogIn(), ResultCode::UserNotFound) << "a phone that goes on by itself leads to the title";
  phone.session.clear(), phone.club.Clear();
  EXPECT_EQ(phone.LogIn(), ResultCode::Success) << "known, but without a user";
  EXPECT_EQ(phone.club.id(), 0);
  EXPECT_EQ(phone.session, "");
  phone.Found();
  EXPECT_GT(phone.user, first);
}

}  // namespace
}  // namespace game::server
