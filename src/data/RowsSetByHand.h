#pragma once
#include "data/Ptr.h"

namespace kestrun {

// The rows that a record was given instead of their ids: they may stand in no table. Nearly always there are none.
class RowsSetByHand {
 public:
  RowsSetByHand() = default;
  RowsSetByHand(const RowsSetByHand&) = delete;
  ~RowsSetByHand() {
    if (rows) Free();
  }

  ProtoItem* Get(const void* idField) const { return rows ? Find(idField) : nullptr; }
  void Set(const void* idField, ProtoItem* row);

 private:
  struct Entry {
    const void* idField;
    AnyPtr row;
  };
  ProtoItem* Find(const void* idField) const;
  void Free();
  std::vector<Entry>* rows = nullptr;
};

}  // namespace kestrun
