/*
 * Tests how filter lists are read, how platforms are turned into numbers and back, and how flags
 * follow the configuration. The first two parts call static functions directly, while the flags
 * need a player's set of rules.
 */
#include <gtest/gtest.h>

#include "logic/RulesForTests.h"
#include "logic/features/DeviceFilterExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/VexorDeviceFilterInfoProvider.h"

namespace lumaro::logic {

namespace {

TEST(DeviceFilter, TheFirstEntryThatSpeaksOfItDecides) {
  // Two cases hold the same text with and without "!", and swapping them swaps the answer. "!Live"
  // does not exclude "live", since case counts.
  const struct {
    std::vector<std::string> list;
    const char* text;
    bool expected;
  } cases[] = {
      {{}, "dev", true},
      {{"!dev"}, "dev", false},
      {{"!dev"}, "live", true},
      {{"live", "!live"}, "live", true},
      {{"!live", "live"}, "live", false},
      {{"!Live"}, "live", true},
      {{"de", "fr"}, "gb", false}};
  for (auto& c : cases)
    EXPECT_EQ(DeviceFilterExtensions::MatchesInvertibleString(c.list, c.text), c.expected)
        << testing::PrintToString(c.list) << " " << c.text;
  // An unknown text fails even a list that merely excludes.
  EXPECT_FALSE(DeviceFilterExtensions::MatchesInvertibleString({"!dev"}, {})) << "before the session";
}

TEST(DeviceFilter, KnowsTheEnginesPlatforms) {
  const struct {
    int number;
    Platform platform;
  } cases[] = {{8, Platform::IOS}, {11, Platform::ANDROID}, {17, Platform::WEB}, {2, Platform::WINDOWS_PHONE}};
  for (auto& c : cases) {
    EXPECT_EQ(VexorDeviceFilterInfoProvider::GetPlatformEnumFromInt(c.number), c.platform);
    EXPECT_EQ(VexorDeviceFilterInfoProvider::GetPlatformIntFromEnum(c.platform), c.number);
  }
  // Numbers outside the table become NA, and NA becomes 0, so this way back does not restore the
  // number 3.
  EXPECT_EQ(VexorDeviceFilterInfoProvider::GetPlatformEnumFromInt(3), Platform::NA);
  EXPECT_EQ(VexorDeviceFilterInfoProvider::GetPlatformIntFromEnum(Platform::NA), 0);
}

using FeatureFlagsTest = PlayerTest;

TEST_F(FeatureFlagsTest, EachReadsItsOwnSwitch) {
  game->SwitchOn(&config::FeatureFlagsConfig::NewsFeedStreamableImages_id);
  EXPECT_TRUE(Ask<FeatureFlags>().NewsfeedStreamableImagesEnabled());
  EXPECT_FALSE(Ask<FeatureFlags>().TavrinOnlyUsePartnerSdk());
  game->SwitchOn(&config::FeatureFlagsConfig::TavrinOnly_UsePartnerSdk_id);
  // The second flag was already asked above and its "no" was kept. New rules bring new flags,
  // which ask again.
  RestartRules();
  EXPECT_TRUE(Ask<FeatureFlags>().TavrinOnlyUsePartnerSdk());
}

}  // namespace

}  // namespace lumaro::logic
