#include "server/told_matches.h"

#include <algorithm>
#include <array>

#include <google/protobuf/message.h>

#include "game/match/proofs.h"
#include "proto/footballer.pb.h"
#include "server/command.h"

namespace game::server {

// ---- who has played

constexpr int kEleven = 11;
constexpr std::pair<const char*, MatchRequestData::Slot PlayedDeck::*> kPlaces[] = {
    {"1", &PlayedDeck::user_footballer_id1},           {"2", &PlayedDeck::user_footballer_id2},
    {"3", &PlayedDeck::user_footballer_id3},           {"4", &PlayedDeck::user_footballer_id4},
    {"5", &PlayedDeck::user_footballer_id5},           {"6", &PlayedDeck::user_footballer_id6},
    {"7", &PlayedDeck::user_footballer_id7},           {"8", &PlayedDeck::user_footballer_id8},
    {"9", &PlayedDeck::user_footballer_id9},           {"10", &PlayedDeck::user_footballer_id10},
    {"_keeper", &PlayedDeck::user_footballer_id_keeper}, {"_bench1", &PlayedDeck::user_footballer_id_bench1},
    {"_bench2", &PlayedDeck::user_footballer_id_bench2}, {"_bench3", &PlayedDeck::user_footballer_id_bench3},
    {"_bench4", &PlayedDeck::user_footballer_id_bench4}, {"_bench5", &PlayedDeck::user_footballer_id_bench5},
    {"_bench6", &PlayedDeck::user_footballer_id_bench6}, {"_bench7", &PlayedDeck::user_footballer_id_bench7}};

PlayedDeck PlayedDeck::Of(const google::protobuf::Message& report) {
  PlayedDeck deck;
  for (auto& [name, place] : kPlaces)
    for (const char* kind : {"user_footballer_id", "user_footballer_info"}) {
      const auto* field = report.GetDescriptor()->FindFieldByName(std::string(kind) + name);
      if (!field || !report.GetReflection()->HasField(report, field)) continue;
      const auto& who = static_cast<const footballer::UserFootballerInfo&>(report.GetReflection()->GetMessage(report, field));
      deck.*place = OwnedFootballerInfo{who.user_footballer_id(), who.nft_type(), who.zq_id()};
    }
  return deck;
}
static std::vector<int64_t> At(const PlayedDeck& deck, size_t places) {
  std::vector<int64_t> footballers;
  for (size_t i = 0; i < places; ++i)
    if (const auto& slot = deck.*kPlaces[i].second) footballers.push_back(slot->userFootballerId);
  return footballers;
}
std::vector<int64_t> PlayedDeck::Eleven() const { return At(*this, kEleven); }
std::vector<int64_t> PlayedDeck::Everybody() const { return At(*this, std::size(kPlaces)); }

// ---- what can't be

static bool IsWithin(int value, int least, int most) { return least <= value && value <= most; }

void CheckHalf(const MatchFigures& before, const MatchFigures& after) {
  constexpr int kChances = 5;   // of both sides, in a half; only whoever has one scores
  const int figures[] = {after.user_score, after.opponent_score, after.user_possession, after.opponent_possession};
  bool is_sound = std::ranges::all_of(figures, [](int figure) { return IsWithin(figure, 0, 2 * kChances); });
  if (is_sound) {
    const int ours = after.user_possession - before.user_possession, theirs = after.opponent_possession - before.opponent_possession;
    is_sound = IsWithin(after.user_score - before.user_score, 0, ours) &&
               IsWithin(after.opponent_score - before.opponent_score, 0, theirs) && ours + theirs <= kChances;
  }
  Require(is_sound, StatusCode::INVALID_TRANSACTION_PARAM, "no half goes like that");
}

void CheckProof(const Told& told) {
  const auto& proof = told.match_status.match_result;
  const bool is_sound = told.is_played_here || !proof || *proof == ProveResult(told.transaction_key, told);
  Require(is_sound, StatusCode::INVALID_TRANSACTION_PARAM, "another result's proof");
}

void CheckLessons(const Told& told, int worth) {
  const int most = worth > 0 ? worth + std::max(worth / 10, 1) : 0;   // for whoever has played best
  std::vector<int64_t> pupils = told.deck.Everybody();
  for (auto& [footballer, experience] : told.experiences) {
    const bool has_played = std::erase(pupils, footballer.userFootballerId) > 0;   // each of them learns once
    Require(has_played && IsWithin(experience, 0, most), StatusCode::INVALID_TRANSACTION_PARAM, "nobody learns that from the match");
  }
}

}  // namespace game::server
