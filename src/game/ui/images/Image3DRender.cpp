#include "game/ui/images/Image3DRender.h"

#include "engine/render/Graphics.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/Canvas.h"
#include "game/app/GameObjectUtils.h"

namespace lumaro {

static constexpr int kLargestSide = 4096, kDepthBits = 16;
static constexpr float kTolerance = 2;  // pixels; smaller changes of the size do not create a new texture

Transform& Image3DRender::ContentTransform() const { return content ? *content : *Placement(); }

void Image3DRender::AddSubject(Transform* subject) {
  if (subject) SetParentLocal(*subject, &ContentTransform());
}

void Image3DRender::SetTargetRawImage(const Ref<RawImage>& rawImage) {
  CleanRender();
  image = rawImage;
}

Vec2 Image3DRender::WantedSize() const {
  const core::Rect rect = As<RectTransform>(image->Placement())->Rect();
  const Canvas* canvas = useScreenPixelScale ? CanvasOf(*image) : nullptr;
  const float scale = canvas ? canvas->ScaleFactor() : 1;
  return {rect.width * scale, rect.height * scale};
}

void Image3DRender::OnUpdate() {
  if (!image || !cam || !image->ActiveInHierarchy() || ContentTransform().ChildCount() == 0) return;
  const Vec2 size = WantedSize();
  if (size.x <= 0 || size.y <= 0) return;
  auto differs = [](int now, float wanted) { return std::abs(static_cast<float>(now) - wanted) > kTolerance; };
  if (texture && !differs(texture->Width(), size.x) && !differs(texture->Height(), size.y)) return;

  CleanRender();
  auto sideOf = [](float length) { return std::clamp(static_cast<int>(std::lround(length)), /*lo=*/1, kLargestSide); };
  texture = RenderTexture::Create(sideOf(size.x), sideOf(size.y), kDepthBits);
  ClearRenderTexture(texture);
  cam->targetTexture = texture;
  image->SetPicture(texture);
}

void Image3DRender::CleanRender() {
  if (!texture) return;
  texture->DiscardContents();
  if (cam) cam->targetTexture = nullptr;
  if (image) image->SetPicture(nullptr);
  texture = nullptr;
}

void Image3DRender::ClearRenderTexture(const Ref<RenderTexture>& texture) {
  const Ref<RenderTexture> before = Graphics::ActiveTarget();
  Graphics::SetActiveTarget(texture);
  Graphics::Clear(/*color=*/true, /*depth=*/true, {0, 0, 0, 0});
  Graphics::SetActiveTarget(before);
}

}  // namespace lumaro
