#pragma once
#include "game/ui/screens/UIScreen.h"

namespace lumaro::logic {
class GameSetup;
}

namespace lumaro {

class FriendBragElement_Slimline;
class SongStartLeaderboard;

// Shows the scores to beat before a song. If the song was started by a friend's brag, that is the friend's score.
// Otherwise it shows the nearest players on the song's leaderboard.
class SongIntroRivalsElement final : public Component {
 public:
  void OnInjected() override;

 private:
  void Setup();

  Inject<logic::GameSetup> gameSetup;
  Ref<UIScreen> introScreen;
  Ref<FriendBragElement_Slimline> friendBragElement;
  Ref<SongStartLeaderboard> songStartLeaderboard;

 public:
  using Self = SongIntroRivalsElement;
  using Authored = Fields<Component, &Self::introScreen, &Self::friendBragElement, &Self::songStartLeaderboard>;
};

}  // namespace lumaro
