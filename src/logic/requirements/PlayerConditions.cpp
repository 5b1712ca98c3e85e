#include <map>

#include "logic/ads/UserVideoAds.h"
#include "logic/features/CountryTierSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/VexorDeviceFilterInfoProvider.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueCounters.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/purchases/PurchasingSystemV2.h"
#include "logic/requirements/Conditions.h"
#include "logic/utilities/MathUtils.h"
#include "logic/utilities/MetaAudioInfoDataProvider.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/Text.h"
#include "logic/utilities/VantorTime.h"
#include "model/payment.config.h"
#include "model/payment.model.h"

namespace lumaro::logic {

static bool FlagOf(const FeatureFlags& flags, config::RequireFeatureFlagType type) {
  switch (type) {
    case config::RequireFeatureFlagType::TrackSkinsEnabled: return flags.TrackSkinsEnabled();
    case config::RequireFeatureFlagType::AutoQueueEnabled: return flags.AutoQueueEnabled();
    case config::RequireFeatureFlagType::SoftgateEnabled: return flags.TavrinOnlySoftgateAvailable();
    case config::RequireFeatureFlagType::NA: break;
  }
  return false;
}

// In whole dollars; of two that are as usual, the higher.
static int MostUsualPrice(const Profile& profile) {
  std::map<int, int> counts;
  for (const payment::model::PurchasedProductTO& bought : profile.Data().recentIAPs)
    ++counts[MathUtils::RoundToInt(float(bought.usdTierPrice))];
  int usual = 0;
  for (auto& [price, count] : counts)
    if (count >= counts[usual]) usual = price;
  return usual;
}

static float AdsWatched(const Question& ask, const config::AverageOverPeriodTO* period) {
  if (!period) return 0;
  int days = int(period->averageDurationMsecs / 86'400'000);
  auto watched = ask.Ask<UserVideoAds>().GetAdDataOverPeriod(days, period->dayOffset);
  return UserVideoAds::CalculateAverageOverPeriod(
      watched.numberOfAdsWatched, days, watched.activeSessions, period->averageType);
}

static Answer Attribution(const Question& ask, const config::RequireAttribution& item) {
  auto& player = ask.Ask<UserAttributionProfile>();
  const struct {
    const char* name;
    const std::string &wanted, &actual;
  } parts[] = {{"Campaign", item.campaignContainsString, player.Campaign()},
               {"Creative", item.creativeContainsString, player.Creative()},
               {"AdSet", item.adSetContainsString, player.AdSet()}};
  for (auto& part : parts)
    if (ToLowerAscii(part.actual).find(ToLowerAscii(part.wanted)) == std::string::npos)
      return {false, Concat(part.name, " does not contain ", part.wanted)};
  return true;
}

std::span<const Condition> PlayerConditions() {
  static constexpr Condition kConditions[] = {
      On<config::RequireCurrency>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(
            item.comparer, ask.template Ask<UserCurrencies>().GetActualValue(item.currency()), item.value);
      }),
      On<config::RequireCurrentTime>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(item.comparison, ask.Now(), item.time());
      }),
      On<config::RequireTimeSinceProfileCreated>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(
            item.comparer, ask.Now(),
            ask.template Ask<VexorPlayerData>().ProfileCreationTime() + item.durationSinceProfileCreation());
      }),
      // about a later moment: the player is here until now
      On<config::RequireTimeSinceLastLogin>([](auto& ask, auto& item) {
        TimeSpan away = ask.time ? *ask.time - ask.Now()
                                 : ask.Now() - ask.template Ask<VexorPlayerData>().PreviousSessionLastSavedTime();
        return ComparisonUtils::Compare(item.comparison, away, item.timeSinceLogin());
      }),
      On<config::RequireFtueFlag>([](auto& ask, auto& item) {
        return ask.template Ask<UserFtueFlags>().IsFlagSet(item.Flag()) == item.Value;
      }),
      On<config::RequireFtueCounter>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(
            item.ValueComparer, ask.template Ask<UserFtueCounters>().GetCount(item.Counter()), item.Value);
      }),
      On<config::RequireUsernameSet>([](auto& ask, auto& item) {
        return item.needsToBeSet == !ask.template Ask<UserBasicInfo>().Name().empty();
      }),
      On<config::RequireFeatureFlagGroup>([](auto& ask, auto& item) {
        return ask.template Ask<FeatureFlags>().IsEnabled(item.featureFlagGroup());
      }),
      On<config::RequireFeatureFlag>([](auto& ask, auto& item) {
        return item.RequireEnabled == FlagOf(ask.template Ask<FeatureFlags>(), item.FeatureFlagType);
      }),
      On<config::RequireCountryTier>([](auto& ask, auto& item) {
        bool isMet = item.tiers_id.empty() || AnyOf(item.tiers(), [&](auto* tier) {
                       return ask.template Ask<CountryTierSystem>().IsInCountryTier(tier);
                     });
        return Answer(isMet, "Not in required Country Tier");
      }),
      On<config::RequirePlatform>([](auto& ask, auto& item) {
        return int(item.platform) == 0 ||
               item.platform == VexorDeviceFilterInfoProvider::GetPlatformEnumFromInt(
                                    ask.template Ask<VexorPlayerData>().Platform());
      }),
      On<config::RequireAudioOutputType>([](auto& ask, auto& item) {
        return ask.template Ask<MetaAudioInfoDataProvider>().CurrentData().AudioOutput == item.OutputType;
      }),
      On<config::RequireIAP>([](auto& ask, auto& item) {
        bool hasPaid = ask.template Ask<Profile>().HasMadeAnyInAppPurchase(), isLate = false;
        if (item.hasMadePurchase == YesNoAny::Yes && item.purchaseWithinDateTimeMsecs >= 1)
          isLate = ask.template Ask<UserIAPs>().LastPurchaseTime() < ask.Now() - item.purchaseWithinDateTime();
        return ComparisonUtils::Matches(item.hasMadePurchase, hasPaid) && !isLate;
      }),
      On<config::RequireModeSpend>([](auto& ask, auto& item) {
        return !item.modeSpend() ||
               ComparisonUtils::Compare(item.modeSpendComparer, MostUsualPrice(ask.template Ask<Profile>()),
                                        item.modeSpend()->usdReportingCents);
      }),
      On<config::RequireNumberOfAdsWatched>([](auto& ask, auto& item) {
        const auto& ads = ask.template Ask<UserVideoAds>();
        int ofKind =
            item.videoAdType == config::VideoAdType::Interstitial
                ? ads.Data().NumberOfInterstitialAdsWatchedTotal
                : ads.Data().NumberOfRewardedAdsWatchedTotal;
        return ComparisonUtils::Compare(
            item.comparer, item.useVideoAdTypeFilter ? ofKind : ads.NumberOfAdsWatchedTotal(), item.targetValue);
      }),
      On<config::RequireNumberOfAdsWatchedAverage>([](auto& ask, auto& item) {
        float target =
            item.averageOverPeriodComparisonTarget
                ? AdsWatched(ask, item.averageOverPeriodComparisonTarget.get())
                : item.value;
        return ComparisonUtils::Compare(item.comparer, AdsWatched(ask, item.averageOverPeriod.get()), target, 0.00001f);
      }),
      On<config::RequireEventTotaliserVideoAds>([](auto& ask, auto& item) {
        return !(item.boosterAdOffered == YesNoAny::No &&
                 ask.template Ask<UserVideoAds>().Data().TotaliserEventBoosterVideoAdOffered);
      }),
      On<config::RequireLiveOpsEvent>([](auto& ask, auto& item) {
        const auto& events = ask.template Ask<UserLiveOpsEvents>().ActiveEvents();
        return ComparisonUtils::Matches(item.hasAnyEvent, !events.empty()) &&
               ComparisonUtils::Matches(item.featureEnabled, ask.template Ask<FeatureFlags>().LiveOpsEventsEnabled()) &&
               ComparisonUtils::Matches(
                   item.canProgress, AnyOf(events, [](auto& event) { return event->CanPlayMore(); }));
      }),
      On<config::RequireAttribution>([](auto& ask, auto& item) { return Attribution(ask, item); }),
  };
  return kConditions;
}

}  // namespace lumaro::logic
