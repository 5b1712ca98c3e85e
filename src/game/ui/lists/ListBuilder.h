#pragma once
#include "game/ui/lists/IListFiller.h"

namespace lumaro {

// Makes all rows of a filler at once, for short lists that do not scroll. Where they stand is a layout group's
// business.
class ListBuilder final : public Component {
 public:
  const Ref<Transform>& Content() const { return content; }
  const std::vector<Ref<IListItem>>& Items() const { return items; }
  void OnCreated() override;
  void OnStarted() override { Rebuild(); }
  void OnDestroyed() override;

 private:
  void Rebuild();
  void OnDirty() { Rebuild(); }
  Ref<Transform> content;  // none: its own object
  Ref<IListFiller> listFiller;
  std::vector<Ref<IListItem>> items;

 public:
  using Authored = Fields<Component, &ListBuilder::content>;
};

}  // namespace lumaro
