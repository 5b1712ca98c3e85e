#pragma once
#include "game/services/actions/BaseActionRunner.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

namespace logic {
class ShopSystem;
}
class EngineFactory;
class ScreenManager;

// Actions that show a screen and wait until the player closes it. If the screen cannot be loaded, the action does
// nothing.

class ShowDialogActionRunner final : public BaseActionRunner<config::ShowDialogAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
};

class ShowTutorialPopupActionRunner final : public BaseActionRunner<config::ShowTutorialPopupAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
};

// Waits until the shop is open, and scrolls to the first item whose label contains the action's text.
class ScrollToShopItemActionRunner final : public BaseActionRunner<config::ScrollToShopItemAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<ScreenManager> screenManager;
  Inject<logic::ShopSystem> shopSystem;
  Inject<EventBus> eventBus;
};

// Offers to connect the player's music library. The action ends as soon as the dialog is open.
class ShowAppleMusicUpsellActionRunner final : public BaseActionRunner<config::ShowAppleMusicUpsellAction> {
  Task<> RunAction(Ptr<Action>, Ref<ActionRequest>) override;
  Inject<ScreenManager> screenManager;
};

// Only older content uses this action. New features open their own dialogs.
class ShowFeatureUnlockedDialogActionRunner final : public BaseActionRunner<config::ShowFeatureUnlockedDialogAction> {
  Task<> RunAction(Ptr<Action>, Ref<ActionRequest>) override { co_await NextFrame(); }
};

}  // namespace lumaro
