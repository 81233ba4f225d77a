#pragma once
// The list of every master table, in the order in which they are fetched. A table's place in it is its index.
#include <string>
#include <string_view>
#include <vector>

namespace game {

class IManagerBase;

struct MasterConfig {
  enum Flags : int {
    Stay = 1,         // its rows stay in memory; else they are read from the cache when they are needed
    Boot = 2,         // set up before the others
    ByLanguage = 4,   // one file per language
    Optional = 8,     // a full list of versions may leave it out
  };
  std::string_view name, manager;   // "items", "ItemDataManager"
  int flags = 0;
  bool IsStay() const { return flags & Stay; }
  bool IsBoot() const { return flags & Boot; }
  bool IsByLanguage() const { return flags & ByLanguage; }
  bool IsOptional() const { return flags & Optional; }
};

struct DataDefine {
  static const std::vector<MasterConfig>& All();
  static std::vector<IManagerBase*> AllManager();   // same order; a table that nobody has described has a general one
  static IManagerBase* Find(std::string_view table);   // none: no such table
  static int IndexOf(std::string_view table);          // -1: no such table
  static bool IsStayDB(int index) { return All()[index].IsStay(); }
  static bool IsBootDB(int index) { return All()[index].IsBoot(); }

  // Set to play without a server: the tables come from the copies that ship with the game, and nothing is fetched.
  static inline bool IsUseLocal = false;
  static inline bool IsDumpAfterSetup = false;   // writes every table to the log when its rows have come

  // The last two in the cache folder, the others in the content.
  static std::string ResourceName(const std::string& base) { return "Common/Data/" + base + ".enc"; }
  static std::string LocalMasterDataName(const std::string& base) { return "LocalMasterData/" + base + ".enc"; }
  static std::string SaveName(const std::string& base) { return base + ".db"; }
  static std::string DownloadName(const std::string& base) { return base + ".enc"; }
};

}  // namespace game
