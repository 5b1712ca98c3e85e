#include "game/frontend/rewards/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"

#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"

namespace lumaro {

void NotEnoughLikesForWishlistBoxDialog::Setup(
    const vantor::model::GachaBoxTO* box, Callback<> whenConfirmed, Callback<> whenCancelled, bool mayCancel) {
  CampaignGachaBoxDialog::Setup(box, std::move(whenConfirmed));
  onCancel = std::move(whenCancelled);
  canCancel = mayCancel;
  closeButton->Owner()->SetActive(canCancel);
  const int missing = std::max(
      1, likedBeatmapsSystem->GetTotalRequiredLikedBeatmapsForBoxSlot() -
             likedBeatmapsSystem->GetTotalNumLikedAndUnownedBeatmaps());
  boxesLeftLabel->SetLoc(SwayLang::GetTranslator("wishlist-songs-missing").Bind("num", missing));
}

BackKey NotEnoughLikesForWishlistBoxDialog::OnBackKey() {
  if (!canCancel || !CanClose()) return BackKey::Stays;
  if (onCancel) onCancel();
  return CampaignGachaBoxDialog::OnBackKey();
}

}  // namespace lumaro
