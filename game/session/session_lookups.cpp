#include "game/session/session_lookups.h"

#include "game/data/constants.h"
#include "game/data/tables/assistant_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/features.h"
#include "game/models/cup_info.h"
#include "game/models/owned_footballer_data.h"
#include "game/save/save_data.h"

namespace game {

static int Constant(std::string_view name) { return GameConstantDataManager::Get(name)->intValue; }

// ---- decks

using Deck = SessionLookups::Deck;

template <class F> static Deck FirstDeck(F fits) {
  for (auto& deck : SessionState::mTeamData.mValue())
    if (deck && fits(*deck)) return deck;
  return nullptr;
}
Deck SessionLookups::GetTeamData(int deck_num) {
  return FirstDeck([&](const TeamData& deck) { return deck.deck_num == deck_num; });
}
Deck SessionLookups::SearchTeamData(int deck_type) {
  return FirstDeck([&](const TeamData& deck) { return deck.CheckDeckType(deck_type); });
}

static int DeckNumFor(std::string_view type, int otherwise) {
  auto deck = SessionLookups::SearchTeamData(Constant(type));
  return deck ? deck->deck_num : otherwise;
}
int SessionLookups::GetCurrentMainDeckNum() { return DeckNumFor("DECK_TYPE_MAIN", 1); }
int SessionLookups::GetCurrentArenaMainDeckNum() { return DeckNumFor("DECK_TYPE_SPARE_1", 1); }
int SessionLookups::GetCurrentUnionMainDeckNum() { return DeckNumFor("DECK_TYPE_GUILD_CUP", GetCurrentMainDeckNum()); }

int SessionLookups::GetChallengeCupDeckNum() {
  const int saved = SaveDataManager::Data().m_Challenge_cup_main_deck_num;
  return GetTeamData(saved) ? saved : GetCurrentMainDeckNum();
}
// This phone remembers which deck has played last, and the server which ones are entered.
static int EnteredDeckNum(int schedule_id, int played, std::string_view type) {
  const auto entered = SessionState::mEnteredDecks.find(schedule_id);
  const bool has_played = schedule_id == SaveDataManager::Data().m_Regist_deck_num_cup_schedule_id;
  const int deck_num = has_played ? played : entered == SessionState::mEnteredDecks.end() ? 0 : entered->second;
  return SessionLookups::GetTeamData(deck_num) ? deck_num : DeckNumFor(type, SessionLookups::GetCurrentMainDeckNum());
}
int SessionLookups::GetCupDeckNum(int schedule_id) {
  return EnteredDeckNum(schedule_id, SaveDataManager::Data().m_Cup_main_deck_num, "DECK_TYPE_MAIN");
}
int SessionLookups::GetRegulationCupDeckNum(int schedule_id) {
  return EnteredDeckNum(schedule_id, SaveDataManager::Data().m_Regulation_cup_main_deck_num,
                        "DECK_TYPE_REGULATION_CUP");
}

Records<TeamData> SessionLookups::ToShare(const std::vector<TeamData>& decks) {
  Records<TeamData> shared;
  for (auto& deck : decks) shared.push_back(std::make_shared<TeamData>(deck));
  return shared;
}
void SessionLookups::UpdateTeamData(const std::vector<TeamData>& new_team_list) {
  mTeamData.UpdateData(ToShare(new_team_list));
  UpdateTeamData();
}
void SessionLookups::UpdateTeamData() {
  for (auto& deck : mTeamData.mValue()) {
    if (!deck) continue;
    deck->m_isUser = true;
    deck->AfterSetup(mOwnedFootballerData.mValue());
  }
}
void SessionLookups::UpdateUserDeckFlag(const std::vector<TeamData>& data_list) {
  for (auto& changed : data_list)
    if (auto deck = GetTeamData(changed.deck_num)) deck->SetDeckFlag(changed);
}

// ---- footballers

using Footballer = SessionLookups::Footballer;

void SessionLookups::OwnedFootballerDataReSetup(OwnedFootballers footballerData) {
  if (!mTeamData.mValue().empty()) mOwnedFootballerData.UpdateData(std::move(footballerData));
}
Footballer SessionLookups::SearchOwnedFootballerData(OwnedFootballerType type, const OwnedFootballerInfo& key,
                                                     const OwnedFootballers& footballers) {
  auto found = footballers.find(key);
  return found != footballers.end() && found->second->footballer_type == type ? found->second : nullptr;
}
Footballer SessionLookups::OverwriteOwnedFootballerData(const OwnedFootballerData& data) {
  auto& footballers = mOwnedFootballerData.mValue();
  auto found = footballers.find(data.OwnedFootballerInfo());
  if (found == footballers.end() || found->second->footballer_id != data.footballer_id) return nullptr;
  *found->second = data;   // whoever shows him sees it
  return found->second;
}

// ---- items

void SessionLookups::IncItemStack(int itemId, int count) {
  auto& stacks = mItemStack.mValue();
  if (!stacks) return;
  const int now = HaveItemStack(itemId) + count;
  if (now < 1) return void(stacks->erase(itemId));
  const auto item = ItemDataManager::Get(itemId);
  const int category = item ? static_cast<int>(item->category) : 0;
  stacks->try_emplace(itemId, ItemStack{.item_id = itemId, .category = category}).first->second.cnt = now;
}
int SessionLookups::HaveItemStack(int itemId) {
  auto& stacks = mItemStack.mValue();
  if (!stacks) return 0;
  auto found = stacks->find(itemId);
  return found == stacks->end() ? 0 : found->second.cnt;
}
std::vector<ItemStack> SessionLookups::GetHaveCategoryItemStack(int categoryId) {
  std::vector<ItemStack> held;
  if (!mItemStack.mValue()) return held;
  for (auto& [id, stack] : *mItemStack.mValue())
    if (stack.category == categoryId) held.push_back(stack);
  return held;
}

// ---- money

static bool Exceeds(int UserData::*held, int more, std::string_view most) {
  auto& user = SessionState::mUserData.mValue();
  return user && int64_t((*user).*held) + more > Constant(most);
}
bool SessionLookups::IsOverMoney(int money) { return Exceeds(&UserData::game_point, money, "MAX_GAME_POINT"); }
bool SessionLookups::IsOverMedal(int medal) { return Exceeds(&UserData::medal, medal, "MAX_MEDAL"); }
bool SessionLookups::IsMoneyMax() { return IsOverMoney(1); }
bool SessionLookups::IsMedalMax() { return IsOverMedal(1); }

// ---- cups

void SessionLookups::SetEntryCupData(const std::vector<EntryCup>& entered) {
  m_entryCups.clear();
  for (auto& entry : entered) {
    m_entryCups.push_back(entry.ConvertCurrentCup());
    m_entryCups.back().is_login_api = true;
  }
}
void SessionLookups::SetCurrentCupData(PossibilityCupInfo reply) {
  m_entryCups = reply.current_cups;
  mCurrentCupData.mPossibilityCup = std::move(reply);
}

// ---- where and who

std::shared_ptr<UserData> SessionLookups::ToShare(const UserData& club) {
  auto shared = std::make_shared<UserData>(club);
  shared->AfterSetup();
  return shared;
}

void SessionLookups::SetRegionGroup(int region_id) {
  mUserRegionGroup.clear();
  for (auto& group : RegionGroupDataManager::GetFromRegionId(region_id))
    mUserRegionGroup.push_back(group->region_group);
}

std::string SessionLookups::GetAssistantMessage(std::string_view _text_key) {
  const int item = ask::assistant.chosen();
  auto assistant = item == -1 ? nullptr : AssistantDataManager::GetFromItemId(item);
  std::string message;
  if (assistant)
    message = AssistantTextsDataManager::GetMessage(_text_key, assistant->message_type, assistant->message_base_type);
  return message.empty() ? AssistantTextsDataManager::GetMessage(_text_key, "MSG_TYPE1", "MSG_BASE_FEMALE") : message;
}

bool SessionLookups::IsBeginnerCampaignTarget() {
  auto& user = mUserData.mValue();
  return user && user->level <= Constant("ROOKIE_LIMIT_CLUB_LEVEL");
}

}  // namespace game
