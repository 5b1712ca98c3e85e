#include "game/rhythmgame/visuals/intensity/SongColorSource.h"

#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

Color GetColorFromColorSource(
    eColorSource source, const config::SongTemplate* song, const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin,
    const GameStreakColors& streak) {
  const bool skinDecides = skin && skin->vfxColor != 0;
  switch (source) {
    case eColorSource::White: break;
    case eColorSource::SongBaseColor: return SongExtensions::GetBaseColor(song);
    case eColorSource::SongDarkColor: return SongExtensions::GetDarkColor(song);
    case eColorSource::SongVFXColor:
      return skinDecides ? GetColorFromInt(skin->vfxColor) : SongExtensions::GetVFXColor(song);
    case eColorSource::SongAlternateVFXColor:
      return skinDecides ? GetColorFromInt(skin->vfxColor) : SongExtensions::GetVFXAlternativeColor(song);
    case eColorSource::StreakVFXColor: return streak.vfxColor;
    case eColorSource::StreakGlowColor: return streak.glowColor;
    case eColorSource::WhizzbangColor: return streak.whizzbangColor;
    case eColorSource::SpeakerConeColor: return streak.speakerConeColor;
    case eColorSource::ScoreColor: return streak.scoreColor;
    case eColorSource::UIStageColor: return streak.uiStageColor;
  }
  return {};
}

}  // namespace lumaro
