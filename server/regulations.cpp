#include "server/regulations.h"

#include <set>

#include "game/models/pc_footballer_data.h"
#include "proto/footballer.pb.h"
#include "server/command.h"

namespace game::server {
namespace {

using Eleven = std::vector<MasterRow<PcFootballerData>>;

Eleven CardsOf(const Call& call, const PlayedDeck& deck) {
  Eleven cards;
  for (const int64_t id : deck.Eleven()) {
    const int64_t card = call.db.Number("SELECT footballer_id FROM footballers WHERE id = ? AND user_id = ?", id, call.user);
    Require(card != 0, StatusCode::USER_FOOTBALLER_NOT_FOUND, "footballer " + std::to_string(id));
    cards.push_back(call.tables.GetOrFirst<PcFootballerData>("pc_footballers", static_cast<int>(card)));
  }
  return cards;
}

class Check {
 public:
  Check(const Call& call, const RegulationData& rule) : call_(call), rule_(rule) {}
  std::vector<RegulationCheck> broken;

  void Level() {
    const int level = static_cast<int>(call_.db.Number("SELECT level FROM users WHERE id = ?", call_.user));
    Range("REGULATION_TYPE_LEVEL_LIMIT", level, rule_.club_level_min, rule_.club_level_max);
  }
  void Formation(int id) {
    const auto& allowed = rule_.GetFormationList();
    if (!allowed.empty() && !std::ranges::count(allowed, id)) Break("REGULATION_TYPE_FORMATION_LIMIT");
  }
  void Strength(int value) {   // which has no constant
    const bool is_too_strong = rule_.team_strength_max && value > rule_.team_strength_max;
    if (is_too_strong || value < rule_.team_strength_min) broken.push_back({0, is_too_strong ? "max" : "min"});
  }
  void Range(const char* type, int value, int least, int most) {   // 0: no limit
    if (most && value > most) Break(type, "max");
    else if (value < least) Break(type, "min");
  }
  void Break(const char* type, std::string data = "") {
    const int kind = call_.tables.Constant(type);
    for (auto& known : broken) if (known.regulationCheckType == kind && known.data == data) return;
    broken.push_back({kind, std::move(data)});
  }
  void Footballers(const Eleven& eleven, int lent = 0) {   // who are as the rule wants them
    int weight = 0, from_there = lent, needed = lent;
    std::set<int> countries;
    for (auto& card : eleven) {
      Range("REGULATION_TYPE_RARITY_LIMIT", card->rarity_id, rule_.pitch_limit_rarity_min, rule_.pitch_limit_rarity_max);
      weight += card->weight;
      countries.insert(card->nationality_id);
      from_there += std::ranges::count(rule_.GetTotalNationalitiesList(), card->nationality_id);
      for (auto& wanted : rule_.GetNeedTotalPcFootballerList()) needed += wanted.pc_footballer_id == card->id;
    }
    Range("REGULATION_TYPE_TOTAL_WEIGHT_LIMIT", weight, rule_.pitch_limit_total_weight_min,
          rule_.pitch_limit_total_weight_max);
    const int limit = rule_.pitch_limit_nationality, count = static_cast<int>(countries.size());
    if ((limit > 0 && count > limit) || (limit < 0 && count + lent < -limit) || from_there < rule_.pitch_limit_total_nationality)
      Break("REGULATION_TYPE_NATIONALITY_LIMIT");
    if (needed < rule_.pitch_need_total_pc_footballer) Break("REGULATION_TYPE_NEED_FOOTBALLER_SHORTAGE");
  }

 private:
  const Call& call_;
  const RegulationData& rule_;
};

}  // namespace

bool IsLevelAllowed(const Call& call, int regulation_id) {
  auto rule = call.tables.Get<RegulationData>("regulations", regulation_id);
  if (!rule) return true;
  Check check(call, *rule);
  check.Level();
  return check.broken.empty();
}
std::vector<RegulationCheck> BrokenRules(const Call& call, int regulation_id, const PlayedDeck& deck, int formation, int lent) {
  const Eleven eleven = CardsOf(call, deck);
  auto rule = call.tables.Get<RegulationData>("regulations", regulation_id);
  if (!rule) return {};
  Check check(call, *rule);
  constexpr int kEleven = 11;
  check.Level();
  check.Footballers(eleven, std::min(lent, kEleven - static_cast<int>(eleven.size())));
  check.Formation(formation);
  return std::move(check.broken);
}
void Admit(const Call& call, int regulation_id, const PlayedDeck& deck, int formation) {
  Require(!regulation_id || BrokenRules(call, regulation_id, deck, formation).empty(),
          StatusCode::CUP_REGULATION_VIOLATION, "this eleven isn't admitted");
}
std::vector<RegulationCheck> BrokenRules(const Call& call, int regulation_id, const Team& side, bool with_level) {
  auto rule = call.tables.Get<RegulationData>("regulations", regulation_id);
  if (!rule) return {};
  Eleven eleven;
  for (const Player* player : side.PlayersOnThePitch())
    eleven.push_back(call.tables.GetOrFirst<PcFootballerData>("pc_footballers", player->FootballerID()));
  Check check(call, *rule);
  if (with_level) check.Level();
  check.Footballers(eleven);
  check.Formation(side.mFormationID);
  check.Range("REGULATION_TYPE_NEED_NFT_FOOTBALLER_SHORTAGE", side.GetNftPlayersNum(), rule->pitch_limit_nft_min, rule->pitch_limit_nft_max);
  check.Strength(side.mTotalParameter);
  return std::move(check.broken);
}

}  // namespace game::server
