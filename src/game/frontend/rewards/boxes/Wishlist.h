#pragma once
#include "engine/scene/RectTransform.h"
#include "game/frontend/navigation/SongCollectionEvents.h"

namespace lumaro {

// Opens the collection with the songs that the player does not own, to put them on the wishlist. When a wishlist box is
// waiting for this, `waitingBox` is the place where the list is drawn, and `onClose` is called when the player has
// finished.
inline void ShowSongsToWishFor(EventBus& eventBus, const Ref<RectTransform>& waitingBox = nullptr,
                               Callback<> onClose = {}) {
  eventBus.Fire(JumpToSongCollectionEvent{
      .FilterTypeToSet = config::SongCollectionFilterType::UnownedSongs,
      .OnCloseCustomCallback = onClose,
      .UiContainer = waitingBox,
      .OnlyShowWishlistRelated = bool(onClose),
      .OpeningWishlistBox = bool(onClose)});
}

}  // namespace lumaro
