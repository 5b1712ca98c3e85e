#pragma once
#include "data/Ptr.h"

namespace kestrun {

// Holds the rows that were passed to the setters of a record's references, because these rows need not be in a table.
// Most records have none.
class RowsSetByHand {
 public:
  RowsSetByHand() = default;
  RowsSetByHand(const RowsSetByHand&) = delete;
  ~RowsSetByHand() {
    if (rows) Free();
  }

  // idField is the member with the reference's id or list of ids. place is the index in such a list.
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
