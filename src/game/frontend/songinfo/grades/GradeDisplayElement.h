#pragma once
#include "game/frontend/songinfo/grades/GradeElement.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro {

class TotalStarsElement;

// Shows the player's best grade on a beatmap: the stars, and the medal if there is one. Template:
// Managed/results/GradeDisplay.
class GradeDisplayElement final : public Component {
 public:
  void Setup(const vantor::model::BeatmapTO* beatmapTO);  // null: the player has never played it
  void Setup(const Ptr<config::Grade>& grade, int score, const Ptr<config::SongDifficulty>& songDifficulty);
  void SetMedal(const Ptr<config::Grade>& grade, bool isPerfectScore);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::GradingSystem> grading;
  Ref<TotalStarsElement> starsDisplay;
  Ref<GradeElement> medalDisplay;

 public:
  using Authored = Fields<Component, &GradeDisplayElement::starsDisplay, &GradeDisplayElement::medalDisplay>;
};

}  // namespace lumaro
