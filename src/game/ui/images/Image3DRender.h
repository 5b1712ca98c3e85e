#pragma once
#include "engine/render/Camera.h"
#include "engine/ui/RawImage.h"

namespace lumaro {

// Shows what a camera sees in a picture on the canvas. The texture between them follows the picture's size, and exists
// only while the picture can be seen and there is something to show.
class Image3DRender final : public Component {
 public:
  const Ref<Camera>& Cam() const { return cam; }
  Transform& ContentTransform() const;
  void AddSubject(Transform* subject);  // becomes a child of the content, at its origin
  void SetTargetRawImage(const Ref<RawImage>& rawImage);
  bool HasTexture() const { return bool(texture); }
  void CleanRender();
  static void ClearRenderTexture(const Ref<RenderTexture>& texture);

  void OnUpdate() override;
  void OnDestroyed() override { CleanRender(); }

 private:
  Vec2 WantedSize() const;  // pixels

  Ref<RawImage> image;  // none until it is set
  Ref<Camera> cam;
  Ref<Transform> content;           // none: the component's own object
  bool useScreenPixelScale = true;  // false: a pixel for each unit of the canvas

  Ref<RenderTexture> texture;

 public:
  using Authored = Fields<Component, &Image3DRender::image, &Image3DRender::cam, &Image3DRender::content,
                          &Image3DRender::useScreenPixelScale>;
};

}  // namespace lumaro
