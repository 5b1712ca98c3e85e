#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro::logic {
class LegacyShopItem;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class GradientCore;
class DynamicContextImage;
class MainMenuController;
class ShopScreenRoosters;
class UIButton;

// A bubble on the shop tab that shows a box for sale. A tap opens the shop at this item. The bubble stays until the
// player leaves the home screen. It belongs to the home screen, so it does not count as an open dialog.
class ShopBundleMenuTabBubble final : public UIAnimationScreen {
 public:
  void Populate(const Ref<logic::LegacyShopItem>& item);
  void OnInjected() override;
  void OnUpdate() override;
  BackKey OnBackKey() override { return BackKey::NotMine; }
  bool ShouldLockInteractionDuringTransition() const override { return false; }  // it appears while the player taps

 private:
  void HandleSelect();

  Inject<MainMenuController> mainMenuController;
  Inject<ShopScreenRoosters> shopRoosters;
  Inject<logic::VantorTime> time;

  Ref<UIButton> selectButton;  // its badge counts the free gifts, because the bubble covers the tab's badge
  std::vector<Ref<UIButton>> closeButtons;
  Ref<DynamicContextImage> bundleImage;
  Ref<GradientCore> bundleBackgroundGradientImage;
  Ref<logic::LegacyShopItem> shopItem;

 public:
  using Self = ShopBundleMenuTabBubble;
  using Authored = Fields<UIAnimationScreen, &Self::selectButton, &Self::closeButtons, &Self::bundleImage,
                          &Self::bundleBackgroundGradientImage>;
};

}  // namespace lumaro
