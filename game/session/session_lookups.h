#pragma once
// Questions about the club that screens would otherwise ask by walking through its collections. Call them by the name
// of GameStateManager. What isn't there is none, empty or 0.
#include <string_view>

#include "game/session/session_state.h"

namespace game {

class SessionLookups : public SessionState {
 public:
  // Decks
  using Deck = std::shared_ptr<TeamData>;
  static const Records<TeamData>& GetAllTeamData() { return mTeamData.mValue(); }
  static Deck GetTeamData(int deck_num);
  static Deck SearchTeamData(int deck_type);       // the value of a game constant, DECK_TYPE_MAIN, ...
  static int GetCurrentMainDeckNum();
  static int GetCurrentArenaMainDeckNum();
  static int GetCurrentUnionMainDeckNum();
  static int GetChallengeCupDeckNum();
  static int GetCupDeckNum(int schedule_id);       // the one that was entered for it, or the main one
  static int GetRegulationCupDeckNum(int schedule_id);
  static void UpdateTeamData(const std::vector<TeamData>& new_team_list);   // as a reply brings them
  static void UpdateTeamData();                                            // sets up those that are there
  static void UpdateUserDeckFlag(const std::vector<TeamData>& data_list);   // takes over what each is used for

  // Footballers
  using Footballer = std::shared_ptr<OwnedFootballerData>;
  static void OwnedFootballerDataReSetup(OwnedFootballers footballerData);  // as a reply brings them
  static Footballer SearchOwnedFootballerData(OwnedFootballerType type, const OwnedFootballerInfo& key,
                                              const OwnedFootballers& footballers = mOwnedFootballerData.mValue());
  // In place of him who has this key, if he is the same footballer. Nobody is told.
  static Footballer OverwriteOwnedFootballerData(const OwnedFootballerData& data);

  // Items. Counts change without telling anybody; a stack that is used up is gone.
  static void IncItemStack(int itemId, int count);
  static void DecItemStack(int itemId, int count) { IncItemStack(itemId, -count); }
  static int HaveItemStack(int itemId);
  static std::vector<ItemStack> GetHaveCategoryItemStack(int categoryId);
  template <class Category> static std::vector<ItemStack> GetHaveCategoryItemStack(Category category) {
    return GetHaveCategoryItemStack(static_cast<int>(category));
  }

  // What a club can hold of money and medals
  static bool IsMoneyMax();
  static bool IsMedalMax();
  static bool IsOverMoney(int money);              // so much more would be too much
  static bool IsOverMedal(int medal);

  // Cups
  static void SetEntryCupData(const std::vector<EntryCup>& entered);        // from the login
  static void SetEntryCupData(std::vector<CurrentCup> entered) { m_entryCups = std::move(entered); }
  static const std::vector<CurrentCup>& GetEntryCupData() { return m_entryCups; }
  static void SetCurrentCupData(PossibilityCupInfo reply);

  static std::shared_ptr<UserData> ToShare(const UserData& club);           // with what the tables know of its level
  static void SetRegionGroup(int region_id);
  static std::string GetAssistantMessage(std::string_view _text_key);       // in the voice of the chosen assistant
  static bool IsBeginnerCampaignTarget();

 protected:
  static Records<TeamData> ToShare(const std::vector<TeamData>& decks);
};

}  // namespace game
