#include "game/frontend/rewards/cases/opening/WishlistPrompt.h"

#include "game/frontend/rewards/boxes/Wishlist.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/text/SwayLang.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"

namespace lumaro {

void WishlistPrompt::OnInjected() {
  wishlistContinueBtn->AddListener({this, [this] { confirmed.Set(); }});
  wishlistEditBtn->AddListener({this, &WishlistPrompt::HandleWishlistEditClicked});
}

Task<> WishlistPrompt::Confirm() {
  confirmed = {};
  Refresh();
  co_await tempo->WaitForPlayer(confirmed);
  Owner()->SetActive(false);
}

void WishlistPrompt::Refresh() {
  Owner()->SetActive(true);
  const bool isReady = likedBeatmaps->HasEnoughLikedSongsToOpen();
  wishlistContinueBtn->Owner()->SetActive(isReady);
  if (isReady) return face->SetDetail(Lang::Tran("wishlist-gachabox-ready"));
  const int required = likedBeatmaps->GetTotalRequiredLikedBeatmapsForBoxSlot(),
            liked = likedBeatmaps->GetTotalNumLikedAndUnownedBeatmaps();
  SwayLangTranslator& text = SwayLang::GetTranslator("wishlist-gachabox-songsNeeded");
  face->SetDetail(
      text.Bind("totalCount", required)
          .Bind("likedCount", liked)
          .Bind("neededCount", std::max(0, required - liked))
          .ToString());
}

void WishlistPrompt::HandleWishlistEditClicked() {
  UIScreen& screen = *GetComponentInParent<UIScreen>();
  screen.TrackAppView(
      likedBeatmaps->HasEnoughLikedSongsToOpen() ? "wishlist_cardbox_edit" : "wishlist_cardbox_edit_forced");
  Owner()->SetActive(false);
  ShowSongsToWishFor(
      *eventBus, As<RectTransform>(screen.Placement()), {this, &WishlistPrompt::OnSongCollectionScreenClose});
}

void WishlistPrompt::OnSongCollectionScreenClose() {
  if (likedBeatmaps->HasEnoughLikedSongsToOpen()) confirmed.Set();
  else Refresh();
}

}  // namespace lumaro
