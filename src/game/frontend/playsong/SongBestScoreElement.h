#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config.fwd.h"

namespace lumaro {

class GradeRings;

// How far the player has come on a song: the grade that he reached, with a ring for each star, and its score.
class SongBestScoreElement final : public Component {
 public:
  void SetBeatmap(int score, const config::Grade* grade);

  // While a better grade is on its way to it.
  void SetMedal(const config::Grade* grade);
  void TemporarilyShowStarCount(int starCount);
  void Award(const config::Grade* grade);
  Ref<RectTransform> StarSource() const;

 private:
  Ref<Label> gradeName, bestScoreText;
  Ref<GradeRings> rings;
  bool hasScore = false;

 public:
  using Authored = Fields<Component, &SongBestScoreElement::gradeName, &SongBestScoreElement::bestScoreText,
                          &SongBestScoreElement::rings>;
};

}  // namespace lumaro
