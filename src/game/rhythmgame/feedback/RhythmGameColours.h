#pragma once
#include "core/math/Color.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro::logic {
class UserPlayerCustomisations;
}

namespace lumaro {

// The colours of judgements, for lanes and for texts. Types without a configured colour are white.
class RhythmGameColours final : public Object {
 public:
  Color GetLaneColourForScore(ScoreType score) const { return ColorFor(score, laneColoursByScore); }
  Color GetFeedbackTextColourForScore(ScoreType score) const { return ColorFor(score, feedbackTextColoursByScore); }
  void OnInjected() override;

 private:
  static Color ColorFor(ScoreType score, const OrderedMap<ScoreType, Color>& colours);
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserPlayerCustomisations> customisations{optional};
  OrderedMap<ScoreType, Color> laneColoursByScore, feedbackTextColoursByScore;
};

}  // namespace lumaro
