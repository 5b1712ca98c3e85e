#include "game/Launch.h"

#include <filesystem>

#include "core/tasks/OnWorker.h"
#include "engine/app/FrameTurns.h"
#include "engine/app/ScriptedServices.h"
#include "engine/assets/EngineFiles.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SceneManager.h"
#include "engine/ui/Gui.h"
#include "game/GameComponents.h"
#include "game/devtools/BindDevTools.h"
#include "game/devtools/authoring/AuthoringFeature.h"
#include "game/devtools/autorunner/RemoteControl.h"
#include "game/graphics/GraphicsFeature.h"
#include "game/robot/KeepPaceWithServer.h"
#include "game/startup/LocalSaves.h"
#include "game/startup/boot/CheckShippedContent.h"
#include "logic/platform/VexorEnvironment.h"

namespace lumaro {

static constexpr auto kFirstScene = "Start";  // the template content/resources/Start.json

void StartApplication(const LaunchOptions& options) {
  if (!options.date.empty()) SystemClock::SetDate(options.date);
  // The careless player's device can have a wrong date, like a person's.
  *LocalSaves::KeepsDate = !options.date.empty() && !options.LooksForFaults();
  // These players tap every link. The scripted services keep it from opening the developer's browser.
  PlatformServices desktop = PlatformServices::Desktop();
  if (options.LooksForFaults()) {
    PlatformServices::Current() = PlatformServices::Scripted();
    PlatformServices::Current().locale = std::move(desktop.locale);
  } else {
    PlatformServices::Current() = std::move(desktop);
  }
  As<ScriptedMusicLibrary>(PlatformServices::Current().musicLibrary.get())->state = options.musicLibrary;
  Application::Start(options.app);
  if (std::filesystem::exists(options.copiedDataFolder))
    std::filesystem::copy(options.copiedDataFolder, Application::PersistentDataPath(),
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
  EngineFiles::Install();
  *logic::VexorEnvironment::isDebug = AppConfig::DEBUG();
  if (AppConfig::DEBUG()) Gui::SwitchOn();
  RegisterGameComponents();
}

static bool IsOnThisMachine(const std::string& address) {
  return address.starts_with("127.0.0.1:") || address.starts_with("localhost:");
}

// Prepares made-up accounts for signing in. Only the local server accepts them.
static void UseAccountsOfLocalServer(const LaunchOptions& options) {
  if (!options.signInName.empty()) {
    if (!IsOnThisMachine(options.endPoint)) throw Error("--sign-in works only with --endpoint 127.0.0.1:PORT");
    AppConfig::UseSetting("GoogleLoginServerId", "local-server");
    auto* google = As<ScriptedGoogleSignIn>(PlatformServices::Current().googleSignIn.get());
    google->account = {"Success", options.signInName, "proof-of-" + options.signInName};
    google->signedIn = true;  // the device remembers the last player who signed in
  }
  if (IsOnThisMachine(options.serverControls)) {
    AppConfig::UseSetting("GKID_WEB_CLIENT_ID", "00000000-0000-0000-0000-000000000001");
    AppConfig::UseSetting("GKID_WEB_CLIENT_AUTH_URL", "http://" + options.serverControls);
  }
}

static void UseStartupType(AppConfig::AppStartupType type) {
  using enum AppConfig::AppStartupType;
  // With these types only the developers' tools show something. Without them, the window would stay black.
  if ((type == Performance || type == AutoPlay) && !AppConfig::DEBUG())
    throw Error(Concat("--start ", EnumName(type), " needs --developer"));
  AppConfig::SetAppStartup(type);
}

void StartGame(const LaunchOptions& options) {
  CheckShippedContent();
  if (!Resources::Load<SceneObject>(kFirstScene))
    throw Error(Concat("There is no scene '", kFirstScene, "' in ", options.app.contentFolder, "/resources"));
  if (options.startupType) UseStartupType(*options.startupType);
  *AppConfig::SKIP_FTUE = options.skipsTutorials;
  const bool isMeasured = AppConfig::AppStartup() == AppConfig::AppStartupType::Performance;
  *AppConfig::SKIP_INTRO = options.skipsIntro || options.robot || isMeasured;
  As<ScriptedAttribution>(PlatformServices::Current().attribution.get())->deepLink = options.deepLink;
  if (!options.endPoint.empty()) AppConfig::UseEndPoint(options.endPoint);
  UseAccountsOfLocalServer(options);
  if (options.headless) {
    // Frames that are faster than real time must not run ahead of the other threads and the server. Otherwise every
    // limit for waiting would be over too soon on a busy machine.
    FrameTurns::At(Turn::SystemEvents).Add(&WaitForIdleWorkers);
    if (!options.endPoint.empty()) KeepPaceWithServer();
  }
  if (options.remoteControl && !AppConfig::DEBUG()) throw Error("--remote-control needs --developer");
  if (options.remoteControl) *RemoteControl::Address = RemoteControlAddress::Read(*options.remoteControl);
  if (AppConfig::DEBUG()) BindDevTools({.unattended = options.headless || options.robot.has_value()});
  AuthoringFeature::Bind(options.workstation);
  GraphicsFeature::SetupShaders();
  SceneManager::LoadScene(kFirstScene);
}

}  // namespace lumaro
