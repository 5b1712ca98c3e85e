#include "game/frontend/musiclibrary/MusicLibraryScreensFeature.h"

#include "game/frontend/musiclibrary/AppleMusicInfoPopup.h"
#include "game/frontend/musiclibrary/AppleMusicInterstitialActionHandle.h"
#include "game/frontend/musiclibrary/AppleMusicSyncDialog.h"
#include "game/frontend/musiclibrary/AppleMusicSyncPanels.h"
#include "game/frontend/musiclibrary/MusicKitButton.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void MusicLibraryScreensFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<AppleMusicInterstitialActionHandle>();
}

void MusicLibraryScreensFeature::RegisterTypes() {
  RegisterComponents<MusicKitButton, MusicKitButtonState, AppleMusicInfoPopup>();
  RegisterComponents<AppleMusicSyncDialog, AppleMusicSyncDialogState, AppleMusicSyncDialog_Signup,
                     AppleMusicSyncDialog_InProgress, AppleMusicSyncDialog_Popup, AppleMusicSyncDialog_SyncComplete>();
}

void MusicLibraryScreensFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<AppleMusicInfoPopup>(
      ScreenLayer::Dialog, 32, assets.AppleMusicInfoPopup(), ScreenPersistenceType::NeverPersist);
  screens.DefineOnDemand<AppleMusicSyncDialog>(ScreenLayer::Dialog, 33, assets.AppleMusicSyncDialog());
}

}  // namespace lumaro
