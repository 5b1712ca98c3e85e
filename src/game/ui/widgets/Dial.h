#pragma once
#include "game/ui/widgets/Gauge.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// A dark disc with a progress ring, for example for the score on the way to the next grade.
class Dial final : public Gauge, public IThemed {
 public:
  void SetMarks(std::vector<float> shares);  // marks on the ring; a mark lights up when the ring reaches it
  void SetFillColor(Color color);            // the colour of the ring; by default, the colour of lamps

  void OnThemeChanged() override { MarkVerticesDirty(); }
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float sweep = 1;  // the ring's length as a share of a full circle; below 1, there is a gap at the bottom
  std::vector<float> marks;
  std::optional<Color> fillColor;

 public:
  using Authored = Fields<Gauge, &Dial::sweep, &Dial::marks>;
};

}  // namespace lumaro
