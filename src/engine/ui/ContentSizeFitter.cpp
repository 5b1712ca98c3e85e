#include "engine/ui/ContentSizeFitter.h"

namespace engine {

void ContentSizeFitter::Place(Axis axis) {
  if (Fit(axis) == FitMode::Unconstrained) return;
  const AxisSize wanted = axis == Axis::X ? Layout::WidthOf(Area()) : Layout::HeightOf(Area());
  RectAxis{Area(), axis}.SetSize(Fit(axis) == FitMode::MinSize ? wanted.minimum : wanted.preferred);
}

}  // namespace engine
