#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Shows the grade of a song with five rings, which light up from the inside. The grades are Spark, Candle, Lantern,
// Beacon and Sun.
class GradeRings final : public Graphic {
 public:
  float Grade() const { return grade; }
  void SetGrade(float grade);  // 0 to 5; a fraction lights the next ring partly
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float grade = 0;

 public:
  using Authored = Fields<Graphic, &GradeRings::grade>;
};

}  // namespace lumaro
