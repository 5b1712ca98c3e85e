/*
 * Asks the server for the running A/B tests at the start of a session and, if there are some,
 * holds the start until the developer has chosen. DoPickABTests returns early when the setting is
 * off, the request fails or the list is empty. Completion objects turn the callbacks of the screen
 * into something the coroutine can await.
 */
#include "game/devtools/abtests/ABTestPicker.h"

#include "data/ConfigHandle.h"
#include "game/config/AppConfig.h"
#include "game/config/DeveloperSettings.h"
#include "game/devtools/abtests/SelectABTestScreen.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr const char* kStartup = "Startup";

// Catches errors, because a failed request must not stop the session from starting.
static Task<> AskForTests(Ref<CMSABTesting> abTesting, Completion<CMSABTesting::ABTestsInfo> answer) {
  try {
    answer.Set(co_await abTesting->GetTestInfoAsync());
  } catch (const std::exception& error) {
    Logger::WarnCh(kStartup, "The A/B tests cannot be chosen.", error.what());
    // An empty answer looks like a server without tests, so DoPickABTests returns without a
    // screen.
    answer.Set({});
  }
}

bool ABTestPicker::IsSwitchedOn() const {
  const auto& setting = developerSettings->SelectABTestsEnabled;
  // With nothing saved and a default of true, a watched game gives true and an unattended one
  // gives false.
  return setting.Value() && (!isUnattended || setting.HasSavedValue());
}

Task<> ABTestPicker::DoPickABTests(Ref<CMSABTesting> abTesting) {
  if (!IsSwitchedOn() || !AppProfile::StartupTypeDownloadsCMS()) co_return;
  Completion<CMSABTesting::ABTestsInfo> answer;
  co_await AskForTests(abTesting, answer);
  const CMSABTesting::ABTestsInfo info = co_await answer;
  SelectABTestScreen::Tests tests;
  for (ABTest& test : info.abTests) tests.emplace_back(&test);
  if (tests.empty()) co_return Logger::LogCh(kStartup, "NO A/B Tests Running");
  Logger::LogCh(kStartup, Concat(tests.size(), " A/B Tests Running"));

  co_await mainMenuScenePreloader->FinishLoading();
  const Ptr<EngineAsset> asset = gameConfig->Data().UIConfig->Screens->SelectABTestScreen();
  Completion<Ref<SelectABTestScreen>> made;
  engineFactory->InstantiateUIScreen<SelectABTestScreen>(
      asset, engineFactory->GetLayer(ScreenLayer::Top),
      {this, [made](SelectABTestScreen* screen) mutable { made.Set(screen); }});
  const Ref<SelectABTestScreen> screen = co_await made;
  if (!screen) co_return;
  Completion<> chosen;
  screen->Setup(tests, info.IsNewUser, abTesting, {this, [chosen]() mutable { chosen.Set(); }});
  screen->Enter();
  loadingScreenController->Hide();
  co_await chosen;
  // The loading screen is back before the choice screen is destroyed, so nothing unfinished shows
  // between them.
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default);
  // The screen may have gone during the waits, so the reference is tested again.
  if (screen) Destroy(screen->Owner());
}

}  // namespace lumaro
