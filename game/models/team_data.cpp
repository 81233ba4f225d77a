#include "game/models/team_data.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/models/owned_footballer_data.h"

namespace game {

// ---- two forms

// Where each place of the flat form stands in the work form.
template <class Deck> static auto& WorkPlace(Deck& deck, size_t slot) {
  constexpr size_t kKeeper = TeamDefine::FIELD_PLAYER_NUM;
  if (slot < kKeeper) return deck.fieldPlayers[slot];
  return slot == kKeeper ? deck.goalKeeper : deck.subPlayers[slot - kKeeper - 1];
}
static void FlatToWork(TeamData& deck) {
  for (size_t i = 0; i < kDeckSlots.size(); ++i)
    WorkPlace(deck, i) = (deck.*kDeckSlots[i]).value_or(OwnedFootballerInfo());
}
static bool IsFree(const OwnedFootballerInfo& place) { return place.userFootballerId == 0; }

std::vector<OwnedFootballerInfo> TeamData::FindReserves(bool trade_out, const OwnedFootballers& squad) const {
  std::vector<OwnedFootballerInfo> found;
  for (auto& [key, footballer] : squad)
    if (!IsPlayerInTeam(key) && !(trade_out && footballer->IsOtherTrade())) found.push_back(key);
  return found;
}

void TeamData::ParamToWork(bool trade_out, const OwnedFootballers& squad) {
  FlatToWork(*this);
  std::ranges::stable_partition(subPlayers, std::not_fn(IsFree));
  reserves = m_isUser ? FindReserves(trade_out, squad) : std::vector<OwnedFootballerInfo>();
}
void TeamData::ParamToWorkCup(bool trade_out, const OwnedFootballers& squad) {
  FlatToWork(*this);
  reserves = m_isUser ? FindReserves(trade_out, squad) : std::vector<OwnedFootballerInfo>();
  auto next = reserves.begin();
  for (auto& place : subPlayers) if (IsFree(place) && next != reserves.end()) place = *next++;
  reserves.erase(reserves.begin(), next);
}
void TeamData::WorkToParam() {
  for (size_t i = 0; i < kDeckSlots.size(); ++i) this->*kDeckSlots[i] = WorkPlace(*this, i);
  cup_number = 0;
}

void TeamData::CopyFrom(const TeamData* source) {
  if (!source) return;
  auto own = std::move(reserves);
  *this = *source;
  reserves = std::move(own);
}
TeamData TeamData::Clone() const {
  TeamData clone;
  clone.CopyFrom(this);
  return clone;
}

static constexpr std::array kNumbers = {
    &TeamData::deck_num,         &TeamData::formation_id,     &TeamData::main_deck_flag,
    &TeamData::cup_deck_flag,    &TeamData::regulation_cup_deck_flag, &TeamData::guild_cup_deck_flag,
    &TeamData::spare_deck_flag1, &TeamData::spare_deck_flag2, &TeamData::spare_deck_flag3,
    &TeamData::spare_deck_flag4, &TeamData::spare_deck_flag5, &TeamData::spare_deck_flag6};
static constexpr std::array kRoles = {
    &TeamData::cup_number,              &TeamData::role_captain_num,        &TeamData::role_kicker_fk_short_num,
    &TeamData::role_kicker_fk_long_num, &TeamData::role_kicker_ck_left_num, &TeamData::role_kicker_ck_right_num,
    &TeamData::role_kicker_pk_num};
bool TeamData::Equals(const TeamData* data1, const TeamData* data2) {
  if (!data1 || !data2) return false;
  const auto same = [&](auto field) { return data1->*field == data2->*field; };
  return std::ranges::all_of(kNumbers, same) && same(&TeamData::deck_name) && std::ranges::all_of(kDeckSlots, same) &&
         std::ranges::all_of(kRoles, same) && same(&TeamData::fieldPlayers) && same(&TeamData::subPlayers) &&
         same(&TeamData::goalKeeper) && same(&TeamData::m_isUser);
}

// ---- what it is used for

namespace {
struct DeckUse {
  const char* constant;
  int TeamData::*flag;
};
}  // namespace
static constexpr DeckUse kUses[] = {
    {"DECK_TYPE_MAIN", &TeamData::main_deck_flag},
    {"DECK_TYPE_CUP", &TeamData::cup_deck_flag},
    {"DECK_TYPE_REGULATION_CUP", &TeamData::regulation_cup_deck_flag},
    {"DECK_TYPE_GUILD_CUP", &TeamData::guild_cup_deck_flag},
    {"DECK_TYPE_SPARE_1", &TeamData::spare_deck_flag1},
    {"DECK_TYPE_SPARE_2", &TeamData::spare_deck_flag2},
    {"DECK_TYPE_SPARE_3", &TeamData::spare_deck_flag3},
    {"DECK_TYPE_SPARE_4", &TeamData::spare_deck_flag4},
    {"DECK_TYPE_SPARE_5", &TeamData::spare_deck_flag5},
    {"DECK_TYPE_SPARE_6", &TeamData::spare_deck_flag6},
};
bool TeamData::CheckDeckType(int deck_type) const {
  for (auto [constant, flag] : kUses)
    if (GameConstantDataManager::GetOrDefault(constant, -1) == deck_type) return this->*flag == 1;
  return false;
}
void TeamData::SetDeckFlag(const TeamData& other) {
  for (auto [constant, flag] : kUses) this->*flag = other.*flag;
}

// ---- who is in it

int TeamData::RolePosition(Role number) {
  if (number == TeamDefine::ROLE_GK_POSITION_ID) return TeamDefine::ROLE_GK_POSITION_ID;
  return number >= 1 && number <= TeamDefine::FIELD_PLAYER_NUM ? int(*number) - 1 : TeamDefine::ROLE_NONE;
}

bool TeamData::IsPlayerInTeam(const OwnedFootballerInfo& info) const {
  return std::ranges::find(fieldPlayers, info) != fieldPlayers.end() || goalKeeper == info ||
         std::ranges::find(subPlayers, info) != subPlayers.end();
}
std::array<OwnedFootballerInfo, 11> TeamData::PlayersOnThePitch() const {
  std::array<OwnedFootballerInfo, 11> eleven;
  std::ranges::copy(fieldPlayers, eleven.begin());
  eleven.back() = goalKeeper;
  return eleven;
}
std::vector<OwnedFootballerInfo> TeamData::Players() const {
  const auto eleven = PlayersOnThePitch();
  std::vector<OwnedFootballerInfo> players(eleven.begin(), eleven.end());
  players.insert(players.end(), reserves.begin(), reserves.end());
  return players;
}

void TeamData::OverrideZqId(const OwnedFootballers& footballers) {
  for (auto slot : kDeckSlots) {
    Slot& place = this->*slot;
    if (!place || !place->IsNft() || !place->UserFootballerZqId.empty()) continue;
    auto found = footballers.find(*place);
    if (found != footballers.end()) place->UserFootballerZqId = found->second->zq_id;
  }
}

std::string TeamData::ToString() const { return Utility::ToDefaultString(*this); }

}  // namespace game
