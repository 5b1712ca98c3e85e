#pragma once
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro::logic {
struct LikedBeatmapsUpdatedEvent;
}

namespace lumaro {

class Face;
class FlowMultiToggle;
class ProgressBar;

// Shows how many songs are on the wishlist, and how many a wishlist box needs.
class WishlistProgressElement final : public UIElement {
 public:
  void UpdateValues(bool instant);
  RectTransform* HeartFlyToLocation() const { return heartFlyToLocation.get(); }
  void OnInjected() override;

 private:
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<Signal<logic::LikedBeatmapsUpdatedEvent>> likesUpdated;
  Ref<Face> fullTextValueLabel;
  std::string fullTextValueKey = "wishlist-progress-default";  // the text can contain [count], [max] and [remaining]
  Ref<ProgressBar> progressBar;
  Ref<RectTransform> heartFlyToLocation;
  Ref<FlowMultiToggle> state;                      // can be null
  std::string ProgressFullParam = "ProgressFull";  // the state that is on while the wishlist has enough songs
  bool updateProgressOnChange = true;              // false: the screen calls UpdateValues() itself
  bool wasFull = false;
  int shownCount = 0;

 public:
  using Authored =
      Fields<Component, &WishlistProgressElement::fullTextValueLabel, &WishlistProgressElement::fullTextValueKey,
             &WishlistProgressElement::progressBar, &WishlistProgressElement::heartFlyToLocation,
             &WishlistProgressElement::state, &WishlistProgressElement::ProgressFullParam,
             &WishlistProgressElement::updateProgressOnChange>;
};

}  // namespace lumaro
