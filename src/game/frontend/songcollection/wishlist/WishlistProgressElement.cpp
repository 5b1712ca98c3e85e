#include "game/frontend/songcollection/wishlist/WishlistProgressElement.h"

#include "engine/tween/Tweens.h"
#include "game/app/events/AutoDetach.h"
#include "game/text/SwayLang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/ProgressBar.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"

namespace lumaro {

void WishlistProgressElement::OnInjected() {
  AutoSignalDetach::Add(
      *likesUpdated,
      {this,
       [this](logic::LikedBeatmapsUpdatedEvent) {
         const bool hasLostOne = likedBeatmaps->GetTotalNumLikedAndUnownedBeatmaps() < shownCount;
         if (updateProgressOnChange || hasLostOne) UpdateValues(/*instant=*/!ActiveInHierarchy());
       }},
      *this);
}

void WishlistProgressElement::UpdateValues(bool instant) {
  const int count = likedBeatmaps->GetTotalNumLikedAndUnownedBeatmaps();
  const int max = likedBeatmaps->GetTotalRequiredLikedBeatmapsForBoxSlot();
  const bool isFull = count >= max;
  shownCount = count;
  fullTextValueLabel->SetText(
      SwayLang::GetTranslator(fullTextValueKey)
          .Bind("count", count)
          .Bind("max", std::max(count, max))  // the player may wish for more songs than necessary
          .Bind("remaining", std::max(max - count, 0))
          .ToString());
  if (progressBar) {
    const float fill = isFull ? 1 : static_cast<float>(count) / static_cast<float>(max);
    instant ? progressBar->SetValue(fill) : progressBar->MoveTo(fill);
  }
  if (state) state->SetStateActive(ProgressFullParam, isFull);
  const bool justReachedFull = !std::exchange(wasFull, isFull) && isFull;
  if (justReachedFull && !instant && heartFlyToLocation)
    PunchScale(*heartFlyToLocation, {0.5f, 0.5f, 0}, Motion::kNumbers.seconds, /*vibrato=*/5);
}

}  // namespace lumaro
