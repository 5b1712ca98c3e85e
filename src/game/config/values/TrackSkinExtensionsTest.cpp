/*
 * Checks that missing or unreadable settings give their defaults, and that values written to one
 * skin come back through the getters.
 */
#include "game/config/values/TrackSkinExtensions.h"

#include <gtest/gtest.h>

namespace lumaro {

TEST(TrackSkinExtensions, WhatASkinDoesNotSayHasItsDefault) {
  using Skins = TrackSkinExtensions;
  EXPECT_EQ(Skins::GetTrackSkinSideAccessory(nullptr), eTrackSkinSideAccessory::None);
  EXPECT_TRUE(Skins::GetStageLightingEnabled(nullptr));
  auto skin = New<Skins::TrackSkin>();
  const struct {
    const char* written;
    eTrackSkinSideAccessory expected;
  } cases[] = {
      {"Fire", eTrackSkinSideAccessory::Fire},
      {"fire", eTrackSkinSideAccessory::None},
      {"1", eTrackSkinSideAccessory::TrackEQ},
      {"", eTrackSkinSideAccessory::None}};
  // All cases write to the same skin, so each replaces the text of the one before. "1" is read as
  // a number, and TrackEQ is the enumerator with that value.
  for (auto& c : cases) {
    Skins::SetExtensionString(*skin, Skins::TRACK_SIDE_ACCESSORY_EXTENSION_KEY, c.written);
    EXPECT_EQ(Skins::GetTrackSkinSideAccessory(skin.get()), c.expected) << c.written;
  }
  EXPECT_EQ(skin->extensions.size(), 1u);

  // One key can hold several values.
  const Color colors[] = {{1, 0, 0, 1}, {0, 1, 0, 0}};
  Skins::SetExtensionColors(*skin, Skins::STREAK_DATA_OVERRIDES_KEY, colors);
  // The flag goes in after the colours to show that a write to one list keeps the other.
  Skins::SetExtensionBool(*skin, Skins::STREAK_DATA_OVERRIDES_KEY, false);
  EXPECT_FALSE(Skins::GetStreakDataColorUseForAllStreaks(skin.get()));
  EXPECT_EQ(Skins::GetStreakDataColorOverrides(skin.get()), std::vector<Color>(std::begin(colors), std::end(colors)));

  skin->topCircleScaleY = 2;
  EXPECT_EQ(Skins::TopCircleScale(skin.get()), (Vec3{1, 2, 1}));
}

}  // namespace lumaro
