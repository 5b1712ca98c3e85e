#pragma once
#include "game/services/social/SocialNames.h"
#include "model/vantor.commands/song.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class GameSetup;
class LeaderboardNaming;
}  // namespace lumaro::logic

namespace lumaro {

class FriendLeaderboards;
class ScreenManager;
class SocialPlayers;
struct FriendShareEvent;

// The friends' part of a finished song: the player's rank on the song's leaderboard before and after the play, the
// result of a brag, and sharing the score.
class FriendsOfPlay final : public Object {
 public:
  void LoadBoard();  // unless it is loaded already, as after the home screen has shown the song
  void DescribeStart(commands::RhythmGameStarted_VexorAudit& started);
  // Needs the score in `ended`; call it before EnterScore().
  void DescribeEnd(commands::RhythmGameEnded_VexorAudit& ended);
  void EnterScore(const BeatmapScore& score);

  // Returns true if the player wants to try again. Ends at once if the song was not started by a brag.
  Task<bool> ShowBragResults(Ptr<BeatmapScore> score);
  void OfferToShare(const Ptr<BeatmapScore>& score);

 private:
  Inject<FriendLeaderboards> friendLeaderboards;
  Inject<ScreenManager> screenManager;
  Inject<SocialPlayers> socialPlayers;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<Signal<FriendShareEvent>> shareDispatcher;
};

}  // namespace lumaro
