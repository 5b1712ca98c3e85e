#pragma once
#include <optional>

#include "data/Record.h"

namespace lumaro::logic {

// The rewards of a season, an event or a prize wheel have no ids, so a profile stores what the player has claimed by
// its place in their list. Authors add, remove and move rewards while the player takes part. So the profile also stores
// what the rewards were, and this class finds where each of them is now.
class SavedPlaces final {
 public:
  // What each reward of a list is. The upper half has the points at which the player reaches it, and the lower half a
  // checksum, which is 0 if there is no reward.
  using Rewards = std::vector<std::uint64_t>;
  static std::uint64_t Describe(int pointsRequired, const ProtoItem* reward);
  static std::uint64_t Describe(int pointsRequired, std::uint32_t checksum);
  // Returns how many rewards the player has reached with these points, but not claimed. If there are fewer than in the
  // last session, an author has withdrawn some of them.
  static int CountClaimable(const Rewards& rewards, int points, const std::vector<std::uint32_t>& claimed);

  // `known` has the rewards of the last session, and gets those of this one. It is empty if an older version has saved
  // the game. Then nothing has moved.
  SavedPlaces(Rewards& known, Rewards now);

  // Returns where the reward is now, or nullopt if it has left the list.
  std::optional<int> Find(int place) const;
  template <class T> void Follow(std::vector<T>& claimed) const {
    std::vector<T> followed;
    for (const T place : claimed)
      if (const std::optional<int> found = Find(int(place))) followed.push_back(T(*found));
    claimed = std::move(followed);
  }
  // Returns false if each reward has its old place, even if some were replaced there or need other points now.
  bool HaveMoved() const;
  // Returns the points with which the player keeps the rewards that they had reached, even if these need more points
  // now. A reward that an author has moved behind others does not count.
  int RaisePoints(int points) const;

 private:
  using Places = std::vector<std::optional<int>>;
  Places FindPartners() const;
  Places FindPlaces() const;

  Rewards before, now;      // empty if nothing has changed
  Places partners, places;  // for each reward before: its successor in the same order, and where it is now
};

}  // namespace lumaro::logic
