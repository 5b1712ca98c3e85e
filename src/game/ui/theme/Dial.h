#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// A dark disc before the lamp with a ring that fills: a score on its way to the next grade, a streak.
class Dial final : public Graphic, public IThemed {
 public:
  float Value() const { return value; }
  void SetValue(float share);                // of the ring, 0 to 1
  void MoveTo(float share);                  // in a moment
  void SetMarks(std::vector<float> shares);  // lit once they are reached
  void SetFillColor(Color color);            // of the filled part; the lamp's unless it is set

  void OnThemeChanged() override { MarkVerticesDirty(); }
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float value = 0;
  float sweep = 1;  // of a whole turn; less leaves a gap at the bottom
  std::vector<float> marks;
  std::optional<Color> fillColor;

 public:
  using Authored = Fields<Graphic, &Dial::value, &Dial::sweep, &Dial::marks>;
};

}  // namespace lumaro
