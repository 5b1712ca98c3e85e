#include "logic/utilities/SavedPlaces.h"

#include <gtest/gtest.h>

#include <sstream>

namespace lumaro::logic {

namespace {

// "10a 20b" is reward a for 10 points and b for 20.
SavedPlaces::Rewards Rewards(const char* list) {
  SavedPlaces::Rewards rewards;
  std::istringstream text(list);
  int points = 0;
  for (char reward = 0; text >> points >> reward;)
    rewards.push_back(std::uint64_t(points) << 32 | std::uint32_t(reward));
  return rewards;
}

TEST(SavedPlaces, FollowTheirRewards) {
  const struct {
    const char *before, *now, *places, *why;
    int points, raised;
  } cases[] = {
      {"10a 20b 30c", "10a 20b 30c", "0 1 2", "nothing has changed", 25, 25},
      {"", "10a 20b", "0 1", "an older version has saved the game", 25, 25},
      {"10a 20b 30c", "5x 10a 20b 30c", "1 2 3", "a reward in front", 25, 25},
      {"10a 20b 30c", "20b 30c", "- 0 1", "the first one has left", 25, 25},
      {"10a 20a 30a", "20a 30a", "- 0 1", "likewise, with equal rewards", 25, 25},
      {"10a 20b 30c", "10a 20x 30b 40c", "0 2 3", "one between them, with the old steps of points", 25, 30},
      {"10a 20b 30c", "20a 40b 60c", "0 1 2", "they need more points", 25, 40},
      {"10a 20b 30c", "10a 20x 30c", "0 1 2", "another reward in its place", 25, 25},
      {"10a 20b 30c", "10b 20a 30c", "1 0 2", "two have changed places", 15, 15},
      {"10a 20b 30c", "10b 20c 30a", "2 0 1", "the first one is the last now", 15, 15},
      {"10a 20b", "", "- -", "all have left", 25, 25}};
  for (const auto& c : cases) {
    SavedPlaces::Rewards known = Rewards(c.before);
    const std::size_t count = known.empty() ? 2 : known.size();
    const SavedPlaces places(known, Rewards(c.now));
    std::string found;
    for (std::size_t i = 0; i < count; ++i) {
      const std::optional<int> place = places.Find(int(i));
      found += (i ? " " : "") + (place ? std::to_string(*place) : "-");
    }
    EXPECT_EQ(found, c.places) << c.why;
    EXPECT_EQ(places.RaisePoints(c.points), c.raised) << c.why;
    EXPECT_EQ(known, Rewards(c.now)) << c.why;
  }
}

}  // namespace

}  // namespace lumaro::logic
