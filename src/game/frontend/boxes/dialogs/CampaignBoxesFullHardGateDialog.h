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
class CampaignBoxesFullHardGateDialog final : public UIDialog {
 public:
  void OnInjected() override;
  void OnUpdate() override;

 private:
  Task<> TransitionIn() override;
  Task<> WatchAd();

  Inject<logic::HardGates> hardGates;
  Inject<HardGatesClient> hardGatesClient;
  Inject<Signal<FtueTriggerEvent>> triggerSignal;
  Inject<VideoAdShowHelper> ads;
  Ref<ShopItemElement_Legacy> hardGatePassShopItem;
  Ref<UIButton> closeButton, watchAdButton;

 public:
  using Self = CampaignBoxesFullHardGateDialog;
  using Authored = Fields<UIDialog, &Self::hardGatePassShopItem, &Self::closeButton, &Self::watchAdButton>;
};

}  // namespace lumaro
