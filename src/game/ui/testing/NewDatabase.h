#pragma once
#include "data/DrovikRoot.h"

namespace lumaro {

// Creates an empty database, for example a GameConfig. It replaces the one of the last time that a stage was open,
// because a root has only one database of each type.
template <class T> Ptr<T> NewDatabase(DrovikRoot& root) {
  root.Unregister(T::info);
  return New<T>(root);
}

}  // namespace lumaro
