/*
 * Adds the developer tools to the game by way of a hook that runs for new contexts. BindDevTools
 * stores an installer with the chosen options. InstallTo looks at the type of each context it gets
 * and binds the tools that belong to its scope: bootstrap, app, session or song. The session scope
 * also gets DevToolsSessionScreens, which collects the screens of several tools in one place. The
 * features themselves do the binding, so a new tool needs a call in the matching method here.
 */
#include "game/devtools/BindDevTools.h"

#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/BootstrapContext.h"
#include "game/app/contexts/ContextHook.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/devtools/abtests/ABTestItemsFeature.h"
#include "game/devtools/authoring/colours/SongColoursFeature.h"
#include "game/devtools/autorunner/AutoRunnerFeature.h"
#include "game/devtools/console/ConsoleFeature.h"
#include "game/devtools/musiclibrary/MusicLibraryDebugFeature.h"
#include "game/devtools/performance/PerformanceFeature.h"
#include "game/devtools/qa/account/AccountToolsFeature.h"
#include "game/devtools/qa/cheats/DeveloperCheatsFeature.h"
#include "game/devtools/qa/emojis/EmojiTestingFeature.h"
#include "game/devtools/qa/graphics/GraphicsToolsFeature.h"
#include "game/devtools/qa/overlay/QAOverlayFeature.h"
#include "game/devtools/qa/payments/PaymentsTestFeature.h"
#include "game/devtools/qa/session/SessionToolsFeature.h"
#include "game/devtools/qa/song/SongToolsFeature.h"
#include "game/devtools/qa/support/SupportDeskFeature.h"
#include "game/devtools/qa/touches/TouchDebuggingFeature.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

// The screens of the developer tools that can open both in the menus and in a song.
class DevToolsSessionScreens final : public ContextScreens {
  void OnInjected() override {
    // The configuration is an injected field, so it can be read here but not yet in the
    // constructor.
    const config::UIConfigScreens& assets = *gameConfig->UIConfig->Screens;
    DeveloperCheatsFeature::DefineSessionScreens(*this, assets);
    AutoRunnerFeature::DefineFrontendScreens(*this, assets);
    EmojiTestingFeature::DefineSessionScreens(*this);
    PerformanceFeature::DefineSessionScreens(*this, assets);
    QAOverlayFeature::DefineSessionScreens(*this, assets);
    TouchDebuggingFeature::DefineSessionScreens(*this, assets);
    MusicLibraryDebugFeature::DefineSessionScreens(*this, assets);
    // The base class runs last, when all the screens above are defined.
    ContextScreens::OnInjected();
  }

  Inject<config::GameConfig> gameConfig;
};

// Binds the services of the developer tools to each new context. The context already has the game's own services. A
// tool can replace one of them with UnBind and Bind.
class DevToolsInstaller final : public Object {
 public:
  explicit DevToolsInstaller(const DevToolsOptions& chosen) : options(chosen) {}

  void InstallTo(DiContext& context) {
    DiContainer& container = *context.Container();
    // The checks are independent, so a context that passes several of them gets the bindings of
    // each.
    if (As<BootstrapContext>(&context)) BindBootstrap(container);
    if (As<AppContext>(&context)) BindApp(container);
    if (As<SessionContext>(&context)) BindSession(container);
    // The type alone is not enough here: a scene context with another name gets no song tools.
    if (As<GameSceneContext>(&context) && context.Name() == "RhythmGame") BindSong(container);
  }

 private:
  void BindBootstrap(DiContainer& bootstrap) {
    ConsoleFeature::BindBootstrap(bootstrap, /*opensOnError=*/!options.unattended);
  }

  void BindApp(DiContainer& app) {
    ABTestItemsFeature::BindApp(app, options.unattended);
    ConsoleFeature::BindApp(app);
    AutoRunnerFeature::BindApp(app);
    GraphicsToolsFeature::BindApp(app);
    PerformanceFeature::BindApp(app);
  }

  void BindSession(DiContainer& session) {
    session.Bind<DevToolsSessionScreens>();
    AutoRunnerFeature::BindSession(session);
    ConsoleFeature::BindSession(session);
    AccountToolsFeature::BindSession(session);
    DeveloperCheatsFeature::BindSession(session);
    PaymentsTestFeature::BindSession(session);
    EmojiTestingFeature::BindSession(session);
    QAOverlayFeature::BindSession(session);
    SessionToolsFeature::BindSession(session);
    TouchDebuggingFeature::BindSession(session);
    MusicLibraryDebugFeature::BindSession(session);
    SupportDeskFeature::BindSession(session);
    SongColoursFeature::BindSession(session);
  }

  void BindSong(DiContainer& song) { SongToolsFeature::BindSong(song); }

  // A copy, because the installer stays in use after BindDevTools has returned and the caller's
  // options may be gone.
  const DevToolsOptions options;
};

}  // namespace

void BindDevTools(const DevToolsOptions& options) {
  // Each call adds one more installer, so a second call would bind everything twice.
  afterContextInstallers->emplace_back(New<DevToolsInstaller>(options), &DevToolsInstaller::InstallTo);
}

}  // namespace lumaro
