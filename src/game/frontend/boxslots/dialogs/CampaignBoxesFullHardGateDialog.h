#pragma once
#include "game/app/events/EventBusCommand.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class HardGatesClient;
class ShopItemElement_Legacy;
class TransactionStepRewarderHelper;
class UIButton;
class VideoAdShowHelper;
struct FtueTriggerEvent;
struct ShopItemPurchase;
struct ShowHardGateDialogEvent;

enum class HardGateLook {
  HardGated,
  CantAffordSkip,
  HasGatePassShopOffer,
  ShowWatchAdToUnblock,
  ShowWatchAdButLocked,
  ShowFallbackBackButton
};
class CampaignBoxesFullHardGateDialogState final : public TypedFlowMultiToggle<HardGateLook> {};

// Shown while all box slots are full, because no song can be played then (the "hard gate"). It offers a pass or an ad,
// if available. It closes as soon as songs can be played again.
class CampaignBoxesFullHardGateDialog : public UIDialog {
 public:
  // Called when the dialog has closed because an ad allows the player to go on. After the purchase of a pass, the home
  // screen first shows the time that was bought, and the player starts the song.
  void Setup(Callback<> whenSkipConfirmed) { onSkipConfirmed = std::move(whenSkipConfirmed); }
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Ref<ShopItemElement_Legacy> hardGatePassShopItem;
  bool goesOnAfterPurchase = false;

 private:
  Task<> TransitionIn() override;
  bool RefreshAd();  // returns whether an ad can be watched now
  Task<> WatchAd();
  void OnTransitionOutComplete() override;

  Inject<logic::HardGates> hardGates;
  Inject<HardGatesClient> hardGatesClient;
  Inject<Signal<FtueTriggerEvent>> triggerSignal;
  Inject<VideoAdShowHelper> ads;
  Ref<UIButton> closeButton, watchAdButton;
  Ref<CampaignBoxesFullHardGateDialogState> state;

  Callback<> onSkipConfirmed;
  bool isWatchingAd = false;

 public:
  using Self = CampaignBoxesFullHardGateDialog;
  using Authored =
      Fields<UIDialog, &Self::hardGatePassShopItem, &Self::closeButton, &Self::watchAdButton, &Self::state>;
};

class ShowHardGateDialogCommand final : public EventBusCommand<ShowHardGateDialogEvent> {
 public:
  void Execute(const ShowHardGateDialogEvent& event) override;

 private:
  Inject<ScreenManager> screenManager;
};

// The same dialog on the results screen of a song. After the purchase of a pass, the player goes on at once. So the
// pass counts as seen.
class CampaignBoxesFullHardGateDialogRhythmGame final : public CampaignBoxesFullHardGateDialog {
 public:
  void OnInjected() override;

 private:
  Task<> MarkPassAsSeen(Ref<ShopItemPurchase> purchase);

  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<logic::UserTransactions> transactions;

 public:
  using Authored = Fields<CampaignBoxesFullHardGateDialog>;
};

}  // namespace lumaro
