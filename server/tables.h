#pragma once
// The master tables as the server reads them: a record lists the columns that its caller needs.
//
//   struct Item { int id = 0, category = 0; FIELDS(id, category) };
//   if (auto item = tables.Get<Item>("items", 105)) ... item->category ...
//   for (const Item& item : tables.All<Item>("items")) ...
#include <map>
#include <mutex>
#include <string>

#include "game/data/table.h"

namespace game::server {

class Tables {
 public:
  explicit Tables(std::string content_folder) : folder_(std::move(content_folder)) {}

  // Rows in the order of the table. `language` ("en", "ja") matters only where a text is read.
  // Throws std::runtime_error when the table is missing or faulty.
  template <class T> MasterRows<T> All(const std::string& name, const std::string& language = "en") const {
    return MasterRows<T>(Find(name, language, RowTypeOf<T>()));
  }
  template <class T> MasterRow<T> Get(const std::string& name, int id, const std::string& language = "en") const {
    auto table = Find(name, language, RowTypeOf<T>());
    int at = table->Find(std::to_string(id));
    return at < 0 ? nullptr : MasterRows<T>(table).Share(at);
  }
  // For what is remembered for long: tables change, and then the first row stands in for one that they have forgotten.
  template <class T> MasterRow<T> GetOrFirst(const std::string& name, int id, const std::string& language = "en") const {
    auto row = Get<T>(name, id, language);
    return row ? row : All<T>(name, language).Share(0);
  }
  bool Has(const std::string& name, int id) const;
  int Constant(std::string_view name) const;   // of game_constants; throws when there is none

 private:
  std::shared_ptr<const Table> Find(const std::string& name, const std::string& language, const RowType& type) const;
  std::string folder_;
  mutable std::mutex mutex_;
  mutable std::map<std::tuple<std::string, std::string, const RowType*>, std::shared_ptr<const Table>> read_;
};

}  // namespace game::server
