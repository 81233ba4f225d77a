#pragma once
// The tables as a server hands them out: one folder with a file per table and language, packs of many files for a first
// start, and an index of both.
//
//   PackedTables tables = PackedTables::Make("content", "data/tables");   // or Read("data/tables") once they are made
//   for (const PackedTable* table : tables.In("en")) ... address + table->file ...
#include <string>
#include <vector>

#include "engine/core/fields.h"

namespace game {

struct PackedTable {
  std::string name;        // "items"
  std::string language;    // "en", or "all"
  std::string file;        // in the folder
  int version = 0;         // changes with the content
  int size = 0;            // in bytes
  FIELDS(name, language, file, version, size)
};

struct TablePack {         // a ZIP of such files
  std::string language, file;
  int size = 0;
  FIELDS(language, file, size)
};

struct PackedTables {
  std::vector<PackedTable> tables;
  std::vector<TablePack> packs;
  FIELDS(tables, packs)

  // Throws std::runtime_error with every complaint when the tables aren't sound.
  static PackedTables Make(const std::string& content_folder, const std::string& to_folder);
  static PackedTables Read(const std::string& folder);   // empty when nothing has been made there
  static PackedTables ReadOrMake(const std::string& content_folder, const std::string& folder);   // after a change

  std::vector<const PackedTable*> In(const std::string& language) const;   // with those that are the same in all
  std::vector<const TablePack*> PacksIn(const std::string& language) const;

  // The copies that ship with the game, into its content: texts and what the title needs, or every table, so that the
  // game can start without a server (DataDefine::IsUseLocal).
  static void Ship(const std::string& content_folder);
  static void ShipAll(const std::string& content_folder);
};

}  // namespace game
