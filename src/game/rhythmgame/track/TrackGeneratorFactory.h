#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

enum class eTrackCreatorType { Lumaro, Rondel, RondelSlow, RondelMedium, RondelWider, RondelDeluxe, Flat };

// Chooses the shape of the track for a beatmap. Content names one shape for regular and one for pro beatmaps.
class TrackGeneratorFactory final : public Object {
 public:
  static constexpr eTrackCreatorType DEFAULT_TRACK_CREATOR = eTrackCreatorType::Lumaro;

  Ref<ITrackCreator> GetTrackCreatorForBeatmap(const config::BeatmapTemplate* beatmapTemplate);
  static eTrackCreatorType GetTrackCreatorTypeForBeatmap(
      const config::BeatmapTemplate* beatmapTemplate, const config::GameConfig* content);
  Ref<ITrackCreator> CreateForType(eTrackCreatorType type);  // a new one each time

 private:
  Inject<DiInjector> injector;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
