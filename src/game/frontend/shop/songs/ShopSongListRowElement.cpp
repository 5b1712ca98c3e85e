#include "game/frontend/shop/songs/ShopSongListRowElement.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/frontend/shop/songs/ShopSongListSongElement.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void ShopSongListRowElement::OnInjected() {
  for (const Ref<UIButton>& slot : missingLikeSlots)
    slot->AddListener({this, [this] {
                         const Ref<ShopSongListElement>& list = Config().Provider;
                         if (list && list->GotoWishlistClicked) list->GotoWishlistClicked();
                       }});
}

void ShopSongListRowElement::Refresh() {
  const ShopSongListRowData& row = Config();
  for (std::size_t i = 0; i < songElements.size(); ++i) {
    songElements[i]->Owner()->SetActive(i < row.Songs.size());
    if (i >= row.Songs.size()) continue;
    songElements[i]->Setup(*row.Songs[i], row.Provider.get(), Exists(row.FeaturedSongs, row.Songs[i]));
    songElements[i]->MarkLiked(row.ShowLiked);
  }
  for (std::size_t i = 0; i < missingLikeSlots.size(); ++i)
    missingLikeSlots[i]->Owner()->SetActive(int(i) < row.MissingLikedSongSlots);
}

ShopSongListSongElement* ShopSongListRowElement::GetElementWithBeatmap(const config::BeatmapTemplate* beatmap) const {
  for (const Ref<ShopSongListSongElement>& element : songElements)
    if (element->Owner()->ActiveSelf() && element->Beatmap() == beatmap) return element.get();
  return nullptr;
}

}  // namespace lumaro
