#include "engine/render/MeshRenderer.h"
#include "engine/ui/RawImage.h"
#include "game/componentlibrary/widgets/RendererSetters.h"
#include "game/componentlibrary/widgets/StaticContextImage.h"
#include "game/componentlibrary/widgets/StreamableImageRendererLoader.h"
#include "game/componentlibrary/widgets/TextureInParent.h"
#include "game/componentlibrary/widgets/TextureRendererLoader.h"
#include "game/ui/images/PicturesForTests.h"
#include "game/ui/images/SwayRawImage.h"
#include "model/imagestreaming.h"

namespace lumaro {

TEST_F(PicturesTest, OfTheCatalogueAppearOnTexturesAndObjects) {
  auto first = AddAsset("leaf", "");
  auto* raw = Make<SwayRawImage>("", "");
  raw->LoadImage(first);
  Frames(5);
  EXPECT_EQ(raw->Picture(), leaf);
  DestroyImmediate(made);

  auto* loader = Make<TextureRendererLoader>(
      R"("renderer": "@Card")", R"({"name": "Card", "components": [{"type": "MeshRenderer"}]})");
  loader->LoadTexture(first, Property("_decal"));
  Frames(5);
  PropertyBlock values;
  loader->Renderer()->GetPropertyBlock(values);
  EXPECT_EQ(values.Get<Ref<Texture>>(Property("_decal")), leaf);
}

TEST_F(PicturesTest, OneThatItsTemplateNamesSleepsWithItsContext) {
  AddAsset("leaf", "");
  Make<StaticContextImage>(R"("rawImage": "@Art", "assetId": "leaf")",
                           R"({"name": "Art", "rect": {}, "components": [{"type": "RawImage"}]})");
  auto* shown = Part<RawImage>("Art");
  Frames(5);
  EXPECT_EQ(shown->Picture(), leaf);
  session.Resolve<Signal<ContextDisabledEvent>>()->Dispatch({});
  EXPECT_FALSE(shown->Picture());
  session.Resolve<Signal<ContextEnabledEvent>>()->Dispatch({});
  Frames(5);
  EXPECT_EQ(shown->Picture(), leaf);
}

TEST_F(PicturesTest, OneThatItsTemplateNamesCanWaitForOthersToShowIt) {
  AddAsset("leaf", "");
  Make<StaticContextImage>(R"("image": "@Art", "assetId": "leaf", "cacheIfObjectIsActivePreUnload": true)",
                           R"({"name": "Art", "rect": {}, "components": [{"type": "Image"}]})");
  SceneObject& art = *Part<Image>("Art")->Owner();
  Frames(5);
  EXPECT_FALSE(art.ActiveSelf());
  for (bool isShown : {true, false}) {
    art.SetActive(isShown);
    session.Resolve<Signal<ContextDisabledEvent>>()->Dispatch({});
    session.Resolve<Signal<ContextEnabledEvent>>()->Dispatch({});
    Frames(5);
    EXPECT_EQ(art.ActiveSelf(), isShown);
  }
}

TEST_F(PicturesTest, AnObjectTakesTheProportionsOfItsDownloadedPicture) {
  auto poster = New<imagestreaming::StreamableImage>();
  poster->id = "poster";
  poster->url = "https://example.com/poster";
  poster->width = 8;
  poster->height = 4;
  poster->rect = New<imagestreaming::StreamableImageRect>();
  poster->rect->width = 4;
  poster->rect->height = 4;
  auto* loader = Make<StreamableImageRendererLoader>(
      R"("renderer": "@Card")", R"({"name": "Card", "components": [{"type": "MeshRenderer"}]})");
  EXPECT_FALSE(loader->Renderer()->Enabled());
  loader->Load(poster);
  web->waiting(leaf);
  EXPECT_TRUE(loader->Renderer()->Enabled());
  EXPECT_EQ(loader->Renderer()->Placement()->LocalScale(), (Vec3{0.5f, 1, 1}));
  loader->Cleanup();
  EXPECT_FALSE(loader->Renderer()->Enabled());
}

TEST_F(PicturesTest, CoverTheirParentOrFitIntoIt) {
  constexpr const char* kFields = R"("target": "@Art", "parent": "@.", "image": "@Art")";
  constexpr const char* kArt = R"({"name": "Art", "rect": {}, "components": [{"type": "RawImage"}]})";
  auto sizeOfLeaf = [this] {
    Part<RawImage>("Art")->SetPicture(leaf);
    Frames(1);
    return Part<RectTransform>("Art")->SizeDelta();
  };
  Make<EnvelopeTextureInParentElement>(kFields, kArt);
  EXPECT_EQ(sizeOfLeaf(), (Vec2{200, 100}));
  DestroyImmediate(made);
  Make<FitTextureInParentElement>(kFields, kArt);
  EXPECT_EQ(sizeOfLeaf(), (Vec2{100, 50}));
}

TEST_F(PicturesTest, ASkewedOneMovesEachCornerByItself) {
  auto* image = Make<SkewRawImage>(
      R"("topRightOffset": [0.5, 0], "numHorizontalSubdivisions": 2, "numVerticalSubdivisions": 1)", "");
  image->SetPicture(leaf);
  MeshBuilder mesh;
  image->PopulateMesh(mesh);
  ASSERT_EQ(mesh.vertices.size(), 12u);
  EXPECT_EQ(mesh.vertices[9].position.xy(), (Vec2{50, -50}));
  EXPECT_EQ(mesh.vertices[11].position.xy(), (Vec2{100, 50}));
}

TEST_F(PicturesTest, ATintLeavesARenderersPictureAlone) {
  Make<TintableRenderers>(R"("tintables": ["@Card"])", R"({"name": "Card", "components": [{"type": "MeshRenderer"},
      {"type": "TextureRenderers", "fields": {"textureShaderParamName": "_decal", "texturables": ["@Card"]}},
      {"type": "TextureRenderer", "fields": {"textureShaderParamName": "_detail", "meshRenderer": "@Card"}},
      {"type": "TintableRenderer", "fields": {"shaderColorName": "_glow", "meshRenderer": "@Card"}}]})");
  Part<TextureRenderers>("Card")->SetTexture(leaf);
  Part<TextureRenderer>("Card")->SetTexture(leaf);
  Part<TintableRenderer>("Card")->SetColor({0, 1, 0, 1});
  made->GetComponent<TintableRenderers>()->SetTint({1, 0, 0, 1});
  PropertyBlock values;
  Part<MeshRenderer>("Card")->GetPropertyBlock(values);
  EXPECT_EQ(values.Get<Ref<Texture>>(Property("_decal")), leaf);
  EXPECT_EQ(values.Get<Ref<Texture>>(Property("_detail")), leaf);
  EXPECT_EQ(values.Get<Color>(Property("_glow")), (Color{0, 1, 0, 1}));
  EXPECT_EQ(values.Get<Color>(Property("_Color")), (Color{1, 0, 0, 1}));
}

}  // namespace lumaro
