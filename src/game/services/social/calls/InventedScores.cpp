#include "game/services/social/calls/InventedScores.h"

#include "core/text/Utf16.h"
#include "model/config/beatmaps.h"

namespace lumaro {

static constexpr double kBestOnASong = 1'000'000;

// Between 0 and 1. The same text always gives the same number.
static double ShareFor(std::string_view text) {
  constexpr std::uint32_t kSteps = 10'007;
  return static_cast<std::uint32_t>(StringHash32(text)) % kSteps / static_cast<double>(kSteps);
}

// Friends differ in how well they play, and a little from song to song.
int InventedScores::ScoreOfFriend(const std::string& clide, const logic::LeaderboardInfo& board) {
  const double skill = 0.25 + 0.55 * ShareFor(clide);
  const double form = 0.3 * (ShareFor(clide + board.LeaderboardName) - 0.5);
  const int songs = board.Beatmap ? 1 : 2 + TruncToInt(6 * ShareFor(clide + "songs"));
  return TruncToInt(kBestOnASong * (skill + form) * songs);
}

int InventedScores::ScoreInLeague(int position, const logic::LeaderboardInfo& board) {
  const double top = board.Beatmap ? 0.99 * kBestOnASong : 8.7 * kBestOnASong;
  const auto scoreAt = [top](double place) { return top * std::pow(1 - place / (kLeaguePlayers + 5), 1.7); };
  // Somewhere between this position and the next, so that the distances vary.
  return TruncToInt(scoreAt(position + ShareFor(Concat(board.LeaderboardName, position))));
}

}  // namespace lumaro
