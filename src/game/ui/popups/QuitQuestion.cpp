#include "game/ui/popups/QuitQuestion.h"

#include "core/storage/SafeFiles.h"
#include "engine/app/PlatformServices.h"
#include "engine/input/WindowFocus.h"
#include "engine/loop/MainLoop.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/ShowPopupEvent.h"

namespace lumaro {

static constexpr const char* kMinimiseLock = "WaitAndPauseApp";

void QuitQuestion::OnInjected() {
  *MainLoop::KeepsWindowOpen = {this, &QuitQuestion::AskBeforeWindowCloses};
  restart->Add({this, [this](const RestartEvent&) { KeepPlaying(); }});
}
void QuitQuestion::OnDiDestroyed() { *MainLoop::KeepsWindowOpen = {}; }

// Tries again to write what did not fit on the disk before.
std::string QuitQuestion::DescribeLoss() const {
  try {
    SafeFiles::Flush(/*patience=*/std::chrono::seconds(1));  // a slow disk goes on while the game ends
  } catch (const Error& failed) {
    Logger::Warn("Not everything is saved:", failed.what());
    return Lang::Tran("quit-screen-unwritten");
  }
  return WhatWouldBeLost ? WhatWouldBeLost() : "";
}

void QuitQuestion::Ask(Callback<> onQuit, Callback<> onStay) {
  const std::string loss = DescribeLoss();
  ShowPopupWithButtonsEvent question;
  question.Title = Lang::Tran(loss.empty() ? "quit-screen-title" : "quit-screen-title-unsaved");
  question.Description = loss.empty() ? Lang::Tran("quit-screen-description") : loss;
  question.DisableBackButton = bool(onStay);  // it must be called
  question.ButtonA = {.Text = Lang::Tran("quit-screen-cancel"), .Action = std::move(onStay)};
  question.ButtonB = {.Text = Lang::Tran("quit-screen-ok"), .Action = std::move(onQuit)};
  showPopup->Dispatch(question);
}

bool QuitQuestion::AskBeforeWindowCloses() {
  if (DescribeLoss().empty() || windowCloses) return false;
  windowCloses.emplace(&*interactionLocker);
  Ask({this, &QuitQuestion::Quit}, {this, &QuitQuestion::KeepPlaying});
  return true;
}

// MainLoop has reported a loss of the focus, so that a song pauses. Outside a song, the next one would pause.
void QuitQuestion::KeepPlaying() {
  windowCloses.reset();
  WindowFocus::Tell(/*hasFocus=*/true);
}

void QuitQuestion::CloseApp() {
  if (featureFlags && featureFlags->AndroidBackButtonMinimises()) {
    Logger::Warn("Minimising app via back button!");
    coroutineRunner->StartCoroutine(WaitAndMinimise());
  } else {
    Logger::Warn("Quitting app via back button!");
    Quit();
  }
}

void QuitQuestion::Quit() {
  ApplicationRunningState::SetApplicationIsRunning(false);
  Application::Quit();
}

Task<> QuitQuestion::WaitAndMinimise() {
  InteractionLock lock(*eventBus, kMinimiseLock);
  co_await Wait(0.3f);  // lets the popup close first
  lock.End();
  PlatformServices::Current().homeScreen->Show();
}

}  // namespace lumaro
