#pragma once
#include "model/liveopstrackskinconfig.h"

namespace lumaro::logic {
class GameSetup;
class UserTrackSkins;
}  // namespace lumaro::logic

namespace lumaro {

// The track skin of the current song. If it lacks a picture or a colour, the default one is used.
class RhythmGameTrackSkinProvider final : public Object {
 public:
  using TrackSkin = liveopstrackskinconfig::LiveOpsTrackSkinTemplate;
  void OnInjected() override { skin = CalculateTrackSkin(*gameSetup, userTrackSkins); }
  // Returns the skin from the setup of the song, or else the player's skin for this genre, or else a skin without
  // pictures. Returns null without a beatmap.
  static Ptr<TrackSkin> CalculateTrackSkin(const logic::GameSetup& gameSetup, logic::UserTrackSkins* userTrackSkins);
  const Ptr<TrackSkin>& Skin() const { return skin; }

 private:
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::UserTrackSkins> userTrackSkins{optional};
  Ptr<TrackSkin> skin;
};

// For parts that are also shown without a song, such as in previews. There they have no skin.
inline Ptr<RhythmGameTrackSkinProvider::TrackSkin> SkinOf(const RhythmGameTrackSkinProvider* provider) {
  return provider ? provider->Skin() : nullptr;
}

}  // namespace lumaro
