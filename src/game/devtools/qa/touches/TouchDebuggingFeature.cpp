/*
 * Connects the touch screen to the session: a menu entry requests it, and the other functions
 * register its components and define its layer and lifetime. The request names only the type, so
 * it relies on that definition.
 */
#include "game/devtools/qa/touches/TouchDebuggingFeature.h"

#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/qa/touches/TouchDebuggingScreen.h"
#include "game/devtools/qa/touches/TouchDebuggingTouchElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

class TouchDebuggingEntry final : public MenuEntries {
  void OnInjected() override { AddMenu("QA/Touches", {this, &TouchDebuggingEntry::Open}); }
  void Open() {
    HideConsole();
    // A second press must not open a second screen. The first check covers the time while the
    // screen loads, the second the time while it is open.
    if (!screenManager->HasScreensCurrentlyLoading() && FindComponents<TouchDebuggingScreen>().empty())
      screenManager->RequestDialog<TouchDebuggingScreen>();
  }

  Inject<ScreenManager> screenManager;
};

}  // namespace

void TouchDebuggingFeature::BindSession(DiContainer& session) { session.Bind<TouchDebuggingEntry>(); }

void TouchDebuggingFeature::RegisterTypes() { RegisterComponents<TouchDebuggingScreen, TouchDebuggingTouchElement>(); }

void TouchDebuggingFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  // The screen is never kept after closing, so each opening starts with fresh markers and a
  // largest latency of 0.
  screens.Define<TouchDebuggingScreen>(
      {.Asset = assets.TouchDebuggingScreen(),
       .Layer = ScreenLayer::Debug,
       .CreationType = ScreenCreationType::CreateOnDemand,
       .PersistenceType = ScreenPersistenceType::NeverPersist});
}

}  // namespace lumaro
