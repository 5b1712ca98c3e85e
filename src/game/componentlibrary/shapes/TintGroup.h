#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Tints several images: those below it with a TintExtension, and those in tintedImages.
class TintGroup final : public Component {
 public:
  Signal<> OnTintChanged;
  Color Tint() const { return tint; }
  void SetTint(Color colour);
  void OnEnabled() override { SetTint(tint); }

 private:
  Color tint;
  std::vector<Ref<Graphic>> tintedImages;

 public:
  using Authored = Fields<Component, &TintGroup::tint, &TintGroup::tintedImages>;
};

class TintExtension final : public FlowImageMutator {
 public:
  void OnPopulateMesh(MeshBuilder& mesh) override;
  void OnEnabled() override { Join(GetComponentInParent<TintGroup>()); }
  void OnDisabled() override { Join(nullptr); }
  void OnParentChanged() override {
    if (ActiveAndEnabled()) OnEnabled();
  }
  using Authored = Fields<FlowImageMutator>;

 private:
  void Join(TintGroup* group);
  void OnTintChanged() { Redraw(); }
  Ref<TintGroup> currentTintGroup;
};

}  // namespace lumaro
