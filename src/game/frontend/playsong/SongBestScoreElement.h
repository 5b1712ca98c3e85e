#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config.fwd.h"

namespace lumaro {

class GradeRings;

// How far the player has come on a song: the grade that he reached, and its score.
class SongBestScoreElement final : public Component {
 public:
  void SetBeatmap(int score, const config::Grade* grade);

 private:
  Ref<Label> gradeName, bestScoreText;
  Ref<GradeRings> rings;

 public:
  using Authored = Fields<Component, &SongBestScoreElement::gradeName, &SongBestScoreElement::bestScoreText, &SongBestScoreElement::rings>;
};

}  // namespace lumaro
