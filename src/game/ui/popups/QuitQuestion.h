#pragma once
#include "game/ui/input/InteractionLock.h"

namespace lumaro {

class AppContextFeatureFlags;
class InteractionLocker;
struct RestartEvent;
struct ShowPopupWithButtonsEvent;

// Asks the player before the game ends. The back key on the home screen always leads here. Closing the window does only
// if something would be lost; closing it again ends the game.
class QuitQuestion final : public Object, public IDiDestroyedHandler {
 public:
  // Says what the player would lose if the game ended now. Returns an empty text if everything is saved.
  Func<std::string> WhatWouldBeLost;

  void Ask() { Ask({this, &QuitQuestion::CloseApp}); }
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  std::string DescribeLoss() const;
  void Ask(Callback<> onQuit, Callback<> onStay = {});
  bool AskBeforeWindowCloses();
  void KeepPlaying();
  void CloseApp();
  void Quit();
  Task<> WaitAndMinimise();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;
  Inject<InteractionLocker> interactionLocker;
  Inject<AppContextFeatureFlags> featureFlags{optional};
  Inject<Signal<RestartEvent>> restart;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  // Exists while the window closes: until the player has answered, or a restart has closed the question.
  std::optional<LiftedInteractionLock> windowCloses;
};

}  // namespace lumaro
