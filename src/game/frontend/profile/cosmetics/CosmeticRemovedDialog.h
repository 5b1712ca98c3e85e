#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class CurrencyCollector;
class Face;
class GenericRewardProcess;
class TransactionStepRewarderHelper;
class UIButton;
namespace logic {
class CosmeticRemovedTransactionStep;
class CosmeticRewardsSystem;
class Transaction;
}  // namespace logic

// Shown when one of the player's cosmetic items has been removed from the game. When the dialog closes, it claims the
// replacement and presents it.
class CosmeticRemovedDialog final : public UIDialog {
 public:
  void Setup(const Ref<logic::CosmeticRemovedTransactionStep>& step, Callback<> whenShown);
  void Close(Callback<> onClosed = {}) override;  // also claims the replacement
  void OnInjected() override;

 private:
  Task<> ClaimReplacement();

  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<logic::CosmeticRewardsSystem> cosmeticRewards;
  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<CurrencyCollector> currencyCollector;
  Inject<GenericRewardProcess> rewardProcess;
  Ref<Face> face;
  Ref<UIButton> getRewardButton;
  Ref<logic::CosmeticRemovedTransactionStep> cosmeticRemovedTransactionStep;
  Callback<> onComplete;

 public:
  using Authored = Fields<UIDialog, &CosmeticRemovedDialog::face, &CosmeticRemovedDialog::getRewardButton>;
};

}  // namespace lumaro
