#include "game/componentlibrary/shapes/ProgressBarCore.h"

#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

float FillAmountCore::Length() const {
  return direction == Directions::Horizontal ? Area().Rect().width : Area().Rect().height;
}

Rect FillAmountCore::Part(float from, float to) const {
  const Rect all = Area().Rect();
  return direction == Directions::Horizontal
             ? Rect{all.x + from, all.y, to - from, all.height}
             : Rect{all.x, all.y + from, all.width, to - from};
}

void FillAmountCore::Place(const Ref<RectTransform>& locator, float share) const {
  if (locator) locator->SetAnchoredPosition(Part(share * Length(), share * Length()).Center());
}

float ProgressBarCore::Edge() const {
  const float share = flip ? 1 - image->FillAmount() : image->FillAmount();
  return minPercent < maxPercent ? Along(minPercent, maxPercent, share) : share;
}

void ProgressBarCore::OnUpdate() {
  if (parentFiller && image && parentFiller->FillAmount() != image->FillAmount())
    image->SetFillAmount(parentFiller->FillAmount());
}

void ProgressBarCore::OnPopulateMesh(MeshBuilder& mesh) {
  Place(progressLocator, Edge());
  const float edge = Edge() * Length();
  const Rect shown =
      flip ? Part(std::min(edge, Length() - minPixelSize), Length()) : Part(0, std::max(edge, minPixelSize));
  if (cutOff) CropQuads(mesh, shown);
  else DrawSliced(mesh, shown);
}

void PercentileCore::SetPositionAndSize(float size, float position) {
  image->SetFillAmount(position);
  Change(sizePercent, size);
}

void PercentileCore::OnPopulateMesh(MeshBuilder& mesh) {
  DrawSliced(mesh, Part(MinPercent() * Length(), MaxPercent() * Length()));
  Place(percentileLocator, image->FillAmount());
}

}  // namespace lumaro
