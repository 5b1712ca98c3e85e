#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// One row of a list, as the list sees it.
class IListItem {
 public:
  virtual ~IListItem() = default;
  virtual int Index() const = 0;  // its place in the list
  virtual void SetIndex(int index) = 0;
  virtual Signal<IListItem*, int>& SigSelected() = 0;  // with the number of what was pressed on it
  virtual Signal<IListItem*>& SigDirty() = 0;
  virtual Signal<IListItem*>& SigResized() = 0;
  virtual RectTransform* Area() = 0;
  virtual void Clear() = 0;
  virtual void Refresh() = 0;
};

// Where a list gets its rows from. It stands on the list's own object.
class IListFiller {
 public:
  virtual ~IListFiller() = default;
  virtual Signal<>& SigDirty() = 0;  // the data has changed
  virtual int GetBaseItemCount() = 0;
  virtual void FillBaseItem(int index, IListItem* item) = 0;
  virtual IListItem* SpawnBaseItem(int index, const Ref<Transform>& parent) = 0;  // may be none
  virtual void DespawnBaseItem(IListItem* item) = 0;
  // how far the row at this place has moved in the data by the last change
  virtual int GetIndexDeltaAfterUpdate(int index) = 0;
  virtual bool CanSpawnItem() = 0;
};

struct FlowListErrors {
  enum class ErrorCodes { FlowListScrollItemOutOfRange, GameObjectPoolIsNull };
  static constexpr int ERROR_OFFSET = 10000;
  static constexpr int GetErrorCode(ErrorCodes code) { return static_cast<int>(code) + ERROR_OFFSET; }
};

}  // namespace lumaro
