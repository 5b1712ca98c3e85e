#include "game/ui/popups/AndroidBackButton.h"

#include "engine/app/PlatformServices.h"
#include "engine/input/Keyboard.h"
#include "engine/ui/Gui.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/app/lifecycle/AppState.h"
#include "game/text/Lang.h"
#include "game/ui/input/BackKey.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/ShowPopupEvent.h"

namespace lumaro {

static constexpr const char* kLock = "WaitAndPauseApp";

void AndroidBackButton::Update() {
  const bool pressed = Keyboard::WentDown(Key::Back) && !held;  // the system repeats the press while the key is held
  held = Keyboard::IsDown(Key::Back);
  if (pressed && !Gui::KeepsBackKey()) BackButton();
}

void AndroidBackButton::BackButton() {
  if (loadingScreens->Showing() || disabled || interactionLocker->Locked()) return;
  while (!screens.empty()) {
    Ref<Component> screen = screens.back();
    screens.pop_back();
    auto* listener = screen && screen->ActiveAndEnabled() ? As<IBackKeyListener>(screen.get()) : nullptr;
    if (!listener) continue;
    Logger::LogCh("UI", "Back button pressed. Processing action for ", screen->Name());
    const BackKey answer = listener->OnBackKey();
    if (answer == BackKey::NotMine) continue;
    if (answer == BackKey::Stays || answer == BackKey::OffersToQuit) screens.push_back(screen);
    if (answer == BackKey::BackToMain) mainScreen->Dispatch({});
    if (answer == BackKey::OffersToQuit) OfferToQuit();
    return;
  }
}

void AndroidBackButton::OfferToQuit() {
  ShowPopupWithButtonsEvent question;
  question.Title = Lang::Tran("quit-screen-title");
  question.Description = Lang::Tran("quit-screen-description");
  question.ButtonA = {.Text = Lang::Tran("quit-screen-cancel")};
  question.ButtonB = {.Text = Lang::Tran("quit-screen-ok"), .Action = {this, &AndroidBackButton::CloseApp}};
  showPopup->Dispatch(question);
}

void AndroidBackButton::CloseApp() {
  if (featureFlags && featureFlags->AndroidBackButtonMinimises()) {
    Logger::Warn("Minimising app via back button!");
    coroutineRunner->StartCoroutine(WaitAndMinimise());
    return;
  }
  Logger::Warn("Quitting app via back button!");
  ApplicationRunningState::SetApplicationIsRunning(false);
  Application::Quit();
}

Task<> AndroidBackButton::WaitAndMinimise() {
  InteractionLock lock(*eventBus, kLock);
  co_await Wait(0.3f);  // lets the popup close first
  lock.End();
  PlatformServices::Current().homeScreen->Show();
}

}  // namespace lumaro
