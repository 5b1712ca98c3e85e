#pragma once
#include "engine/scene/RectTransform.h"
#include "game/frontend/songcollection/SongCollectionEvents.h"

namespace lumaro {

// Sends the player to the songs that he lacks, where he can wish for them. A box that waits for his wishes says what the
// list shall lie on, and hears when he is done.
inline void ShowSongsToWishFor(EventBus& eventBus, const Ref<RectTransform>& waitingBox = nullptr, Callback<> onClose = {}) {
  eventBus.Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsShow});
}

}  // namespace lumaro
