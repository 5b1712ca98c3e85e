/*
 * Checks how option texts are split and trimmed, and that a missing skin stays unset.
 */
#include "game/othergames/MarketingCommandLineGameOptions.h"

#include <gtest/gtest.h>

namespace lumaro {

namespace {

TEST(MarketingCommandLineGameOptions, AreACreatorAndASkin) {
  const std::pair<const char*, const char*> cases[] = {
      {"", ":|:"}, {"CreatorA , skin_07 ,x", ":CreatorA|:skin_07"}, {"CreatorA", ":CreatorA|:"}, {",", ":|:"}};
  for (auto [text, read] : cases) {
    const auto options = MarketingCommandLineGameOptions::CreateFromString(text);
    // An unset option and an empty one look the same in this text, so the last check tests for an
    // unset skin separately.
    EXPECT_EQ(
        Concat(":", options.TrackCreatorOverrideName.value_or(""), "|:", options.TrackSkinIDLabelOverride.value_or("")),
        read);
  }
  EXPECT_FALSE(MarketingCommandLineGameOptions::CreateFromString("a").TrackSkinIDLabelOverride);
}

}  // namespace

}  // namespace lumaro
