/*
 * Opens the star road and its venue dialog, and turns a chosen milestone into a claim. On
 * injection it joins the home popups, so the road appears by itself while venue steps are unseen.
 * Claim checks the state, executes the command and announces the result; ClaimMilestoneCoroutine
 * puts the box checks and the wishlist detour before it and the presentation of the rewards after
 * it.
 */
#include "game/frontend/starroad/StarMilestonesScreenController.h"

#include "core/tasks/Completes.h"
#include "game/frontend/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/boxes/Wishlist.h"
#include "game/frontend/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/starroad/StarMilestonesScreen.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/milestones/VenueUnlockedTransactionStep.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/transactions/Transaction.h"
#include "logic/transactions/UserTransactions.h"
#include "model/vantor.commands.h"

namespace lumaro {

void StarMilestonesScreenController::OnInjected() {
  popups->Add(HomePopup::VenueUnlock,
              {this, [this](Callback<> next) {
                 // Without an unseen venue, next is left unused and false is returned. Otherwise
                 // next travels through Show into the road's Setup and is called when the road has
                 // closed.
                 if (transactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>().empty()) return false;
                 Show(std::move(next));
                 return true;
               }});
}

void StarMilestonesScreenController::Show(Callback<> onClose) {
  screenManager->RequestScreen<StarMilestonesScreen>(
      {this, [onClose](StarMilestonesScreen* road) {
         road->Setup(onClose);
         road->Enter();
       }});
}

void StarMilestonesScreenController::HandleMilestoneInfoSelected(const logic::StarMilestoneGroup& milestoneGroup) {
  // The group is captured by reference and must still exist when the dialog is delivered, so a
  // temporary copy must not be passed.
  screenManager->RequestScreen<StarMilestoneVenueInfoDialog>(
      {this, [&milestoneGroup](StarMilestoneVenueInfoDialog* dialog) {
         dialog->Setup(milestoneGroup);
         dialog->Enter();
       }});
}

Ref<logic::Transaction> StarMilestonesScreenController::Claim(config::StarMilestoneTemplate& milestone) {
  // Guards against a second claim of the same milestone and against one that is not yet reached.
  if (userStarMilestones->GetMilestoneStatus(milestone) != logic::UserStarMilestones::MilestoneState::Claimable)
    return {};
  const auto audit = New<vantor::commands::ClaimStarMilestone_VexorAudit>(milestone.Root());
  audit->set_milestone(&milestone);
  const Ref<logic::Transaction> transaction = vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit);
  // An empty transaction means that the command raised none; listeners then hear nothing.
  if (transaction) milestoneClaimed->Dispatch({&milestone});
  return transaction;
}

Task<> StarMilestonesScreenController::ClaimMilestoneCoroutine(
    Ptr<config::StarMilestoneTemplate> milestone, Ref<RectTransform> source) {
  // All box checks come before the claim, so leaving early keeps the milestone claimable. Other
  // rewards skip this block.
  if (const auto* reward = As<config::GachaBoxRewardTemplate>(milestone->reward.get()); reward && reward->GachaBox()) {
    const auto box = New<logic::model::GachaBoxTO>(milestone->Root());
    box->set_box(reward->GachaBox());
    if (!campaignGachaBoxOpener->CanOpenOrShowDialog(box.get())) co_return;
    auto lacksWishes = [&] {
      return logic::BoxTests::TestIsWishlistBox(box.get()) && !likedBeatmaps->HasEnoughLikedSongsToOpen();
    };
    if (lacksWishes()) co_await ShowWishlistSequence(box);
    // Asked afresh, because the player may have cancelled or liked too few songs in the meantime.
    if (lacksWishes()) co_return;
  }
  co_await rewardProcess->ShowRewardsProcess({.Transaction = Claim(*milestone), .CurrencySourceTransform = source});
}

Task<> StarMilestonesScreenController::ShowWishlistSequence(Ptr<logic::model::GachaBoxTO> box) {
  const Ref<StarMilestonesScreen> road = co_await screenManager->GetScreen<StarMilestonesScreen>();
  const Ref<NotEnoughLikesForWishlistBoxDialog> dialog =
      co_await screenManager->GetScreen<NotEnoughLikesForWishlistBoxDialog>();
  Completion<> over;
  auto wish = [this, road, over] {
    ShowSongsToWishFor(*eventBus, As<RectTransform>(road->Placement()), Completes(over));
  };
  // Cancelling and finishing the song list both complete the same object, so the waiting claim
  // goes on either way.
  dialog->Setup(box.get(), {this, wish}, /*whenCancelled=*/Completes(over), /*mayCancel=*/true);
  dialog->Enter();
  co_await over;
}

}  // namespace lumaro
