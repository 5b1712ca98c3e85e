#include "game/frontend/musiclibrary/AppleMusicInterstitialActionHandle.h"

#include "game/frontend/musiclibrary/AppleMusicSyncDialog.h"
#include "game/frontend/promos/InterstitialActionRunner.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

void AppleMusicInterstitialActionHandle::OnInjected() {
  actionRunner->Register<config::AppleMusicInterstitialActionTemplate>(this);
}

void AppleMusicInterstitialActionHandle::RunAction(
    config::AppleMusicInterstitialActionTemplate&, Callback<int> onComplete) {
  AppleMusicSyncDialog::Open(*screenManager, AppleMusicSyncDialog::EntryLocationType::Interstitial);
  if (onComplete) onComplete(1);
}

}  // namespace lumaro
