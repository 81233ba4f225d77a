// Scouts as phones send them: what they cost, and whom they bring.
#include <gtest/gtest.h>

#include <random>
#include <ranges>

#include "game/data/date_text.h"
#include "proto/gacha.grpc.pb.h"
#include "proto/mission.grpc.pb.h"
#include "server/lots.h"
#include "server/rewards.h"
#include "tests/server/phone.h"

namespace game::server {
namespace {

using Service = gacha::GachaService::Stub;
constexpr int kFirst = 1, kNeighbours = 13, kSecondLook = 14, kStampCard = 15, kRoundTheCorner = 41, kTombola = 61;
constexpr int kPlayed = 68, kMatchEnd = 71;   // steps of a new club

struct Card {
  int id = 0, rarity_id = 0;
  FIELDS(id, rarity_id)
};
struct Region {
  int id = 0, time_correction = 0;
  std::string name;
  FIELDS(id, time_correction, name)
};

int64_t Chance(int64_t below) {   // the same in each run
  static std::mt19937_64 random(1867);
  return std::uniform_int_distribution<int64_t>(0, below - 1)(random);
}

TEST(Lots, EndWhenEverybodyHasCome) {
  const engine::TemporaryFolder folder;
  ASSERT_FALSE(engine::WriteFile(folder.path() + "/tables/kwt_gacha_units.csv",
                                 "id,gacha_group,target_type,target_value,cnt_min,cnt_max,weight,weight_campaign\n"
                                 "1,1,1,52,1,1,8,8\n2,1,1,52,1,1,8,8\n3,1,1,53,1,1,8,8\n"));
  const Tables tables(folder.path());
  GachaStepsData step;
  step.gacha_group = 1;
  step.continue_num = 5;
  EXPECT_EQ(Lots(tables, step).Draw(Chance).size(), 2) << "a second lot doesn't make a second footballer";
}

// ---- trips

struct Scouts : testing::Test {
  engine::TemporaryFolder folder;
  std::optional<LocalServer> server{std::in_place, Options{.data = folder.path() + "/server"}};
  std::optional<Phone> phone{std::in_place, *server};
  user::SignUpResponse founded;
  gacha::PlayGachaResponse brought;

  void SetUp() override { ASSERT_EQ(phone->Found(founded), ResultCode::Success); }
  ResultCode Send(int scout, bool is_retry = false) {
    gacha::PlayGachaRequest ask;
    ask.set_gacha_schedule_id(scout);
    ask.set_is_retry(is_retry);
    return phone->Ask(&Service::PlayGacha, ask, brought);
  }
  gacha::GetGachaHistoriesResponse Page(int page) {
    gacha::GetGachaHistoriesRequest ask;
    ask.set_page(page);
    ask.set_target_type(1);
    gacha::GetGachaHistoriesResponse reply;
    last = phone->Ask(&Service::GetGachaHistories, ask, reply);
    return reply;
  }
  ResultCode last{};

  // With what somebody else does to its file meanwhile.
  void Restart(const std::function<void(State&)>& change = {}) {
    server.reset();
    if (change) {
      State state(folder.path() + "/server", "content");
      Transaction transaction(state.db);
      change(state);
      transaction.Commit();
    }
    server.emplace(Options{.data = folder.path() + "/server"});
    phone.emplace(*server);
    ASSERT_EQ(phone->LogIn(club), ResultCode::Success);
  }
  user::LoginResponse club;
};

TEST_F(Scouts, BringFiveToANewClubAndThenWantTheirPrice) {
  ASSERT_EQ(Send(kFirst), ResultCode::Success);
  EXPECT_EQ(brought.gacha_results_size(), 5);
  EXPECT_EQ(brought.user_footballers_size(), 5);
  EXPECT_EQ(phone->club.v260_tutorial_status(), kPlayed);
  EXPECT_EQ(Send(kFirst), ResultCode::UnknownError) << "on the house, and so only once";

  for (int tickets = 5; tickets > 0; --tickets) {
    EXPECT_EQ(phone->club.total_ticket_number(), tickets);
    ASSERT_EQ(Send(kRoundTheCorner), ResultCode::Success);
  }
  EXPECT_EQ(brought.user_tickets_size(), 0);
  mission::GetUserMissionsResponse missions;
  ASSERT_EQ(phone->Ask(&mission::MissionService::Stub::GetUserMissions, {}, missions), ResultCode::Success);
  EXPECT_EQ(missions.user_missions(7).clear_count(), 5) << "five short walks";
  EXPECT_EQ(Send(kRoundTheCorner), ResultCode::NotEnoughGachaPlayCost);
  EXPECT_EQ(Send(kNeighbours), ResultCode::NotEnoughGachaPlayCost);
  EXPECT_EQ(Send(kTombola), ResultCode::UnknownError) << "no faces there";

  user::SaveUserRequest step;
  step.set_v260_tutorial_status(kMatchEnd);
  ASSERT_EQ(phone->Ask(&user::UserService::Stub::SaveUser, step), ResultCode::Success);
  ASSERT_EQ(phone->club.goal_token(), 30);
  ASSERT_EQ(Send(kNeighbours), ResultCode::Success);
  EXPECT_EQ(phone->club.goal_token(), 15);
}

// The birthday scout comes for two weeks, by every country's own clock.
TEST_F(Scouts, TravelByTheClubsClock) {
  constexpr int kBirthday = 4027, kMinutes = 60, kHour = 3600;
  const Tables tables("content");
  const auto scout = tables.Get<GachaSchedulesData>("kwt_gacha_schedules", kBirthday);
  for (const char* country : {"Japan", "India", "United States"}) {
    int region = 0, ahead = 0;
    for (const Region& row : tables.All<Region>("regions"))
      if (row.name == country) region = row.id, ahead = row.time_correction;
    ASSERT_TRUE(region) << country;
    for (auto& [edge, seconds, comes] : std::initializer_list<std::tuple<std::string, int, bool>>{
             {scout->start_at, -kHour, false}, {scout->start_at, 1, true},
             {scout->end_at, -1, true}, {scout->end_at, kHour, false}}) {
      Restart([&](State& state) { state.db.Run("UPDATE users SET region_id = ?", region); });
      server->MoveClock(*ParseDateTime(edge) - kMinutes * ahead + seconds - time(nullptr));
      ASSERT_EQ(phone->LogIn(), ResultCode::Success);
      EXPECT_EQ(Send(kBirthday) != ResultCode::UnknownError, comes) << country << ", " << edge << " " << seconds;
    }
  }
}

// Twenty trips of ten are more than a squad can hold.
TEST_F(Scouts, RaiseWhoIsInTheClubAlreadyAndSendWhoFindsNoPlaceToTheClubHouse) {
  constexpr int kBookOfTen = 3002, kTenFaces = 43, kTrips = 20, kPlaces = 60;
  Restart([&](State& state) {
    Call call{state};
    call.user = phone->user;
    Give(call, AwardItem{call.tables.Constant("TARGET_TYPE_ITEM"), kBookOfTen, kTrips});
  });
  std::map<int, int> levels;   // by card
  for (auto& one : founded.user_footballers()) levels[one.footballer_id()] = 1;
  int risen = 0, guests = 0;
  const Tables tables("content");
  const auto rarity = [&](auto& result) { return tables.Get<Card>("pc_footballers", result.target_value())->rarity_id; };
  for (int i = 0; i < kTrips; ++i) {
    ASSERT_EQ(Send(kTenFaces), ResultCode::Success);
    ASSERT_EQ(brought.user_footballers_size(), 10);
    const auto& faces = brought.gacha_results();
    EXPECT_EQ(rarity(faces[9]), std::ranges::max(faces | std::views::transform(rarity))) << "the best comes last";
    guests += brought.in_club_house_size();
    for (auto& face : brought.user_footballers()) {
      EXPECT_EQ(face.level(), ++levels[face.footballer_id()]) << "nobody is there twice";
      EXPECT_EQ(std::ranges::count(brought.risen(), face.id()), face.level() > 1) << "wherever he stays";
      risen += face.level() > 1;
    }
  }
  EXPECT_GT(risen, 0);
  EXPECT_GT(guests, 0);
  Restart();
  EXPECT_EQ(club.user_footballers_size(), kPlaces);
  EXPECT_LT(kPlaces, std::ssize(levels)) << "and the others are still the club's";
}

TEST_F(Scouts, BringNobodyTwiceNorDoPrizes) {
  const int card = founded.user_footballers(0).footballer_id();
  Restart([&](State& state) {
    Call call{state};
    call.user = phone->user;
    Give(call, AwardItem{call.tables.Constant("TARGET_TYPE_PC_FOOTBALLER"), card, 1});
  });
  EXPECT_EQ(club.user_footballers_size(), founded.user_footballers_size());
  EXPECT_EQ(std::ranges::find(club.user_footballers(), card, &footballer::UserFootballer::footballer_id)->level(), 2);
}

TEST_F(Scouts, BringAPinWithWhoeverCanRiseNoFurther) {
  constexpr int kBookOfTen = 3002, kTenFaces = 43, kTrips = 15;
  const Tables tables("content");
  const auto rarity = [&](int card) { return tables.Get<Card>("pc_footballers", card)->rarity_id; };
  const auto top = [&](int card) { return 20 + 10 * rarity(card); };   // without a pin
  Restart([&](State& state) {
    Call call{state};
    call.user = phone->user;
    Give(call, AwardItem{call.tables.Constant("TARGET_TYPE_ITEM"), kBookOfTen, 2 * kTrips});
  });
  for (int i = 0; i < kTrips; ++i) ASSERT_EQ(Send(kTenFaces), ResultCode::Success);
  Restart([&](State& state) {
    for (auto& one : state.db.Read<footballer::UserFootballer>("SELECT * FROM footballers"))
      state.db.Run("UPDATE footballers SET level = ?, level_experience = 0 WHERE id = ?", top(one.footballer_id()), one.id());
  });
  std::map<int, int> pins;
  for (int i = 0; i < kTrips; ++i) {
    ASSERT_EQ(Send(kTenFaces), ResultCode::Success);
    for (auto& gift : brought.gifts()) {
      const auto one = std::ranges::find(brought.user_footballers(), gift.user_footballer_id(), &footballer::UserFootballer::id);
      ASSERT_NE(one, brought.user_footballers().end());
      EXPECT_EQ(gift.item_id(), 7000 + rarity(one->footballer_id()));
      ++pins[gift.item_id()];
    }
    const auto is_at_top = [&](auto& one) { return one.level() == top(one.footballer_id()); };
    EXPECT_EQ(std::ranges::count_if(brought.user_footballers(), is_at_top), brought.gifts_size()) << "nobody else has brought any";
  }
  ASSERT_FALSE(pins.empty());
  Restart([&](State& state) {
    Call call{state};
    call.user = phone->user;
    for (auto& [pin, count] : pins) EXPECT_EQ(CountOf(call, pin), count);
  });
}

TEST_F(Scouts, LookAgainForNothingWhileWhoeverWasNewGoesHome) {
  Restart([](State& state) { state.db.Run("UPDATE users SET goal_token = 150"); });
  const auto squad = [this] {
    user::LoginResponse now;
    phone->LogIn(now);
    std::set<int> ids;
    for (auto& one : now.user_footballers()) ids.insert(one.id());
    return ids;
  };
  const auto own = squad();
  ASSERT_EQ(Send(kSecondLook), ResultCode::Success);
  EXPECT_EQ(phone->club.goal_token(), 100);
  for (int left = 2; left > 0; --left) {
    EXPECT_EQ(brought.user_gacha().retry_num(), left);
    std::set<int> newcomers = squad();
    std::erase_if(newcomers, [&](int id) { return own.contains(id); });
    ASSERT_EQ(Send(kSecondLook, true), ResultCode::Success);
    EXPECT_EQ(std::set<int>(brought.gone_home().begin(), brought.gone_home().end()), newcomers);
    for (int id : newcomers) EXPECT_FALSE(squad().contains(id));
  }
  EXPECT_EQ(phone->club.goal_token(), 100);
  EXPECT_EQ(Send(kSecondLook, true), ResultCode::UnknownError) << "two second tries, and no more";
  EXPECT_EQ(Send(kNeighbours, true), ResultCode::UnknownError) << "others don't look again";
}

TEST_F(Scouts, LookAgainUntilTheClubHasChosen) {
  for (const std::string choice : {"DELETE FROM footballers", "UPDATE footballers SET other_protect = 1",
                                   "UPDATE footballers SET experience = 1", "UPDATE footballers SET own_name = 'Dot'"}) {
    Restart([](State& state) { state.db.Run("UPDATE users SET goal_token = 9999"); });
    do ASSERT_EQ(Send(kSecondLook), ResultCode::Success);
    while (!brought.user_gacha().newcomers_size());   // he was there already
    Restart([&](State& state) { state.db.Run(choice + " WHERE id = ?", brought.user_footballers(0).id()); });
    EXPECT_EQ(Send(kSecondLook, true), ResultCode::UnknownError) << choice;
  }
}

TEST_F(Scouts, BringATicketWithEachThirdStamp) {
  constexpr int kScoutTicket = 3001;
  Restart([](State& state) { state.db.Run("UPDATE users SET goal_token = 999"); });
  for (int trip = 1; trip <= 6; ++trip) {
    ASSERT_EQ(Send(kStampCard), ResultCode::Success);
    EXPECT_EQ(brought.step(), (trip - 1) % 3 + 1);
    const auto ticket = std::ranges::find(brought.user_tickets(), kScoutTicket, &item::UserTicket::item_id);
    EXPECT_EQ(ticket == brought.user_tickets().end() ? 0 : ticket->cnt(), trip / 3) << trip;
  }
  EXPECT_EQ(phone->club.goal_token(), 999 - 6 * 35);
}

TEST_F(Scouts, PayThreeVisitsAtNewYear) {
  constexpr int kNewYear = 4328;
  Restart([](State& state) { state.db.Run("UPDATE users SET goal_token = 999"); });
  server->MoveClock(*ParseDateTime("2028-01-03 12:00:00") - time(nullptr));
  ASSERT_EQ(phone->LogIn(), ResultCode::Success);
  for (int visit = 1; visit <= 3; ++visit) EXPECT_EQ(Send(kNewYear), ResultCode::Success);
  EXPECT_EQ(Send(kNewYear), ResultCode::UnknownError);
}

TEST_F(Scouts, AreRememberedOverARestart) {
  ASSERT_EQ(Send(kFirst), ResultCode::Success);
  const auto faces = brought;
  Restart();
  for (auto& face : faces.user_footballers())
    EXPECT_TRUE(std::ranges::any_of(club.user_footballers(), [&](auto& one) { return one.id() == face.id(); }));
  const auto page = Page(1);
  ASSERT_EQ(page.gacha_histories_size(), 5);
  EXPECT_EQ(page.gacha_histories(0).target_value(), faces.gacha_results(4).target_value()) << "the best first";
  EXPECT_EQ(page.max_page(), 1);
  EXPECT_FALSE(page.gacha_histories(0).created().empty());
  Page(2);
  EXPECT_EQ(last, ResultCode::GachaHistoryPageOutOfRange);
}

}  // namespace
}  // namespace game::server
