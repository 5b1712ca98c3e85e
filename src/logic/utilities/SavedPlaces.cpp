#include "logic/utilities/SavedPlaces.h"

#include <algorithm>

#include "data/ProtoOutput.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

static int PointsOf(std::uint64_t reward) { return int(reward >> 32); }
static std::uint32_t ChecksumOf(std::uint64_t reward) { return std::uint32_t(reward); }

// A reward that needs other points now is more alike than another reward in its place. But if all rewards of a list are
// different, each follows the one in its place.
static int Likeness(std::uint64_t before, std::uint64_t now) {
  return 1 + 2 * (PointsOf(before) == PointsOf(now)) + 4 * (ChecksumOf(before) == ChecksumOf(now));
}

std::uint64_t SavedPlaces::Describe(int pointsRequired, const ProtoItem* reward) {
  return Describe(pointsRequired, reward ? ComputeCrc32(*reward) : 0);
}

std::uint64_t SavedPlaces::Describe(int pointsRequired, std::uint32_t checksum) {
  return std::uint64_t(std::uint32_t(pointsRequired)) << 32 | checksum;
}

int SavedPlaces::CountClaimable(const Rewards& rewards, int points, const std::vector<std::uint32_t>& claimed) {
  int count = 0;
  for (std::size_t place = 0; place < rewards.size(); ++place)
    count += ChecksumOf(rewards[place]) != 0 && PointsOf(rewards[place]) <= points &&
             !Contains(claimed, std::uint32_t(place));
  return count;
}

SavedPlaces::SavedPlaces(Rewards& known, Rewards rewards) {
  if (!known.empty() && known != rewards) {
    before = known;
    now = rewards;
    partners = FindPartners();
    places = FindPlaces();
  }
  known = std::move(rewards);
}

// Compares the two lists like the lines of two texts: the partners stay in order, and are as alike as possible.
SavedPlaces::Places SavedPlaces::FindPartners() const {
  const std::size_t width = now.size() + 1;
  std::vector<int> best((before.size() + 1) * width);  // for the first rewards of both lists
  const auto bestOf = [&](std::size_t old, std::size_t place) -> int& { return best[old * width + place]; };
  for (std::size_t old = 0; old < before.size(); ++old)
    for (std::size_t place = 0; place < now.size(); ++place)
      bestOf(old + 1, place + 1) = std::max(
          {bestOf(old, place + 1), bestOf(old + 1, place), bestOf(old, place) + Likeness(before[old], now[place])});
  Places found(before.size());
  for (std::size_t old = before.size(), place = now.size(); old > 0 && place > 0;) {
    if (bestOf(old, place) == bestOf(old, place - 1)) {
      --place;
    } else if (bestOf(old, place) == bestOf(old - 1, place)) {
      --old;
    } else {
      found[--old] = int(--place);
    }
  }
  return found;
}

// A reward stays with its equal partner, or else moves to any equal one. If there is none, its partner has replaced it.
SavedPlaces::Places SavedPlaces::FindPlaces() const {
  Places found(before.size());
  std::vector<bool> isTaken(now.size());
  const auto take = [&](std::size_t old, std::size_t place) {
    if (found[old] || isTaken[place]) return;
    found[old] = int(place);
    isTaken[place] = true;
  };
  const auto isEqual = [&](std::size_t old, std::size_t place) {
    return ChecksumOf(before[old]) == ChecksumOf(now[place]);
  };
  for (std::size_t old = 0; old < before.size(); ++old)
    if (partners[old] && isEqual(old, std::size_t(*partners[old]))) take(old, std::size_t(*partners[old]));
  for (std::size_t old = 0; old < before.size(); ++old)
    for (std::size_t place = 0; place < now.size(); ++place)
      if (isEqual(old, place)) take(old, place);
  for (std::size_t old = 0; old < before.size(); ++old)
    if (partners[old]) take(old, std::size_t(*partners[old]));
  return found;
}

std::optional<int> SavedPlaces::Find(int place) const {
  return place >= 0 && std::size_t(place) < places.size() ? places[std::size_t(place)] : place;
}

bool SavedPlaces::HaveMoved() const {
  for (std::size_t old = 0; old < before.size(); ++old)
    if (partners[old] != int(old)) return true;
  return before.size() != now.size();
}

int SavedPlaces::RaisePoints(int points) const {
  int raised = points;
  for (std::size_t old = 0; old < before.size(); ++old)
    if (partners[old] && ChecksumOf(before[old]) != 0 && PointsOf(before[old]) <= points)
      raised = std::max(raised, PointsOf(now[std::size_t(*partners[old])]));
  return raised;
}

}  // namespace lumaro::logic
