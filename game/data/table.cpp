/*
 * Keeps rows in one block that is never enlarged, so their addresses hold as long as the table.
 * Next makes a row behind the last one; Keep counts it in, otherwise the following Next or the
 * destructor destroys it.
 */
#include "game/data/table.h"

#include <bit>
#include <functional>
#include <new>
#include <stdexcept>

namespace game {

// At least half of the slots stay free, so the search in SlotOf comes to an end: 100 rows need 201
// and get 256.
Table::Table(const RowType& type, size_t most_rows)
    : type_(type),
      rows_(static_cast<char*>(operator new(type.size * std::max<size_t>(most_rows, 1), std::align_val_t(type.align)))),
      most_rows_(most_rows),
      slots_(std::bit_ceil(most_rows * 2 + 1)) {
  ends_.reserve(most_rows);
}

Table::~Table() {
  DropNext();
  for (int i = size(); i-- > 0;) type_.destroy(const_cast<void*>(At(i)));
  operator delete(rows_, std::align_val_t(type_.align));
}

// Ids stand without separators; each begins where the one before ends.
std::string_view Table::Id(int index) const {
  uint32_t begin = index ? ends_[index - 1] : 0;
  return std::string_view(ids_).substr(begin, ends_[index] - begin);
}

// The slot that holds the id, or the free one where it belongs.
size_t Table::SlotOf(std::string_view id) const {
  size_t slot = std::hash<std::string_view>()(id) & (slots_.size() - 1);
  while (slots_[slot] && Id(slots_[slot] - 1) != id) slot = (slot + 1) & (slots_.size() - 1);
  return slot;
}

// A free slot holds 0 and so gives -1.
int Table::Find(std::string_view id) const { return static_cast<int>(slots_[SlotOf(id)]) - 1; }

void* Table::Next() {
  if (ends_.size() == most_rows_) throw std::length_error("more rows than announced");
  DropNext();
  void* row = rows_ + ends_.size() * type_.size;
  type_.make(row);
  next_made_ = true;
  return row;
}

void Table::DropNext() {
  if (std::exchange(next_made_, false)) type_.destroy(rows_ + ends_.size() * type_.size);
}

bool Table::Keep(std::string_view id) {
  size_t slot = SlotOf(id);
  if (slots_[slot]) return false;
  ids_ += id;
  ends_.push_back(static_cast<uint32_t>(ids_.size()));
  slots_[slot] = static_cast<uint32_t>(ends_.size());
  next_made_ = false;
  return true;
}

}  // namespace game
