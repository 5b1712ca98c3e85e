/*
 * Matches the rows to the filler's count at the start and after each dirty signal: existing rows
 * are filled again, lacking ones are spawned, and surplus ones go from the back.
 */
#include "game/ui/lists/ListBuilder.h"

namespace lumaro {

void ListBuilder::OnCreated() {
  listFiller = GetComponent<IListFiller>();
  if (listFiller) listFiller->SigDirty().AddUnique(this, &ListBuilder::OnDirty);
  if (!content) content = Placement();
}

void ListBuilder::Rebuild() {
  const int count = listFiller ? listFiller->GetBaseItemCount() : 0;
  for (int i = 0; i < count; ++i) {
    if (i >= static_cast<int>(items.size())) {
      IListItem* item = listFiller->SpawnBaseItem(i, content);
      // Rows made so far stay, and the next rebuild tries again from this index.
      if (!item) break;
      Transform& place = *item->Area();
      place.SetLocalPosition({});
      place.SetLocalRotation({});
      place.SetLocalScale({1, 1, 1});
      items.emplace_back(item);
    }
    if (items[i]) listFiller->FillBaseItem(i, items[i].get());
  }
  while (static_cast<int>(items.size()) > count) {
    if (items.back()) listFiller->DespawnBaseItem(items.back().get());
    items.pop_back();
  }
}

}  // namespace lumaro
