/*
 * Checks which checkpoint a jump back or forward reaches from a given time, also at both ends of
 * the list.
 */
#include "game/devtools/authoring/panel/BeatmapDebugModel.h"

#include <gtest/gtest.h>

namespace lumaro {

TEST(BeatmapDebugModel, JumpsFromCheckpointToCheckpoint) {
  const std::vector<double> checkPoints = {0, 10, 20, 30};
  // At 20.4 the previous checkpoint is 10, since 20 was only just passed; at 25 it is 20.
  const struct {
    double songTime;
    std::optional<double> previous, next;
  } cases[] = {{0.5, 0, 10}, {20.4, 10, 30}, {25, 20, 30}, {30, 20, {}}, {0, {}, 10}, {99, 30, {}}};
  for (const auto& each : cases) {
    EXPECT_EQ(BeatmapDebugModel::PreviousCheckpoint(checkPoints, each.songTime), each.previous) << each.songTime;
    EXPECT_EQ(BeatmapDebugModel::NextCheckpoint(checkPoints, each.songTime), each.next) << each.songTime;
  }
}

}  // namespace lumaro
