#include "game/frontend/rewards/RewardsFeature.h"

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
#include "game/frontend/rewardinfo/iPurchaseResultsHandler.h"
#include "game/frontend/rewardinfo/screens/CampaignGachaBoxSlotRewardScreen.h"
#include "game/frontend/rewardinfo/screens/CurrencyAmountRewardScreen.h"
#include "game/frontend/rewardinfo/screens/CurrencyRewardScreen.h"
#include "game/frontend/rewardinfo/screens/GenericRewardScreen.h"
#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"
#include "game/frontend/rewardinfo/texts/ShopItemLocHelper.h"
#include "game/frontend/rewardinfo/wheel/RewardWheel3D.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelScene.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelSegment.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelSpinMonitor.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/HomeRewards.h"
#include "game/frontend/rewards/RewardGround.h"
#include "game/frontend/rewards/availability/SongAvailabilityDialog.h"
#include "game/frontend/rewards/availability/SongAvailabilityNews.h"
#include "game/frontend/rewards/availability/SongUnlockedDialog.h"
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
#include "game/frontend/rewards/songchoice/FreeSongChoicePromoScreen.h"
#include "game/frontend/rewards/songchoice/FtueSelectSongScreen.h"
#include "game/services/gifts/ClaimableRewardsClientManager.h"
#include "game/services/gifts/DeeplinkRewardClientSystem.h"
#include "game/services/gifts/GameDeepLinkHandler.h"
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
  frontend.Bind<CasesClientSystem>();
  frontend.Bind<Signal<CaseSongInfoChangedEvent>>();
  frontend.Bind<ExchangedCardsNotice>();
  frontend.Bind<GenericRewardProcess>();
  frontend.Bind<RewardGround>();
  frontend.Bind<HomeRewards>();
  frontend.Bind<SongAvailabilityNews>();
  frontend.Bind<FreeSongChoicePromos>();
}

void RewardsFeature::BindSong(DiContainer& song) {
  song.Bind<RhythmGamePurchaseResultsHandler>().And<iPurchaseResultsHandler>();
}

void RewardsFeature::RegisterTypes() {
  RegisterComponents<GenericRewardScreen, CurrencyRewardScreen, CampaignGachaBoxSlotRewardScreen>();
  RegisterComponents<RewardElement, RewardCard, RewardWithButtonElement, CardsFanElement>();
  RegisterComponents<CosmeticPicture>();
  RegisterComponents<RewardWheel3D, RewardWheelScene, RewardWheelSegment, RewardWheelSpinMonitor,
                     BaseWheelRotationUpdateListener, ClackerWheelRotationUpdateListener>();

  RegisterComponents<GachaBox2DElement, NotEnoughLikesForWishlistBoxDialog>();
  RegisterComponents<OpenRecordBoxDialog, OpenCaseFlow, OpenCaseFlowBeatmapOptions, SongReveal>();
  RegisterComponents<OpeningTempo, GachaBoxOpeningSequence, GachaBox3DVisual, LightRays, PaperFlakes, GreatMoment,
                     SoftLight>();

  RegisterComponents<CardElement, CaseElement, CaseInventoryListState, CaseUnlockDetailsElement>();
  RegisterComponents<CaseInventoryList, CaseSongInfoDialog, CaseSongInfoList, CaseSongInfoListElement,
                     AdChooseRewardDialog>();
  RegisterComponents<CampaignGachaBoxDialogHeaderElement, CurrencyAmountRewardScreen>();
  RegisterComponents<CardBoxFlow, CardCaseSelectionVisualsElement, CardSpreadSetup, CaseOpeningSequenceCaseElement,
                     WildCardCaseChoice, WishlistPrompt>();

  RegisterComponents<SongRemovedDialog, SongsDisabledDialog, SongsEnabledDialog, SongsDisabled_SongListFiller,
                     SongUnlockedDialog>();
  RegisterComponents<FtueSelectSongScreen, FreeSongChoicePromoScreen, SongChoiceList, FtueSelectSongElement>();
}

void RewardsFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenPersistenceType;
  screens.DefineOnDemand<OpenRecordBoxDialog>(ScreenLayer::Dialog, 2);
  screens.DefineOnDemand<OpenCaseFlow>(ScreenLayer::Dialog, 3);
  screens.DefineOnDemand<AdChooseRewardDialog>(ScreenLayer::Dialog, 17, assets.AdChooseRewardDialog(), NeverPersist);
  screens.DefineOnDemand<GenericRewardScreen>(
      ScreenLayer::Dialog, 11, assets.GenericRewardScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<CurrencyRewardScreen>(
      ScreenLayer::Dialog, 11, assets.CurrencyRewardScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<CampaignGachaBoxSlotRewardScreen>(
      ScreenLayer::Dialog, 11, assets.CampaignGachaBoxSlotRewardScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<NotEnoughLikesForWishlistBoxDialog>(
      ScreenLayer::Dialog, 21, assets.NotEnoughLikesForWishlistBoxDialog());
  screens.DefineOnDemand<CaseSongInfoDialog>(ScreenLayer::Dialog, 26, assets.CaseSongInfoDialog());
  screens.DefineOnDemand<SongRemovedDialog>(
      ScreenLayer::Dialog, 10, assets.SongRemovalDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<SongsDisabledDialog>(
      ScreenLayer::Dialog, 10, assets.SongsDisabledDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<SongsEnabledDialog>(
      ScreenLayer::Dialog, 10, assets.SongsEnabledDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<SongUnlockedDialog>(
      ScreenLayer::Dialog, 3, assets.SongUnlockedDialog(), DestroyWhenContextDisabled);
}

}  // namespace lumaro
