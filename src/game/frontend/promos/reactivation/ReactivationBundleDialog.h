#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "model/config/promos.h"

namespace lumaro::logic {
class ReactivationBundleSystem;
class Transaction;
}  // namespace lumaro::logic

namespace lumaro {

class RewardElement;
class StreamableImageUI;
class SwayText;
class TransactionStepRewarderHelper;
class UIButton;

// Gives a returning player their bundle, and shows what is in it. Currencies fly into the currency bar before the
// dialog closes, and are marked as seen. The caller presents the other rewards. If the game ends before, the home
// screen presents all of them in the next session.
class ReactivationBundleDialog final : public UIDialog {
 public:
  void Setup(const Ptr<config::ReactivationBundleTemplate>& bundle, Callback<logic::Transaction*> onComplete,
             bool isCheat);

 private:
  Task<> TransitionOut() override;
  void OnTransitionOutComplete() override;
  void Claim(const config::ReactivationBundleTemplate& bundle, bool isCheat);
  Task<> FlyCurrencies();
  void ShowRewards(const config::ReactivationBundleTemplate& bundle);
  void SetAnyTextReplacements(const config::ReactivationBundleTemplate& bundle);
  void SetAnyImageReplacement(const config::ReactivationBundleTemplate& bundle);

  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<logic::ReactivationBundleSystem> reactivationBundleSystem;
  Inject<logic::VexorLegacyClient> vexorClient;

  Ref<SwayText> titleText, descriptionText, buttonText;
  Ref<UIButton> claimButton;
  Ref<RewardElement> rewardElement;  // the inactive template for one reward
  Ref<Transform> rewardParent;
  Ref<StreamableImageUI> streamableImage;

  std::vector<Ref<RewardElement>> spawnedRewardElements;
  Callback<logic::Transaction*> completeAction;
  Ref<RectTransform> currencySource;  // the element of the last currency reward
  Ref<logic::Transaction> transaction;

 public:
  using Self = ReactivationBundleDialog;
  using Authored = Fields<UIDialog, &Self::titleText, &Self::descriptionText, &Self::buttonText, &Self::claimButton,
                          &Self::rewardElement, &Self::rewardParent, &Self::streamableImage>;
};

}  // namespace lumaro
