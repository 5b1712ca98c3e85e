#pragma once
#include "engine/render/Gradient.h"
#include "model/config/songs.h"

namespace lumaro {

// The colours of a song, with what everybody falls back to where it has none. The song may be missing.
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
  static Gradient GetColorGradient(const config::SongTemplate* song, bool reverse = false);        // of its screens
  static Gradient GetColorGradientInGame(const config::SongTemplate* song, bool reverse = false);  // while it is played

  // The colours of the highest streak: the skin's where it has any, else the song's. None when neither has.
  static const config::SongStreakColorTemplate* GetLastStreakConfig(
      const config::SongTemplate* song, const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin = nullptr);
};

}  // namespace lumaro
