#pragma once
#include "game/frontend/rewards/boxes/dialogs/CampaignGachaBoxDialog.h"

namespace lumaro {

class SwayText;

// A wishlist box opens only when enough songs are on the wishlist. This dialog tells the player how many are missing.
class NotEnoughLikesForWishlistBoxDialog final : public CampaignGachaBoxDialog {
 public:
  void Setup(const vantor::model::GachaBoxTO* box, Callback<> whenConfirmed, Callback<> whenCancelled, bool mayCancel);
  bool CanCancel() const { return canCancel; }
  BackKey OnBackKey() override;

 private:
  Inject<logic::LikedBeatmapsSystem> likedBeatmapsSystem;
  Ref<SwayText> boxesLeftLabel;
  Callback<> onCancel;
  bool canCancel = true;

 public:
  using Authored = Fields<CampaignGachaBoxDialog, &NotEnoughLikesForWishlistBoxDialog::boxesLeftLabel>;
};

}  // namespace lumaro
