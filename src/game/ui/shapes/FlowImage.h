#pragma once
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"

namespace lumaro {

// What cores and mutators share: the image that they serve. Whatever they are told makes it draw itself anew.
class FlowImageComponent : public Component {
 public:
  virtual void OnPopulateMesh(MeshBuilder& mesh) = 0;  // only by their image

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
  SpriteBorder Border() const;                           // in units; none unless it is sliced
  void DrawSliced(MeshBuilder& mesh, Rect place) const;  // the sprite, with that border

  Ref<Image> image;

 private:
  friend class FlowImage;

 public:
  using Authored = Fields<Component, &FlowImageComponent::image>;
};

class FlowImageCore : public FlowImageComponent {  // draws the shape
 public:
  virtual bool PreloadVertexData() const { return false; }  // true: it begins with the plain image's mesh
  using Authored = Fields<FlowImageComponent>;
};

class FlowImageMutator : public FlowImageComponent {  // changes what has been drawn
 public:
  using Authored = Fields<FlowImageComponent>;
};

// An image whose shape comes from a core, and is then changed by its mutators in their order. Without either it is a
// plain one.
//   [{"type": "FlowImage", "fields": {"flowImageCore": "@."}}, {"type": "CircleCore", "fields": {"innerRadius": 0.8}}]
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
  std::vector<FlowImageComponent*> FlowImageComponents() const;  // the core first

  void PopulateMesh(MeshBuilder& mesh) override;
  void OnAuthored() override;

 private:
  Ref<FlowImageCore> flowImageCore;
  std::vector<Ref<FlowImageMutator>> flowImageMutators;

 public:
  using Authored = Fields<Image, &FlowImage::flowImageCore, &FlowImage::flowImageMutators>;
};

}  // namespace lumaro
