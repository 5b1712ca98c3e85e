#pragma once
#include "engine/scene/RectTransform.h"
#include "game/frontend/songcollection/SongCollectionEvents.h"

namespace lumaro {

// Sends the player to the songs that he lacks, where he can wish for them. A box that waits for his wishes says what
// the list shall lie on, and hears when he is done.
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
