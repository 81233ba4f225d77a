#pragma once
// What all parts of the running server share.
#include <atomic>
#include <ctime>
#include <string>

#include "game/data/bundles/packing/packed_bundles.h"
#include "server/database.h"
#include "server/tables.h"

namespace game {

class Rules;
struct PackedTables;

namespace server {

struct State {
  State(const std::string& data_folder, const std::string& content_folder)
      : data(data_folder), content(content_folder), tables_folder(data_folder + "/tables"),
        db(data_folder + "/server.db"), tables(content_folder), bundles(content_folder, data_folder + "/bundles") {}

  std::string data, content;     // folders
  std::string tables_folder;     // of the packed tables
  std::string calls_address;     // "localhost:5022"
  std::string files_address;     // "http://127.0.0.1:8460"
  std::string request_key;       // the private one of the older requests, as PEM
  Database db;
  Tables tables;
  // Pictures and sounds: "android/common/normal/flag1_3.abundle" is version 3 of a bundle that all languages share. In
  // place of "common" there may be "ja" or "en", in place of "normal" also "high".
  PackedBundles bundles;
  std::atomic<int64_t> ahead = 0;   // seconds by which the server's clock is fast

  std::mutex master_files_mutex;
  std::shared_ptr<const PackedTables> master_files;   // see MasterFiles()

  std::mutex rules_mutex;
  std::shared_ptr<const Rules> rules;   // see RulesOf()

  int64_t Now() const { return std::time(nullptr) + ahead; }   // seconds since 1970
};

std::string TimeText(int64_t time);       // "2026-12-31 13:44:28", in UTC
std::string OneLine(std::string_view text);   // for the log, whatever somebody has sent
std::string RandomSecret();               // 64 letters and digits, never guessed
std::string Digest(std::string_view text);   // what is kept of a secret

}  // namespace server
}  // namespace game
