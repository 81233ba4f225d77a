#pragma once
// Footballers who are kept apart from the club's list. The screen that opens the store says why in `mType`.
//
//   StockyardDataManager::mInstance().Add(footballer);
//   ...
//   StockyardDataManager::Release();
#include <memory>
#include <vector>

#include "game/models/owned_footballer_data.h"

namespace game {

class StockyardDataManager {
 public:
  enum class StockyardType { DEFAULT, FORMATION_EDIT, PLAYER_SELL };
  static inline StockyardType mType = StockyardType::DEFAULT;
  using Footballer = std::shared_ptr<OwnedFootballerData>;

  static StockyardDataManager& mInstance() {
    if (!m_instance) m_instance = std::make_unique<StockyardDataManager>();
    return *m_instance;
  }
  static void Release() { m_instance.reset(); }   // the next one is empty

  void Init() { m_ownedList.clear(); }
  void Exit() { m_ownedList.clear(); }
  void Add(const Footballer& footballer) {        // in place of one with the same key
    if (footballer) m_ownedList[footballer->OwnedFootballerInfo()] = footballer;
  }
  void AddList(const std::vector<Footballer>& footballers) { for (auto& one : footballers) Add(one); }
  void Remove(const Footballer& footballer) {
    if (footballer) m_ownedList.erase(footballer->OwnedFootballerInfo());
  }
  void RemoveList(const std::vector<Footballer>& footballers) { for (auto& one : footballers) Remove(one); }
  Footballer Get(const OwnedFootballerInfo& key) const {   // or none
    auto found = m_ownedList.find(key);
    return found == m_ownedList.end() ? nullptr : found->second;
  }

 private:
  static inline std::unique_ptr<StockyardDataManager> m_instance;
  OwnedFootballers m_ownedList;
};

}  // namespace game
