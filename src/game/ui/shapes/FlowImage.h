#pragma once
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"

namespace lumaro {

// The base class of cores and mutators. They change the mesh of a FlowImage. Each change of a setting redraws the
// image.
class FlowImageComponent : public Component {
 public:
  virtual void OnPopulateMesh(MeshBuilder& mesh) = 0;  // only called by the image

 protected:
  void Redraw() const {
    if (image) image->MarkVerticesDirty();
  }
  template <class T> void Change(T& parameter, T value) {
    parameter = std::move(value);
    Redraw();
  }
  RectTransform& Area() const { return *As<RectTransform>(image->Placement()); }
  Rect OuterUv() const { return image->Picture() ? image->Picture()->OuterUv() : Rect{0, 0, 1, 1}; }
  bool IsSliced() const { return image->Picture() && image->Type() == ImageType::Sliced; }
  SpriteBorder Border() const;                           // in units; 0 unless the sprite is sliced
  void DrawSliced(MeshBuilder& mesh, Rect place) const;  // draws the sprite with its border

  Ref<Image> image;

 private:
  friend class FlowImage;

 public:
  using Authored = Fields<Component, &FlowImageComponent::image>;
};

class FlowImageCore : public FlowImageComponent {  // draws the shape
 public:
  virtual bool PreloadVertexData() const { return false; }  // true: the mesh already contains the normal image
  using Authored = Fields<FlowImageComponent>;
};

class FlowImageMutator : public FlowImageComponent {  // changes the mesh that was drawn before
 public:
  using Authored = Fields<FlowImageComponent>;
};

// An image with a special shape. A core draws the shape, and then each mutator changes it, in their order. Without
// them, it looks like a normal Image.
//   [{"type": "FlowImage", "fields": {"flowImageCore": "@."}}, {"type": "CircleCore", "fields": {"innerRadius":
//   0.8}}]
class FlowImage : public Image {
 public:
  bool HasCoreComponent() const { return static_cast<bool>(flowImageCore); }
  void SetCore(const Ref<FlowImageCore>& core);
  void AddMutator(const Ref<FlowImageMutator>& mutator);
  void RemoveMutator(const Ref<FlowImageMutator>& mutator);
  template <class T> T* GetImageComponent() const {
    for (FlowImageComponent* part : FlowImageComponents())
      if (T* match = As<T>(part)) return match;
    return nullptr;
  }
  std::vector<FlowImageComponent*> FlowImageComponents() const;  // starts with the core

  void PopulateMesh(MeshBuilder& mesh) override;
  void OnAuthored() override;

 private:
  Ref<FlowImageCore> flowImageCore;
  std::vector<Ref<FlowImageMutator>> flowImageMutators;

 public:
  using Authored = Fields<Image, &FlowImage::flowImageCore, &FlowImage::flowImageMutators>;
};

}  // namespace lumaro
