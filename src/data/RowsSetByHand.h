#pragma once
#include "data/Ptr.h"

namespace kestrun {

// The rows that were given to a record's references with set_x(row). The record keeps them, because they may stand in
// no table. Nearly all records have none.
class RowsSetByHand {
 public:
  RowsSetByHand() = default;
  RowsSetByHand(const RowsSetByHand&) = delete;
  ~RowsSetByHand() {
    if (rows) Free();
  }

  // idField is the member that holds the reference's id, or its list of ids. place counts within such a list.
  ProtoItem* Get(const void* idField, std::size_t place = 0) const { return rows ? Find(idField, place) : nullptr; }
  void Set(const void* idField, std::vector<AnyPtr> newRows);

 private:
  struct Entry {
    const void* idField;
    std::vector<AnyPtr> rows;
  };
  ProtoItem* Find(const void* idField, std::size_t place) const;
  void Free();
  std::vector<Entry>* rows = nullptr;
};

}  // namespace kestrun
