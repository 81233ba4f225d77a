#include "game/team/line_up.h"

#include <set>

#include "engine/core/log.h"
#include "game/models/npc_clubs.h"
#include "game/team/npc_param_correction.h"

namespace game {
namespace {

class Squad {
 public:
  Squad(const Team& team, const OwnedFootballers& footballers)
      : rules_(team.shared_rules()), footballers_(footballers) {
    Remember(team.mGoalKeeper);
    for (auto& player : team.mFieldPlayers) Remember(player);
    for (auto& player : team.mSubPlayers) Remember(player);
    for (auto& player : team.mReserves) Remember(player);
  }

  // Him, for a place that a T can take. None for a free place, or when he has another place already.
  template <class T> std::shared_ptr<T> Take(const OwnedFootballerInfo& info) {
    if (!info.userFootballerId || placed_.contains(info)) return nullptr;
    auto player = std::dynamic_pointer_cast<T>(Get(info));
    if (player) placed_.insert(info);
    return player;
  }

 private:
  void Remember(const std::shared_ptr<Player>& player) {
    if (player && !player->IsHelper()) known_.emplace(player->mOwnedFootballerInfo, player);
  }
  std::shared_ptr<Player> Get(const OwnedFootballerInfo& info) {
    auto owned = footballers_.find(info);
    if (owned == footballers_.end() || !owned->second->commonData) {
      engine::LogWarning("a deck names footballer " + info.ToString() + ", whom the club doesn't have");
      return nullptr;
    }
    auto& player = known_[info];
    if (player) player->SetParameter(*owned->second);
    else player = Player::Make(rules_, *owned->second);
    return player;
  }

  RulesPtr rules_;
  const OwnedFootballers& footballers_;
  std::map<OwnedFootballerInfo, std::shared_ptr<Player>> known_;
  std::set<OwnedFootballerInfo> placed_;
};

void FillBench(Team& team, const TeamData& deck, Squad& squad, const Helpers& helpers) {
  team.mSubPlayers = {};
  team.mHelperUserIds.clear();
  for (auto& helper : helpers) team.mHelperUserIds.push_back(helper->UserID());
  auto place = team.mSubPlayers.begin();
  for (auto& helper : helpers) {
    if (place == team.mSubPlayers.end()) return;
    if (!helper->user_footballer) continue;
    *place = Player::Make(team.shared_rules(), *helper->user_footballer);
    (*place++)->mHelperData = helper;
  }
  for (auto& info : deck.subPlayers)
    if (place != team.mSubPlayers.end() && (*place = squad.Take<Player>(info))) ++place;
}

}  // namespace

void LineUp(Team& team, const TeamData& deck, const OwnedFootballers& footballers, const Helpers& helpers) {
  Squad squad(team, footballers);
  team.mFormationID = deck.formation_id;
  team.mGoalKeeper = squad.Take<GoalKeeper>(deck.goalKeeper);
  for (size_t i = 0; i < team.mFieldPlayers.size(); ++i)
    team.mFieldPlayers[i] = squad.Take<FieldPlayer>(deck.fieldPlayers[i]);
  FillBench(team, deck, squad, helpers);

  team.mReserves.clear();
  const auto add = [&](const auto& left_over) {
    for (auto& info : left_over) if (auto player = squad.Take<Player>(info)) team.mReserves.push_back(player);
  };
  add(deck.subPlayers);             // lent footballers have their places
  add(deck.PlayersOnThePitch());    // a keeper can't play in the field
  add(deck.reserves);
  team.Place();
  team.SetupRole(deck);
}

void LineUp(Team& team, const NpcClubData& club, const NpcParamCorrectionData& correction) {
  const auto make = [&]<class T>(std::shared_ptr<T>& place, int footballer_id, int slot) {
    auto* row = team.rules().pc_footballers.Find(footballer_id);
    place = row ? std::make_shared<T>(team.shared_rules()) : nullptr;
    if (place) place->SetNPCParameter(*row, correction, slot);
  };
  make(team.mGoalKeeper, club.pc_footballer_id_keeper, -1);
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot)
    make(team.mFieldPlayers[slot], club.GetPlayerId(slot), slot);
  team.Place();
  team.SetupRole(club.role_captain_num, club.role_kicker_fk_short_num, club.role_kicker_fk_long_num,
                 club.role_kicker_ck_left_num, club.role_kicker_ck_right_num, club.role_kicker_pk_num);
}

}  // namespace game
