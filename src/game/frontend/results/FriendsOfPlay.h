#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class GameSetup;
}  // namespace lumaro::logic

namespace lumaro {

class FriendLeaderboards;
class ScreenManager;
class SocialPlayers;
struct FriendShareEvent;

// What a play means among friends: the player's place on the song's board before and after it, the brag that it may
// answer, and the score that may be shared.
class FriendsOfPlay final : public Object {
 public:
  void DescribeStart(commands::RhythmGameStarted_VexorAudit& started);
  void DescribeEnd(commands::RhythmGameEnded_VexorAudit& ended);  // which has its score, and the board has not yet
  void EnterScore(const BeatmapScore& score);

  // true: the player wants to try again. Over at once without a brag
  Task<bool> ShowBragResults(Ptr<BeatmapScore> score);
  void OfferToShare(const Ptr<BeatmapScore>& score);

 private:
  Inject<FriendLeaderboards> friendLeaderboards;
  Inject<ScreenManager> screenManager;
  Inject<SocialPlayers> socialPlayers;
  Inject<logic::GameSetup> gameSetup;
  Inject<Signal<FriendShareEvent>> shareDispatcher;
};

}  // namespace lumaro
