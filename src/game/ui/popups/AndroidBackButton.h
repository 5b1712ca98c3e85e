#pragma once
#include "game/app/IDiUpdater.h"
#include "game/ui/input/IBackButton.h"

namespace lumaro {

class InteractionLocker;
class LoadingScreenController;
class QuitQuestion;

// Passes the back key to the screen that was opened last. On the home screen, the key leads to QuitQuestion.
class AndroidBackButton final : public Object, public IBackButton, public IUpdatableBehaviour {
 public:
  void Clean() override { screens.clear(); }
  void AddScreen(const Ref<Component>& screen) override { screens.push_back(screen); }
  void Disable() override { disabled = true; }
  void Enable() override { disabled = false; }

  void Update() override;
  void BackButton();  // acts as if the key was pressed
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  Inject<IDiUpdater> updater;
  Inject<LoadingScreenController> loadingScreens;
  Inject<InteractionLocker> interactionLocker;
  Inject<QuitQuestion> quitQuestion;
  Inject<Signal<MainScreenEvent>> mainScreen;

  std::vector<Ref<Component>> screens;  // newest last; closed screens are removed when the key is pressed
  bool disabled = false, held = false;
};

}  // namespace lumaro
