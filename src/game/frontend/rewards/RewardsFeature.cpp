#include "game/frontend/rewards/RewardsFeature.h"

#include "game/frontend/boxslots/CampaignGachaBoxSlotElement.h"
#include "game/frontend/boxslots/CampaignGachaBoxesElement.h"
#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/boxslots/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/boxslots/dialogs/CantSkipButCanFullyOpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxslots/dialogs/DialogTotalizer.h"
#include "game/frontend/boxslots/dialogs/OpenCampaignGachaBoxConfirmationDialog.h"
#include "game/frontend/boxslots/dialogs/SkipCampaignGachaBoxCountdownConfirmationDialog.h"
#include "game/frontend/profile/cosmetics/CosmeticDialogs.h"
#include "game/frontend/profile/cosmetics/CosmeticPresenters.h"
#include "game/frontend/profile/cosmetics/CosmeticRemovedDialog.h"
#include "game/frontend/profile/cosmetics/CosmeticRewardDialog.h"
#include "game/frontend/profile/cosmetics/CosmeticUnlockedDialogs.h"
#include "game/frontend/profile/starroad/features/CampaignFeatureListElement.h"
#include "game/frontend/profile/starroad/features/CampaignFeaturesInfoElement.h"
#include "game/frontend/promos/presents/PresentsAtHome.h"
#include "game/frontend/promos/presents/PromoRewardClaimDialog.h"
#include "game/frontend/promos/purchases/FrontEndPurchaseResultsHandler.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/effects/GreatMoment.h"
#include "game/frontend/rewardinfo/effects/LightRays.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/rewardinfo/effects/SoftLight.h"
#include "game/frontend/rewardinfo/elements/CardsFanElement.h"
#include "game/frontend/rewardinfo/elements/CosmeticPicture.h"
#include "game/frontend/rewardinfo/elements/GachaBox2DElement.h"
#include "game/frontend/rewardinfo/elements/RewardCard.h"
#include "game/frontend/rewardinfo/elements/RewardWithButtonElement.h"
#include "game/frontend/rewardinfo/screens/CampaignGachaBoxSlotRewardScreen.h"
#include "game/frontend/rewardinfo/screens/CurrencyAmountRewardScreen.h"
#include "game/frontend/rewardinfo/screens/CurrencyRewardScreen.h"
#include "game/frontend/rewardinfo/screens/GenericRewardScreen.h"
#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"
#include "game/frontend/rewardinfo/texts/ShopItemLocHelper.h"
#include "game/frontend/rewardinfo/wheel/RewardWheel3D.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelSegment.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelSpinMonitor.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/rewards/boxes/FeaturedSongOpener.h"
#include "game/frontend/rewards/boxes/GachaBoxOpener.h"
#include "game/frontend/rewards/boxes/dialogs/CampaignGachaBoxDialogHeaderElement.h"
#include "game/frontend/rewards/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlowBeatmapOptions.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/rewards/boxes/opening/SongReveal.h"
#include "game/frontend/rewards/cases/AdChooseRewardDialog.h"
#include "game/frontend/rewards/cases/CardElement.h"
#include "game/frontend/rewards/cases/CaseElement.h"
#include "game/frontend/rewards/cases/CaseInventoryList.h"
#include "game/frontend/rewards/cases/CaseSongInfoDialog.h"
#include "game/frontend/rewards/cases/CaseSongInfoList.h"
#include "game/frontend/rewards/cases/CaseUnlockDetailsElement.h"
#include "game/frontend/rewards/cases/CasesClientSystem.h"
#include "game/frontend/rewards/cases/ExchangedCardsNotice.h"
#include "game/frontend/rewards/cases/opening/CardBoxFlow.h"
#include "game/frontend/rewards/cases/opening/CardCaseSelectionVisualsElement.h"
#include "game/frontend/rewards/cases/opening/CardSpreadSetup.h"
#include "game/frontend/rewards/cases/opening/CaseOpeningSequenceCaseElement.h"
#include "game/frontend/rewards/cases/opening/WildCardCaseChoice.h"
#include "game/frontend/rewards/cases/opening/WishlistPrompt.h"
#include "game/services/presents/ClaimableRewardsClientManager.h"
#include "game/services/presents/DeeplinkRewardClientSystem.h"
#include "game/services/presents/GameDeepLinkHandler.h"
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
