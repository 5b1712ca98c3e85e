#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/render/Display.h"
#include "engine/render/DrawList.h"
#include "engine/render/KeptPicture.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Screen.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/ICover.h"
#include "engine/ui/Image.h"
#include "engine/ui/ImageMesh.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectMask.h"

namespace engine {

class CanvasTest : public testing::Test {
 protected:
  Image* Box(const char* name, Transform* parent, Rect pixels) {
    auto* image = SceneObject::Create(name, parent)->AddComponent<Image>();
    auto& rect = *As<RectTransform>(image->Placement());
    rect.SetSizeDelta(pixels.Size());
    rect.SetPosition(pixels.Center());
    return image;
  }
  // Describes each draw call: the number of vertices, the opacity of the last one, and the clip rectangle.
  static std::string Drawn() {
    FrameLoop::Tick(0.02f);
    DrawList list;
    list.Begin(nullptr);
    DrawList::Collecting().Dispatch(list);
    list.Sort();
    std::string all;
    list.InOrder([&](const DrawItem& item) {
      all += Concat(all.empty() ? "" : " | ", item.mesh->Vertices().size(), "@", item.mesh->Colors().back().a);
      if (item.clip) all += Concat(" in ", item.clip->width, "x", item.clip->height);
      if (item.masking == DrawItem::Masking::Begin) all += " begins";
      if (item.masking == DrawItem::Masking::End) all += " ends";
    });
    return all;
  }
  // Opens a window that keeps its picture. The canvas fits it.
  static std::unique_ptr<Display> OpenWindow() {
    KeptPicture::Current().isOn = true;
    auto display = Display::Open("Test", 200, 200);
    Screen::SetResolution(200, 200, /*fullScreen=*/false);
    FrameLoop::Tick(0.02f);
    return display;
  }
  Canvas* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>();
};

TEST_F(CanvasTest, NeighboursAreDrawnAtOnce) {
  Box("a", canvas->Placement(), {0, 0, 100, 100});
  Image* list = Box("list", canvas->Placement(), {0, 0, 200, 200});
  Image* row = Box("row", list->Placement(), {0, 150, 100, 100});
  EXPECT_EQ(Drawn(), "12@1");
  SceneObject::Create("text", row->Placement())->AddComponent<Label>()->SetText("ab");
  EXPECT_EQ(Drawn(), "20@1") << "letters, too";
  row->Owner()->AddComponent<CanvasGroup>()->SetAlpha(0.5f);
  EXPECT_EQ(Drawn(), "20@0.5");
  list->Owner()->AddComponent<RectMask>();
  EXPECT_EQ(Drawn(), "8@1 | 12@0.5 in 200x200");
  As<RectTransform>(row->Placement())->SetPosition({0, 500, 0});
  EXPECT_EQ(Drawn(), "8@1") << "what is cut off costs nothing";
  row->Owner()->SetActive(false);
  list->Owner()->AddComponent<Canvas>()->SetEnabled(false);
  EXPECT_EQ(Drawn(), "4@1") << "a canvas inside is switched off as a whole";
  canvas->SetEnabled(false);
  EXPECT_EQ(Drawn(), "");
}

namespace {
struct Cover final : Graphic, ICover {
  void PopulateMesh(MeshBuilder& mesh) override { ImageMesh{mesh, Tint()}.Quad(Area().Rect(), {0, 0, 1, 1}); }
  bool IsOpaque() const override { return true; }
  using Authored = Fields<Graphic>;
};
}  // namespace

TEST_F(CanvasTest, WhatACoverHidesIsNotDrawn) {
  Box("behind", canvas->Placement(), {0, 0, 100, 100});
  auto* cover = SceneObject::Create("cover", canvas->Placement())->AddComponent<Cover>();
  auto& area = *As<RectTransform>(cover->Placement());
  area.SetAnchorMin({0, 0});
  area.SetAnchorMax({1, 1});
  area.SetSizeDelta({0, 0});
  Box("before", canvas->Placement(), {0, 0, 100, 100});
  EXPECT_EQ(Drawn(), "8@1");
  area.SetAnchoredPosition({1, 0});
  EXPECT_EQ(Drawn(), "12@1") << "it slides away";
  area.SetAnchoredPosition({0, 0});
  cover->Owner()->AddComponent<CanvasGroup>()->SetAlpha(0.9f);
  EXPECT_EQ(Drawn(), "12@1") << "it fades";
}

TEST_F(CanvasTest, AMaskBeginsAndEndsAroundWhatItCuts) {
  Image* shape = Box("shape", canvas->Placement(), {0, 0, 100, 100});
  shape->Owner()->AddComponent<Mask>();
  Box("inside", shape->Placement(), {0, 0, 300, 300});
  EXPECT_EQ(Drawn(), "4@1 begins | 4@1 | 4@1 ends");
}

TEST_F(CanvasTest, ADesignFitsEveryScreen) {
  auto* scaler = canvas->Owner()->AddComponent<CanvasScaler>();
  scaler->referenceResolution = {1000, 2000};
  const struct {
    const char* why;
    int width, height;
    float match;
    Vec2 units;
  } cases[] = {
      {"as designed", 500, 1000, CanvasScaler::kWhole, {1000, 2000}},
      {"taller: there is more below", 500, 1500, CanvasScaler::kWhole, {1000, 3000}},
      {"wider: there is more beside it", 2000, 1000, CanvasScaler::kWhole, {4000, 2000}},
      {"the width alone counts", 2000, 1000, 0, {1000, 500}},
      {"the height alone counts", 500, 1500, 1, {2000.0f / 3, 2000}}};
  for (auto& c : cases) {
    scaler->match = c.match;
    Screen::Tell({.width = c.width, .height = c.height});
    FrameLoop::Tick(0.02f);
    const Vec2 size = As<RectTransform>(canvas->Placement())->Rect().Size();
    EXPECT_NEAR(size.x, c.units.x, 0.1f) << c.why;
    EXPECT_NEAR(size.y, c.units.y, 0.1f) << c.why;
  }
}

namespace {
struct SharpGraphic final : Graphic {
  float scale = 0;  // screen pixels per unit when its mesh was built
  void PopulateMesh(MeshBuilder&) override { scale = CanvasOf(*this)->ScaleFactor(); }
  using Authored = Fields<Graphic>;
};
}  // namespace

TEST_F(CanvasTest, GraphicsAreSharpOnTheScreenAlsoAfterASmallPictureOfIt) {
  canvas->Owner()->AddComponent<CanvasScaler>()->referenceResolution = {1000, 2000};
  Ref<Camera> camera = SceneObject::Create("camera")->AddComponent<Camera>();
  canvas->SetMode(CanvasMode::Camera);
  canvas->SetViewCamera(camera);
  auto* graphic = SceneObject::Create("graphic", canvas->Placement())->AddComponent<SharpGraphic>();
  Screen::Tell({.width = 500, .height = 1000});
  FrameLoop::Tick(0.02f);

  graphic->MarkVerticesDirty();
  camera->targetTexture = RenderTexture::Create(125, 250, /*depthBits=*/24);
  camera->Render();
  camera->targetTexture = nullptr;
  FrameLoop::Tick(0.02f);
  EXPECT_FLOAT_EQ(graphic->scale, 0.5f);

  Screen::Tell({.width = 1000, .height = 2000});
  FrameLoop::Tick(0.02f);
  EXPECT_FLOAT_EQ(graphic->scale, 1) << "in a larger window";
}

TEST_F(CanvasTest, PicturesCoverWhatTheyShould) {
  Ref<Texture2D> texture = Texture2D::Create(40, 20);
  Ref<Sprite> sprite = Sprite::Create(texture, {0, 0, 40, 20}, {0.5f, 0.5f}, 100, {5, 5, 5, 5});
  auto filled = [](FillMethod method, int origin, float amount) {
    return [=](Image& image) {
      image.SetFill(method, origin);
      image.SetFillAmount(amount);
    };
  };
  const struct {
    const char* why;
    std::function<void(Image&)> set;
    float area;
    int quads;
  } cases[] = {
      {"all of it", [](Image&) {}, 1, 1},
      {"a wide picture in a square keeps its shape", [](Image& image) { image.SetPreserveAspect(true); }, 0.5f, 1},
      {"borders stay as they are", [](Image& image) { image.SetType(ImageType::Sliced); }, 1, 9},
      {"tiles, cut at the end", [](Image& image) { image.SetType(ImageType::Tiled); }, 1, 15},
      {"a bar", filled(FillMethod::Horizontal, 0, 0.3f), 0.3f, 1},
      {"no more than all", filled(FillMethod::Vertical, 1, 7), 1, 1},
      {"nothing", filled(FillMethod::Radial360, 0, 0), 0, 0},
      {"an eighth of a turn", filled(FillMethod::Radial360, 2, 0.125f), 0.125f, 1},
      {"three quarters of a turn", filled(FillMethod::Radial360, 2, 0.75f), 0.75f, 4},
      {"half of a quarter turn", filled(FillMethod::Radial90, 0, 0.5f), 0.5f, 1}};
  for (auto& c : cases) {
    Image* image = Box("picture", canvas->Placement(), {0, 0, 100, 100});
    image->SetPicture(sprite);
    c.set(*image);
    MeshBuilder mesh;
    image->PopulateMesh(mesh);
    float area = 0;
    for (std::size_t i = 0; i < mesh.triangles.size(); i += 3) {
      const Vec3 a = mesh.vertices[mesh.triangles[i]].position, b = mesh.vertices[mesh.triangles[i + 1]].position,
                 p = mesh.vertices[mesh.triangles[i + 2]].position;
      area += std::abs((b.x - a.x) * (p.y - a.y) - (p.x - a.x) * (b.y - a.y)) / 2;
    }
    EXPECT_NEAR(area / 10000, c.area, 0.001f) << c.why;
    EXPECT_EQ(mesh.vertices.size(), static_cast<std::size_t>(c.quads * 4)) << c.why;
  }
}

// A game window draws only what has changed. Its picture must equal one that is drawn completely.
TEST_F(CanvasTest, AKeptPictureFollowsEveryChange) {
  const std::unique_ptr<Display> display = OpenWindow();
  Image* behind = Box("behind", canvas->Placement(), {});
  As<RectTransform>(behind->Placement())->SetAnchorMin({0, 0});
  As<RectTransform>(behind->Placement())->SetAnchorMax({1, 1});
  As<RectTransform>(behind->Placement())->SetAnchoredPosition({0, 0});
  std::vector<Image*> boxes;
  Transform* parent = canvas->Placement();
  for (int i = 0; i < 12; ++i) {
    boxes.push_back(Box("box", parent, {0, 0, 40, 40}));
    if (i == 4) boxes.back()->Owner()->AddComponent<RectMask>();
    if (i == 8) boxes.back()->Owner()->AddComponent<Mask>();
    if (i == 4 || i == 8) parent = boxes.back()->Placement();
  }
  bool wasDirect = false;
  unsigned random = 1;
  auto draw = [&random](unsigned most) { return (random = random * 1664525u + 1013904223u) / 65536 % most; };
  auto share = [&] { return static_cast<float>(draw(100)) / 100; };
  for (int frame = 0; frame < 2; ++frame) {  // the first one also creates the atlas of letters
    FrameLoop::Tick(0.02f);
    display->Present();
  }
  for (int change = 0; change < 150; ++change) {
    for (unsigned many = draw(3); many > 0; --many) {
      Image& box = *boxes[draw(12)];
      auto& rect = *As<RectTransform>(box.Placement());
      switch (draw(5)) {
        case 0: rect.SetPosition({share() * 200, share() * 200, 0}); break;
        case 1: rect.SetSizeDelta({share() * 100, share() * 100}); break;
        case 2: box.SetTint({share(), share(), share(), share()}); break;
        case 3: box.Owner()->SetActive(!box.Owner()->ActiveSelf()); break;
        case 4: box.Placement()->SetSiblingIndex(0); break;
      }
    }
    // For a while everything changes, so the pictures are drawn directly into the window.
    if (change >= 50 && change < 100) behind->SetTint({share(), share(), share(), 1});
    FrameLoop::Tick(0.02f);
    const std::vector<std::uint32_t> kept = display->ReadPixels();
    const int number = KeptPicture::Current().number;
    display->Present();
    FrameLoop::Tick(0.02f);
    if (KeptPicture::Current().number == number)
      ASSERT_FALSE(KeptPicture::Current().hasChanged) << "nothing new to show after change " << change;
    if (change % 5 > 0) continue;  // a complete picture forgets the last one
    ++KeptPicture::Current().number;
    FrameLoop::Tick(0.02f);
    ASSERT_EQ(kept, display->ReadPixels()) << "after change " << change;
    wasDirect = wasDirect || KeptPicture::Current().isDirect;
  }
  EXPECT_TRUE(wasDirect);
  EXPECT_FALSE(KeptPicture::Current().isDirect);
}

TEST_F(CanvasTest, AKeptPictureWithSmoothEdgesHasNoLinesWhereABoxHasMoved) {
  QualitySettings::Current().antiAliasing = 4;
  const std::unique_ptr<Display> display = OpenWindow();
  Box("behind", canvas->Placement(), {0, 0, 200, 200});
  for (int i = 0; i < 50; ++i) {  // a grid whose lines end inside pixels
    const float place = 4.1f * static_cast<float>(i);
    Box("column", canvas->Placement(), {place, 0, 1.7f, 200})->SetTint({1, 0, 0, 1});
    Box("row", canvas->Placement(), {0, place, 200, 1.7f})->SetTint({0, 0, 1, 1});
  }
  Image* box = Box("box", canvas->Placement(), {0, 0, 10, 10});
  for (float place = 0; place < 200; place += 7) {
    box->Placement()->SetPosition({place, place, 0});
    FrameLoop::Tick(0.02f);
    display->Present();
  }
  const std::vector<std::uint32_t> kept = display->ReadPixels();
  ++KeptPicture::Current().number;  // the next picture is drawn completely
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(kept, display->ReadPixels());
}

}  // namespace engine
