/*
 * Checks the centred area for a screen that is narrower than 9:16, one that is wider and one that
 * matches it.
 */
#include "game/devtools/authoring/play/BeatmappingAspectRatio.h"

#include <gtest/gtest.h>

namespace lumaro {

TEST(BeatmappingAspectRatio, CentresTheReferencePhoneOnAnyScreen) {
  // 1536 by 2048 has the ratio 0.75, so the area takes 0.5625 / 0.75 = 0.75 of the width, with
  // 0.125 left on each side.
  const struct {
    float width, height;
    Rect expected;
  } screens[] = {{1080, 2400, {0, 0.1f, 1, 0.8f}}, {1536, 2048, {0.125f, 0, 0.75f, 1}}, {1080, 1920, {0, 0, 1, 1}}};
  for (const auto& screen : screens) {
    const Rect area = BeatmappingAspectRatio::CentredArea(screen.width, screen.height);
    EXPECT_NEAR(area.x, screen.expected.x, 1e-5) << screen.width;
    EXPECT_NEAR(area.y, screen.expected.y, 1e-5) << screen.width;
    EXPECT_NEAR(area.width, screen.expected.width, 1e-5) << screen.width;
    EXPECT_NEAR(area.height, screen.expected.height, 1e-5) << screen.width;
  }
}

}  // namespace lumaro
