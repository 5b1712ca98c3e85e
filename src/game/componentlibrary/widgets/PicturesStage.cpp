#include "art/Covers.h"
#include "art/Shaders.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture2D.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/widgets/SkewRawImage.h"
#include "game/componentlibrary/widgets/StreamableImageRendererLoader.h"
#include "game/config/AssetsConfigHandle.h"
#include "model/imagestreaming.h"

namespace lumaro {

namespace {

Ref<Texture2D> Cover(int songId, int width, int height) {
  const Ref<Texture2D> cover = Texture2D::Create(width, height);
  std::ranges::copy(
      CoverOfSong(songId, AllPapers()[static_cast<std::size_t>(songId)]).Paint(width, height), cover->Pixels().begin());
  cover->Apply();
  return cover;
}

// Answers each request at once, as if the picture had been downloaded before.
class PictureServer final : public Object, public IStreamableImageController {
 public:
  void LoadImage(const Ptr<imagestreaming::StreamableImage>& wanted, LoadedCallback onLoadComplete) override {
    onLoadComplete(Cover(/*songId=*/7, wanted->width, wanted->height));
  }
  void RemoveInterestInImage(const Ptr<imagestreaming::StreamableImage>&, LoadedCallback) override {}
};

// A catalogue with one picture, "kites".
struct Catalogue {
  DrovikRoot root, bakedRoot;
  Ref<AssetsConfigHandle> handle = New<AssetsConfigHandle>(root, bakedRoot);
  Catalogue() {
    handle->Data().config = New<assets::Config>(bakedRoot);
    auto asset = New<EngineAsset>(bakedRoot);
    asset->id = asset->name = "kites";
    handle->Data().assets.Add(asset);
    Resources::Provide("Managed/kites", Cover(/*songId=*/1, 480, 480));
  }
};

// The mesh and the material of a square object, two units wide.
void ProvideCard() {
  const Ref<Mesh> square = Mesh::Create("Card");
  square->SetVertices(std::array{Vec3{-1, -1, 0}, Vec3{-1, 1, 0}, Vec3{1, 1, 0}, Vec3{1, -1, 0}});
  square->SetUv(0, std::array{Vec4{0, 0, 0, 0}, Vec4{0, 1, 0, 0}, Vec4{1, 1, 0, 0}, Vec4{1, 0, 0, 0}});
  square->SetTriangles(std::array{0, 1, 2, 2, 3, 0});
  square->RecalculateBounds();
  Resources::Provide("stages/CardMesh", square);
  Resources::Provide("stages/CardMaterial", Material::Create(Shader::Find("Lumaro/Decal")));
}

}  // namespace

static const AddStage pictures("pictures for templates", [](Stage& stage) {
  static Static<Catalogue> catalogue;
  ProvideShaders();
  ProvideCard();
  auto* loader = SceneObject::Create("assets")->AddComponent<DrovikAssetLoader>();
  loader->InitialiseWithoutDownload({catalogue->handle, "1.0", ""});
  DiContainer& services = stage.Services();
  services.Bind<DrovikAssetLoader>().FromInstance(loader);
  services.Bind<assets::AssetsConfig>().FromInstance(Ptr(&catalogue->handle->Data()));
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<EngineFactory>();
  services.Bind<Signal<ContextEnabledEvent>>();
  services.Bind<Signal<ContextDisabledEvent>>();
  services.Bind<IStreamableImageController>().FromInstance(New<PictureServer>());
  SceneObject& page = ShowExhibits(
      stage,
      {{"SkewRawImage",
        R"("components": [{"type": "SkewRawImage", "fields": {"topLeftOffset": [0, -0.3], "bottomLeftOffset": [0, 0.3],
          "numHorizontalSubdivisions": 16, "numVerticalSubdivisions": 4}}])"},
       {"StaticContextImage",
        R"("components": [{"type": "RawImage"}, {"type": "StaticContextImage", "fields": {"rawImage": "@.", "assetId": "kites"}}])"},
       {"StreamableImageRendererLoader",
        R"("children": [{"name": "Card", "components": [{"type": "MeshHolder", "fields": {"mesh": "stages/CardMesh"}},
          {"type": "MeshRenderer", "fields": {"materials": ["stages/CardMaterial"]}}, {"type": "StreamableImageRendererLoader", "fields": {"renderer": "@Card"}}]}])"}},
      /*height=*/460);
  PartOf<SkewRawImage>(page, "SkewRawImage")->SetPicture(Cover(/*songId=*/4, 460, 460));
  auto* named = PartOf<RawImage>(page, "StaticContextImage");
  auto* card = PartOf<StreamableImageRendererLoader>(page, "Card");
  // The card is an object in the scene, behind the canvas. Its place there is above its name.
  card->Placement()->SetParent(nullptr);
  card->Placement()->SetPosition({0, -1.65f, 0});
  page.GetComponent<Graphic>()->SetEnabled(false);  // the ground would cover it

  stage.Expect(
      "the picture that the template names is shown", [=] { return bool(named->Picture()); }, /*withinSeconds=*/1);
  stage.Step("a picture of 2 by 1 arrives for the card", [=] {
    auto poster = New<imagestreaming::StreamableImage>();
    poster->id = "poster";
    poster->url = "https://example.com/poster";
    poster->width = 640;
    poster->height = 640;
    poster->rect = New<imagestreaming::StreamableImageRect>();
    poster->rect->width = 640;
    poster->rect->height = 320;
    card->Load(poster);
  });
  stage.Expect("the card has its proportions", [=] {
    const Vec3 scale = card->Renderer()->Placement()->LocalScale();
    return card->Renderer()->Enabled() && scale.x == 2 * scale.y;
  });
  stage.Step("a song begins", [&services] { services.Resolve<Signal<ContextDisabledEvent>>()->Dispatch({}); });
  stage.Expect("the menus' picture is unloaded", [=] { return !named->Picture(); });
  stage.Step("it ends", [&services] { services.Resolve<Signal<ContextEnabledEvent>>()->Dispatch({}); });
  stage.Expect("the picture is back", [=] { return bool(named->Picture()); }, /*withinSeconds=*/1);
});

}  // namespace lumaro
