#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// How well a song was played: five rings that light up from the inside. Spark, Candle, Lantern, Beacon, Sun.
class GradeRings final : public Graphic {
 public:
  float Grade() const { return grade; }
  void SetGrade(float grade);  // 0 to 5; between two, the next ring is half lit
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float grade = 0;

 public:
  using Authored = Fields<Graphic, &GradeRings::grade>;
};

}  // namespace lumaro
