#pragma once
// The numbers that tune the game, by name, from two tables.
//
//   int most = GameConstantDataManager::Get("MAX_MEDAL")->intValue;
//
// A name that the table lacks reads as 0 and "dummyValue", and sends the player back to the title (DataBaseCheck).
#include "game/data/manager_base.h"

namespace game {

// The value in every form that it has; a text is 0 as a number.
struct ConstantValue {
  std::string stringValue;
  int64_t longValue = 0;
  int intValue = 0;        // 0 when it doesn't fit
  float floatValue = 0;
  void Derive(const std::string& value);
};

struct GameConstantData : DataBasis, ConstantValue {
  int id = 0;
  std::string name, value;
  FIELDS(id, name, value)
  void AfterSetup() { Derive(value); }
};

struct MatchConstantData : DataBasis, ConstantValue {
  std::string name, value;
  FIELDS(name, value)
  void AfterSetup() { Derive(value); }
};

class GameConstantDataManager : public ManagerBase<GameConstantDataManager, GameConstantData> {
 public:
  GameConstantDataManager();
  static MasterRow<GameConstantData> Get(std::string_view name);               // never empty
  static MasterRow<GameConstantData> GetConstantData(std::string_view name);   // empty when it is missing; tells nobody
  static std::string GetOrDefault(std::string_view name, std::string_view otherwise);
  static int GetOrDefault(std::string_view name, int otherwise);
};

class MatchConstantDataManager : public ManagerBase<MatchConstantDataManager, MatchConstantData> {
 public:
  MatchConstantDataManager();
  static MasterRow<MatchConstantData> Get(std::string_view name);
  static MasterRow<MatchConstantData> GetConstantData(std::string_view name);
  static float GetFloatValue(std::string_view name) { return Get(name)->floatValue; }
};

}  // namespace game
