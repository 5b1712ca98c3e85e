#include "logic/features/CountryTierSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/VexorDeviceFilterInfoProvider.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueCounters.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/requirements/Conditions.h"
#include "logic/utilities/MetaAudioInfoDataProvider.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/Text.h"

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

static Answer Attribution(const Question& ask, const config::RequireAttribution& item) {
  auto& player = ask.Ask<UserAttributionProfile>();
  const struct { const char* name; const std::string &wanted, &actual; } parts[] = {{"Campaign", item.campaignContainsString, player.Campaign()},
                                                                                   {"Creative", item.creativeContainsString, player.Creative()},
                                                                                   {"AdSet", item.adSetContainsString, player.AdSet()}};
  for (auto& part : parts)
    if (ToLowerAscii(part.actual).find(ToLowerAscii(part.wanted)) == std::string::npos) return {false, Concat(part.name, " does not contain ", part.wanted)};
  return true;
}

std::span<const Condition> PlayerConditions() {
  static constexpr Condition kConditions[] = {
      On<config::RequireCurrency>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(item.comparer, ask.template Ask<UserCurrencies>().GetActualValue(item.currency()), item.value);
      }),
      On<config::RequireCurrentTime>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(item.comparison, ask.Now(), DateTime::FromUnixMilliseconds(item.time));
      }),
      On<config::RequireTimeSinceProfileCreated>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(item.comparer, ask.Now(), ask.template Ask<VexorPlayerData>().ProfileCreationTime() + item.durationSinceProfileCreation());
      }),
      On<config::RequireTimeSinceLastLogin>([](auto& ask, auto& item) {  // about a later moment: the player is here until now
        TimeSpan away = ask.time ? *ask.time - ask.Now() : ask.Now() - ask.template Ask<VexorPlayerData>().PreviousSessionLastSavedTime();
        return ComparisonUtils::Compare(item.comparison, away, item.timeSinceLogin());
      }),
      On<config::RequireFtueFlag>([](auto& ask, auto& item) { return ask.template Ask<UserFtueFlags>().IsFlagSet(item.Flag()) == item.Value; }),
      On<config::RequireFtueCounter>([](auto& ask, auto& item) {
        return ComparisonUtils::Compare(item.ValueComparer, ask.template Ask<UserFtueCounters>().GetCount(item.Counter()), item.Value);
      }),
      On<config::RequireUsernameSet>([](auto& ask, auto& item) { return item.needsToBeSet == !ask.template Ask<UserBasicInfo>().Name().empty(); }),
      On<config::RequireFeatureFlagGroup>([](auto& ask, auto& item) { return ask.template Ask<FeatureFlags>().IsEnabled(item.featureFlagGroup()); }),
      On<config::RequireFeatureFlag>([](auto& ask, auto& item) { return item.RequireEnabled == FlagOf(ask.template Ask<FeatureFlags>(), item.FeatureFlagType); }),
      On<config::RequireCountryTier>([](auto& ask, auto& item) {
        bool isMet = item.tiers_id.empty() || AnyOf(item.tiers(), [&](auto* tier) { return ask.template Ask<CountryTierSystem>().IsInCountryTier(tier); });
        return Answer(isMet, "Not in required Country Tier");
      }),
      On<config::RequirePlatform>([](auto& ask, auto& item) {
        return int(item.platform) == 0 || item.platform == VexorDeviceFilterInfoProvider::GetPlatformEnumFromInt(ask.template Ask<VexorPlayerData>().Platform());
      }),
      On<config::RequireAudioOutputType>([](auto& ask, auto& item) { return ask.template Ask<MetaAudioInfoDataProvider>().CurrentData().AudioOutput == item.OutputType; }),
      On<config::RequireAttribution>([](auto& ask, auto& item) { return Attribution(ask, item); }),
  };
  return kConditions;
}

}  // namespace lumaro::logic
