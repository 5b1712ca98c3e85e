#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class Face;
class GenericRewardProcess;
class TransactionStepRewarderHelper;
class UIButton;
namespace logic {
class CosmeticRemovedTransactionStep;
class CosmeticRewardsSystem;
class Transaction;
}  // namespace logic

// Shown when one of the player's cosmetic items has been removed from the game. The button claims the replacement,
// which is presented next.
class CosmeticRemovedDialog final : public UIDialog {
 public:
  void Setup(const Ref<logic::CosmeticRemovedTransactionStep>& step, Callback<> whenShown);
  BackKey OnBackKey() override;  // does the same as the button
  void OnInjected() override;

 private:
  void OnGetButtonPressed();

  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<logic::CosmeticRewardsSystem> cosmeticRewards;
  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<GenericRewardProcess> rewardProcess;
  Ref<Face> face;
  Ref<UIButton> getRewardButton;
  Ref<logic::CosmeticRemovedTransactionStep> cosmeticRemovedTransactionStep;
  Callback<> onComplete;

 public:
  using Authored = Fields<UIDialog, &CosmeticRemovedDialog::face, &CosmeticRemovedDialog::getRewardButton>;
};

}  // namespace lumaro
