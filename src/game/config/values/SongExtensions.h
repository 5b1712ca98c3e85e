#pragma once
#include "engine/render/Gradient.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

// The colours of a song. A colour that the song lacks has a default. The song may be null.
struct SongExtensions {
  static constexpr Color DefaultBaseColor{231 / 255.f, 0, 1, 1};
  static constexpr Color DefaultDarkColor{125 / 255.f, 0, 125 / 255.f, 1};
  static constexpr Color DefaultTrackGlowColor{1, 1, 1, 1};

  static Color GetBaseColor(const config::SongTemplate* song);
  static Color GetDarkColor(const config::SongTemplate* song);
  static Color GetCheckpointOutlineColor(const config::SongTemplate* song);
  static Color GetVFXColor(const config::SongTemplate* song);
  static Color GetVFXAlternativeColor(const config::SongTemplate* song);
  static Color GetTrackIntensityGlowColor(const config::SongTemplate* song);
  static Color GetTrackGlowColor(const config::SongTemplate* song);
  // For the song's screens.
  static Gradient GetColorGradient(const config::SongTemplate* song, bool reverse = false);
  // While the song is played.
  static Gradient GetColorGradientInGame(const config::SongTemplate* song, bool reverse = false);

  // Returns the colours of the highest streak: those of the skin, else those of the song, else null.
  static const config::SongStreakColorTemplate* GetLastStreakConfig(
      const config::SongTemplate* song, const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin = nullptr);
};

}  // namespace lumaro
