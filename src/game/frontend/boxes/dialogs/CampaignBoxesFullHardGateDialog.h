#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class HardGatesClient;
class ShopItemElement_Legacy;
class UIButton;
class VideoAdShowHelper;

// No song may be played while all slots are full. It offers a pass or an ad, where there is one, and leaves as soon as
// the way is free.
class CampaignBoxesFullHardGateDialog : public UIDialog {
 public:
  void Setup(Callback<> onSkipConfirmed) { onConfirm = std::move(onSkipConfirmed); }  // called after a watched ad
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Ref<ShopItemElement_Legacy> hardGatePassShopItem;

 private:
  Task<> TransitionIn() override;
  Task<> WatchAd();

  Inject<logic::HardGates> hardGates;
  Inject<HardGatesClient> hardGatesClient;
  Inject<Signal<FtueTriggerEvent>> triggerSignal;
  Inject<VideoAdShowHelper> ads;
  Callback<> onConfirm;
  Ref<UIButton> closeButton, watchAdButton;

 public:
  using Self = CampaignBoxesFullHardGateDialog;
  using Authored = Fields<UIDialog, &Self::hardGatePassShopItem, &Self::closeButton, &Self::watchAdButton>;
};

// The same dialog over the results of a song. A bought pass is presented later, in the menu.
class CampaignBoxesFullHardGateDialogRhythmGame final : public CampaignBoxesFullHardGateDialog {
 public:
  void OnInjected() override;
  using Authored = Fields<CampaignBoxesFullHardGateDialog>;
};

}  // namespace lumaro
