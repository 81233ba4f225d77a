#include "server/rival_decks.h"

#include <set>

#include "game/net/user_team.h"
#include "proto/footballer.pb.h"
#include "proto/team.pb.h"

namespace game::server {
namespace {

using footballer::UserFootballer;
using team::UserTeamDummy;

constexpr int kField = TeamDefine::FIELD_PLAYER_NUM, kEleven = kField + 1, kTopLevel = 100;

// ---- who plays

bool Admits(const RegulationData& r, const PcFootballerData& card, int place) {
  const auto is_among = [](const auto& list, int value, auto field) { return std::ranges::count(list, value, field) > 0; };
  const bool counts_home = place < r.pitch_limit_total_nationality, is_listed = place < r.pitch_need_total_pc_footballer;
  return card.rarity_id >= r.pitch_limit_rarity_min &&
         (!r.pitch_limit_rarity_max || card.rarity_id <= r.pitch_limit_rarity_max) &&
         (!r.pitch_limit_total_weight_max || card.weight <= r.pitch_limit_total_weight_max / kEleven) &&
         (!counts_home || is_among(r.GetTotalNationalitiesList(), card.nationality_id, std::identity())) &&
         (!is_listed || is_among(r.GetNeedTotalPcFootballerList(), card.id, &PitchNeedTotalPcFootballer::pc_footballer_id));
}

class Draft {
 public:
  Draft(const Rules& rules, const RegulationData& regulation, const NpcClubData& club)
      : rules_(rules), regulation_(regulation), club_(club) {
    if (regulation.pitch_limit_nationality > 0) homes_ = BiggestCountries(regulation.pitch_limit_nationality);
  }
  int FormationId() const {
    const auto& allowed = regulation_.GetFormationList();
    const bool may_keep = allowed.empty() || std::ranges::count(allowed, club_.formation_id);
    return may_keep ? club_.formation_id : allowed[club_.id % allowed.size()];
  }
  const PcFootballerData* Choose(int place) {   // nobody, when the regulation lets nobody in
    const auto* own = rules_.pc_footballers.Find(place < kField ? club_.GetPlayerId(place) : club_.pc_footballer_id_keeper);
    const auto* chosen = own && MayPlay(*own, place) ? own : FindAnother(place);
    if (!chosen) return nullptr;
    people_.insert(chosen->footballer_core_id);
    countries_.insert(chosen->nationality_id);
    return chosen;
  }

 private:
  // Those with the most footballers who also have a keeper.
  std::set<int> BiggestCountries(int count) const {
    std::map<int, int> sizes;
    for (auto& card : rules_.pc_footballers) if (card.IsGoalKeeper()) sizes[card.nationality_id] = 0;
    for (auto& card : rules_.pc_footballers) if (sizes.contains(card.nationality_id)) ++sizes[card.nationality_id];
    std::vector<std::pair<int, int>> biggest;
    for (auto& [country, size] : sizes) biggest.push_back({size, country});
    std::ranges::sort(biggest, std::greater());
    std::set<int> homes;
    for (int i = 0; i < count && i < int(biggest.size()); ++i) homes.insert(biggest[i].second);
    return homes;
  }
  bool MayPlay(const PcFootballerData& card, int place) const {
    const int still_missing = -regulation_.pitch_limit_nationality - int(countries_.size());
    const bool must_be_foreign = still_missing >= kEleven - place;
    return card.IsGoalKeeper() == (place == kField) && !people_.contains(card.footballer_core_id) &&
           (homes_.empty() || homes_.contains(card.nationality_id)) &&
           !(must_be_foreign && countries_.contains(card.nationality_id)) && Admits(regulation_, card, place);
  }
  // Every club looks elsewhere first, and takes the best of the first few.
  const PcFootballerData* FindAnother(int place) const {
    const int count = rules_.pc_footballers.size(), spot = place < kField ? PlaceOnField(place) : 0;
    const PcFootballerData* best = nullptr;
    for (int i = 0, found = 0; i < count && found < 12; ++i) {
      auto& card = rules_.pc_footballers[(club_.id * 97 + i) % count];
      if (!MayPlay(card, place)) continue;
      ++found;
      if (!best || card.GetPositionBonus(spot) > best->GetPositionBonus(spot)) best = &card;
    }
    return best;
  }
  int PlaceOnField(int slot) const { return rules_.formations.Find(FormationId())->position_bonus[slot]; }

  const Rules& rules_;
  const RegulationData& regulation_;
  const NpcClubData& club_;
  std::set<int> homes_, countries_, people_;
};

// Nobody owns him: his number is far above those of all who are owned.
UserFootballer Sign(const PcFootballerData& card, int club, int place) {
  UserFootballer footballer;
  footballer.set_id(2'000'000'000 + 100 * club + place);
  footballer.set_footballer_type(int(OwnedFootballerType::Pc));
  footballer.set_footballer_id(card.id);
  footballer.set_nft_type(1);
  footballer.set_level(1);
  footballer.set_skill_id1(card.skill_id1), footballer.set_skill_id2(card.skill_id2);
  footballer.set_skill_id3(card.skill_id3), footballer.set_setplay_skill_id(card.setplay_skill_id);
  footballer.set_passive_skill_id(card.passive_skill_id);
  footballer.set_other_uniform_number(place < kField ? place + 2 : 1);
  return footballer;
}

using Squad = std::vector<UserFootballer*>;   // places in the deck, the keeper last
Squad PlacesOf(UserTeamDummy& deck) {
  return {deck.mutable_user_footballer_id1(), deck.mutable_user_footballer_id2(), deck.mutable_user_footballer_id3(),
          deck.mutable_user_footballer_id4(), deck.mutable_user_footballer_id5(), deck.mutable_user_footballer_id6(),
          deck.mutable_user_footballer_id7(), deck.mutable_user_footballer_id8(), deck.mutable_user_footballer_id9(),
          deck.mutable_user_footballer_id10(), deck.mutable_user_footballer_id_keeper()};
}
void LeaveBenchFree(UserTeamDummy& deck) {
  deck.mutable_user_footballer_id_bench1(), deck.mutable_user_footballer_id_bench2();
  deck.mutable_user_footballer_id_bench3(), deck.mutable_user_footballer_id_bench4();
  deck.mutable_user_footballer_id_bench5(), deck.mutable_user_footballer_id_bench6();
  deck.mutable_user_footballer_id_bench7();
}

// ---- how strong they are

// Whoever has come to his own limit stays there.
int StrengthAt(int level, const RulesPtr& rules, UserTeamDummy& deck, int field_effects) {
  for (auto* footballer : PlacesOf(deck))
    footballer->set_level(std::min(level, rules->LevelCap(rules->pc_footballers.Find(footballer->footballer_id())->rarity_id)));
  return MakeSide(rules, deck, field_effects)->mTotalParameter;
}
int StrengthFor(const RivalWish& wish) {
  const int least = wish.regulation ? wish.regulation->team_strength_min : 0, most = wish.regulation ? wish.regulation->team_strength_max : 0;
  const int strength = std::max(wish.strength, least + least / 20);   // a level is a step, and he stays below
  return most ? std::min(strength, most) : strength;
}
void Train(const RulesPtr& rules, UserTeamDummy& deck, int wanted, int field_effects) {
  int level = 1;
  for (int above = kTopLevel; above - level > 1;) {
    const int middle = (level + above) / 2;
    (StrengthAt(middle, rules, deck, field_effects) <= wanted ? level : above) = middle;
  }
  deck.set_team_strength(StrengthAt(level, rules, deck, field_effects));
}

std::optional<UserTeamDummy> SignEleven(const Rules& rules, const RegulationData& regulation, const NpcClubData& club) {
  UserTeamDummy deck;
  Draft draft(rules, regulation, club);
  deck.set_formation_id(draft.FormationId());
  const Squad squad = PlacesOf(deck);
  for (int place = 0; place < kEleven; ++place) {
    const PcFootballerData* chosen = draft.Choose(place);
    if (!chosen) return {};
    *squad[place] = Sign(*chosen, club.id, place);
  }
  LeaveBenchFree(deck);
  deck.set_role_kicker_fk_short_num(club.role_kicker_fk_short_num);
  deck.set_role_kicker_fk_long_num(club.role_kicker_fk_long_num);
  deck.set_role_kicker_ck_left_num(club.role_kicker_ck_left_num);
  deck.set_role_kicker_ck_right_num(club.role_kicker_ck_right_num);
  deck.set_role_kicker_pk_num(club.role_kicker_pk_num);
  deck.set_role_captain_num(club.role_captain_num);
  return deck;
}

}  // namespace

UserTeamDummy MakeRivalDeck(const RulesPtr& rules, const NpcClubData& club, const RivalWish& wish) {
  const int wanted = StrengthFor(wish);
  RegulationData limits = wish.regulation ? *wish.regulation : RegulationData();
  int& worst = limits.pitch_limit_rarity_min;
  int& best = limits.pitch_limit_rarity_max;
  worst = std::max(worst, 1);
  if (!best) best = rules->rarities.size();
  const auto first = SignEleven(*rules, limits, club);
  if (!first) throw std::runtime_error("nobody may play in a tournament of regulation " + std::to_string(limits.id));
  UserTeamDummy deck = *first;
  const auto strength_at = [&](int level) { return StrengthAt(level, rules, deck, wish.field_effects); };
  const auto sign_others = [&] {
    const auto others = SignEleven(*rules, limits, club);
    if (others) deck = *others;
    return others.has_value();
  };
  for (bool may = true; may && best > worst && strength_at(1) > wanted; may = sign_others()) --best;
  for (bool may = true; may && worst < best && strength_at(kTopLevel) < wanted; may = sign_others()) ++worst;
  Train(rules, deck, wanted, wish.field_effects);
  return deck;
}

}  // namespace game::server
