#include "game/frontend/rewards/BindRewards.h"

#include "game/frontend/FrontendContextScreens.h"
#include "game/frontend/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/boxes/FeaturedSongOpener.h"
#include "game/frontend/boxes/GachaBox2DElement.h"
#include "game/frontend/boxes/GachaBoxOpener.h"
#include "game/frontend/boxes/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/boxes/dialogs/CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"
#include "game/frontend/boxes/dialogs/OpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxes/dialogs/SkipCampaignGachaBoxCountdownConfirmationDialog.h"
#include "game/frontend/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/boxes/opening/LightRays.h"
#include "game/frontend/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/boxes/opening/OpenCaseFlowBeatmapOptions.h"
#include "game/frontend/boxes/opening/OpeningTempo.h"
#include "game/frontend/boxes/opening/PaperFlakes.h"
#include "game/frontend/boxes/opening/SongReveal.h"
#include "game/frontend/boxes/slots/CampaignGachaBoxSlotElement.h"
#include "game/frontend/boxes/slots/CampaignGachaBoxesElement.h"
#include "game/frontend/boxes/slots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/cases/AdChooseRewardDialog.h"
#include "game/frontend/cases/CardElement.h"
#include "game/frontend/cases/CaseElement.h"
#include "game/frontend/cases/CaseInventoryList.h"
#include "game/frontend/cases/CaseSongInfoDialog.h"
#include "game/frontend/cases/CaseSongInfoList.h"
#include "game/frontend/cases/CaseUnlockDetailsElement.h"
#include "game/frontend/cases/CasesClientSystem.h"
#include "game/frontend/cases/opening/CardBoxFlow.h"
#include "game/frontend/cases/opening/CardCaseSelectionVisualsElement.h"
#include "game/frontend/cases/opening/CardSpreadSetup.h"
#include "game/frontend/cases/opening/CaseOpeningSequenceCaseElement.h"
#include "game/frontend/cases/opening/WildCardCaseChoice.h"
#include "game/frontend/cases/opening/WishlistPrompt.h"
#include "game/frontend/features/CampaignFeatureListElement.h"
#include "game/frontend/features/CampaignFeaturesInfoElement.h"
#include "game/frontend/rewards/CurrencyCollector.h"
#include "game/frontend/rewards/FrontEndPurchaseResultsHandler.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/cosmetics/CosmeticDialogs.h"
#include "game/frontend/rewards/cosmetics/CosmeticPicture.h"
#include "game/frontend/rewards/cosmetics/CosmeticPresenters.h"
#include "game/frontend/rewards/cosmetics/CosmeticRemovedDialog.h"
#include "game/frontend/rewards/cosmetics/CosmeticRewardDialog.h"
#include "game/frontend/rewards/elements/CardsFanElement.h"
#include "game/frontend/rewards/elements/RewardCard.h"
#include "game/frontend/rewards/elements/RewardWithButtonElement.h"
#include "game/frontend/rewards/presents/ClaimableRewardsClientManager.h"
#include "game/frontend/rewards/presents/DeeplinkRewardClientSystem.h"
#include "game/frontend/rewards/presents/GameDeepLinkHandler.h"
#include "game/frontend/rewards/presents/PresentsAtHome.h"
#include "game/frontend/rewards/presents/PromoRewardClaimDialog.h"
#include "game/frontend/rewards/screens/CampaignGachaBoxSlotRewardScreen.h"
#include "game/frontend/rewards/screens/CurrencyRewardScreen.h"
#include "game/frontend/rewards/screens/GenericRewardScreen.h"
#include "game/frontend/rewards/texts/RewardElementTexts.h"
#include "game/frontend/rewards/texts/ShopItemLocHelper.h"
#include "game/frontend/rewards/wheel/RewardWheel3D.h"
#include "game/frontend/rewards/wheel/RewardWheelSegment.h"
#include "game/frontend/rewards/wheel/RewardWheelSpinMonitor.h"

namespace lumaro {

void BindSessionRewards(DiContainer& session) {
  session.Bind<TransactionStepRewarderHelper>();
  session.Bind<CurrencyCollector>();
  session.Bind<RewardElementTexts>();
  session.Bind<ShopItemLocHelper>();
  session.Bind<DeeplinkRewardClientSystem>();
  session.Bind<GameDeepLinkHandler>();
  session.Bind<ClaimableRewardsClientManager>();
  session.Bind<Signal<BuyShopItemHelperEvent>>();
}

void BindFrontendRewards(DiContainer& frontend) {
  frontend.Bind<Signal<CampaignGachaBoxOpenerEvent>>();
  frontend.Bind<Signal<GachaOpeningSequenceVisualChangedEvent>>();
  frontend.Bind<GachaBoxOpener>();
  frontend.Bind<FeaturedSongOpener>();
  frontend.Bind<CampaignGachaBoxOpener>();
  frontend.Bind<CampaignGachaBoxesVisualController>();
  frontend.Bind<CasesClientSystem>();
  frontend.Bind<GenericRewardProcess>();
  frontend.Bind<CosmeticPresenters>();
  frontend.Bind<PresentsAtHome>();
  frontend.Bind<FrontEndPurchaseResultsHandler>().And<iPurchaseResultsHandler>();
}

void BindRhythmGameRewards(DiContainer& song) {
  song.Bind<RhythmGamePurchaseResultsHandler>().And<iPurchaseResultsHandler>();
}

void RegisterRewardComponents() {
  RegisterComponents<GenericRewardScreen, CurrencyRewardScreen, CampaignGachaBoxSlotRewardScreen,
                     PromoRewardClaimDialog>();
  RegisterComponents<RewardElement, RewardCard, RewardWithButtonElement, CardsFanElement>();
  RegisterComponents<CosmeticPicture, CallingCardRewardDialog, EmojiRewardDialog, ProfileIconRewardDialog,
                     CosmeticRewardDialog, CosmeticRemovedDialog>();
  RegisterComponents<RewardWheel3D, RewardWheelSegment, RewardWheelSpinMonitor, BaseWheelRotationUpdateListener,
                     ClackerWheelRotationUpdateListener>();
  RegisterComponents<CampaignFeatureElement, CampaignFeatureListElement, CampaignFeaturesInfoElement>();

  RegisterComponents<GachaBox2DElement, CampaignGachaBoxesElement, CampaignGachaBoxSlotElement,
                     CampaignGachaBoxSlotElementState>();
  RegisterComponents<OpenCampaignGachaBoxConfirmationDialog, SkipCampaignGachaBoxCountdownConfirmationDialog,
                     CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog, NotEnoughLikesForWishlistBoxDialog,
                     CampaignBoxesFullHardGateDialog>();
  RegisterComponents<OpenRecordBoxDialog, OpenCaseFlow, OpenCaseFlowBeatmapOptions, SongReveal>();
  RegisterComponents<OpeningTempo, GachaBoxOpeningSequence, GachaBox3DVisual, LightRays, PaperFlakes>();

  RegisterComponents<CardElement, CaseElement, CaseInventoryListState, CaseUnlockDetailsElement>();
  RegisterComponents<CaseInventoryList, CaseSongInfoDialog, CaseSongInfoList, CaseSongInfoListElement,
                     AdChooseRewardDialog>();
  RegisterComponents<CardBoxFlow, CardCaseSelectionVisualsElement, CardSpreadSetup, CaseOpeningSequenceCaseElement,
                     WildCardCaseChoice, WishlistPrompt>();
}

static ScreenDefinition Dialog(int layerIndex) {
  return {.Layer = ScreenLayer::Dialog, .LayerIndex = layerIndex, .CreationType = ScreenCreationType::CreateOnDemand};
}

void FrontendContextScreens::DefineRewardScreens() {
  Define<OpenRecordBoxDialog>(Dialog(2));
  Define<OpenCaseFlow>(Dialog(3));
  Define<AdChooseRewardDialog>(Dialog(3));
  Define<CosmeticRewardDialog>(Dialog(4));
  Define<CallingCardRewardDialog>(Dialog(11));
  Define<EmojiRewardDialog>(Dialog(11));
  Define<ProfileIconRewardDialog>(Dialog(11));
  Define<CosmeticRemovedDialog>(Dialog(11));
  Define<GenericRewardScreen>(Dialog(11));
  Define<CurrencyRewardScreen>(Dialog(11));
  Define<CampaignGachaBoxSlotRewardScreen>(Dialog(11));
  Define<OpenCampaignGachaBoxConfirmationDialog>(Dialog(17));
  Define<SkipCampaignGachaBoxCountdownConfirmationDialog>(Dialog(18));
  Define<CampaignBoxesFullHardGateDialog>(Dialog(19));
  Define<CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog>(Dialog(20));
  Define<NotEnoughLikesForWishlistBoxDialog>(Dialog(21));
  Define<CaseSongInfoDialog>(Dialog(26));
  Define<PromoRewardClaimDialog>(Dialog(34));
}

}  // namespace lumaro
