#include "game/frontend/profile/cosmetics/CosmeticPresenters.h"

#include "game/frontend/profile/cosmetics/CosmeticDialogs.h"
#include "game/frontend/profile/cosmetics/CosmeticRemovedDialog.h"
#include "game/frontend/profile/cosmetics/CosmeticRewardDialog.h"
#include "game/frontend/profile/cosmetics/CosmeticUnlockedDialogs.h"
#include "game/frontend/profile/customisations/TrackSkinRewardDialog.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

using namespace logic;

template <class TDialog, class TShown>
void CosmeticPresenters::Show(TShown shown, Callback<> onComplete) {
  screenManager->RequestScreen<TDialog>(
      {this, [shown, onComplete](TDialog* dialog) {
         if (!dialog) return onComplete();
         dialog->Setup(shown, onComplete);
         dialog->Enter();
       }});
}

template <class TStep, class TDialog, class TUnlockedDialog>
void CosmeticPresenters::Add(Cosmetic (*wonBy)(const TStep&)) {
  rewardProcess->AddPresenter<TStep>(
      {this, [this, wonBy](TStep* step, Callback<> onComplete) {
         const Cosmetic won = wonBy(*step);
         const bool showRewardDialog = As<GenericBoxTransactionStep>(step->ParentStep.get()) != nullptr;
         rewarderHelper->SendTransactionStepSeenAudit(step);
         if (won.Kind().empty()) onComplete();  // the item has been removed from the game
         else if (showRewardDialog) Show<TDialog>(won, onComplete);
         else Show<TUnlockedDialog>(won, onComplete);
       }});
}

void CosmeticPresenters::OnInjected() {
  Add<CallingCardUnlockedTransactionStep, CallingCardRewardDialog, CallingCardUnlockedDialog>([](const auto& step) {
    return Cosmetic{.callingCard = step.Cosmetic()};
  });
  Add<EmojiUnlockedTransactionStep, EmojiRewardDialog, EmoteUnlockedDialog>([](const auto& step) {
    return Cosmetic{.emoji = step.Cosmetic()};
  });
  Add<ProfileIconUnlockedTransactionStep, ProfileIconRewardDialog>([](const auto& step) {
    return Cosmetic{.profileIcon = step.Cosmetic()};
  });
  Add<CosmeticRewardTransactionStep, CosmeticRewardDialog>([](const auto& step) {
    return Cosmetic{step.StepTO->callingCard(), step.StepTO->trackSkin(), step.StepTO->profileIcon(),
                    step.StepTO->emoji(), step.StepTO->cosmeticGachaBoxRewardTemplate};
  });
  rewardProcess->AddPresenter<TrackSkinUnlockedTransactionStep>(
      {this, [this](TrackSkinUnlockedTransactionStep* step, Callback<> onComplete) {
         const Ptr<LiveOpsTrackSkinTemplate> skin = step->Cosmetic();
         rewarderHelper->SendTransactionStepSeenAudit(step);
         if (skin) Show<TrackSkinRewardDialog>(skin, onComplete);
         else onComplete();
       }});
  rewardProcess->AddPresenter<CosmeticRemovedTransactionStep>(
      {this, [this](CosmeticRemovedTransactionStep* step, Callback<> onComplete) {
         Show<CosmeticRemovedDialog>(Ref<CosmeticRemovedTransactionStep>(step), onComplete);
       }});
}

}  // namespace lumaro
