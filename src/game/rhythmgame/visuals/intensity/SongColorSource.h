#pragma once
#include "data/Ptr.h"
#include "game/rhythmgame/scoring/GameStreakColors.h"
#include "model/config.fwd.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

// Where decorations of notes get their colours.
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

// The skin, which may be missing, decides on the colour of effects before the song does.
Color GetColorFromColorSource(
    eColorSource source, const config::SongTemplate* song, const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin,
    const GameStreakColors& streak);

}  // namespace lumaro
