#pragma once
// The rows of one table, in their order and found by id. A table is filled once, on whichever thread, and never changes
// afterwards, so that models may keep a row across a refresh.
//
//   for (const ItemData& item : ItemDataManager::AllData()) ...
//   if (MasterRow<ItemData> item = ItemDataManager::Get(105)) item->name ...
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/pack.h"

namespace game {

// What a table needs to know of its record class.
struct RowType {
  std::string_view name;
  uint32_t size, align;
  void (*make)(void* at) = nullptr;
  void (*destroy)(void* row) = nullptr;
  void (*after_setup)(void* row) = nullptr;                // none: the record derives nothing
  const engine::Value& (*value)() = nullptr;
  const std::vector<engine::Field>& (*fields)() = nullptr;
  void (*write)(engine::Pack& to, const void* row) = nullptr;
  bool (*read)(engine::Pack& from, void* row) = nullptr;
};

// Described fields are columns, but for those named m_...: the record derives them, and its cache keeps them.
inline bool IsColumn(const engine::Field& field) { return !field.name.starts_with("m_"); }

class Table {
 public:
  Table(const RowType& type, size_t most_rows);
  ~Table();
  Table(const Table&) = delete;
  Table& operator=(const Table&) = delete;

  int size() const { return static_cast<int>(ends_.size()); }
  const void* At(int index) const { return rows_ + size_t(index) * type_.size; }
  std::string_view Id(int index) const;
  int Find(std::string_view id) const;   // -1: no such row
  const RowType& type() const { return type_; }

  // Filling: `Next` makes a row after the last one, `Keep` lets it stay under its id, unless another row has that.
  void* Next();
  bool Keep(std::string_view id);

 private:
  void DropNext();
  size_t SlotOf(std::string_view id) const;
  const RowType& type_;
  char* rows_;
  bool next_made_ = false;
  size_t most_rows_;
  std::string ids_;               // all of them, one after the other
  std::vector<uint32_t> ends_;
  std::vector<uint32_t> slots_;   // by hash: index + 1, 0 when free
};

template <class T> using MasterRow = std::shared_ptr<const T>;   // empty when there is no such row

// All rows as they are now; a later refresh of the table doesn't touch them.
template <class T>
class MasterRows {
 public:
  MasterRows() = default;
  explicit MasterRows(std::shared_ptr<const Table> table) : table_(std::move(table)) {}
  int size() const { return table_ ? table_->size() : 0; }
  bool empty() const { return size() == 0; }
  const std::shared_ptr<const Table>& table() const { return table_; }
  const T& operator[](int index) const { return *static_cast<const T*>(table_->At(index)); }
  const T* begin() const { return empty() ? nullptr : &(*this)[0]; }
  const T* end() const { return begin() + size(); }
  const T* Find(int id) const { return Find(std::string_view(std::to_string(id))); }   // none: no such row
  const T* Find(std::string_view id) const {
    const int at = table_ ? table_->Find(id) : -1;
    return at < 0 ? nullptr : &(*this)[at];
  }
  MasterRow<T> Share(int index) const { return {table_, &(*this)[index]}; }
  MasterRow<T> Share(const T& row) const { return {table_, &row}; }   // one of these rows

 private:
  std::shared_ptr<const Table> table_;
};

// ---- from here on: how a record class becomes a RowType

template <class T> constexpr std::string_view TypeName() {
  std::string_view name = __PRETTY_FUNCTION__;   // "... [T = game::ItemData]"
  name.remove_prefix(name.rfind("T = ") + 4);
  name.remove_suffix(1);
  return name.substr(name.rfind(':') + 1);
}

template <class T> const RowType& RowTypeOf() {
  static constexpr RowType type = [] {
    RowType t{TypeName<T>(), sizeof(T), alignof(T)};
    t.make = [](void* at) { new (at) T{}; };
    t.destroy = [](void* row) { static_cast<T*>(row)->~T(); };
    if constexpr (requires(T& row) { row.AfterSetup(); })
      t.after_setup = [](void* row) { static_cast<T*>(row)->AfterSetup(); };
    t.value = &engine::ValueOf<T>;
    t.fields = &engine::FieldsOf<T>;
    t.write = [](engine::Pack& to, const void* row) { to.Write(*static_cast<const T*>(row)); };
    t.read = [](engine::Pack& from, void* row) { return from.Read(*static_cast<T*>(row)); };
    return t;
  }();
  return type;
}

}  // namespace game
