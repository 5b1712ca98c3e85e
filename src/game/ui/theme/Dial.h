#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

// A dark disc with a progress ring, for example for the score on the way to the next grade.
class Dial final : public Graphic, public IThemed {
 public:
  float Value() const { return value; }
  void SetValue(float share);                // sets the ring, 0 to 1
  void MoveTo(float share);                  // the same with an animation
  void SetMarks(std::vector<float> shares);  // marks on the ring; a mark lights up when the ring reaches it
  void SetFillColor(Color color);            // the colour of the ring; by default, the colour of lamps

  void OnThemeChanged() override { MarkVerticesDirty(); }
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float value = 0;
  float sweep = 1;  // the ring's length as a share of a full circle; below 1, there is a gap at the bottom
  std::vector<float> marks;
  std::optional<Color> fillColor;

 public:
  using Authored = Fields<Graphic, &Dial::value, &Dial::sweep, &Dial::marks>;
};

}  // namespace lumaro
