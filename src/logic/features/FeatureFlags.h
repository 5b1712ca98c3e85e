/*
 * Answers yes or no for each named feature by pointing a private helper, For, at one member of a
 * configuration. One form of For takes a list of device filters straight from Config, and the
 * other fetches a group from FeatureFlagsConfig and goes on to the group's list. Both end in
 * IsEnabled, which compares the list with the device at the first question and reads the cache
 * afterwards. A few flags are plain booleans and pass by both the filters and the cache.
 */
#pragma once
#include "logic/features/DeviceFilterExtensions.h"
#include "model/config/common.h"
#include "model/config/flags.h"

namespace lumaro::logic {

// The features that are switched on for this device. They can change without an update of the app. An unknown flag is
// off. Each answer is kept, so create new flags after a change of the configuration.
// Those of the shop and of ads are in ShopFlags.h, and those of notes and touches in SongFlags.h, so that a new flag
// compiles less.
class FeatureFlags final : public Object {
 public:
  // Either configuration may be null, and its flags are then off. The device information is a
  // reference that must be there, because each answer that is not yet kept needs it.
  FeatureFlags(Ptr<config::Config> config, Ptr<config::FeatureFlagsConfig> featureFlagsConfig,
               Ref<IDeviceFilterInfoProvider> deviceInfo)
      : config(std::move(config)),
        featureFlagsConfig(std::move(featureFlagsConfig)),
        deviceFilterInfoProvider(std::move(deviceInfo)) {}

  // A group is on if one of its filters matches the device. Both a missing group and a group with
  // an empty list are off.
  bool IsEnabled(const config::FeatureFlagGroup* group) const { return group && IsEnabled(group->matches); }
  // The address of the list is its key in the cache. Pass a list that lives as long as the answers
  // are kept, and no temporary one, because another list could later get the same address and with
  // it the old answer.
  bool IsEnabled(const List<config::DeviceFilter>& filters) const;
  // Makes the next question compare the filters again. This matters if the device information
  // changes: a filter by country that was asked while the country was unknown has left a "no" in
  // the cache.
  void ClearCache() { featureFlagByRef.clear(); }

  // ---- Flags of the general settings
  bool GKIDEnabled() const { return For(&config::Config::GKIDEnabled); }
  // The flags of this part keep their filters directly in Config, without a group between. The
  // pointer names a data member, which selects the second form of For.
  bool PaymentsSystemEnabled() const { return For(&config::Config::PaymentsSystemEnabled); }
  bool FriendListEnabled() const { return For(&config::Config::FriendListEnabled); }
  bool GlobalLeaderboardEnabled() const { return For(&config::Config::GlobalLeaderboardEnabled); }
  bool FriendsLeaderboardEnabled() const { return For(&config::Config::FriendsLeaderboardEnabled); }
  bool FriendsSongLeaderboardEnabled() const { return For(&config::Config::FriendsSongLeaderboardEnabled); }
  bool SendSongPreviewAnalyticsEvent() const { return For(&config::Config::SendSongPreviewAnalyticsEvent); }
  bool SendSongCollectionFilterAnalyticsEvent() const {
    return For(&config::Config::SendSongCollectionFilterAnalyticsEvent);
  }
  bool UseFakeBotProfilePictures() const { return For(&config::Config::UseFakeBotProfilePictures); }
  bool ShowdownAnalyticsSubViews() const { return For(&config::Config::ShowdownAnalyticsSubViews); }
  bool HidePlaySongScreenOnStarRoad() const { return For(&config::Config::HidePlaySongScreenOnStarRoad); }
  bool CasesSongInfoScreenAutoDownloads() const { return For(&config::Config::CasesSongInfoScreenAutoDownloads); }
  bool DeferredPaymentCanBuyOtherIAPs() const { return For(&config::Config::DeferredPaymentCanBuyOtherIAPs); }
  // A plain boolean without filters, so devices with the same configuration get the same answer.
  // It is read anew at each call and does not enter the cache.
  bool EnableFallbackFonts() const { return config && config->EnableFallbackFonts; }
  bool DeeplinkRewardsEnabled() const { return For(&config::Config::DeeplinkRewardsEnabled); }
  bool PlayerSupportEnabled() const { return For(&config::Config::PlayerSupportEnabled); }
  // Also a plain boolean, so it can't be limited to some countries or platforms.
  bool HardGateEnabled() const { return config && config->HardGateEnabled; }
  // ---- Flags with a list of device groups
  bool HardGatePassShopBundleEnabled() const { return For(&Groups::HardGatePassShopBundleEnabled); }
  // In this part the pointer names a getter that returns the group, which selects the first form
  // of For. A getter that returns null leaves the flag off.
  bool HardGatePassFromChestSkipping() const { return For(&Groups::HardGatePassFromChestSkipping); }
  bool PlayerViewingEnabled() const { return For(&Groups::PlayerViewingEnabled); }
  bool LiveConfigEnabled() const { return For(&Groups::LiveConfigEnabled); }
  bool FriendSyncBragUpdateFixEnabled() const { return For(&Groups::FriendSyncBragUpdateFixEnabled); }
  // The exception in this part: a plain boolean instead of a group. It needs its own test for a
  // missing configuration, because it does not go through For.
  bool v15_unlimitedPlayButtonFix() const {
    return featureFlagsConfig && featureFlagsConfig->v15_unlimitedPlayButtonFix;
  }
  bool SeasonsEnabled() const { return For(&Groups::SeasonsEnabled); }
  bool RewardSystemDontAddEmptyGachaStepsFixEnabled() const {
    return For(&Groups::RewardSystemDontAddEmptyGachaStepsFixEnabled);
  }
  // The setting is spelt differently, with a capital F and without "Enabled". Search for both
  // names before you rename one.
  bool NewsfeedStreamableImagesEnabled() const { return For(&Groups::NewsFeedStreamableImages); }
  bool CanPurchaseMoreGemsFromContinue() const { return For(&Groups::CanPurchaseMoreGemsFromContinue); }
  bool ShopBundlesUseStreamingAssets() const { return For(&Groups::ShopBundlesUseStreamingAssets); }
  bool SongStartLeaderboard() const { return For(&Groups::SongStartLeaderboard); }
  bool RankUpRooster() const { return For(&Groups::RankUpRooster); }
  bool SanitiseBrags() const { return For(&Groups::SanitiseBrags); }
  bool SanitiseRoostersOnStartup() const { return For(&Groups::SanitiseRoostersOnStartup); }
  bool RemoveBeatenBrags() const { return For(&Groups::RemoveBeatenBrags); }
  bool LiveOpsEventsEnabled() const { return For(&Groups::LiveOpsEventsEnabled); }
  bool PendingIAPRepurchaseAttemptShowsPopup() const { return For(&Groups::PendingIAPRepurchaseAttemptShowsPopup); }
  bool MusicChangeAnticipationEventEnabled() const { return For(&Groups::MusicChangeAnticipationEventEnabled); }
  bool SyncFriendsOnSessionStart() const { return For(&Groups::SyncFriendsOnSessionStart); }
  // An unknown flag is false here as well. For a name that begins with "Disable" this means that
  // nothing is disabled, so a missing configuration leaves the level skip as it is.
  bool DisableFreeSeasonPassLevelSkipAfterMaxContentLevel() const {
    return For(&Groups::DisableFreeSeasonPassLevelSkipAfterMaxContentLevel);
  }
  bool DisablePremiumSeasonPassLevelSkipAfterMaxContentLevel() const {
    return For(&Groups::DisablePremiumSeasonPassLevelSkipAfterMaxContentLevel);
  }
  bool SanitiseCompleteTransactions() const { return For(&Groups::SanitiseCompleteTransactions); }
  bool DeleteAccountEnabled() const { return For(&Groups::DeleteAccountEnabled); }
  bool FriendLeaderboardRefreshBugfix() const { return For(&Groups::FriendLeaderboardRefreshBugfix); }
  bool SilentBeatmapReplacementEnabled() const { return For(&Groups::SilentBeatmapReplacementEnabled); }
  bool HandlePaymentSystemErrors() const { return For(&Groups::HandlePaymentSystemErrors); }
  bool ThemedBoxesEnabled() const { return For(&Groups::ThemedBoxesEnabled); }
  bool NewsFeedContentTypeEnabled() const { return For(&Groups::NewsFeedContentTypeEnabled); }
  bool FirebaseAnalyticsEnabled() const { return For(&Groups::FirebaseAnalyticsEnabled); }
  bool DeeplinksWithClaimPopupLinkAlwaysOpen() const { return For(&Groups::DeeplinksWithClaimPopupLinkAlwaysOpen); }
  // The setting behind this flag has no "Enabled" in its name.
  bool SongLeaderboardLiveOpsEventEnabled() const { return For(&Groups::SongLeaderboardLiveOpsEvent); }
  bool SwitchHoldInteractionEnabled() const { return For(&Groups::SwitchHoldInteractionEnabled); }
  bool DiagonalSwipeInteractionEnabled() const { return For(&Groups::DiagonalSwipeInteractionEnabled); }
  bool DeluxeModeEnabled() const { return For(&Groups::DeluxeModeEnabled); }
  // The main switch for the flags below that ask it first. Turning it off turns them off too,
  // whatever their own groups say.
  bool ShufflePlayEnabled() const { return For(&Groups::ShufflePlayEnabled); }
  bool ShufflePlayAutoShuffleEnabled() const {
    // Both must be on. If the main switch is off, the second part is not evaluated and leaves
    // nothing in the cache.
    return ShufflePlayEnabled() && For(&Groups::ShufflePlayAutoShuffleEnabled);
  }
  // Reads the setting only. Whether a brag is active is not looked at here, so the caller has to
  // find out.
  bool ShufflePlayNoAutoShuffleIfBragActive() const {
    return ShufflePlayEnabled() && For(&Groups::ShufflePlayNoAutoShuffleIfBragActive);
  }
  bool ShufflePlayResultsFlowPlayNextEnabled() const {
    return ShufflePlayEnabled() && For(&Groups::ShufflePlayResultsFlowPlayNextEnabled);
  }
  // This flag and the next one have separate groups, and nothing here keeps both from being on.
  // Code that reads both needs an order of preference.
  bool ShufflePlayAlbumArtPlaysSong() const {
    return ShufflePlayEnabled() && For(&Groups::ShufflePlayAlbumArtPlaysSong);
  }
  bool ShufflePlayAlbumArtOpensSongCollection() const {
    return ShufflePlayEnabled() && For(&Groups::ShufflePlayAlbumArtOpensSongCollection);
  }
  // Depends on shuffle play as well, which its name does not tell. If shuffle play is off for a
  // device, this is off, too.
  bool FrontendPerformanceAnalytics() const {
    return ShufflePlayEnabled() && For(&Groups::FrontendPerformanceAnalytics);
  }
  bool GiveFullVersionForFTUEBeatmapEnabled() const { return For(&Groups::GiveFullVersionForFTUEBeatmap); }
  bool ClaimRemovedSongValidation() const { return For(&Groups::ClaimRemovedSongValidation); }
  bool MusicPreferenceChangeEnabled() const { return For(&Groups::MusicPreferenceChangeEnabled); }
  bool SendNextGenAnalyticsTestEvent() const { return For(&Groups::SendNextGenAnalyticsTestEvent); }
  bool ArtistLoadingScreenEnabled() const { return For(&Groups::ArtistLoadingScreenEnabled); }
  bool ArtistPromoArtEnabled() const { return For(&Groups::ArtistPromoArtEnabled); }
  // No test for the platform happens here. Only the filters of the group can limit the flag to
  // Android devices.
  bool LogAndroidAppExitInfo() const { return For(&Groups::LogAndroidExitInfo); }
  bool AndroidBackButtonMinimises() const { return For(&Groups::AndroidBackButtonMinimises); }
  bool GiveLiveOpsCardsEvenIfNoSong() const { return For(&Groups::GiveLiveOpsCardsEvenIfNoSong); }
  bool LeaderboardEventsShopEnabled() const { return For(&Groups::LeaderboardEventsShop); }
  bool NextCampaignGachaBoxContributeBugfix() const { return For(&Groups::NextCampaignGachaBoxContributeBugfix); }
  bool LeaderboardEventGachaPurchaseFlowEnabled() const {
    return For(&Groups::LeaderboardEventGachaPurchaseFlowEnabled);
  }
  // Unlike the flag with v15 in its name, this one has a group and can differ between devices.
  bool v26_unlimitedPlayCreateAnimation() const { return For(&Groups::v26_unlimitedPlayCreateAnimation); }
  bool MarkTransactionSeenWaitForRPCs() const { return For(&Groups::MarkTransactionSeenWaitForRPCs); }
  bool OfferAdWaitForRPCs() const { return For(&Groups::OfferAdWaitForRPCs); }
  bool LiveOpsTotaliserEvent() const { return For(&Groups::LiveOpsTotaliserEvent); }
  bool SetSelectedSongWaitForRPCs() const { return For(&Groups::SetSelectedSongWaitForRPCs); }
  // Tells whether the check is wanted, not how it turns out.
  bool CheckHasSongToGiveInGachaBoxValidToShow() const { return For(&Groups::CheckHasSongToGiveInGachaBoxValidToShow); }
  bool SendServerSidePaymentAttributionEvents() const { return For(&Groups::SendServerSidePaymentAttributionEvents); }
  bool TextureCompressionSendTimingsToLogstash() const { return For(&Groups::TextureCompressionSendTimingsToLogstash); }
  bool RemoveNullOrNonTrackedGenreSkinsFromProfile() const {
    return For(&Groups::RemoveNullOrNonTrackedGenreSkinsFromProfile);
  }
  bool TrackSkinsEnabled() const { return For(&Groups::TrackSkinsEnabled); }
  bool CosmeticsRefreshHashCodeEnabled() const { return For(&Groups::CosmeticsRefreshHashCodeEnabled); }
  bool ResolveTransactionsAfterCosmeticsRemoval() const {
    return For(&Groups::ResolveTransactionsAfterCosmeticsRemoval);
  }
  bool ShowBonusCardsVideoAdsAfterLiveOpsEvent() const { return For(&Groups::ShowBonusCardsVideoAdsAfterLiveOpsEvent); }
  bool SuspendEndingOfEventsWhileGoingIntoRhythmGame() const {
    return For(&Groups::SuspendEndingOfEventsWhileGoingIntoRhythmGame);
  }
  bool TurnOnEventTrackerAfterStartSeasonSequence() const {
    return For(&Groups::TurnOnEventTrackerAfterStartSeasonSequence);
  }
  // Separate from the other news feed flags: neither one asks the other, so a caller that needs
  // two of them must ask both.
  bool NewsFeedHudWidgetEnabled() const { return For(&Groups::NewsFeedHudWidgetEnabled); }
  bool GooglePlayGroupingEnabled() const { return For(&Groups::GooglePlayGroupingEnabled); }
  bool ClearGamePurchasesIfNothingPending() const { return For(&Groups::ClearGamePurchasesIfNothingPending); }
  bool ConvertNewsfeedsToContentStories() const { return For(&Groups::ConvertNewsfeedsToContentStories); }
  bool AutoQueueEnabled() const { return For(&Groups::AutoQueueEnabled); }
  bool IntroQuestionnaireGKIDLoginEnabled() const { return For(&Groups::IntroQuestionnaireGKIDLoginEnabled); }
  bool GKIDAccountRecoveryEnabled() const { return For(&Groups::GKIDAccountRecoveryEnabled); }
  bool PlayerNameChangesAllowed() const { return For(&Groups::PlayerNameChangesAllowed); }
  // The five clean-up flags for customisation each have their own group, so one kind can be
  // switched on without the others.
  bool CleanUpCustomisationTabs() const { return For(&Groups::CleanUpCustomisationTabs); }
  bool CleanUpCustomisationBanners() const { return For(&Groups::CleanUpCustomisationBanners); }
  bool CleanUpCustomisationEmotes() const { return For(&Groups::CleanUpCustomisationEmotes); }
  bool CleanUpCustomisationSkins() const { return For(&Groups::CleanUpCustomisationSkins); }
  bool CleanUpCustomisationProfiles() const { return For(&Groups::CleanUpCustomisationProfiles); }
  bool CheckIfNameUidNeedsSync() const { return For(&Groups::CheckIfNameUidNeedsSync); }
  bool AccuracyTextSetting() const { return For(&Groups::AccuracyTextSetting); }
  bool CheckForUnlimitedPlayDuringCaseAndBoxFlows() const {
    return For(&Groups::CheckForUnlimitedPlayDuringCaseAndBoxFlows);
  }
  bool TourPassBoostersEnabled() const { return For(&Groups::TourPassBoostersEnabled); }
  // The prefix is part of the name and is not tested. As with other groups, the filters alone
  // decide which devices get these four flags.
  bool TavrinOnlyMergedTourPass() const { return For(&Groups::TavrinOnly_MergedTourPass); }
  bool TavrinOnlySoftgateAvailable() const { return For(&Groups::TavrinOnly_SoftgateAvailable); }
  bool TavrinOnlyUsePartnerSdk() const { return For(&Groups::TavrinOnly_UsePartnerSdk); }
  bool TavrinOnlyOverrideSongContinues() const { return For(&Groups::TavrinOnly_OverrideSongContinues); }
  // The two sign-in flags are independent, so both, one or neither can be on for a device. Their
  // settings end in "Enabled", unlike the methods.
  bool SignInWithApple() const { return For(&Groups::SignInWithAppleEnabled); }
  bool SignInWithGoogle() const { return For(&Groups::SignInWithGoogleEnabled); }

 private:
  // These two classes can use For and the private members below, so a change to any of those may
  // reach into their headers.
  friend class ShopFlags;
  friend class SongFlags;
  using Groups = config::FeatureFlagsConfig;
  // The configuration is tested before the getter is called on it. The group may be null, and
  // IsEnabled turns that into a "no".
  bool For(config::FeatureFlagGroup* (Groups::*group)() const) const {
    return featureFlagsConfig && IsEnabled(((*featureFlagsConfig).*group)());
  }
  // The expression refers to the list inside Config and makes no copy. Its address is therefore
  // the same at each call, which the cache depends on.
  bool For(List<config::DeviceFilter> config::Config::* filters) const {
    return config && IsEnabled((*config).*filters);
  }

  // The lists whose addresses serve as keys are reached through this object and the next. If
  // either is exchanged or its lists move, the kept answers no longer belong to them.
  Ptr<config::Config> config;
  Ptr<config::FeatureFlagsConfig> featureFlagsConfig;
  Ref<IDeviceFilterInfoProvider> deviceFilterInfoProvider;
  // Mutable, because the questions are const but store their answers here. There is no lock, so
  // ask from one thread at a time.
  mutable std::unordered_map<const void*, bool> featureFlagByRef;  // the key is the address of the list
};

}  // namespace lumaro::logic
