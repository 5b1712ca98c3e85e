#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "model/config/scoring.fwd.h"

namespace lumaro {

class GradeLight;

// The player's best result on a song: the grade, one ring for each star, and the score.
class SongBestScoreElement final : public Component {
 public:
  void SetBeatmap(int score, const config::Grade* grade, bool isPerfectScore = false);

  // These animate a new, better grade. Until the award, only the grade before it is shown.
  void AwaitAward(const config::Grade* before);
  void SetMedal(const config::Grade* grade, bool isPerfectScore = false);
  void TemporarilyShowStarCount(int starCount);
  void Award(const config::Grade* grade, bool isPerfectScore);
  void FadeStarsFrom(int previousStars);  // lights up this song's grade, unless the previous song had the same one
  Ref<RectTransform> StarSource() const;

 private:
  Ref<Label> gradeName, bestScoreText;
  Ref<GradeLight> gradeLight;
  bool onlyNumber = false;  // for narrow rows: "850,000" in place of "Best 850,000"
  bool hasScore = false;
  Tween starFade;

 public:
  using Authored = Fields<Component, &SongBestScoreElement::gradeName, &SongBestScoreElement::bestScoreText,
                          &SongBestScoreElement::gradeLight, &SongBestScoreElement::onlyNumber>;
};

}  // namespace lumaro
