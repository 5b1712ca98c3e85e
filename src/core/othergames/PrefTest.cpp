#include <gtest/gtest.h>

#include "core/othergames/Pref.h"

namespace core {

TEST(Pref, KeepsItsTypeAndItsDefault) {
  Ref<MemoryPrefsStorage> prefs = New<MemoryPrefsStorage>();
  auto volume = New<FloatPref>("volume", prefs, 0.5f);
  prefs->SetInt("volume", 3);
  EXPECT_EQ(volume->Value(), 0.5f) << "another type is no value";
  volume->SetValue(0.25f);
  EXPECT_EQ(volume->Value(), 0.25f);
  volume->Delete();
  EXPECT_EQ(volume->Value(), 0.5f);

  auto lastSeen = New<DateTimeOffsetPref>("seen", prefs, std::nullopt);
  EXPECT_EQ(lastSeen->Value(), std::nullopt);
  for (std::int64_t milliseconds : {1'700'000'000'123, -1'234'567'890'123}) {
    lastSeen->SetValue(DateTime::FromUnixMilliseconds(milliseconds));
    EXPECT_EQ(lastSeen->Value()->UnixMilliseconds(), milliseconds);
  }
  EXPECT_EQ(prefs->GetInt("seen-low", 0), static_cast<int>(-1'234'567'890'123));
  prefs->SetInt("seen-high", 1 << 30);
  EXPECT_THROW(New<DateTimeOffsetPref>("seen", prefs, std::nullopt)->Value(), OutOfRangeError)
      << "beyond the year 9999";
  lastSeen->SetValue(std::nullopt);
  EXPECT_FALSE(prefs->HasKey("seen-low"));
}

TEST(Pref, DevelopersSwitchesAreFixedForPlayers) {
  Ref<MemoryPrefsStorage> prefs = New<MemoryPrefsStorage>();
  prefs->SetInt("cheats", 1);
  auto players = New<PrefsRegistry>(prefs, /*isDebugBuild=*/false);
  EXPECT_FALSE(players->GetBool("cheats", /*defaultValue=*/false, PrefsRegistry::Scope::DebugBuilds)->Value());
  EXPECT_THROW(players->GetBool("cheats", /*defaultValue=*/false, PrefsRegistry::Scope::DebugBuilds)->SetValue(true),
               InvalidOperationError);
  EXPECT_TRUE(players->GetBool("cheats", /*defaultValue=*/false, PrefsRegistry::Scope::All)->Value());
}

}  // namespace core
