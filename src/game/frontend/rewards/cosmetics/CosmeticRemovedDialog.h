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

// A cosmetic of the player's has left the game. The button claims what he gets for it, which is shown next.
class CosmeticRemovedDialog final : public UIDialog {
 public:
  void Setup(const Ref<logic::CosmeticRemovedTransactionStep>& step, Callback<> whenShown);
  BackKey OnBackKey() override;  // claims too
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
