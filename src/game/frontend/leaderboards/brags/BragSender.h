#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class ScreenManager;
class SocialPlayer;
struct NudgeFriendEvent;

// Sends a brag: a challenge to a friend to beat the player's score, with an emoji that the player picks. The profile
// records which friends were challenged on each song.
class BragSender final : public Object {
 public:
  void Brag(const Ref<SocialPlayer>& target, const Ptr<BeatmapTemplate>& beatmap, const Ptr<BeatmapScore>& score,
            Callback<> onSent);

 private:
  Inject<ScreenManager> screenManager;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<Signal<NudgeFriendEvent>> nudgeFriendDispatcher;
};

}  // namespace lumaro
