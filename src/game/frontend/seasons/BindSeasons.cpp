#include "game/frontend/seasons/BindSeasons.h"

#include "game/frontend/FrontendContextScreens.h"
#include "game/frontend/seasons/SeasonBoxDetailsDialog.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/seasons/SeasonElement.h"
#include "game/frontend/seasons/SeasonEndedDialog.h"
#include "game/frontend/seasons/SeasonHomeScreenElement.h"
#include "game/frontend/seasons/SeasonsAtHome.h"
#include "game/frontend/seasons/levels/RewardDetailsPopup.h"
#include "game/frontend/seasons/levels/SeasonDialogSkipLevelBarElement.h"
#include "game/frontend/seasons/levels/SeasonDialogStickyElement.h"
#include "game/frontend/seasons/levels/SeasonLevelProgressBar.h"
#include "game/frontend/seasons/pass/SelectTourPassDialog.h"
#include "game/frontend/seasons/pass/SkipSeasonLevelConfirmationDialog.h"

namespace lumaro {

void BindSeasons(DiContainer& frontend) {
  frontend.Bind<Signal<SeasonsFrontEnd::Season_ShowSeasonStartedSequenceEvent>>();
  frontend.Bind<SeasonsFrontEnd>();
  frontend.Bind<SeasonsAtHome>();
}

void RegisterSeasonComponents() {
  RegisterComponents<SeasonHomeScreenElement, SeasonElement, SeasonDialog, SeasonEndedDialog, SeasonBoxDetailsDialog>();
  RegisterComponents<Season_LevelsFiller, Season_LevelsFiller_LevelRowItem, Season_LevelRewardElement,
                     SeasonLevelProgressBar, SeasonDialogStickyElement, SeasonDialogSkipLevelBarElement,
                     RewardDetailsPopup>();
  RegisterComponents<SeasonPurchasePremiumPassDialog, SelectTourPassDialog, SkipSeasonLevelConfirmationDialog>();
}

void FrontendContextScreens::DefineSeasonScreens() {
  auto dialog = [](int layerIndex) {
    return ScreenDefinition{
        .Layer = ScreenLayer::Dialog, .LayerIndex = layerIndex, .CreationType = ScreenCreationType::CreateOnDemand};
  };
  Define<SeasonDialog>(dialog(1));  // below the boxes that are opened from it
  Define<SeasonEndedDialog>(dialog(12));
  Define<SeasonBoxDetailsDialog>(dialog(13));
  Define<SeasonPurchasePremiumPassDialog>(dialog(14));
  Define<SelectTourPassDialog>(dialog(14));
  Define<SkipSeasonLevelConfirmationDialog>(dialog(15));
}

}  // namespace lumaro
