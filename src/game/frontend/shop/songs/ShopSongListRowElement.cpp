#include "game/frontend/shop/songs/ShopSongListRowElement.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/frontend/shop/songs/ShopSongListSongElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void ShopSongListRowElement::OnInjected() {
  if (missingLikeSlotPrefab) missingLikeSlotPrefab->Owner()->SetActive(false);
}

void ShopSongListRowElement::AddMissingLikeSlot() {
  UIButton* slot = engineFactory->InstantiateFromPrefab(missingLikeSlotPrefab, Placement());
  slot->AddListener({this, [this] {
                       const Ref<ShopSongListElement>& list = Config().Provider;
                       if (list && list->GotoWishlistClicked) list->GotoWishlistClicked();
                     }});
  spawnedMissingLiked.push_back(slot);
}

void ShopSongListRowElement::Refresh() {
  const ShopSongListRowData& row = Config();
  while (spawnedElements.size() < row.Songs.size())
    spawnedElements.push_back(engineFactory->InstantiateFromPrefab(row.Provider->SongElementPrefab(), Placement()));
  for (std::size_t i = 0; i < spawnedElements.size(); ++i) {
    spawnedElements[i]->Owner()->SetActive(i < row.Songs.size());
    if (i >= row.Songs.size()) continue;
    spawnedElements[i]->Setup(*row.Songs[i], row.Provider.get(), Exists(row.FeaturedSongs, row.Songs[i]));
    spawnedElements[i]->MarkLiked(row.ShowLiked);
  }
  while (missingLikeSlotPrefab && int(spawnedMissingLiked.size()) < row.MissingLikedSongSlots) AddMissingLikeSlot();
  for (std::size_t i = 0; i < spawnedMissingLiked.size(); ++i) {
    spawnedMissingLiked[i]->Owner()->SetActive(int(i) < row.MissingLikedSongSlots);
    spawnedMissingLiked[i]->Placement()->SetAsLastSibling();  // the row may have got more songs since
  }
}

ShopSongListSongElement* ShopSongListRowElement::GetElementWithBeatmap(const config::BeatmapTemplate* beatmap) const {
  for (const Ref<ShopSongListSongElement>& element : spawnedElements)
    if (element->Owner()->ActiveSelf() && element->Beatmap() == beatmap) return element.get();
  return nullptr;
}

}  // namespace lumaro
