#include "game/frontend/events/EventsFeature.h"

#include "engine/scene/Component.h"
#include "game/config/Config.h"
#include "game/frontend/ads/RewardedAdButton.h"
#include "game/frontend/events/EventPurchases.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/EventsScreenController.h"
#include "game/frontend/events/EventsScreenModel.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/ReplacementRewardDialog.h"
#include "game/frontend/events/RewardClaims.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/events/SeasonGainElement.h"
#include "game/frontend/events/home/PlaySongScreenEventTrackerElement.h"
#include "game/frontend/events/home/PlaySongScreenEventsWidgetAddon.h"
#include "game/frontend/events/leaderboard/EventOfferElements.h"
#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/PlaylistBoxButton.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_AttemptsLeftElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_BuySongDialog.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_InfoDialog.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_MainElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_OutOfAttemptsDialog.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_PlaySongScreenWidget.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongIntroOverlay.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_TimeDisplay.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_BuyGachaTicketsDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_ClaimRewardsDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardInfoDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsCycleUi.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsDialog.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventNotificationsManager.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardDialog.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardRow.h"
#include "game/frontend/events/shuffle/SongShuffleEventElement.h"
#include "game/frontend/events/shuffle/SongShuffleEventIntroOverlay.h"
#include "game/frontend/events/shuffle/SongShuffleEventSongElement.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/events/totaliser/ShopItemElement_TotaliserEventBooster.h"
#include "game/frontend/events/totaliser/TotaliserEventComingSoonElement.h"
#include "game/frontend/events/totaliser/TotaliserEvent_BoostBundleDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_EndedDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_EventListenerElement.h"
#include "game/frontend/events/totaliser/TotaliserEvent_InfoDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_ListElement.h"
#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog_RewardSeq.h"
#include "game/frontend/events/totaliser/TotaliserEvent_PlaySongScreenElement.h"
#include "game/frontend/events/totaliser/TotaliserEvent_PlaySongScreenWidget.h"
#include "game/frontend/events/totaliser/play/TotaliserEvent_IntroOverlay.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_RefreshSongsConfirmationDlg.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongElement.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongListElement.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SwapSongDialog.h"
#include "game/frontend/events/totaliser/track/TotaliserEvent_CurrencyTotaliser.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardsListElement.h"
#include "game/frontend/songinfo/TotaliserEvent_SongEventInfoElement.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/ScreenLayer.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void EventsFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<SongLeaderboardOutOfDateEvent>>();
  session.Bind<EventPurchases>();
  session.Bind<LiveOpsLeaderboardEventsClient>();
  session.Bind<LiveOpsLeaderboardEventNotificationsManager>();
}

void EventsFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<LiveOpsEventsFrontEnd>();
  frontend.Bind<EventsScreenModel>();
  frontend.Bind<EventsScreenController>();
  frontend.Bind<RewardClaims>();
  frontend.Bind<RewardDetails>();
  frontend.Bind<LiveOpsTotaliserEventsFrontEnd>();
  frontend.Bind<LiveOpsLeaderboardEventsFrontEnd>();
}

void EventsFeature::RegisterTypes() {
  RegisterComponents<EventsScreen, EventHeaderElement, ReplacementRewardDialog, SeasonGainElement, RewardedAdButton>();
  RegisterComponents<PlaySongScreenEventsWidgetAddon, PlaySongScreenEventTrackerElement>();
  RegisterComponents<SongShuffleEventElement, SongShuffleEventSongElement, SongShuffleEventIntroOverlay>();

  RegisterComponents<TotaliserEvent_ListElement, TotaliserEventComingSoonElement, TotaliserEvent_EndedDialog,
                     TotaliserEvent_InfoDialog>();
  RegisterComponents<TotaliserEvent_MainDialog, TotaliserEvent_MainDialog_RewardSeq>();
  RegisterComponents<TotaliserEvent_BoostBundleDialog, ShopItemElement_TotaliserEventBooster>();
  RegisterComponents<TotaliserEvent_PlaySongScreenWidget, TotaliserEvent_PlaySongScreenElement>();
  RegisterComponents<TotaliserRewardElement, TotaliserRewardsListElement, TotaliserEvent_CurrencyTotaliser>();
  RegisterComponents<TotaliserEvent_SongElement, TotaliserEvent_SongListElement>();
  RegisterComponents<TotaliserEvent_SwapSongDialog, TotaliserEvent_RefreshSongsConfirmationDlg>();
  RegisterComponents<TotaliserEvent_IntroOverlay, TotaliserEvent_EventListenerElement,
                     TotaliserEvent_SongEventInfoElement>();

  RegisterComponents<SongLeaderboardEvent_MainElement, SongLeaderboardEvent_SongElement, PlaylistBoxButton,
                     SongLeaderboardEvent_TimeDisplay>();
  RegisterComponents<SongLeaderboardEvent_AttemptsLeftElement, SongLeaderboardEvent_OutOfAttemptsDialog>();
  RegisterComponents<SongLeaderboardEvent_BuySongDialog, SongLeaderboardEvent_InfoDialog,
                     SongLeaderboardEvent_InfoSongItem>();
  RegisterComponents<SongLeaderboardEvent_PlaySongScreenWidget, SongLeaderboardEvent_SongIntroOverlay>();
  RegisterComponents<SongLeaderboardEvent_LeaderboardRow, SongLeaderboardEvent_LeaderboardDialog>();
  RegisterComponents<SongLeaderboardEvent_LeaderboardEndedDialog, SongLeaderboardEvent_ClaimRewardsDialog>();
  RegisterComponents<SongLeaderboardEvent_BuyGachaTicketsDialog, SongLeaderboardEvent_RewardsDialog,
                     SongLeaderboardEvent_RewardsSection, SongLeaderboardEvent_RewardSlot>();
  RegisterComponents<SongLeaderboardEvent_RewardInfoDialog, SongLeaderboardEvent_RewardsCycleUi>();
  RegisterComponents<ShopItemElement_LeaderboardEvent, ShopItemElement_LeaderboardEventPlaylistBox>();
}

// Screens that present a reward must be drawn above the dialog that gives it.
void EventsFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenPersistenceType;
  const auto& totaliser = Config::GameConfig().LiveOpsTotaliserEventSettings;
  screens.DefineOnDemand<EventsScreen>(ScreenLayer::Top, 8);
  screens.DefineOnDemand<TotaliserEvent_MainDialog>(
      ScreenLayer::Dialog, 24, totaliser ? totaliser->mainDialog() : nullptr);
  screens.DefineOnDemand<TotaliserEvent_EndedDialog>(ScreenLayer::Dialog, 20, assets.TotaliserEventEndedDlg());
  screens.DefineOnDemand<TotaliserEvent_InfoDialog>(
      ScreenLayer::Dialog, 28, totaliser ? totaliser->infoDialog() : nullptr, DestroyWhenContextDisabled);
  screens.DefineOnDemand<TotaliserEvent_RefreshSongsConfirmationDlg>(
      ScreenLayer::Dialog, 37, assets.TotaliserRefreshSongsConfirmationDlg(), DestroyWhenContextDisabled);

  auto contest = Config::GameConfig().LiveOpsLeaderboardEventSettings;
  if (!contest) contest = New<config::LiveOpsLeaderboardEventSettings>();
  screens.DefineOnDemand<SongLeaderboardEvent_LeaderboardDialog>(
      ScreenLayer::Dialog, 23, contest->leaderboardDialog(), NeverPersist);
  screens.DefineOnDemand<SongLeaderboardEvent_InfoDialog>(
      ScreenLayer::Dialog, 24, contest->eventInfoDialog(), NeverPersist);
  screens.DefineOnDemand<SongLeaderboardEvent_BuySongDialog>(
      ScreenLayer::Dialog, 24, contest->buySongDialog(), NeverPersist);
  screens.DefineOnDemand<SongLeaderboardEvent_ClaimRewardsDialog>(
      ScreenLayer::Dialog, 25, contest->gachaClaimRewardsDialog(), NeverPersist);
  screens.DefineOnDemand<SongLeaderboardEvent_LeaderboardEndedDialog>(
      ScreenLayer::Dialog, 25, contest->leaderboardEndedDialog(), NeverPersist);
  screens.DefineOnDemand<SongLeaderboardEvent_RewardsDialog>(
      ScreenLayer::Dialog, 26, contest->gachaRewardsDialog(), NeverPersist);
  screens.DefineOnDemand<SongLeaderboardEvent_BuyGachaTicketsDialog>(
      ScreenLayer::Dialog, 27, contest->buyGachaTicketsDialog(), NeverPersist);
  screens.DefineOnDemand<SongLeaderboardEvent_RewardInfoDialog>(
      ScreenLayer::Dialog, 27, contest->rewardInfoDialog(), NeverPersist);
  screens.DefineOnDemand<SongLeaderboardEvent_OutOfAttemptsDialog>(
      ScreenLayer::Dialog, 28, contest->outOfAttemptsDialog(), NeverPersist);
}

}  // namespace lumaro
