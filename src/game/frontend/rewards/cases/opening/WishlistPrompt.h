#pragma once
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro {

class Face;
class OpeningTempo;
class UIButton;

// Shown before cards fill a case that gives a song from the wishlist. The player can change the wishlist first, and has
// to if it has too few songs.
class WishlistPrompt final : public UIElement {
 public:
  Task<> Confirm();
  void OnInjected() override;

 private:
  void Refresh();
  void HandleWishlistEditClicked();
  void OnSongCollectionScreenClose();

  Inject<EventBus> eventBus;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Ref<OpeningTempo> tempo;
  Ref<Face> face;
  Ref<UIButton> wishlistEditBtn, wishlistContinueBtn;
  Completion<> confirmed;

 public:
  using Self = WishlistPrompt;
  using Authored = Fields<UIElement, &Self::tempo, &Self::face, &Self::wishlistEditBtn, &Self::wishlistContinueBtn>;
};

}  // namespace lumaro
