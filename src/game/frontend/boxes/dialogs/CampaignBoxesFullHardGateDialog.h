#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class HardGatesClient;
class ShopItemElement_Legacy;
class UIButton;
class VideoAdShowHelper;
struct FtueTriggerEvent;

enum class HardGateLook {
  HardGated,
  CantAffordSkip,
  HasGatePassShopOffer,
  ShowWatchAdToUnblock,
  ShowWatchAdButLocked,
  ShowFallbackBackButton
};
class CampaignBoxesFullHardGateDialogState final : public TypedFlowMultiToggle<HardGateLook> {};

// No song may be played while all slots are full. It offers a pass or an ad, where there is one, and leaves as soon as
// the way is free.
class CampaignBoxesFullHardGateDialog : public UIDialog {
 public:
  // The callback runs when the dialog has closed because an ad or a pass has lifted the gate.
  void Setup(Callback<> whenSkipConfirmed) { onSkipConfirmed = std::move(whenSkipConfirmed); }
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Ref<ShopItemElement_Legacy> hardGatePassShopItem;

 private:
  Task<> TransitionIn() override;
  Task<> WatchAd();
  void OnTransitionOutComplete() override;

  Inject<logic::HardGates> hardGates;
  Inject<HardGatesClient> hardGatesClient;
  Inject<Signal<FtueTriggerEvent>> triggerSignal;
  Inject<VideoAdShowHelper> ads;
  Ref<UIButton> closeButton, watchAdButton;
  Ref<CampaignBoxesFullHardGateDialogState> state;

  Callback<> onSkipConfirmed;

 public:
  using Self = CampaignBoxesFullHardGateDialog;
  using Authored =
      Fields<UIDialog, &Self::hardGatePassShopItem, &Self::closeButton, &Self::watchAdButton, &Self::state>;
};

// The same dialog over the results of a song. A bought pass is presented later, in the menu.
class CampaignBoxesFullHardGateDialogRhythmGame final : public CampaignBoxesFullHardGateDialog {
 public:
  void OnInjected() override;
  using Authored = Fields<CampaignBoxesFullHardGateDialog>;
};

}  // namespace lumaro
