#pragma once
#include "game/services/social/SocialNames.h"
#include "logic/friends/LeaderboardNaming.h"

namespace lumaro {

// Scores for a game without a server. They are like those of people, and depend only on the player and the leaderboard,
// so they stay the same from start to start.
namespace InventedScores {

int ScoreOfFriend(const std::string& clide, const logic::LeaderboardInfo& board);

// The players of a large board, the best first. The scores fall from far above a new player's to far below. The league
// shows 200 rows (GameConfig/social.json), so the player is always among them.
constexpr int kPointsForAStar = 200'000;
constexpr int kLeaguePlayers = 190;
int ScoreInLeague(int position, const logic::LeaderboardInfo& board);

}  // namespace InventedScores

}  // namespace lumaro
