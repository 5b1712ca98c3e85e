#include "game/frontend/boxslots/BoxSlotsFeature.h"

#include "game/frontend/boxslots/CampaignGachaBoxSlotElement.h"
#include "game/frontend/boxslots/CampaignGachaBoxesElement.h"
#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/boxslots/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/boxslots/dialogs/CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxslots/dialogs/DialogTotalizer.h"
#include "game/frontend/boxslots/dialogs/HardGatesClient.h"
#include "game/frontend/boxslots/dialogs/OpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxslots/dialogs/SkipCampaignGachaBoxCountdownConfirmationDialog.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

// The results of a song can offer a pass, too.
void BoxSlotsFeature::BindSession(DiContainer& session) { session.Bind<HardGatesClient>(); }

void BoxSlotsFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<CampaignGachaBoxesVisualController>();
  frontend.Bind<ShowHardGateDialogCommand>();
}

void BoxSlotsFeature::RegisterTypes() {
  RegisterComponents<CampaignGachaBoxesElement, CampaignGachaBoxSlotElement, CampaignGachaBoxSlotElementState>();
  RegisterComponents<OpenCampaignGachaBoxConfirmationDialog, SkipCampaignGachaBoxCountdownConfirmationDialog,
                     CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog, CampaignBoxesFullHardGateDialog,
                     CampaignBoxesFullHardGateDialogState, DialogTotalizer>();
}

void BoxSlotsFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<OpenCampaignGachaBoxConfirmationDialog>(
      ScreenLayer::Dialog, 17, assets.OpenCampaignGachaBoxConfirmationDialog());
  screens.DefineOnDemand<SkipCampaignGachaBoxCountdownConfirmationDialog>(
      ScreenLayer::Dialog, 18, assets.SkipGachaBoxConfirmationDialog());
  screens.DefineOnDemand<CampaignBoxesFullHardGateDialog>(
      ScreenLayer::Dialog, 19, assets.NoProgressWarningConfirmationDialog());
  screens.DefineOnDemand<CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog>(
      ScreenLayer::Dialog, 20, assets.CantSkipButCanFullyOpenGachaBoxConfirmationDialog());
}

}  // namespace lumaro
