#include "game/frontend/seasons/SeasonsFeature.h"

#include "game/frontend/events/SeasonLevelProgressBar.h"
#include "game/frontend/rewardinfo/elements/RewardDetailsPopup.h"
#include "game/frontend/seasons/SeasonBoxDetailsDialog.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/seasons/SeasonEndedDialog.h"
#include "game/frontend/seasons/SeasonHomeScreenElement.h"
#include "game/frontend/seasons/SeasonsAtHome.h"
#include "game/frontend/seasons/levels/SeasonDialogSkipLevelBarElement.h"
#include "game/frontend/seasons/levels/SeasonDialogStickyElement.h"
#include "game/frontend/seasons/panel/SeasonAssetElement.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/frontend/seasons/panel/Season_HeaderElement.h"
#include "game/frontend/seasons/panel/Season_HeaderFiller.h"
#include "game/frontend/seasons/panel/Season_PremiumPassElement.h"
#include "game/frontend/seasons/pass/SeasonPassBoughtDialog.h"
#include "game/frontend/seasons/pass/SeasonPremiumPassShopItemDetailsDialog.h"
#include "game/frontend/seasons/pass/SeasonPurchasePremiumPassUpsellDialog.h"
#include "game/frontend/seasons/pass/SeasonRewardHilightElement.h"
#include "game/frontend/seasons/pass/SelectTourPassDialog.h"
#include "game/frontend/seasons/pass/ShopItemElement_SeasonPremiumPass.h"
#include "game/frontend/seasons/pass/SkipSeasonLevelConfirmationDialog.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void SeasonsFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<SeasonsFrontEnd::Season_ShowSeasonStartedSequenceEvent>>();
}

void SeasonsFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<SeasonsFrontEnd>();
  frontend.Bind<SeasonsAtHome>();
}

void SeasonsFeature::RegisterTypes() {
  RegisterComponents<SeasonHomeScreenElementState, SeasonAssetElementState, Season_HeaderFiller, Season_HeaderElement,
                     Season_HeaderOptions, Season_PremiumPassElement, SeasonPurchasePremiumPassUpsellDialog>();
  RegisterComponents<SeasonHomeScreenElement, SeasonElement, SeasonDialog, SeasonEndedDialog, SeasonBoxDetailsDialog>();
  RegisterComponents<Season_LevelsFiller, Season_LevelsFiller_LevelRowItem, Season_LevelRewardElement,
                     SeasonLevelProgressBar, SeasonDialogStickyElement, SeasonDialogSkipLevelBarElement,
                     RewardDetailsPopup>();
  RegisterComponents<SeasonPurchasePremiumPassDialog, SelectTourPassDialog, SkipSeasonLevelConfirmationDialog,
                     SeasonPassBoughtDialog>();
  RegisterComponents<ShopItemElement_SeasonPremiumPass, SeasonRewardHilightElement,
                     SeasonPremiumPassShopItemDetailsDialog>();
}

void SeasonsFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenPersistenceType;
  screens.DefineOnDemand<SeasonDialog>(ScreenLayer::Dialog, 20);
  screens.DefineOnDemand<SeasonPassBoughtDialog>(ScreenLayer::Dialog, 22);
  screens.DefineOnDemand<SeasonEndedDialog>(ScreenLayer::Dialog, 21, assets.SeasonEndedDialog(), NeverPersist);
  screens.DefineOnDemand<SeasonBoxDetailsDialog>(
      ScreenLayer::Dialog, 22, assets.SeasonBoxDetailsDialog(), NeverPersist);
  screens.DefineOnDemand<SeasonPurchasePremiumPassDialog>(
      ScreenLayer::Dialog, 21, assets.SeasonPassPurchasePremiumDialog(), NeverPersist);
  screens.DefineOnDemand<SelectTourPassDialog>(ScreenLayer::Dialog, 21, assets.TourPassSelectDialog(), NeverPersist);
  screens.DefineOnDemand<SkipSeasonLevelConfirmationDialog>(
      ScreenLayer::Dialog, 22, assets.SkipSeasonPassLevelConfirmationDialog(), DestroyWhenContextDisabled);
}

}  // namespace lumaro
