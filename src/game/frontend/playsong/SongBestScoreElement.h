#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "model/config.fwd.h"

namespace lumaro {

class GradeRings;

// The player's best result on a song: its grade, with a ring for each star, and its score.
class SongBestScoreElement final : public Component {
 public:
  void SetBeatmap(int score, const config::Grade* grade);

  // While a better grade is on its way to it.
  void SetMedal(const config::Grade* grade, bool isPerfectScore = false);
  void TemporarilyShowStarCount(int starCount);
  void Award(const config::Grade* grade, bool isPerfectScore);
  void FadeStarsFrom(int previousStars);  // of the song that was shown before
  Ref<RectTransform> StarSource() const;

 private:
  Ref<Label> gradeName, bestScoreText;
  Ref<GradeRings> rings;
  bool hasScore = false;
  Tween starFade;

 public:
  using Authored = Fields<Component, &SongBestScoreElement::gradeName, &SongBestScoreElement::bestScoreText,
                          &SongBestScoreElement::rings>;
};

}  // namespace lumaro
