#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class ScreenManager;
class SocialPlayer;
struct NudgeFriendEvent;

// Dares a friend to beat a score: the player picks an emoji, the friend is told, and the profile remembers whom the
// player has dared on this song.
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
