/*
 * Connects the QA overlay to the game through a menu entry, component types and a screen
 * definition. BindSession binds the entry, whose Open unfolds an overlay that exists or asks the
 * ScreenManager for a new one. DefineSessionScreens ties the dialog to its asset, which such a
 * request relies on. RegisterTypes registers the dialog and the listed panels as components.
 */
#include "game/devtools/qa/overlay/QAOverlayFeature.h"

#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/qa/ads/QAOverlayInterstitialsRequirements.h"
#include "game/devtools/qa/ads/QAOverlayVideoAdsAdQuery.h"
#include "game/devtools/qa/ads/QAOverlayVideoAdsAdSegmentationTags.h"
#include "game/devtools/qa/ads/QAOverlayVideoAdsElement.h"
#include "game/devtools/qa/ads/QAOverlayVideoAdsInitStateElement.h"
#include "game/devtools/qa/ads/QAOverlayVideoAdsUnlockRequirements.h"
#include "game/devtools/qa/events/QAOverlayLeaderboardEventElement.h"
#include "game/devtools/qa/events/QAOverlaySeasonElement.h"
#include "game/devtools/qa/events/QAOverlayTotaliserEventElement.h"
#include "game/devtools/qa/overlay/QAOverlayDialog.h"
#include "game/devtools/qa/overlay/QAOverlayTestRunElement.h"
#include "game/devtools/qa/progress/QAOverlayCampaignElement.h"
#include "game/devtools/qa/progress/QAOverlayCasesElement.h"
#include "game/devtools/qa/progress/QAOverlayCosmeticsElement.h"
#include "game/devtools/qa/progress/QAOverlayCosmeticsItemElement.h"
#include "game/devtools/qa/progress/QAOverlayCurrencyElement.h"
#include "game/devtools/qa/progress/QAOverlayCurrentSongElement.h"
#include "game/devtools/qa/session/QAOverlayIAPElement.h"
#include "game/devtools/qa/session/QAOverlayInfoElement.h"
#include "game/devtools/qa/session/QAOverlayRandomSeedElement.h"
#include "game/devtools/qa/song/QAOverlayGameScoringElement.h"
#include "game/devtools/qa/song/QAOverlayRhythmGameElement.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

class QAOverlayEntry final : public MenuEntries {
  void OnInjected() override { AddMenu("QA/Overlay", {this, &QAOverlayEntry::Open}); }

  // If the overlay is already open, this only unfolds it.
  void Open() {
    HideConsole();
    const std::vector<QAOverlayDialog*> open = FindComponents<QAOverlayDialog>();
    // Keeps the overlay single. A first press finds none and requests the dialog, a second press
    // while it loads finds none but does nothing, and a press after that unfolds the open one. The
    // loading check isn't limited to this dialog, so a press while another screen loads is dropped
    // too.
    if (!open.empty()) open.front()->Unfold();
    else if (!screenManager->HasScreensCurrentlyLoading()) screenManager->RequestDialog<QAOverlayDialog>();
  }

  Inject<ScreenManager> screenManager;
};

}  // namespace

void QAOverlayFeature::BindSession(DiContainer& session) { session.Bind<QAOverlayEntry>(); }

void QAOverlayFeature::RegisterTypes() {
  RegisterComponents<QAOverlayDialog, QAOverlayTestRunElement>();
  RegisterComponents<QAOverlayCampaignElement, QAOverlayCasesElement, QAOverlayCosmeticsElement,
                     QAOverlayCosmeticsItemElement, QAOverlayCurrencyElement, QAOverlayCurrentSongElement>();
  RegisterComponents<QAOverlayGameScoringElement, QAOverlayRhythmGameElement>();
  RegisterComponents<QAOverlayLeaderboardEventElement, QAOverlaySeasonElement, QAOverlayTotaliserEventElement>();
  RegisterComponents<QAOverlayIAPElement, QAOverlayInfoElement, QAOverlayRandomSeedElement>();
  RegisterComponents<QAOverlayInterstitialsRequirements, QAOverlayVideoAdsAdQuery, QAOverlayVideoAdsAdSegmentationTags,
                     QAOverlayVideoAdsElement, QAOverlayVideoAdsInitStateElement,
                     QAOverlayVideoAdsUnlockRequirements>();
}

void QAOverlayFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  // The dialog isn't created with the session. Its asset is named here, and a request from the
  // entry creates it in the debug layer.
  screens.DefineOnDemand<QAOverlayDialog>(
      ScreenLayer::Debug, 999, assets.QAOverlayDialog(), ScreenPersistenceType::NeverPersist);
}

}  // namespace lumaro
