#include "game/frontend/social/SocialFeature.h"

#include "engine/scene/Component.h"
#include "game/frontend/leaderboards/FixedListLeaderboardView.h"
#include "game/frontend/leaderboards/GlobalLeaderboardView.h"
#include "game/frontend/leaderboards/LeaderboardMenuButtonElement.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/frontend/leaderboards/LeagueScreen.h"
#include "game/frontend/leaderboards/MiniLeaderboardView.h"
#include "game/frontend/leaderboards/brags/BragSender.h"
#include "game/frontend/leaderboards/brags/EmojiSelectorDialog.h"
#include "game/frontend/leaderboards/brags/FriendBragElement_Slimline.h"
#include "game/frontend/leaderboards/brags/FriendBragResultsScreen.h"
#include "game/frontend/leaderboards/brags/RankBragRooster.h"
#include "game/frontend/leaderboards/brags/ShareConfirmDialog.h"
#include "game/frontend/leaderboards/brags/SongIntroRivalsElement.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreen.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperFrontend.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperGame.h"
#include "game/frontend/leaderboards/song/FriendRankElement.h"
#include "game/frontend/leaderboards/song/SongStartLeaderboard.h"
#include "game/frontend/players/PublicViewProfileScreen.h"
#include "game/frontend/players/looks/CallingCardElement.h"
#include "game/frontend/players/looks/CallingCardVisualsElement.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/frontend/players/looks/UsernameElement.h"
#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/frontend/players/stats/ProfileStatsElement.h"
#include "game/frontend/profile/LocalPlayerElement.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/ProfileScreenController.h"
#include "game/frontend/profile/cosmetics/CosmeticDialogs.h"
#include "game/frontend/profile/cosmetics/CosmeticPresenters.h"
#include "game/frontend/profile/cosmetics/CosmeticRemovedDialog.h"
#include "game/frontend/profile/cosmetics/CosmeticRewardDialog.h"
#include "game/frontend/profile/cosmetics/CosmeticUnlockedDialogs.h"
#include "game/frontend/profile/customisations/CustomisationsScreen.h"
#include "game/frontend/profile/customisations/ProfileCosmeticElements.h"
#include "game/frontend/profile/customisations/ProfileScreenTrackSkinsUI.h"
#include "game/frontend/profile/customisations/TrackSkinGenreElement.h"
#include "game/frontend/profile/customisations/TrackSkinPicture.h"
#include "game/frontend/profile/customisations/TrackSkinPreviewDialog.h"
#include "game/frontend/profile/customisations/TrackSkinPreviewUI.h"
#include "game/frontend/profile/customisations/TrackSkinRewardDialog.h"
#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/frontend/profile/naming/CreateProfileScreenController.h"
#include "game/frontend/profile/naming/PlayerNameChangeScreen.h"
#include "game/frontend/profile/naming/PlayerNameChangeScreenController.h"
#include "game/frontend/profile/naming/PlayerNameChangeShopItemDetailsDialog.h"
#include "game/frontend/profile/naming/PlayerNameChangeSuccessScreen.h"
#include "game/frontend/profile/naming/PlayerNameChange_GiftDialog.h"
#include "game/frontend/profile/naming/PlayerNameInputValidator.h"
#include "game/frontend/profile/naming/ShopItemElement_PlayerNameChange.h"
#include "game/frontend/social/AddFriendsUpsellVisualElement.h"
#include "game/frontend/social/SocialNewRequestsRooster.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/frontend/social/SocialScreenController.h"
#include "game/frontend/social/feed/SocialFeedElements.h"
#include "game/frontend/social/feed/SocialFeedFlowListElement.h"
#include "game/frontend/social/feed/TimeSinceElement.h"
#include "game/frontend/social/friends/FriendsFlowListElement.h"
#include "game/frontend/social/friends/PlayerSearchElement.h"
#include "game/frontend/social/friends/SocialFriendElement.h"
#include "game/frontend/songinfo/grades/ScoreToMedalsBreakdownInfoDialog.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void SocialFeature::BindSession(DiContainer& session) {
  session.Bind<ProfileStatsDataProvider>();
  session.Bind<BragSender>();
  session.Bind<BeatmapLeaderboardScreenController>();
}

void SocialFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<SessionTrackSkinAssetLoader>();  // for previews; the rhythm game has its own loader
  frontend.Bind<RankBragRooster>();
  frontend.Bind<BeatmapLeaderboardScreenHelperFrontend>();
  frontend.Bind<SocialScreenController>();
  frontend.Bind<LeagueScreenController>();
  frontend.Bind<CustomisationsScreenController>();
  frontend.Bind<CosmeticPresenters>();
  frontend.Bind<ProfileScreenController>();
  frontend.Bind<Signal<EnableTabsEvent>>();
  frontend.Bind<CreateProfileScreenController>();
  frontend.Bind<PlayerNameChangeScreenController>();
}

void SocialFeature::BindSong(DiContainer& song) { song.Bind<BeatmapLeaderboardScreenHelperGame>(); }

void SocialFeature::RegisterTypes() {
  RegisterComponents<ProfileElement, UsernameElement, UsernameElementState, CallingCardElement, CallingCardElementState,
                     CallingCardVisualsElement>();
  RegisterComponents<PublicViewProfileScreen, ProfileStatsElement, ProfileStatsSubElement, ProfileScreenStatElement>();
  RegisterComponents<EmojiSelectorDialog, EmojiSelectorElement, FriendBragElement_Slimline, FriendBragResultsScreen,
                     ShareConfirmDialog, SongIntroRivalsElement>();
  RegisterComponents<LeagueLeaderboardElement, LeagueLeaderboardElementState, LeagueLeaderboardListElement>();
  RegisterComponents<FixedListLeaderboardView, GlobalLeaderboardView, MiniLeaderboardView>();
  RegisterComponents<BeatmapLeaderboardScreen, SongStartLeaderboard, FriendRankElement>();
  RegisterComponents<LeagueScreen, LeaderboardMenuButtonElement, ScoreToMedalsBreakdownInfoDialog>();
  RegisterComponents<SocialScreen, SocialNewRequestsRooster, PlayerSearchElement, FriendsFlowListElement>();
  RegisterComponents<SocialFriendElement, SocialFriendDividerElement, SocialLoginButtonsElement, PlayerElementState>();
  RegisterComponents<SocialFeedFlowListElement, SocialNoFeed, TimeSinceElement,
                     SocialFeedElement_GenericFriendUpdate>();
  RegisterComponents<SocialFeedElement_FriendRequest, SocialFeedElement_FriendBrag, SocialFeedElement_FriendShare>();
  RegisterComponents<ProfileScreen, ProfileButton, LocalPlayerElement>();
  RegisterComponents<CreateProfileScreen, PlayerNameChangeScreen, PlayerNameChangeSuccessScreen,
                     PlayerNameInputValidator>();
  RegisterComponents<ShopItemElement_PlayerNameChange, PlayerNameChangeShopItemDetailsDialog,
                     PlayerNameChange_GiftDialog>();
  RegisterComponents<CallingCardRewardDialog, EmojiRewardDialog, ProfileIconRewardDialog, CosmeticRewardDialog,
                     CosmeticRemovedDialog, CallingCardUnlockedDialog, EmoteUnlockedDialog>();
  RegisterComponents<AddFriendsUpsellVisualElement>();
  RegisterComponents<CustomisationsScreen, CosmeticElement, ProfileIconElements, ProfileScreenCallingCardElements>();
  RegisterComponents<ProfileScreenEmotesElements, ProfileScreenTrackSkinsUI>();
  RegisterComponents<TrackSkinPicture, TrackSkinGenreElement, ProfileScreenTrackSkinHeaderElement, TrackSkinPreviewUI,
                     TrackSkinPreviewDialog, TrackSkinRewardDialog>();
}

void SocialFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<BeatmapLeaderboardScreen>(ScreenLayer::Dialog, 15, assets.BeatmapLeaderboardScreen());
  screens.Define<EmojiSelectorDialog>(
      {.Asset = assets.EmojiSelectorDialog(),
       .Layer = ScreenLayer::Dialog,
       .LayerIndex = 0,
       .CreationType = ScreenCreationType::CreateOnDemand,
       .PersistenceType = ScreenPersistenceType::NeverPersist});
  screens.DefineOnDemand<PublicViewProfileScreen>(ScreenLayer::Dialog, 35, assets.ViewProfileDialog());
  screens.DefineOnDemand<ScoreToMedalsBreakdownInfoDialog>(
      ScreenLayer::Dialog, 30, assets.scoreToMedalThresholdsDialog(), ScreenPersistenceType::NeverPersist);
}

void SocialFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenPersistenceType;
  screens.DefineOnDemand<LeagueScreen>(ScreenLayer::Top, 4);
  screens.DefineOnDemand<SocialScreen>(ScreenLayer::Top, 7);
  screens.DefineOnDemand<CustomisationsScreen>(ScreenLayer::Top, 9);
  screens.DefineOnDemand<ProfileScreen>(ScreenLayer::Dialog, 12);
  screens.DefineOnDemand<CreateProfileScreen>(
      ScreenLayer::Dialog, 1, assets.CreateProfileScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<PlayerNameChangeScreen>(
      ScreenLayer::Dialog, 1, assets.PlayerNameChangeScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<PlayerNameChangeSuccessScreen>(
      ScreenLayer::Dialog, 1, assets.PlayerNameChangeSuccessScreen(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<PlayerNameChange_GiftDialog>(
      ScreenLayer::Dialog, 1, assets.PlayerNameChangeGiftDialog(), DestroyWhenContextDisabled);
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
  screens.DefineOnDemand<TrackSkinRewardDialog>(
      ScreenLayer::Dialog, 29, assets.TrackSkinRewardDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<TrackSkinPreviewDialog>(
      ScreenLayer::Dialog, 29, assets.TrackSkinSelectionDialog(), DestroyWhenContextDisabled);
}

void SocialFeature::DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<ShareConfirmDialog>(ScreenLayer::Dialog, 1, assets.FriendShareScoreDialog());
  screens.DefineOnDemand<FriendBragResultsScreen>(ScreenLayer::HUD, 2, assets.FriendBragResultsFlowScreen());
}

}  // namespace lumaro
