#pragma once
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro {

class Face;
class OpeningTempo;
class UIButton;

// Cards are about to open a case whose song comes from the wish list. The player may change the list first, and must
// while it is too short.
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
