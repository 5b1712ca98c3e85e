#pragma once
#include "game/ui/lists/IListFiller.h"

namespace lumaro {

// Creates all rows of a filler at once. It is meant for short lists that do not scroll. A layout group arranges the
// rows.
class ListBuilder final : public Component {
 public:
  const Ref<Transform>& Content() const { return content; }
  const std::vector<Ref<IListItem>>& Items() const { return items; }
  void OnCreated() override;
  void OnStarted() override { Rebuild(); }

 private:
  void Rebuild();
  void OnDirty() { Rebuild(); }
  Ref<Transform> content;  // null: its own object
  Ref<IListFiller> listFiller;
  std::vector<Ref<IListItem>> items;

 public:
  using Authored = Fields<Component, &ListBuilder::content>;
};

}  // namespace lumaro
