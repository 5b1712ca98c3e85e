#include "game/ui/popups/AndroidBackButton.h"

#include "engine/input/Keyboard.h"
#include "engine/ui/Gui.h"
#include "game/ui/input/BackKey.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/QuitQuestion.h"

namespace lumaro {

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
    if (answer == BackKey::OffersToQuit) quitQuestion->Ask();
    return;
  }
}

}  // namespace lumaro
