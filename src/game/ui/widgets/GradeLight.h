#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Shows the grade of a song as a drawing: a spark, a candle, a lantern, a beacon or the sun. Without a grade, it shows
// a spark that is not lit.
class GradeLight final : public Graphic {
 public:
  float Grade() const { return grade; }
  void SetGrade(float grade);     // 0 to 5; a fraction lights the next drawing partly
  void ShowUnlit(int nextGrade);  // the drawing of a grade that has not been reached
  void Flare(float size);         // begins at this scale and shrinks to its normal size
  Ref<Texture> MainTexture() const override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float grade = 0;
  int shown = 0;  // the drawing, from 1; 0: that of the grade

 public:
  using Authored = Fields<Graphic, &GradeLight::grade>;
};

}  // namespace lumaro
