#include "game/devtools/musiclibrary/MusicLibraryDebugFeature.h"

#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/musiclibrary/MusicKitDebugScreen.h"
#include "game/devtools/musiclibrary/MusicKitUIExportSongs.h"
#include "game/devtools/musiclibrary/MusicKitUIPanels.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

class MusicLibraryDebugEntry final : public MenuEntries {
  void OnInjected() override { AddMenu("QA/Music library", {this, &MusicLibraryDebugEntry::Open}); }
  void Open() {
    HideConsole();
    if (!screenManager->HasScreensCurrentlyLoading() && FindComponents<MusicKitDebugScreen>().empty())
      screenManager->RequestDialog<MusicKitDebugScreen>();
  }

  Inject<ScreenManager> screenManager;
};

}  // namespace

void MusicLibraryDebugFeature::BindSession(DiContainer& session) { session.Bind<MusicLibraryDebugEntry>(); }

void MusicLibraryDebugFeature::RegisterTypes() {
  RegisterComponents<MusicKitDebugScreen, MusicKitUIMainButton, MusicKitUIStatus, MusicKitUIStorefronts,
                     MusicKitUIUserDetails, MusicKitUIExportSongs, MusicKitUIRow, MusicKitUIRowsFiller>();
}

void MusicLibraryDebugFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.Define<MusicKitDebugScreen>(
      {.Asset = assets.MusicKitDebugScreen(),
       .Layer = ScreenLayer::Debug,
       .CreationType = ScreenCreationType::CreateOnDemand,
       .PersistenceType = ScreenPersistenceType::NeverPersist});
}

}  // namespace lumaro
