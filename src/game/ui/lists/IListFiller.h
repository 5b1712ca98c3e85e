#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// The interface between a list and one of its rows.
class IListItem {
 public:
  virtual ~IListItem() = default;
  virtual int Index() const = 0;  // the row's index in the list
  virtual void SetIndex(int index) = 0;
  virtual Signal<IListItem*, int>& SigSelected() = 0;  // the number says which part of the row was pressed
  virtual Signal<IListItem*>& SigDirty() = 0;
  virtual Signal<IListItem*>& SigResized() = 0;
  virtual RectTransform* Area() = 0;
  virtual void Clear() = 0;
  virtual void Refresh() = 0;
};

// Creates and fills the rows of a list. It is a component of the same object as the list.
class IListFiller {
 public:
  virtual ~IListFiller() = default;
  virtual Signal<>& SigDirty() = 0;  // fired when the data has changed
  virtual int GetBaseItemCount() = 0;
  virtual void FillBaseItem(int index, IListItem* item) = 0;
  virtual IListItem* SpawnBaseItem(int index, const Ref<Transform>& parent) = 0;  // can return null
  virtual void DespawnBaseItem(IListItem* item) = 0;
  // returns how far the entry at this index has moved in the last change of the data
  virtual int GetIndexDeltaAfterUpdate(int index) = 0;
  virtual bool CanSpawnItem() = 0;
};

struct FlowListErrors {
  enum class ErrorCodes { FlowListScrollItemOutOfRange, GameObjectPoolIsNull };
  static constexpr int ERROR_OFFSET = 10000;
  static constexpr int GetErrorCode(ErrorCodes code) { return static_cast<int>(code) + ERROR_OFFSET; }
};

}  // namespace lumaro
