#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

enum class eTrackCreatorType { Lumaro, Rondel, RondelSlow, RondelMedium, RondelWider, RondelDeluxe, Flat };

// Selects the shape of the track for a beatmap. The content defines one shape for normal and one for deluxe beatmaps.
class TrackGeneratorFactory final : public Object {
 public:
  static constexpr eTrackCreatorType DEFAULT_TRACK_CREATOR = eTrackCreatorType::Lumaro;

  Ref<ITrackCreator> GetTrackCreatorForBeatmap(const config::BeatmapTemplate* beatmapTemplate);
  static eTrackCreatorType GetTrackCreatorTypeForBeatmap(
      const config::BeatmapTemplate* beatmapTemplate, const config::GameConfig* content);
  Ref<ITrackCreator> CreateForType(eTrackCreatorType type);  // creates a new object in each call

 private:
  Inject<DiInjector> injector;
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
