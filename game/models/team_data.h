#pragma once
// One deck: a formation, who stands where, and who takes which role. It has two forms side by side. The flat one, a
// field for each place, is what the server keeps; the work form, in arrays, is what screens and teams change.
//
//   deck.AfterSetup(squad);                        // the work form from the flat one
//   std::swap(deck.fieldPlayers[3], deck.subPlayers[0]);
//   deck.WorkToParam();                            // and back, before it is saved
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/models/owned_footballer_info.h"
#include "game/models/team_define.h"

namespace game {

struct TeamData {
  using Slot = std::optional<OwnedFootballerInfo>;   // none: a free place
  using Role = std::optional<int64_t>;   // 1 to 10: who stands there; 11: the keeper; anything else: nobody

  int deck_num = 0;                      // 0: an opponent's
  std::string deck_name;
  int main_deck_flag = 0, cup_deck_flag = 0, regulation_cup_deck_flag = 0, guild_cup_deck_flag = 0;
  int spare_deck_flag1 = 0;              // the arena's: TeamDefine::ARENA_DECK_FLAG_...
  int spare_deck_flag2 = 0, spare_deck_flag3 = 0, spare_deck_flag4 = 0, spare_deck_flag5 = 0, spare_deck_flag6 = 0;
  int formation_id = 0;
  Slot user_footballer_id1, user_footballer_id2, user_footballer_id3, user_footballer_id4, user_footballer_id5;
  Slot user_footballer_id6, user_footballer_id7, user_footballer_id8, user_footballer_id9, user_footballer_id10;
  Slot user_footballer_id_keeper;
  Slot user_footballer_id_bench1, user_footballer_id_bench2, user_footballer_id_bench3, user_footballer_id_bench4;
  Slot user_footballer_id_bench5, user_footballer_id_bench6, user_footballer_id_bench7;
  std::optional<int64_t> cup_number;
  Role role_kicker_fk_short_num, role_kicker_fk_long_num, role_kicker_ck_left_num, role_kicker_ck_right_num;
  Role role_kicker_pk_num, role_captain_num;
  FIELDS(deck_num, engine::MayLack(deck_name), main_deck_flag, cup_deck_flag, regulation_cup_deck_flag,
         guild_cup_deck_flag, spare_deck_flag1, spare_deck_flag2, spare_deck_flag3, spare_deck_flag4, spare_deck_flag5,
         spare_deck_flag6, formation_id, user_footballer_id1, user_footballer_id2, user_footballer_id3,
         user_footballer_id4, user_footballer_id5, user_footballer_id6, user_footballer_id7, user_footballer_id8,
         user_footballer_id9, user_footballer_id10, user_footballer_id_keeper, user_footballer_id_bench1,
         user_footballer_id_bench2, user_footballer_id_bench3, user_footballer_id_bench4, user_footballer_id_bench5,
         user_footballer_id_bench6, user_footballer_id_bench7, engine::MayLack(cup_number), role_kicker_fk_short_num,
         role_kicker_fk_long_num, role_kicker_ck_left_num, role_kicker_ck_right_num, role_kicker_pk_num,
         role_captain_num)

  // The work form. Nobody stands in a place whose id is 0.
  std::array<OwnedFootballerInfo, TeamDefine::FIELD_PLAYER_NUM> fieldPlayers;
  OwnedFootballerInfo goalKeeper;
  std::array<OwnedFootballerInfo, TeamDefine::SUB_PLAYER_NUM> subPlayers;
  std::vector<OwnedFootballerInfo> reserves;   // those of the squad who have no place
  bool m_isUser = false;                       // it is the player's own: only then there are reserves

  // The work form anew. The bench moves up where it has gaps; with `trade_out`, nobody who is offered for trade is a
  // reserve.
  void ParamToWork(bool trade_out, const OwnedFootballers& squad);
  // For cups: free places on the bench stay where they are, and reserves fill them.
  void ParamToWorkCup(bool trade_out, const OwnedFootballers& squad);
  void ParamToWorkLegend(bool trade_out, const OwnedFootballers& squad) { ParamToWorkCup(trade_out, squad); }
  void AfterSetup(const OwnedFootballers& squad = {}) { ParamToWork(false, squad); }
  void AfterSetupTradeOut(const OwnedFootballers& squad) { ParamToWork(true, squad); }
  void AfterSetupCupTradeOut(const OwnedFootballers& squad) { ParamToWorkCup(true, squad); }
  void AfterSetupLegendTradeOut(const OwnedFootballers& squad) { ParamToWorkLegend(true, squad); }
  void WorkToParam();
  // Those of the squad who have no place, and with `trade_out` aren't offered for trade.
  std::vector<OwnedFootballerInfo> FindReserves(bool trade_out, const OwnedFootballers& squad) const;

  TeamData Clone() const;                 // without reserves
  void CopyFrom(const TeamData* source);  // keeps its own reserves
  static bool Equals(const TeamData* data1, const TeamData* data2);   // but for the reserves; none equals nothing

  bool CheckDeckType(int deck_type) const;   // a game constant: DECK_TYPE_MAIN, ...
  void SetDeckFlag(const TeamData& other);   // takes over what the other is used for
  bool IsMainDeck() const { return main_deck_flag == 1; }
  bool IsCupDeck() const { return cup_deck_flag == 1; }
  bool IsRegulationCupDeck() const { return regulation_cup_deck_flag == 1; }
  bool IsGuildCupDeck() const { return guild_cup_deck_flag == 1; }
  bool IsArenaMainDeck() const { return spare_deck_flag1 == TeamDefine::ARENA_DECK_FLAG_MAIN; }
  bool IsArenaMainOrSubDeck() const {
    return IsArenaMainDeck() || spare_deck_flag1 == TeamDefine::ARENA_DECK_FLAG_SUB;
  }

  // Who holds a role, as a side on the pitch counts: a field place from 0, ROLE_GK_POSITION_ID or ROLE_NONE.
  static int RolePosition(Role number);
  bool IsPlayerInTeam(const OwnedFootballerInfo& info) const;         // on the pitch or on the bench
  std::array<OwnedFootballerInfo, 11> PlayersOnThePitch() const;      // the keeper last; free places, too
  std::vector<OwnedFootballerInfo> Players() const;                   // the pitch and the reserves, without the bench

  void OverrideZqId(const OwnedFootballers& footballers);   // fills in partner ids that the server has left out
  void SetCupNumber(int64_t number) { cup_number = ToLongNull(number); }
  static int64_t ToLong(std::optional<int64_t> number) { return number.value_or(0); }
  static std::optional<int64_t> ToLongNull(int64_t number) { return number ? std::optional(number) : std::nullopt; }
  void SetIsUser(bool is_user) { m_isUser = is_user; }
  std::string ToString() const;
};

// The flat form's places, in the order of field, keeper and bench.
inline constexpr std::array<TeamData::Slot TeamData::*, TeamDefine::PITCH_PLAYER_NUM> kDeckSlots = {
    &TeamData::user_footballer_id1, &TeamData::user_footballer_id2, &TeamData::user_footballer_id3,
    &TeamData::user_footballer_id4, &TeamData::user_footballer_id5, &TeamData::user_footballer_id6,
    &TeamData::user_footballer_id7, &TeamData::user_footballer_id8, &TeamData::user_footballer_id9,
    &TeamData::user_footballer_id10, &TeamData::user_footballer_id_keeper, &TeamData::user_footballer_id_bench1,
    &TeamData::user_footballer_id_bench2, &TeamData::user_footballer_id_bench3, &TeamData::user_footballer_id_bench4,
    &TeamData::user_footballer_id_bench5, &TeamData::user_footballer_id_bench6, &TeamData::user_footballer_id_bench7};

}  // namespace game
