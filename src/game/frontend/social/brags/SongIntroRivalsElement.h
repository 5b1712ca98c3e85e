#pragma once
#include "game/ui/screens/UIScreen.h"

namespace lumaro::logic {
class GameSetup;
}

namespace lumaro {

class FriendBragElement_Slimline;
class SongStartLeaderboard;

// The scores to beat, on the screen before a song: the friend's brag that this play answers, or else the nearest
// players on the song's leaderboard.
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
