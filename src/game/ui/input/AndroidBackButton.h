#pragma once
#include "game/app/IDiUpdater.h"
#include "game/ui/input/IBackButton.h"

namespace lumaro {

class AppContextFeatureFlags;
class InteractionLocker;
class LoadingScreenController;
struct ShowPopupWithButtonsEvent;

// Asks what was opened last what the back key does there. At the bottom of it all the player is asked whether to quit.
class AndroidBackButton final : public Object, public IBackButton, public IUpdatableBehaviour {
 public:
  void Clean() override { screens.clear(); }
  void AddScreen(const Ref<Component>& screen) override { screens.push_back(screen); }
  void Disable() override { disabled = true; }
  void Enable() override { disabled = false; }

  void Update() override;
  void BackButton();  // as if the key went down
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  void OfferToQuit();
  void CloseApp();
  Task<> WaitAndMinimise();

  Inject<IDiUpdater> updater;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;
  Inject<LoadingScreenController> loadingScreens;
  Inject<InteractionLocker> interactionLocker;
  Inject<AppContextFeatureFlags> featureFlags{optional};
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<Signal<MainScreenEvent>> mainScreen;

  std::vector<Ref<Component>> screens;  // the newest last; closed ones go when the key finds them
  bool disabled = false, held = false;
};

}  // namespace lumaro
