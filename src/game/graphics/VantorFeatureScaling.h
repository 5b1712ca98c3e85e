#pragma once
#include "game/services/DeviceSettings.h"

namespace lumaro {

// What of the song's show this device can afford.
class VantorFeatureScaling final : public Object {
 public:
  bool WhizzbangsEnabled() const;  // the big effects on a song's big moments
  bool WhizzbangsAreSimple() const;
  int MaxWhizzBangsPerFrame() const { return 50; }
  bool GameTileVFXActive() const;  // particles on notes
  bool GameTrackVFXActive() const;
  bool GameTrackEqualizersActive() const;
  bool GameHUDEqualizersActive() const;
  bool GameLowPolyWavesEnabled() const;

 private:
  Inject<DeviceSettings> deviceSettings;
};

}  // namespace lumaro
