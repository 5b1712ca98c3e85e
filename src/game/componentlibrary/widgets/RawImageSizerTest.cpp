#include <gtest/gtest.h>

#include "engine/render/Texture2D.h"
#include "game/componentlibrary/widgets/RawImageSizer.h"

namespace lumaro {
namespace {

std::string Window(const RawImage& image) {
  const Rect uv = image.UvRect();
  return Concat(uv.x, " ", uv.y, " ", uv.width, " ", uv.height);
}

TEST(RawImageSizer, CutsTheTextureToItsRectangleWithoutStretchingIt) {
  SceneObject* object = SceneObject::Create("picture");
  auto* area = object->AddComponent<RectTransform>();
  auto* image = object->AddComponent<RawImage>();
  area->SetSizeDelta({300, 300});
  RawImageExtensions::SetImage(image, Texture2D::Create(64, 32), eRawImageFitType::FitKeepAspectRatio);
  EXPECT_EQ(Window(*image), "0.25 0 0.5 1");
  area->SetSizeDelta({800, 100});
  EXPECT_EQ(Window(*image), "0 0.375 1 0.25");
  area->SetSizeDelta({800, 0});
  EXPECT_EQ(Window(*image), "0 0.375 1 0.25") << "an empty rectangle is not fitted";
  object->GetComponent<RawImageSizer>()->SetFitType(eRawImageFitType::None);
  EXPECT_EQ(Window(*image), "0 0 1 1");
}

}  // namespace
}  // namespace lumaro
