#include "game/frontend/rewards/RewardsFeature.h"

#include "game/frontend/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/boxes/FeaturedSongOpener.h"
#include "game/frontend/boxes/GachaBox2DElement.h"
#include "game/frontend/boxes/GachaBoxOpener.h"
#include "game/frontend/boxes/SoftLight.h"
#include "game/frontend/boxes/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/boxes/dialogs/CampaignGachaBoxDialogHeaderElement.h"
#include "game/frontend/boxes/dialogs/CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxes/dialogs/DialogTotalizer.h"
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
#include "game/frontend/cases/ExchangedCardsNotice.h"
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
#include "game/frontend/rewards/GreatMoment.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/cosmetics/CosmeticDialogs.h"
#include "game/frontend/rewards/cosmetics/CosmeticPicture.h"
#include "game/frontend/rewards/cosmetics/CosmeticPresenters.h"
#include "game/frontend/rewards/cosmetics/CosmeticRemovedDialog.h"
#include "game/frontend/rewards/cosmetics/CosmeticRewardDialog.h"
#include "game/frontend/rewards/cosmetics/CosmeticUnlockedDialogs.h"
#include "game/frontend/rewards/elements/CardsFanElement.h"
#include "game/frontend/rewards/elements/RewardCard.h"
#include "game/frontend/rewards/elements/RewardWithButtonElement.h"
#include "game/frontend/rewards/presents/ClaimableRewardsClientManager.h"
#include "game/frontend/rewards/presents/DeeplinkRewardClientSystem.h"
#include "game/frontend/rewards/presents/GameDeepLinkHandler.h"
#include "game/frontend/rewards/presents/PresentsAtHome.h"
#include "game/frontend/rewards/presents/PromoRewardClaimDialog.h"
#include "game/frontend/rewards/screens/CampaignGachaBoxSlotRewardScreen.h"
#include "game/frontend/rewards/screens/CurrencyAmountRewardScreen.h"
#include "game/frontend/rewards/screens/CurrencyRewardScreen.h"
#include "game/frontend/rewards/screens/GenericRewardScreen.h"
#include "game/frontend/rewards/texts/RewardElementTexts.h"
#include "game/frontend/rewards/texts/ShopItemLocHelper.h"
#include "game/frontend/rewards/wheel/RewardWheel3D.h"
#include "game/frontend/rewards/wheel/RewardWheelSegment.h"
#include "game/frontend/rewards/wheel/RewardWheelSpinMonitor.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void RewardsFeature::BindSession(DiContainer& session) {
  session.Bind<TransactionStepRewarderHelper>();
  session.Bind<CurrencyCollector>();
  session.Bind<RewardElementTexts>();
  session.Bind<ShopItemLocHelper>();
  session.Bind<DeeplinkRewardClientSystem>().And<IRewardLinkClaimer>();
  session.Bind<GameDeepLinkHandler>();
  session.Bind<ClaimableRewardsClientManager>();
  session.Bind<Signal<GachaOpeningSequenceVisualChangedEvent>>();
}

void RewardsFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<Signal<CampaignGachaBoxOpenerEvent>>();
  frontend.Bind<Signal<BuyShopItemHelperEvent>>();
  frontend.Bind<GachaBoxOpener>();
  frontend.Bind<FeaturedSongOpener>();
  frontend.Bind<CampaignGachaBoxOpener>();
  frontend.Bind<CampaignGachaBoxesVisualController>();
  frontend.Bind<CasesClientSystem>();
  frontend.Bind<ExchangedCardsNotice>();
  frontend.Bind<GenericRewardProcess>();
  frontend.Bind<CosmeticPresenters>();
  frontend.Bind<PresentsAtHome>();
  frontend.Bind<FrontEndPurchaseResultsHandler>().And<iPurchaseResultsHandler>();
}

void RewardsFeature::BindSong(DiContainer& song) {
  song.Bind<RhythmGamePurchaseResultsHandler>().And<iPurchaseResultsHandler>();
}

void RewardsFeature::RegisterTypes() {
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
  RegisterComponents<OpeningTempo, GachaBoxOpeningSequence, GachaBox3DVisual, LightRays, PaperFlakes, GreatMoment,
                     SoftLight>();

  RegisterComponents<CardElement, CaseElement, CaseInventoryListState, CaseUnlockDetailsElement>();
  RegisterComponents<CaseInventoryList, CaseSongInfoDialog, CaseSongInfoList, CaseSongInfoListElement,
                     AdChooseRewardDialog>();
  RegisterComponents<CampaignGachaBoxDialogHeaderElement, CampaignBoxesFullHardGateDialogState, DialogTotalizer>();
  RegisterComponents<CallingCardUnlockedDialog, EmoteUnlockedDialog, CurrencyAmountRewardScreen>();
  RegisterComponents<CardBoxFlow, CardCaseSelectionVisualsElement, CardSpreadSetup, CaseOpeningSequenceCaseElement,
                     WildCardCaseChoice, WishlistPrompt>();
}

void RewardsFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenPersistenceType;
  screens.DefineOnDemand<OpenRecordBoxDialog>(ScreenLayer::Dialog, 2);
  screens.DefineOnDemand<OpenCaseFlow>(ScreenLayer::Dialog, 3);
  screens.DefineOnDemand<AdChooseRewardDialog>(ScreenLayer::Dialog, 17, assets.AdChooseRewardDialog(), NeverPersist);
  screens.DefineOnDemand<CosmeticRewardDialog>(ScreenLayer::Dialog, 21, assets.CosmeticRewardDialog(), NeverPersist);
  screens.DefineOnDemand<CallingCardRewardDialog>(
      ScreenLayer::Dialog, 29, assets.CallingCardRewardDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<EmojiRewardDialog>(ScreenLayer::Dialog, 29, assets.EmojiRewardDialog(), NeverPersist);
  screens.DefineOnDemand<CallingCardUnlockedDialog>(
      ScreenLayer::Dialog, 21, assets.CallingCardUnlockedDialog(), NeverPersist);
  screens.DefineOnDemand<EmoteUnlockedDialog>(ScreenLayer::Dialog, 21, assets.EmoteUnlockedDialog(), NeverPersist);
  screens.DefineOnDemand<ProfileIconRewardDialog>(
      ScreenLayer::Dialog, 29, assets.AvatarRewardDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<CosmeticRemovedDialog>(
      ScreenLayer::Dialog, 10, assets.CosmeticRemovalDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<GenericRewardScreen>(
      ScreenLayer::Dialog, 11, assets.GenericRewardScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<CurrencyRewardScreen>(
      ScreenLayer::Dialog, 11, assets.CurrencyRewardScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<CampaignGachaBoxSlotRewardScreen>(
      ScreenLayer::Dialog, 11, assets.CampaignGachaBoxSlotRewardScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<OpenCampaignGachaBoxConfirmationDialog>(
      ScreenLayer::Dialog, 17, assets.OpenCampaignGachaBoxConfirmationDialog());
  screens.DefineOnDemand<SkipCampaignGachaBoxCountdownConfirmationDialog>(
      ScreenLayer::Dialog, 18, assets.SkipGachaBoxConfirmationDialog());
  screens.DefineOnDemand<CampaignBoxesFullHardGateDialog>(
      ScreenLayer::Dialog, 19, assets.NoProgressWarningConfirmationDialog());
  screens.DefineOnDemand<CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog>(
      ScreenLayer::Dialog, 20, assets.CantSkipButCanFullyOpenGachaBoxConfirmationDialog());
  screens.DefineOnDemand<NotEnoughLikesForWishlistBoxDialog>(
      ScreenLayer::Dialog, 21, assets.NotEnoughLikesForWishlistBoxDialog());
  screens.DefineOnDemand<CaseSongInfoDialog>(ScreenLayer::Dialog, 26, assets.CaseSongInfoDialog());
  screens.DefineOnDemand<PromoRewardClaimDialog>(ScreenLayer::Dialog, 34, assets.DeeplinkGenericRewardDialog());
}

}  // namespace lumaro
