#pragma once
#include "game/services/actions/BaseActionRunner.h"

namespace lumaro {

namespace logic {
class ShopSystem;
}
class EngineFactory;
class ScreenManager;

// Actions that show something, and end when the player is done with it. What cannot be loaded is left out.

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

// To the first item that has the action's text anywhere in its label, once the shop has come in.
class ScrollToShopItemActionRunner final : public BaseActionRunner<config::ScrollToShopItemAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<ScreenManager> screenManager;
  Inject<logic::ShopSystem> shopSystem;
  Inject<EventBus> eventBus;
};

// Offers the link to the player's music library. The actions go on as soon as the dialog has come in.
class ShowAppleMusicUpsellActionRunner final : public BaseActionRunner<config::ShowAppleMusicUpsellAction> {
  Task<> RunAction(Ptr<Action>, Ref<ActionRequest>) override;
  Inject<ScreenManager> screenManager;
};

// Older content still asks for it; new features announce themselves.
class ShowFeatureUnlockedDialogActionRunner final : public BaseActionRunner<config::ShowFeatureUnlockedDialogAction> {
  Task<> RunAction(Ptr<Action>, Ref<ActionRequest>) override { co_await NextFrame(); }
};

}  // namespace lumaro
