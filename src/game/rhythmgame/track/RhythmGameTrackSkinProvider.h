#pragma once
#include "model/liveopstrackskinconfig.h"

namespace lumaro::logic {
class GameSetup;
class UserTrackSkins;
}  // namespace lumaro::logic

namespace lumaro {

// The skin of the track in this play. Where it has no image or colour, everybody keeps his own.
class RhythmGameTrackSkinProvider final : public Object {
 public:
  using TrackSkin = liveopstrackskinconfig::LiveOpsTrackSkinTemplate;
  void OnInjected() override { skin = CalculateTrackSkin(*gameSetup, userTrackSkins); }
  // That of the play, else the player's for this genre, else one without pictures. None without a beatmap.
  static Ptr<TrackSkin> CalculateTrackSkin(const logic::GameSetup& gameSetup, logic::UserTrackSkins* userTrackSkins);
  const Ptr<TrackSkin>& Skin() const { return skin; }

 private:
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::UserTrackSkins> userTrackSkins{optional};
  Ptr<TrackSkin> skin;
};

}  // namespace lumaro
