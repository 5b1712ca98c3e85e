#pragma once
#include "model/liveopstrackskinconfig.h"

namespace lumaro::logic { class GameSetup; }

namespace lumaro {

// The skin of the track in this play. Where it has no image or colour, everybody keeps his own.
class RhythmGameTrackSkinProvider final : public Object {
 public:
  using TrackSkin = liveopstrackskinconfig::LiveOpsTrackSkinTemplate;
  void OnInjected() override { skin = CalculateTrackSkin(*gameSetup); }
  static Ptr<TrackSkin> CalculateTrackSkin(const logic::GameSetup& gameSetup);  // none without a beatmap
  const Ptr<TrackSkin>& Skin() const { return skin; }

 private:
  Inject<logic::GameSetup> gameSetup;
  Ptr<TrackSkin> skin;
};

}  // namespace lumaro
