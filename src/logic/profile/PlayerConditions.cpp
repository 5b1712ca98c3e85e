#include <map>

#include "core/text/CharUtils.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/VexorDeviceFilterInfoProvider.h"
#include "logic/platform/Text.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/CountryTierSystem.h"
#include "logic/profile/ProfileKinds.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueCounters.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/requirements/UsualPrice.h"
#include "logic/utilities/MathUtils.h"
#include "logic/utilities/MetaAudioInfoDataProvider.h"
#include "logic/utilities/Queries.h"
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

int MostUsualPrice(const List<payment::model::PurchasedProductTO>& purchases) {
  std::map<int, int> counts;
  for (const payment::model::PurchasedProductTO& bought : purchases)
    ++counts[VexorMath::RoundToInt(float(bought.usdTierPrice))];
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

static Answer CheckAttribution(const Question& ask, const config::RequireAttribution& item) {
  auto& player = ask.Ask<UserAttributionProfile>();
  const struct {
    const char* name;
    const std::string &wanted, &actual;
  } parts[] = {{"Campaign", item.campaignContainsString, player.Campaign()},
               {"Creative", item.creativeContainsString, player.Creative()},
               {"AdSet", item.adSetContainsString, player.AdSet()}};
  for (auto& part : parts)
    if (ToLower(part.actual).find(ToLower(part.wanted)) == std::string::npos)
      return {false, Concat(part.name, " does not contain ", part.wanted)};
  return true;
}

static Answer CheckCurrency(const Question& ask, const config::RequireCurrency& item) {
  return ComparisonUtils::Compare(item.comparer, ask.Ask<UserCurrencies>().GetActualValue(item.currency()), item.value);
}

static Answer CheckCurrentTime(const Question& ask, const config::RequireCurrentTime& item) {
  return ComparisonUtils::Compare(item.comparison, ask.Now(), item.time());
}

static Answer CheckTimeSinceProfileCreated(const Question& ask, const config::RequireTimeSinceProfileCreated& item) {
  return ComparisonUtils::Compare(
      item.comparer, ask.Now(), ask.Ask<VexorPlayerData>().ProfileCreationTime() + item.durationSinceProfileCreation());
}

// For a later time, assumes that the player plays until now and then stops.
static Answer CheckTimeSinceLastLogin(const Question& ask, const config::RequireTimeSinceLastLogin& item) {
  TimeSpan away =
      ask.time ? *ask.time - ask.Now() : ask.Now() - ask.Ask<VexorPlayerData>().PreviousSessionLastSavedTime();
  return ComparisonUtils::Compare(item.comparison, away, item.timeSinceLogin());
}

static Answer CheckFtueFlag(const Question& ask, const config::RequireFtueFlag& item) {
  return ask.Ask<UserFtueFlags>().IsFlagSet(item.Flag()) == item.Value;
}

static Answer CheckFtueCounter(const Question& ask, const config::RequireFtueCounter& item) {
  return ComparisonUtils::Compare(item.ValueComparer, ask.Ask<UserFtueCounters>().GetCount(item.Counter()), item.Value);
}

static Answer CheckUsernameSet(const Question& ask, const config::RequireUsernameSet& item) {
  return item.needsToBeSet == !ask.Ask<UserBasicInfo>().Name().empty();
}

static Answer CheckFeatureFlagGroup(const Question& ask, const config::RequireFeatureFlagGroup& item) {
  return ask.Ask<FeatureFlags>().IsEnabled(item.featureFlagGroup());
}

static Answer CheckFeatureFlag(const Question& ask, const config::RequireFeatureFlag& item) {
  return item.RequireEnabled == FlagOf(ask.Ask<FeatureFlags>(), item.FeatureFlagType);
}

static Answer CheckCountryTier(const Question& ask, const config::RequireCountryTier& item) {
  bool isMet = item.tiers_id.empty() ||
               AnyOf(item.tiers(), [&](auto* tier) { return ask.Ask<CountryTierSystem>().IsInCountryTier(tier); });
  return Answer(isMet, "Not in required Country Tier");
}

static Answer CheckPlatform(const Question& ask, const config::RequirePlatform& item) {
  return int(item.platform) == 0 ||
         item.platform == VexorDeviceFilterInfoProvider::GetPlatformEnumFromInt(ask.Ask<VexorPlayerData>().Platform());
}

static Answer CheckAudioOutputType(const Question& ask, const config::RequireAudioOutputType& item) {
  return ask.Ask<MetaAudioInfoDataProvider>().CurrentData().AudioOutput == item.OutputType;
}

static Answer CheckIAP(const Question& ask, const config::RequireIAP& item) {
  bool hasPaid = ask.Ask<Profile>().HasMadeAnyInAppPurchase(), isLate = false;
  if (item.hasMadePurchase == YesNoAny::Yes && item.purchaseWithinDateTimeMsecs >= 1)
    isLate = ask.Ask<UserIAPs>().LastPurchaseTime() < ask.Now() - item.purchaseWithinDateTime();
  return ComparisonUtils::Matches(item.hasMadePurchase, hasPaid) && !isLate;
}

static Answer CheckModeSpend(const Question& ask, const config::RequireModeSpend& item) {
  return !item.modeSpend() ||
         ComparisonUtils::Compare(item.modeSpendComparer, MostUsualPrice(ask.Ask<Profile>().Data().recentIAPs),
                                  item.modeSpend()->usdReportingCents);
}

static Answer CheckNumberOfAdsWatched(const Question& ask, const config::RequireNumberOfAdsWatched& item) {
  const auto& ads = ask.Ask<UserVideoAds>();
  int ofKind =
      item.videoAdType == config::VideoAdType::Interstitial
          ? ads.Data().NumberOfInterstitialAdsWatchedTotal
          : ads.Data().NumberOfRewardedAdsWatchedTotal;
  return ComparisonUtils::Compare(
      item.comparer, item.useVideoAdTypeFilter ? ofKind : ads.NumberOfAdsWatchedTotal(), item.targetValue);
}

static Answer CheckNumberOfAdsWatchedAverage(
    const Question& ask, const config::RequireNumberOfAdsWatchedAverage& item) {
  float target =
      item.averageOverPeriodComparisonTarget
          ? AdsWatched(ask, item.averageOverPeriodComparisonTarget.get())
          : item.value;
  return ComparisonUtils::Compare(item.comparer, AdsWatched(ask, item.averageOverPeriod.get()), target, 0.00001f);
}

static Answer CheckEventTotaliserVideoAds(const Question& ask, const config::RequireEventTotaliserVideoAds& item) {
  const bool isOffered = ask.Ask<UserVideoAds>().Data().TotaliserEventBoosterVideoAdOffered;
  return {item.boosterAdOffered != YesNoAny::No || !isOffered, "Event booster has been offered"};
}

std::span<const Condition> PlayerConditions() {
  static constexpr Condition kConditions[] = {
      On<CheckCurrency>(),
      On<CheckCurrentTime>(),
      On<CheckTimeSinceProfileCreated>(),
      On<CheckTimeSinceLastLogin>(),
      On<CheckFtueFlag>(),
      On<CheckFtueCounter>(),
      On<CheckUsernameSet>(),
      On<CheckFeatureFlagGroup>(),
      On<CheckFeatureFlag>(),
      On<CheckCountryTier>(),
      On<CheckPlatform>(),
      On<CheckAudioOutputType>(),
      On<CheckIAP>(),
      On<CheckModeSpend>(),
      On<CheckNumberOfAdsWatched>(),
      On<CheckNumberOfAdsWatchedAverage>(),
      On<CheckEventTotaliserVideoAds>(),
      On<CheckAttribution>(),
  };
  return kConditions;
}

}  // namespace lumaro::logic
