/*
 * Gives the scripted support SDK one unread answer, and closes its page from a menu entry or from
 * a coroutine that watches the back key.
 */
#include "game/devtools/qa/support/SupportDeskFeature.h"

#include "core/tasks/TaskRunner.h"
#include "engine/app/ScriptedServices.h"
#include "engine/input/Keyboard.h"
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

namespace {

class SupportDeskEntries final : public MenuEntries {
  void OnInjected() override {
    auto* desk = dynamic_cast<ScriptedSupportSdk*>(PlatformServices::Current().supportSdk.get());
    // With any other SDK the cast gives null, and then neither the entry nor the coroutine exists.
    if (!desk) return;
    desk->status = kSupportInitialised;
    desk->updates = {{"4711", /*newComments=*/1}};
    AddMenu("QA/Support/Close page", {this, [] { PlatformServices::Current().supportSdk->PressClose(); }});
    runner->StartCoroutine(CloseAtBackKey());
  }

  Task<> CloseAtBackKey() {
    for (;;) {
      co_await NextFrame();
      // The SDK is looked up again in each frame, so a missing one only makes that turn idle.
      // Every path back to the top waits for a frame.
      const auto* desk = As<ScriptedSupportSdk>(PlatformServices::Current().supportSdk.get());
      if (!desk || !desk->isPageOpen || !Keyboard::WentDown(Key::Back)) continue;
      co_await NextFrame();  // otherwise the same press would also close a screen of the game
      PlatformServices::Current().supportSdk->PressClose();
    }
  }

  Inject<ICoroutineRunner> runner;
};

}  // namespace

void SupportDeskFeature::BindSession(DiContainer& session) { session.Bind<SupportDeskEntries>(); }

}  // namespace lumaro
