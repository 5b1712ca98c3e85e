#include "game/startup/actions/ScreenActionRunners.h"

#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/config/AppConfig.h"
#include "game/frontend/musiclibrary/AppleMusicSyncDialog.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/tutorials/popups/BaseTutorialPopupUi.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopSystem.h"
#include "model/assets.h"

namespace lumaro {

static constexpr const char* kShowDialogLock = "ShowDialogActionRunner";

// Returns the factory of the menus or of the song, so that a screen gets the services of the current scene.
static EngineFactory& FactoryOfScene(EngineFactory& ofSession) {
  return DiSceneContext::Exists() ? *(*DiSceneContext::Current)->Container()->Resolve<EngineFactory>() : ofSession;
}

// Loads a screen. Input is locked meanwhile.
template <class T>
static Task<Ref<T>> Load(Ref<EngineFactory> ofSession, Ref<EventBus> eventBus, Ptr<assets::EngineAsset> prefab) {
  const InteractionLock lock(*eventBus, kShowDialogLock);
  co_return co_await FactoryOfScene(*ofSession).InstantiateOnDialogLayer<T>(prefab);
}

static Completion<> ShowOnce(UIScreen& screen, Object& waiting) {
  Completion<> closed;
  const Callback<UIScreen*> onGone{&waiting, [closed](UIScreen*) mutable { closed.Set(); }};
  screen.OnScreenClose.Add(onGone);
  screen.OnScreenDestroy.Add(onGone);
  screen.SetDestroyOnTransitionOut(true);
  screen.Enter();
  return closed;
}

Task<> ShowDialogActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  if (Ref<UIDialog> dialog = co_await Load<UIDialog>(&*engineFactory, &*eventBus, action->Dialog()))
    co_await ShowOnce(*dialog, *this);
}

Task<> ShowTutorialPopupActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  if (AppProfile::IsMarketingBuild()) co_return;
  Ref<BaseTutorialPopupUi> popup = co_await Load<BaseTutorialPopupUi>(&*engineFactory, &*eventBus, action->prefab());
  if (!popup) co_return;
  popup->Setup(action);
  Completion<> closed = ShowOnce(*popup, *this);
  if (!action->continueWithoutWaiting) co_await closed;
}

Task<> ShowAppleMusicUpsellActionRunner::RunAction(Ptr<Action>, Ref<ActionRequest>) {
  const Ref<AppleMusicSyncDialog> dialog = co_await screenManager->GetScreen<AppleMusicSyncDialog>();
  if (!dialog) co_return;
  dialog->SetupForEntry(AppleMusicSyncDialog::EntryLocationType::Upsell);
  dialog->Enter();
  while (dialog && dialog->IsOpen() && dialog->State() != ScreenState::Active) co_await NextFrame();
}

Task<> ScrollToShopItemActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  constexpr const char* kScrolling = "ScrollToShopItemActionRunner";
  const Ref<ShopScreen> shop = screenManager->Container().GetScreen<ShopScreen>();
  const logic::ShopSystem::Items items = shopSystem->GetCurrentShopItems();
  const auto named = std::ranges::find_if(items, [&action](const Ref<logic::LegacyShopItem>& item) {
    return item->GetTemplate() && item->GetTemplate()->idLabel.find(action->itemNameBeginsWith) != std::string::npos;
  });
  if (!shop || named == items.end()) co_return;
  const InteractionLock lock(*eventBus, kScrolling);
  while (shop && shop->State() == ScreenState::TransitioningIn) co_await NextFrame();
  if (shop && shop->State() == ScreenState::Active) co_await shop->ScrollToItem(*named);
}

}  // namespace lumaro
