#include "server/decks.h"

#include <google/protobuf/descriptor.h>

#include "proto/footballer.pb.h"
#include "proto/team.pb.h"
#include "server/clubs.h"

namespace game::server {
namespace {

using footballer::UserFootballer;
using footballer::UserFootballerInfo;
using team::UserTeam;
using team::UserTeamDummy;

constexpr int kField = 10, kPlaces = 18;   // ten in the field, the keeper, seven on the bench
constexpr int kKeeperRole = 11;            // takers are numbered from 1, the keeper last
constexpr int kFirstOfArena = 101;

struct Card {
  int id = 0, position_id = 0, talent_captaincy = 0, ability_kick_power = 0, ability_kick_accuracy = 0;
  int position_bonus_CB = 0, position_bonus_LB = 0, position_bonus_RB = 0, position_bonus_DMF = 0,
      position_bonus_CMF = 0, position_bonus_LWB = 0, position_bonus_RWB = 0, position_bonus_LM = 0,
      position_bonus_RM = 0, position_bonus_LAM = 0, position_bonus_RAM = 0, position_bonus_CAM = 0,
      position_bonus_SS = 0, position_bonus_FW = 0, position_bonus_LW = 0, position_bonus_RW = 0,
      position_bonus_CF = 0, position_bonus_ST = 0;
  FIELDS(id, position_id, talent_captaincy, ability_kick_power, ability_kick_accuracy, position_bonus_CB,
         position_bonus_LB, position_bonus_RB, position_bonus_DMF, position_bonus_CMF, position_bonus_LWB,
         position_bonus_RWB, position_bonus_LM, position_bonus_RM, position_bonus_LAM, position_bonus_RAM,
         position_bonus_CAM, position_bonus_SS, position_bonus_FW, position_bonus_LW, position_bonus_RW,
         position_bonus_CF, position_bonus_ST)

  bool IsKeeper() const { return position_id == 4; }
  int BonusAt(int position) const {
    const int all[] = {
        position_bonus_CB, position_bonus_LB, position_bonus_RB, position_bonus_DMF, position_bonus_CMF,
        position_bonus_LWB, position_bonus_RWB, position_bonus_LM, position_bonus_RM, position_bonus_LAM,
        position_bonus_RAM, position_bonus_CAM, position_bonus_SS, position_bonus_FW, position_bonus_LW,
        position_bonus_RW, position_bonus_CF, position_bonus_ST};
    return all[position];
  }
};
struct FormationRow {
  int id = 0;
  int position_bonus_1 = 0, position_bonus_2 = 0, position_bonus_3 = 0, position_bonus_4 = 0,
      position_bonus_5 = 0, position_bonus_6 = 0, position_bonus_7 = 0, position_bonus_8 = 0,
      position_bonus_9 = 0, position_bonus_10 = 0;
  FIELDS(id, position_bonus_1, position_bonus_2, position_bonus_3, position_bonus_4, position_bonus_5,
         position_bonus_6, position_bonus_7, position_bonus_8, position_bonus_9, position_bonus_10)

  std::array<int, kField> Positions() const {
    return {position_bonus_1, position_bonus_2, position_bonus_3, position_bonus_4, position_bonus_5,
            position_bonus_6, position_bonus_7, position_bonus_8, position_bonus_9, position_bonus_10};
  }
};

// A deck's eighteen places in the order of their fields.
auto* Place(int index) { return UserTeam::descriptor()->FindFieldByNumber(5 + index); }

const UserFootballerInfo* In(const UserTeam& deck, int place) {
  auto* r = deck.GetReflection();
  auto& key = static_cast<const UserFootballerInfo&>(r->GetMessage(deck, Place(place)));
  return key.user_footballer_id() ? &key : nullptr;
}
void Put(UserTeam& deck, int place, const UserFootballer& footballer) {
  auto* key = static_cast<UserFootballerInfo*>(deck.GetReflection()->MutableMessage(&deck, Place(place)));
  key->set_user_footballer_id(footballer.id());
  key->set_nft_type(footballer.nft_type());
  key->set_zq_id(footballer.zq_id());
}

void CheckNumbers(const Call& call, const UserTeam& deck) {
  Require(deck.deck_name().size() <= 100, ResultCode::UnknownError, "a long name for a deck");
  auto known = "SELECT 1 FROM formations WHERE user_id = ? AND formation_id = ?";
  Require(call.db.Number(known, call.user, deck.formation_id()), ResultCode::UnknownError, "an unknown formation");
  for (int taker : {deck.role_kicker_fk_short_num(), deck.role_kicker_fk_long_num(), deck.role_kicker_ck_left_num(),
                    deck.role_kicker_ck_right_num(), deck.role_kicker_pk_num(), deck.role_captain_num()})
    Require(taker >= -1 && taker <= kKeeperRole, ResultCode::UnknownError, "a taker who isn't on the pitch");
}

using Places = std::array<std::optional<UserFootballer>, kPlaces>;   // none: a free place

bool IsLent(const Call& call, int footballer, const std::vector<int>& lenders) {
  return std::ranges::any_of(lenders, [&](int lender) {
    Call club{call.state};
    club.user = lender;
    return HelperOf(club) == footballer;
  });
}
Places WhoStandsIn(const Call& call, const UserTeam& deck, const std::vector<int>& lenders = {}) {
  Places places;
  std::set<int> placed;
  for (int place = 0; place < kPlaces; ++place) {
    auto* key = In(deck, place);
    if (!key) continue;
    int id = key->user_footballer_id();
    auto found = call.db.Read<UserFootballer>(
        "SELECT * FROM footballers WHERE id = ? AND (user_id = ? OR ?) AND NOT in_club_house", id, call.user, IsLent(call, id, lenders));
    Require(!found.empty(), ResultCode::UserNotOwnedFootballer, "footballer " + std::to_string(id));
    Require(placed.insert(id).second, ResultCode::UnknownError, "somebody stands in two places");
    places[place] = found[0];
  }
  return places;
}

// Only then can a match begin with it, at any time.
void CheckEleven(const Call& call, const Places& places) {
  for (int place = 0; place <= kField; ++place) {
    auto& footballer = places[place];
    auto card = footballer ? call.tables.Get<Card>("pc_footballers", footballer->footballer_id()) : nullptr;
    Require(card && card->IsKeeper() == (place == kField), ResultCode::UnknownError,
            "the main deck needs a keeper and ten field players");
  }
}

int MainDeck(const Call& call) {
  for (auto& deck : ReadDecks(call))
    if (deck.main_deck_flag()) return deck.deck_num();
  return 1;
}

void Store(Call& call, const UserTeam& deck) {
  const std::string bytes = deck.SerializeAsString();
  call.db.Run("REPLACE INTO decks(user_id, deck_num, deck) VALUES(?, ?, ?)", call.user, deck.deck_num(), Blob{bytes});
}
bool CanPlay(const Call& call, const UserTeam& deck) try {
  CheckEleven(call, WhoStandsIn(call, deck));
  return true;
} catch (const Refusal&) {
  return false;
}

struct Member {
  const UserFootballer* footballer;
  MasterRow<Card> card;
  bool placed = false;
};

class NewDeck {
 public:
  NewDeck(const Call& call, const std::vector<UserFootballer>& squad) {
    for (auto& footballer : squad)
      squad_.push_back({&footballer, call.tables.Get<Card>("pc_footballers", footballer.footballer_id())});
  }

  // The best of those who are left, or the first of several; none when nobody is, or is worth 0 at least.
  template <class F> const Card* Fill(int place, F worth) {
    Member* best = nullptr;
    for (Member& member : squad_)
      if (!member.placed && (!best || worth(*member.card) > worth(*best->card))) best = &member;
    if (!best || worth(*best->card) < 0) return nullptr;
    best->placed = true;
    Put(deck, place, *best->footballer);
    return best->card.get();
  }
  bool IsLeft(int id) const {
    return std::ranges::any_of(squad_, [=](auto& member) { return !member.placed && member.footballer->id() == id; });
  }
  void ChooseTakers(const std::array<const Card*, kField>& eleven) {
    auto best = [&](int Card::*talent) {
      auto worth = [&](const Card* card) { return card ? card->*talent : -1; };
      return static_cast<int>(std::ranges::max_element(eleven, {}, worth) - eleven.begin()) + 1;
    };
    int accurate = best(&Card::ability_kick_accuracy);
    deck.set_role_kicker_fk_short_num(accurate);
    deck.set_role_kicker_fk_long_num(best(&Card::ability_kick_power));
    deck.set_role_kicker_ck_left_num(accurate);
    deck.set_role_kicker_ck_right_num(accurate);
    deck.set_role_kicker_pk_num(accurate);
    deck.set_role_captain_num(best(&Card::talent_captaincy));
  }
  UserTeam deck;

 private:
  std::vector<Member> squad_;
};

}  // namespace

bool IsDeckNumber(const Call& call, int number) {
  const int most = call.tables.Constant("MAX_DECK_NUM") / 2;
  return number < 200 && number % 100 >= 1 && number % 100 <= most;   // the arena's are 100 higher
}
bool IsInDeck(const Call& call, int footballer) {
  for (auto& deck : ReadDecks(call))
    for (int place = 0; place < kPlaces; ++place)
      if (auto* key = In(deck, place); key && key->user_footballer_id() == footballer) return true;
  return false;
}

std::vector<UserTeam> ReadDecks(const Call& call) {
  std::vector<UserTeam> decks;
  Rows rows = call.db.Ask("SELECT deck FROM decks WHERE user_id = ? ORDER BY deck_num", call.user);
  while (rows.Next()) decks.emplace_back().ParseFromString(rows.Text());
  return decks;
}

void WriteDeck(Call& call, const UserTeam& wanted) {
  Require(IsDeckNumber(call, wanted.deck_num()), ResultCode::UnknownError, "no such deck");
  CheckNumbers(call, wanted);
  const Places places = WhoStandsIn(call, wanted);
  const bool is_main = wanted.deck_num() == MainDeck(call);
  if (is_main) CheckEleven(call, places);
  UserTeam deck = wanted;
  deck.DiscardUnknownFields();   // nobody stores anything else here
  deck.set_team_strength(0);
  deck.set_main_deck_flag(is_main);
  for (int place = 0; place < kPlaces; ++place) {
    deck.GetReflection()->ClearField(&deck, Place(place));
    if (places[place]) Put(deck, place, *places[place]);
  }
  Store(call, deck);
}
void MakeMain(Call& call, int number) {
  auto decks = ReadDecks(call);
  const auto wanted = std::ranges::find(decks, number, &UserTeam::deck_num);
  if (number >= kFirstOfArena || wanted == decks.end() || !CanPlay(call, *wanted)) return;
  for (UserTeam& deck : decks) {
    const int is_main = deck.deck_num() == number;
    if (deck.main_deck_flag() == is_main) continue;
    deck.set_main_deck_flag(is_main);
    Store(call, deck);
  }
}

UserTeamDummy WithFootballers(const Call& call, const UserTeam& wanted, const std::vector<int>& lenders) {
  CheckNumbers(call, wanted);
  const Places places = WhoStandsIn(call, wanted, lenders);
  CheckEleven(call, places);
  UserTeam bare = wanted;
  bare.DiscardUnknownFields();
  for (int place = 0; place < kPlaces; ++place) bare.GetReflection()->ClearField(&bare, Place(place));
  UserTeamDummy deck;   // numbered like the other, but for who stands in the places
  deck.ParseFromString(bare.SerializeAsString());
  for (int place = 0; place < kPlaces; ++place) {
    auto* field = deck.GetDescriptor()->FindFieldByNumber(Place(place)->number());
    auto& guest = *static_cast<UserFootballer*>(deck.GetReflection()->MutableMessage(&deck, field));
    if (places[place]) guest = *places[place];
  }
  return deck;
}
UserTeamDummy ReadMainSide(const Call& call) {
  const int main = MainDeck(call);
  const auto decks = ReadDecks(call);
  const auto deck = std::ranges::find(decks, main, &UserTeam::deck_num);
  Require(deck != decks.end(), ResultCode::PvpTeamDeckNumNotCorrect, "a club without decks");
  return WithFootballers(call, *deck);
}

std::vector<int> ReadFormations(const Call& call) {
  std::vector<int> formations;
  Rows rows = call.db.Ask("SELECT formation_id FROM formations WHERE user_id = ? ORDER BY formation_id", call.user);
  while (rows.Next()) formations.push_back(static_cast<int>(rows.Int()));
  return formations;
}

UserTeam LineUp(const Call& call, const std::vector<UserFootballer>& squad, int formation) {
  NewDeck made(call, squad);
  made.deck.set_deck_num(1);
  made.deck.set_formation_id(formation);
  auto positions = call.tables.Get<FormationRow>("formations", formation)->Positions();
  std::array<const Card*, kField> eleven{};
  for (int i = 0; i < kField; ++i)
    eleven[i] = made.Fill(i, [&](const Card& card) { return card.BonusAt(positions[i]); });
  for (int place : {kField, kPlaces - 1}) made.Fill(place, [](const Card& card) { return card.IsKeeper(); });
  const auto best_bonus = [&](const Card& card) {
    int best = 0;
    for (int position : positions) best = std::max(best, card.BonusAt(position));
    return best;
  };
  int place = kField + 1;
  for (int line : {1, 2, 3})   // whoever is tired can be replaced by his like: a forward, a midfielder, a defender
    made.Fill(place++, [&](const Card& card) { return (card.position_id == line) * 1000 + best_bonus(card); });
  while (place < kPlaces - 1) made.Fill(place++, best_bonus);
  made.ChooseTakers(eleven);
  return made.deck;
}

// The best of `squad` in the places of those whom it lacks. Who comes from the bench leaves a gap there.
static UserTeam WithoutGaps(const Call& call, const UserTeam& deck, std::vector<UserFootballer> squad) {
  std::vector<int> gaps;
  for (int place = 0; place <= kField; ++place) {
    const auto* key = In(deck, place);
    if (key && !std::erase_if(squad, [&](auto& one) { return one.id() == key->user_footballer_id(); })) gaps.push_back(place);
  }
  NewDeck made(call, squad);
  made.deck = deck;
  const auto positions = call.tables.GetOrFirst<FormationRow>("formations", deck.formation_id())->Positions();
  for (int gap : gaps) made.Fill(gap, [&](const Card& card) {
    if (card.IsKeeper() != (gap == kField)) return -1;
    return gap == kField ? 0 : card.BonusAt(positions[gap]);
  });
  for (int place = kField + 1; place < kPlaces; ++place)
    if (const auto* key = In(deck, place); key && !made.IsLeft(key->user_footballer_id()))
      made.deck.GetReflection()->ClearField(&made.deck, Place(place));
  return made.deck;
}
void ReplaceForgotten(Call& call) {
  std::vector<UserFootballer> squad = ReadSquad(call);
  const auto is_forgotten = [&](auto& one) { return !call.tables.Has("pc_footballers", one.footballer_id()); };
  if (std::erase_if(squad, is_forgotten)) for (auto& deck : ReadDecks(call)) Store(call, WithoutGaps(call, deck, squad));
}

}  // namespace game::server
