#include "engine/render/Camera.h"

#include <gtest/gtest.h>

#include "engine/app/Profiler.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/ChangedRows.h"
#include "engine/render/Display.h"
#include "engine/render/DrawStatistics.h"
#include "engine/render/Graphics.h"
#include "engine/render/KeptPicture.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture2D.h"

namespace engine {

namespace {

// A display of 100 x 200 pixels, a camera at the origin, and functions to check its picture.
struct Stage {
  std::unique_ptr<Display> display = Display::Open("Test", 100, 200);
  Camera* camera = nullptr;

  Stage() {
    Screen::SetResolution(100, 200, /*fullScreen=*/false);
    camera = SceneObject::Create("Camera")->AddComponent<Camera>();
    camera->orthographic = true;
    camera->orthographicSize = 100;  // one unit is one pixel, counted from the middle
    camera->background = {0, 0, 1, 1};
  }

  // A square with sides of 40 units.
  MeshRenderer* Square(Vec3 place, Color color, int queue = 3000) {
    Ref<Mesh> mesh = Mesh::Create("Square");
    mesh->SetVertices(std::vector<Vec3>{{-20, -20, 0}, {-20, 20, 0}, {20, 20, 0}, {20, -20, 0}});
    mesh->SetTriangles(std::vector<int>{0, 1, 2, 2, 3, 0});
    auto* renderer = SceneObject::Create("Square")->AddComponent<MeshRenderer>();
    renderer->GetComponent<MeshHolder>()->SetSharedMesh(mesh);
    renderer->SetSharedMaterial(Material::Create(Shader::Find("Sprites/Default")));
    renderer->SharedMaterial()->SetColor(color);
    renderer->SharedMaterial()->renderQueue = queue;
    renderer->Placement()->SetPosition(place);
    return renderer;
  }

  std::string PixelAt(int x, int y) const { return Name(display->ReadPixels()[static_cast<std::size_t>(y) * 100 + x]); }
  static std::string Name(std::uint32_t pixel) {
    const struct {
      std::uint32_t pixel;
      const char* name;
    } names[] = {{0x0000ff, "red"}, {0x00ff00, "green"},        {0xff0000, "blue"}, {0xffffff, "white"},
                 {0, "black"},      {0x7f0080, "red and blue"}, {0x4d6bff, "alarm"}};
    for (auto& each : names) {
      bool near = true;
      for (int shift : {0, 8, 16})
        near =
            near && std::abs(static_cast<int>(pixel >> shift & 255) - static_cast<int>(each.pixel >> shift & 255)) < 4;
      if (near) return each.name;
    }
    return Concat(pixel & 255, " ", pixel >> 8 & 255, " ", pixel >> 16 & 255);
  }
};

}  // namespace

TEST(Camera, PointsGoToTheScreenAndBack) {
  Screen::SetResolution(1080, 2340, /*fullScreen=*/false);
  auto* camera = SceneObject::Create("Camera")->AddComponent<Camera>();
  // The far end of a track: at 83 % of the screen's height, 40 % of its width are 10 of the 25 units that the whole
  // screen shows.
  Vec3 far = camera->ScreenToWorldPoint({540, 2340 * 0.83f, 25});
  EXPECT_NEAR(far.x, 0, 1e-4);
  EXPECT_NEAR(far.y, 9.53f, 0.01f);
  camera->Placement()->SetPosition({3, 2, -1});
  camera->Placement()->SetRotation(Quat::Euler({10, 40, 5}));
  for (bool flat : {false, true}) {
    camera->orthographic = flat;
    Vec3 world = camera->ScreenToWorldPoint({200, 1500, 7});
    Vec3 back = camera->WorldToScreenPoint(world);
    EXPECT_NEAR(back.x, 200, 0.02f);
    EXPECT_NEAR(back.y, 1500, 0.02f);
    EXPECT_NEAR(back.z, 7, 1e-4f);
    Ray ray = camera->ScreenPointToRay({200, 1500});
    Vec3 offset = world - ray.origin;
    EXPECT_NEAR(Cross(offset, ray.direction).Length(), 0, 1e-3f) << "the ray goes through what is seen there";
  }
}

TEST(Camera, DrawsByQueueThenFromFarToNear) {
  Stage stage;
  stage.Square({-20, 0, 5}, {0, 1, 0, 1});  // nearer to the camera, but created first
  stage.Square({-20, 0, 9}, {1, 0, 0, 1});
  stage.Square({20, 0, 5}, {1, 0, 0, 1}, 3001);  // a later queue counts more than the distance
  stage.Square({20, 0, 2}, {0, 1, 0, 1});
  auto* hidden = stage.Square({0, 60, 5}, {0, 1, 0, 1});
  hidden->Owner()->layer = 4;
  stage.camera->cullingMask = ~(1 << 4);
  FrameLoop::Tick(0);
  EXPECT_EQ(stage.PixelAt(30, 100), "green");
  EXPECT_EQ(stage.PixelAt(70, 100), "red");
  EXPECT_EQ(stage.PixelAt(50, 160), "blue") << "not a layer that it shows";
}

TEST(Camera, ValuesOfABlockGoBeforeTheMaterials) {
  Stage stage;
  MeshRenderer* first = stage.Square({-20, 0, 5}, {0, 1, 0, 1});
  MeshRenderer* second = stage.Square({20, 0, 5}, {});
  second->SetSharedMaterial(first->SharedMaterial());
  PropertyBlock block;
  block.Set(Property("_Color"), Color{1, 0, 0, 0.5f});
  second->SetPropertyBlock(block);
  FrameLoop::Tick(0);
  EXPECT_EQ(stage.PixelAt(30, 100), "green");
  EXPECT_EQ(stage.PixelAt(70, 100), "red and blue");
}

TEST(Camera, FaultsAreSeenAndWarnedOf) {
  Stage stage;
  stage.Square({-20, 0, 5}, {})->SharedMaterial()->program =
      Shader::Provide({.name = "Broken", .text = "no shader at all"});
  Ref<Texture2D> torn = Texture2D::Create(0, 0);
  EXPECT_FALSE(torn->Load(std::vector<std::uint8_t>{1, 2, 3}));
  stage.Square({20, 0, 5}, {})->SharedMaterial()->SetMainTexture(torn);
  MeshRenderer* good = stage.Square({0, 60, 5}, {0, 1, 0, 1});
  FrameLoop::Tick(0);
  EXPECT_EQ(stage.PixelAt(30, 100), "alarm");
  EXPECT_EQ(stage.PixelAt(70, 100), "alarm");
  EXPECT_EQ(stage.PixelAt(50, 160), "green");

  stage.display->RenewContext();  // like a phone that took the context away
  good->SharedMaterial()->SetColor({1, 0, 0, 1});
  FrameLoop::Tick(0);
  EXPECT_EQ(stage.PixelAt(50, 160), "red");
  EXPECT_EQ(stage.PixelAt(30, 100), "alarm");
}

TEST(Camera, RendersNowIntoATexture) {
  Stage stage;
  stage.Square({0, 50, 5}, {1, 0, 0, 1});
  stage.camera->targetTexture = RenderTexture::Create(50, 100, 24, TextureFormat::RGBA8, 4);
  const std::int64_t before = Profiler::GraphicsMemory();
  stage.camera->Render();
  EXPECT_GE(Profiler::GraphicsMemory() - before, 2 * 4 * 50 * 100) << "colour and depth";
  Ref<Texture2D> picture = Texture2D::Create(50, 100);
  Graphics::SetActiveTarget(stage.camera->targetTexture);
  Graphics::ReadPixels(*picture, {0, 0, 50, 100});
  EXPECT_EQ(Stage::Name(picture->Pixels()[75 * 50 + 25]), "red");
  EXPECT_EQ(Stage::Name(picture->Pixels()[25 * 50 + 25]), "blue");

  // Draws through a material onto the screen. The source is its main texture.
  Ref<Material> swapped = Material::Create(Shader::Provide({.name = "Swap", .text = R"(
    #ifdef VERTEX
    out vec2 uv;
    void main() { uv = aUv0.xy; gl_Position = Seen(Placed(aPosition)); }
    #else
    uniform sampler2D _MainTex;
    in vec2 uv;
    void main() { color = texture(_MainTex, uv).bgra; }
    #endif
  )"}));
  Graphics::Copy(picture, nullptr, swapped);
  EXPECT_EQ(stage.PixelAt(50, 150), "blue");
  EXPECT_EQ(stage.PixelAt(50, 50), "red");
}

TEST(Mesh, CopiedVerticesAreDrawnAgainOnlyWhenTheyHaveMoved) {
  Stage stage;
  KeptPicture::Current().isOn = true;
  const Ref<Mesh> mesh = stage.Square({0, 0, 5}, {1, 0, 0, 1})->GetComponent<MeshHolder>()->SharedMesh();
  std::vector<Vec3> shared{{-20, -20, 0}, {-20, 20, 0}, {20, 20, 0}, {20, -20, 0}};
  auto changesPicture = [&] {
    mesh->CopyVertices(shared);
    FrameLoop::Tick(0);
    const bool changed = KeptPicture::Current().hasChanged;
    stage.display->Present();
    return changed;
  };
  for (int frame = 0; frame < 2; ++frame) changesPicture();  // the first picture is always new
  EXPECT_FALSE(changesPicture());
  shared[2].x = 30;
  EXPECT_TRUE(changesPicture());
}

TEST(Texture2D, OnlyChangedRowsAreSentAgain) {
  Stage stage;
  const Ref<Texture2D> picture = Texture2D::Create(50, 100);
  std::ranges::fill(picture->Pixels(), 0xff0000ff);
  picture->Apply();
  Graphics::Copy(picture, nullptr);
  EXPECT_EQ(stage.PixelAt(50, 150), "red");

  std::ranges::fill(picture->Pixels().subspan(50 * 70, 50 * 10), 0xff00ff00);
  ApplyRows(*picture, 70, 5);
  ApplyRows(*picture, 75, 5);
  const std::size_t sentBefore = DrawStatistics::Current().sentBytes;
  Graphics::Copy(picture, nullptr);
  EXPECT_LT(DrawStatistics::Current().sentBytes - sentBefore, 50 * 100 * sizeof(std::uint32_t) / 2);
  EXPECT_EQ(stage.PixelAt(50, 130), "red");
  EXPECT_EQ(stage.PixelAt(50, 142), "green");
  EXPECT_EQ(stage.PixelAt(50, 158), "green");
  EXPECT_EQ(stage.PixelAt(50, 170), "red");
}

TEST(Texture2D, APictureFromAFileComesBackAfterALostContext) {
  Stage stage;
  const Ref<Texture2D> painted = Texture2D::Create(50, 100);
  std::ranges::fill(painted->Pixels(), 0xff0000ff);
  const Ref<Texture2D> picture = Texture2D::Create(1, 1);
  ASSERT_TRUE(picture->Load(painted->EncodePng()));
  Graphics::Copy(picture, nullptr);  // from now on it keeps only the file
  stage.display->RenewContext();
  Graphics::Copy(picture, nullptr);
  EXPECT_EQ(stage.PixelAt(50, 150), "red");

  std::ranges::fill(picture->Pixels().first(50 * 50), 0xff00ff00);
  picture->Apply();
  Graphics::Copy(picture, nullptr);
  EXPECT_EQ(stage.PixelAt(50, 50), "green");
  EXPECT_EQ(stage.PixelAt(50, 150), "red");
}

TEST(Texture2D, MipmapsShowTheMeanOfSeveralPixels) {
  Stage stage;
  const Ref<Texture2D> stripes = Texture2D::Create(200, 400, TextureFormat::RGBA8, /*mipmaps=*/true);
  const struct {
    std::uint32_t even, odd;
    const char* mean;
  } cases[] = {{0xff0000ff, 0xffff0000, "red and blue"}, {0xffffffff, 0xffffffff, "white"}};
  for (const auto& each : cases) {
    for (std::size_t i = 0; i < stripes->Pixels().size(); ++i) stripes->Pixels()[i] = i % 2 ? each.odd : each.even;
    stripes->Apply();
    Graphics::Copy(stripes, nullptr);
    EXPECT_EQ(stage.PixelAt(30, 100), each.mean);
  }
}

namespace {
struct Dimmer final : Component, ICameraEffect {
  std::string calls;
  void OnBeforeRender() override { calls += "before "; }
  void OnAfterRender() override { calls += "after "; }
  bool ChangesImage() const override { return true; }
  void OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) override {
    calls += "image ";
    if (source.Width() == 100) Graphics::Clear(/*color=*/true, /*depth=*/false, {0, 1, 0, 1});
  }
  using Authored = Fields<Component>;
};
}  // namespace

TEST(Camera, EffectsChangeItsPicture) {
  Stage stage;
  auto* dimmer = stage.camera->Owner()->AddComponent<Dimmer>();
  FrameLoop::Tick(0);
  EXPECT_EQ(dimmer->calls, "before image after ");
  EXPECT_EQ(stage.PixelAt(50, 100), "green");
}

TEST(Camera, AnEffectGetsWhatWasDrawnBeforeIntoASmoothTexture) {
  Stage stage;
  const Ref<RenderTexture> texture = RenderTexture::Create(100, 200, 24, TextureFormat::RGBA8, /*samples=*/4);
  Graphics::SetActiveTarget(texture);
  Graphics::Clear(/*color=*/true, /*depth=*/true, {1, 0, 0, 1});
  stage.camera->targetTexture = texture;
  stage.camera->clear = CameraClear::DepthOnly;
  struct Passer final : Component, ICameraEffect {
    bool ChangesImage() const override { return true; }
    void OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) override {
      Graphics::Copy(Ref<Texture>(&source), destination);
    }
    using Authored = Fields<Component>;
  };
  stage.camera->Owner()->AddComponent<Passer>();
  stage.Square({20, 0, 5}, {0, 1, 0, 1});
  stage.camera->Render();
  const Ref<Texture2D> picture = Texture2D::Create(100, 200);
  Graphics::ReadPixels(*picture, {0, 0, 100, 200});
  EXPECT_EQ(Stage::Name(picture->Pixels()[100 * 100 + 30]), "red");
  EXPECT_EQ(Stage::Name(picture->Pixels()[100 * 100 + 70]), "green");
}

TEST(DrawList, CanvasesClipAndMaskWhatTheyHandOver) {
  Stage stage;
  struct Canvas final : Object {
    Ref<Mesh> square = Mesh::Create();
    Ref<Material> red = Material::Create(Shader::Find("UI/Default")), green = Material::Copy(*red);
    void AddTo(DrawList& list) {
      if (list.Viewer()) return;
      DrawItem item;
      item.mesh = square.get();
      item.material = red.get();
      item.clip = Rect{0, 0, 20, 40};
      list.Add(item);
      item.clip.reset();
      item.placement = Matrix::Place({0, 100, 0}, {}, {0.5f, 0.5f, 1});
      item.masking = DrawItem::Masking::Begin;
      item.part = 1;
      list.Add(item);
      DrawItem inside = item;
      inside.placement = Matrix::Place({0, 100, 0}, {}, {1, 1, 1});
      inside.material = green.get();
      inside.masking = DrawItem::Masking::None;
      inside.maskDepth = 1;
      inside.part = 2;
      list.Add(inside);
      item.masking = DrawItem::Masking::End;
      item.part = 3;
      list.Add(item);
    }
  };
  Ref<Canvas> canvas = New<Canvas>();
  canvas->square->SetVertices(std::vector<Vec3>{{0, 0, 0}, {0, 40, 0}, {40, 40, 0}, {40, 0, 0}});
  canvas->square->SetTriangles(std::vector<int>{0, 1, 2, 2, 3, 0});
  canvas->red->SetColor({1, 0, 0, 1});
  canvas->green->SetColor({0, 1, 0, 1});
  DrawList::Collecting().Add(canvas, &Canvas::AddTo);
  FrameLoop::Tick(0);
  EXPECT_EQ(stage.PixelAt(10, 10), "red");
  EXPECT_EQ(stage.PixelAt(30, 10), "blue") << "clipped";
  EXPECT_EQ(stage.PixelAt(10, 110), "green") << "inside the mask";
  EXPECT_EQ(stage.PixelAt(30, 110), "blue") << "outside";
}

TEST(SpriteRenderer, StretchesBetweenItsBorders) {
  Stage stage;
  Ref<Texture2D> texture = Texture2D::Create(3, 3);  // a green pixel with a white frame of one pixel
  texture->filter = TextureFilter::Point;
  texture->Pixels()[4] = 0xff00ff00;
  auto* sprite = SceneObject::Create("Sprite")->AddComponent<SpriteRenderer>();
  // The borders are 10 units wide.
  sprite->SetPicture(Sprite::Create(texture, {0, 0, 3, 3}, {0, 0}, 0.1f, {1, 1, 1, 1}));
  sprite->size = {40, 80};
  sprite->Placement()->SetPosition({0, 0, 5});
  FrameLoop::Tick(0);
  EXPECT_EQ(stage.PixelAt(55, 140), "white");
  EXPECT_EQ(stage.PixelAt(65, 112), "green");
  EXPECT_EQ(stage.PixelAt(85, 175), "white");
  EXPECT_EQ(stage.PixelAt(49, 140), "blue") << "it hangs on its lower left corner";
}

}  // namespace engine
