#pragma once
#include "engine/render/Camera.h"
#include "engine/ui/RawImage.h"

namespace lumaro {

// Shows the view of a camera as a picture on the canvas. The camera's texture has the size of the picture. It only
// exists while the picture is visible and there is something to show.
class Image3DRender final : public Component {
 public:
  const Ref<Camera>& Cam() const { return cam; }
  Transform& ContentTransform() const;
  void AddSubject(Transform* subject);  // makes it a child of the content, at the content's origin
  void SetTargetRawImage(const Ref<RawImage>& rawImage);
  bool HasTexture() const { return bool(texture); }
  void CleanRender();
  static void ClearRenderTexture(const Ref<RenderTexture>& texture);

  void OnUpdate() override;
  void OnDestroyed() override { CleanRender(); }

 private:
  Vec2 WantedSize() const;  // pixels

  Ref<RawImage> image;  // null until it is set
  Ref<Camera> cam;
  Ref<Transform> content;           // null: the component's own object
  bool useScreenPixelScale = true;  // false: one pixel for each canvas unit

  Ref<RenderTexture> texture;

 public:
  using Authored = Fields<Component, &Image3DRender::image, &Image3DRender::cam, &Image3DRender::content,
                          &Image3DRender::useScreenPixelScale>;
};

}  // namespace lumaro
