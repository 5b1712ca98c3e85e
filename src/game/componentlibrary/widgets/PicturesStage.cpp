#include "engine/app/ScriptedServices.h"
#include "engine/render/MeshRenderer.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/device/NetworkMonitor.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/EngineAssetAssetLoader.h"
#include "game/assets/streaming/StorageInfo.h"
#include "game/componentlibrary/testing/PaintedCover.h"
#include "game/componentlibrary/testing/SceneExhibits.h"
#include "game/componentlibrary/widgets/RendererSetters.h"
#include "game/componentlibrary/widgets/StreamableImageRendererLoader.h"
#include "game/componentlibrary/widgets/TextureRendererLoader.h"
#include "game/config/AssetsConfigHandle.h"
#include "game/config/DeviceSettings.h"
#include "game/ui/images/SkewRawImage.h"
#include "game/ui/images/SwayRawImage.h"
#include "game/ui/testing/NewDatabase.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/imagestreaming.h"

namespace lumaro {

namespace {

// Answers each request at once, as if the picture had been downloaded before.
class PictureServer final : public Object, public IStreamableImageController {
 public:
  void LoadImage(const Ptr<imagestreaming::StreamableImage>& wanted, LoadedCallback onLoadComplete) override {
    onLoadComplete(PaintedCover(/*songId=*/7, wanted->width, wanted->height));
  }
  void RemoveInterestInImage(const Ptr<imagestreaming::StreamableImage>&, LoadedCallback) override {}
};

// A catalogue with the pictures "kites" and "balloon".
struct Catalogue {
  DrovikRoot root, bakedRoot;
  Ref<AssetsConfigHandle> handle = New<AssetsConfigHandle>(root, bakedRoot);
  Ptr<EngineAsset> kites = Add("kites", /*songId=*/1), balloon = Add("balloon", /*songId=*/7);
  Catalogue() { handle->Data().config = New<assets::Config>(bakedRoot); }

 private:
  Ptr<EngineAsset> Add(const char* name, int songId) {
    auto asset = New<EngineAsset>(bakedRoot);
    asset->id = asset->name = name;
    handle->Data().assets.Add(asset);
    Resources::Provide(Concat("Managed/", name), PaintedCover(songId, 480, 480));
    return asset;
  }
};

// The services of a session that loads pictures.
void BindPictures(DiContainer& services, Catalogue& catalogue) {
  auto* loader = SceneObject::Create("assets")->AddComponent<DrovikAssetLoader>();
  loader->InitialiseWithoutDownload({catalogue.handle, "1.0", ""});
  auto game = NewDatabase<config::GameConfig>(catalogue.root);
  game->AssetStreaming = New<config::AssetStreamingTemplate>(catalogue.root);
  services.Bind<config::GameConfig>().FromInstance(game);
  services.Bind<DrovikAssetLoader>().FromInstance(loader);
  services.Bind<assets::AssetsConfig>().FromInstance(Ptr(&catalogue.handle->Data()));
  services.Bind<IDiUpdater>().FromInstance(loader->Owner()->AddComponent<DiEngineBehaviour>());
  services.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>())).And<DeveloperSettings>();
  services.Bind<Signal<AppAssetBundleDownloadActiveChanged>>();
  services.Bind<StorageInfo>();
  services.Bind<AppAssetBundleQueue>();
  services.Bind<EngineAssetAssetLoader>();
  services.Bind<NetworkMonitor>();
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<EngineFactory>();
  services.Bind<Signal<ContextEnabledEvent>>();
  services.Bind<Signal<ContextDisabledEvent>>();
  services.Bind<IStreamableImageController>().FromInstance(New<PictureServer>());
}

// An object of a scene that shows a picture on its front. All of them share a material.
std::string Card(std::string_view name, float x, float size, std::string_view component = {}) {
  return Concat(R"({"name": ")", name, R"(", "use": "stages/Box", "transform": {"position": [)", x,
                R"(, 0, 0], "scale": [)", size, ",", size, R"(, 0.1]}, "components": [)", component, "]}");
}
std::string ThreeCards(std::string_view component) {
  return InScene(
      Concat(Card("Left", -2.2f, 1.9f, component), ",", Card("Middle", 0, 1.9f), ",", Card("Right", 2.2f, 1.9f)));
}

std::string Connection(const char* name, const char* text) {
  return Concat(
      R"({"name": ")", name,
      R"(", "use": "widgets/LabelText", "rect": {"sizeDelta": [440, 80]}, "set": {"SwayText": {"alignment": "Center", "text": ")",
      text, R"("}}})");
}

const AddStage pictures("pictures for templates", [](Stage& stage) {
  static Static<Catalogue> catalogue;
  DiContainer& services = stage.Services();
  BindPictures(services, *catalogue);
  ProvideShaders();
  PrepareScenes();
  auto connectivity = std::make_unique<ScriptedConnectivity>();
  ScriptedConnectivity* phone = connectivity.get();
  PlatformServices::Current().connectivity = std::move(connectivity);
  Resources::Provide("stages/Decal", Material::Create(Shader::Find("Lumaro/Decal")));
  SceneObject& page = ShowExhibits(
      stage,
      {{"SkewRawImage",
        R"("components": [{"type": "SkewRawImage", "fields": {"topLeftOffset": [0, -0.3], "bottomLeftOffset": [0, 0.3],
          "numHorizontalSubdivisions": 16, "numVerticalSubdivisions": 4}}])"},
       {"SwayRawImage",
        R"("components": [{"type": "SwayRawImage", "fields": {"topLeftOffset": [0.2, 0], "topRightOffset": [-0.2, 0],
          "numHorizontalSubdivisions": 4, "numVerticalSubdivisions": 16}}])"},
       {"StaticContextImage",
        R"("components": [{"type": "RawImage"}, {"type": "StaticContextImage", "fields": {"rawImage": "@.", "assetId": "kites"}}])"},
       {"StreamableImageRendererLoader",
        InScene(
            R"({"name": "Poster", "use": "stages/Box", "transform": {"scale": [3.8, 3.8, 0.1]}, "set": {"MeshRenderer": {"materials": ["stages/Decal"]}},
          "components": [{"type": "StreamableImageRendererLoader", "fields": {"renderer": "@Scene/Poster"}}]})")},
       {"TextureRendererLoader",
        InScene(Card("Sign", 0, 3.6f, R"({"type": "TextureRendererLoader", "fields": {"renderer": "@Scene/Sign"}})"))},
       {"TextureRenderers",
        ThreeCards(
            R"({"type": "TextureRenderers", "fields": {"textureShaderParamName": "_MainTex", "texturables": ["@Scene/Left", "@Scene/Right"]}})")},
       {"TintableRenderers",
        ThreeCards(R"({"type": "TintableRenderers", "fields": {"tintables": ["@Scene/Left", "@Scene/Right"]}})")},
       {"InternetConnectionStateToggle",
        Concat(
            R"("components": [{"type": "InternetConnectionStateToggle", "fields": {"state": "@."}}, {"type": "FlowMultiToggle", "fields": {"states": [
              {"name": "noconnection", "activeWhileOn": ["@None"]}, {"name": "mobile", "activeWhileOn": ["@Mobile"]}, {"name": "wifi", "activeWhileOn": ["@Wifi"]}]}}],
            "children": [)",
            Connection("None", "No connection"), ",", Connection("Mobile", "Mobile data"), ",",
            Connection("Wifi", "Wi-Fi"), "]")}},
      /*height=*/280);
  PartOf<SkewRawImage>(page, "SkewRawImage")->SetPicture(PaintedCover(/*songId=*/4, 460, 280));
  auto* fromCatalogue = PartOf<SwayRawImage>(page, "SwayRawImage");
  auto* named = PartOf<RawImage>(page, "StaticContextImage");
  auto* poster = PartOf<StreamableImageRendererLoader>(page, "Poster");
  auto* sign = PartOf<TextureRendererLoader>(page, "Sign");
  auto* some = FindInChildren(page, "TextureRenderers")->GetComponentInChildren<TextureRenderers>();
  auto* tinted = FindInChildren(page, "TintableRenderers")->GetComponentInChildren<TintableRenderers>();

  stage.Expect(
      "the picture that the template names is shown", [=] { return bool(named->Picture()); }, /*withinSeconds=*/1);
  stage.Step("two pictures of the catalogue", [=] {
    fromCatalogue->LoadImage(catalogue->balloon);
    sign->LoadTexture(catalogue->kites, Property("_MainTex"));
  });
  stage.Expect("they are loaded", [=] { return bool(fromCatalogue->Picture()); }, /*withinSeconds=*/1);
  stage.Step("a picture of 2 by 1 arrives from a server", [=] {
    auto picture = New<imagestreaming::StreamableImage>();
    picture->id = "poster";
    picture->url = "https://example.com/poster";
    picture->width = 640;
    picture->height = 640;
    picture->rect = New<imagestreaming::StreamableImageRect>();
    picture->rect->width = 640;
    picture->rect->height = 320;
    poster->Load(picture);
  });
  stage.Expect("the object has its proportions", [=] {
    const Vec3 scale = poster->Renderer()->Placement()->LocalScale();
    return poster->Renderer()->Enabled() && scale.x == 2 * scale.y;
  });
  stage.Step("a picture and a tint for two of three", [=] {
    some->SetTexture(PaintedCover(/*songId=*/2, 256, 256));
    tinted->SetTint(light::kMoonEdge);
  });

  for (auto [reachability, shown] :
       {std::pair(NetworkReachability::ViaCarrier, "Mobile"), {NetworkReachability::NotReachable, "None"}}) {
    stage.Step(Concat("the phone is on: ", EnumName(reachability)), [=] { phone->reachability = reachability; });
    stage.Expect(
        Concat(shown, " is shown"), [=, &page] { return FindInChildren(page, shown)->ActiveSelf(); },
        /*withinSeconds=*/NetworkMonitor::UPDATE_FREQUENCY + 0.5f);
  }

  stage.Step("a song begins", [&services] { services.Resolve<Signal<ContextDisabledEvent>>()->Dispatch({}); });
  stage.Expect("the menus' picture is unloaded", [=] { return !named->Picture(); });
  stage.Step("it ends", [&services] { services.Resolve<Signal<ContextEnabledEvent>>()->Dispatch({}); });
  stage.Expect("the picture is back", [=] { return bool(named->Picture()); }, /*withinSeconds=*/1);
});

}  // namespace

}  // namespace lumaro
