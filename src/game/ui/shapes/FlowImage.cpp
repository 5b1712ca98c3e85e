#include "game/ui/shapes/FlowImage.h"

#include "engine/ui/ImageMesh.h"

namespace lumaro {

SpriteBorder FlowImageComponent::Border() const {
  if (!IsSliced()) return {};
  const SpriteBorder& pixels = image->Picture()->border;
  const float unit = 1 / image->PixelsPerUnit();
  return {pixels.left * unit, pixels.bottom * unit, pixels.right * unit, pixels.top * unit};
}

void FlowImageComponent::DrawSliced(MeshBuilder& mesh, Rect place) const {
  ImageMesh quads{mesh, image->Tint()};
  if (IsSliced()) quads.Sliced(place, OuterUv(), image->Picture()->InnerUv(), Border(), /*center=*/true);
  else quads.Quad(place, OuterUv());
}

void FlowImage::OnAuthored() {
  for (FlowImageComponent* part : FlowImageComponents()) part->image = this;
}

void FlowImage::SetCore(const Ref<FlowImageCore>& core) {
  if (core) core->image = this;
  flowImageCore = core;
  MarkAllDirty();
}

void FlowImage::AddMutator(const Ref<FlowImageMutator>& mutator) {
  if (mutator) mutator->image = this;
  flowImageMutators.push_back(mutator);
  MarkAllDirty();
}

void FlowImage::RemoveMutator(const Ref<FlowImageMutator>& mutator) {
  if (mutator) mutator->image = nullptr;
  std::erase(flowImageMutators, mutator);
  MarkAllDirty();
}

std::vector<FlowImageComponent*> FlowImage::FlowImageComponents() const {
  std::vector<FlowImageComponent*> parts;
  if (flowImageCore) parts.push_back(flowImageCore.get());
  for (const Ref<FlowImageMutator>& mutator : flowImageMutators)
    if (mutator) parts.push_back(mutator.get());
  return parts;
}

void FlowImage::PopulateMesh(MeshBuilder& mesh) {
  if (!flowImageCore || flowImageCore->PreloadVertexData()) Image::PopulateMesh(mesh);
  if (flowImageCore) flowImageCore->OnPopulateMesh(mesh);
  for (const Ref<FlowImageMutator>& mutator : flowImageMutators)
    if (mutator) mutator->OnPopulateMesh(mesh);
}

}  // namespace lumaro
