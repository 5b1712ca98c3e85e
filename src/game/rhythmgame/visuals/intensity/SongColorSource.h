#pragma once
#include "data/Ptr.h"
#include "game/rhythmgame/scoring/GameStreakColors.h"
#include "model/config/songs.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

// The source for the colour of a note's decoration.
enum class eColorSource {
  White,
  SongBaseColor,
  SongDarkColor,
  SongVFXColor,
  SongAlternateVFXColor,
  StreakVFXColor,
  StreakGlowColor,
  WhizzbangColor,
  SpeakerConeColor,
  ScoreColor,
  UIStageColor
};

// For the colour of effects, the skin has priority over the song. The skin can be null.
Color GetColorFromColorSource(
    eColorSource source, const config::SongTemplate* song, const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin,
    const GameStreakColors& streak);

}  // namespace lumaro
