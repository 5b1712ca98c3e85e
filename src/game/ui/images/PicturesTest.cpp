#include "engine/render/Sprite.h"
#include "engine/ui/AspectRatioFitter.h"
#include "game/ui/Widgets.h"
#include "game/ui/currency/CurrencyDefinitionExtensions.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/images/PicturesForTests.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/loading/LoadingScreenExtras.h"
#include "game/ui/widgets/Icon.h"
#include "model/config/beatmaps.h"
#include "model/config/shop.h"
#include "model/config/songs.h"
#include "model/imagestreaming.h"

namespace lumaro {

TEST_F(PicturesTest, OfTheCatalogueAreShownOnceTheyAreLoaded) {
  auto first = AddAsset("leaf", ""), second = AddAsset("moth", "");
  auto* image = Make<SwayFlowImage>("", "");
  const Ref<Sprite> ofTemplate = Sprite::Create(leaf, {0, 0, 1, 1});
  image->SetPicture(ofTemplate);
  image->LoadImage(first);
  EXPECT_EQ(image->Picture(), ofTemplate);
  image->LoadImage(nullptr);
  int told = 0;
  Callback<> onLoaded(image, [&told] { ++told; });
  image->LoadImage(first, onLoaded);
  image->LoadImage(second, onLoaded);
  image->LoadImage(second, onLoaded);
  EXPECT_EQ(told, 1) << "it is the same one";
  Frames(5);
  EXPECT_EQ(told, 2);
  EXPECT_EQ(image->Picture()->picture, moth);
  image->LoadImage(nullptr, onLoaded);
  EXPECT_EQ(told, 3);
  EXPECT_FALSE(image->Picture());
}

TEST_F(PicturesTest, ProgressCanBeShownBeforeTheLoadBegins) {
  struct Listener final : Object, iEngineAssetLoadProgressListener {
    void AssetBundleLoadUpdate(EngineAssetLoadState, const EngineAssetLoadProgressData& data) override {
      loaded = data.LoadedObject;
    }
    Ref<EngineObject> loaded;
  };
  auto listener = New<Listener>();
  auto asset = AddAsset("leaf", "");
  Make<VantorEngineAssetLoaderProgressElement>("", "")->Setup<Texture2D>(asset);
  container.Resolve<EngineAssetAssetLoader>()->LoadEngineAsset<Texture2D>(
      asset, listener.get(), /*priority=*/1, /*notifyImmediately=*/false);
  Frames(5);
  EXPECT_EQ(listener->loaded, leaf);
}

TEST_F(PicturesTest, ACoverStandsInItsPlace) {
  auto song = New<config::SongTemplate>(root);
  song->id = 1;
  song->set_CoverArtAsset(AddAsset("leaf", "").get());
  auto* cover = Make<SongArtworkElement>(
      R"("artworkImage": "@Art")", R"({"name": "Art", "rect": {}, "components": [{"type": "Image"}]})");
  cover->Setup(song);
  Frames(5);
  ASSERT_TRUE(cover->ArtworkImage()->Picture());
  EXPECT_EQ(cover->ArtworkImage()->Picture()->picture, leaf);
  cover->Setup(nullptr);
  cover->Setup(song);
  ASSERT_TRUE(cover->ArtworkImage()->Picture());
  EXPECT_EQ(cover->ArtworkImage()->Picture()->picture, leaf) << "even in the frame in which a list is filled again";
}

TEST_F(PicturesTest, ACoverLightsUpOnlyIfThePlayerHadToWaitForIt) {
  Widgets::Provide();
  auto first = New<config::SongTemplate>(root), second = New<config::SongTemplate>(root);
  first->id = 1;
  first->set_CoverArtAsset(AddAsset("leaf", "").get());
  second->id = 2;
  second->set_CoverArtAsset(AddAsset("moth", "").get());
  auto* artwork = Make<SongArtworkElement>(
      R"("cover": "@Art")", R"({"name": "Art", "rect": {}, "components": [{"type": "Cover"}]})");
  auto* cover = Part<Cover>("Art");
  auto waitFor = [&](const Ref<Texture2D>& picture) {
    for (int frame = 0; frame < 5 && cover->Picture() != picture; ++frame) Frames(1);
    EXPECT_EQ(cover->Picture(), picture);
  };
  artwork->Setup(first);
  waitFor(leaf);
  EXPECT_LT(cover->Light(), 0.5f);
  Frames(5);
  EXPECT_LT(cover->Light(), 1) << "it takes a moment";
  EXPECT_GT(cover->Light(), 0.25f);
  Frames(50);
  EXPECT_EQ(cover->Light(), 1);

  auto* elsewhere = made->AddComponent<SongArtworkElement>();
  session.Inject(*elsewhere);
  elsewhere->Setup(first);
  Frames(5);
  artwork->Setup(second);
  waitFor(moth);
  artwork->Setup(first);
  EXPECT_EQ(cover->Picture(), leaf);
  EXPECT_EQ(cover->Light(), 1) << "also in a row that was still lighting up";
}

TEST_F(PicturesTest, ALoadingScreenCanShowACoverWithoutAPlaceholder) {
  RegisterComponents<LoadingScreenArtistElementUIExtra>();
  auto song = New<config::SongTemplate>(root);
  song->set_CoverArtAsset(AddAsset("leaf", "").get());
  auto beatmap = New<config::BeatmapTemplate>(root);
  beatmap->set_Song(song.get());
  auto* extra = Make<LoadingScreenArtistElementUIExtra>(
      R"("songArtworkRawImage": "@Art", "songArtworkRoot": "@Frame", "artistPromoRoot": "@Stage")",
      R"({"name": "Art", "rect": {}, "components": [{"type": "SwayRawImage"}]}, {"name": "Frame"}, {"name": "Stage"})");
  auto* screen = made->AddComponent<LoadingScreen>();
  screen->Setup(LoadingScreenDataProvider::CreateForBeatmap(beatmap));
  extra->AboutToOpen(*screen);
  Frames(5);
  EXPECT_EQ(Part<SwayRawImage>("Art")->Picture(), leaf);
  for (const char* frame : {"Frame", "Stage"})
    EXPECT_FALSE(FindInChildren(*made, frame)->ActiveSelf()) << "its picture is not shown";
}

TEST_F(PicturesTest, ACurrencyShowsItsOwnPictureInItsColour) {
  Widgets::Provide();
  auto currency = New<config::CurrencyDefinition>(root);
  currency->id = 7;
  currency->Colour = "FF0000";
  currency->set_IconAsset(AddAsset("leaf", "").get());
  currency->set_IconRawTextureAsset(AddAsset("moth", "").get());
  game->Currencies.Add(currency);
  game->CommonCurrencies = New<config::CommonCurrencies>(root);
  auto* element =
      Make<CurrencyElement>(R"("icon": "@Sign")", R"({"name": "Sign", "rect": {}, "components": [{"type": "Icon"}]})");
  element->Setup(7);
  EXPECT_EQ(Part<Icon>("Sign")->Tint(), (Color{1, 0, 0, 1})) << "the flag, until the picture is loaded";
  Ref<Texture> raw;
  CurrencyDefinitionExtensions::GetRawTexture(
      *currency, *session.Resolve<EngineFactory>(), {element, [&raw](Texture* loaded) { raw = loaded; }});
  Frames(5);
  EXPECT_EQ(Part<Image>("Picture")->Picture()->picture, leaf);
  EXPECT_EQ(Part<Image>("Picture")->Tint(), (Color{1, 0, 0, 1}));
  EXPECT_EQ(raw, moth);
}

TEST_F(PicturesTest, OfAWebServerShowTheirPart) {
  auto news = New<imagestreaming::StreamableImage>();
  news->id = "news";
  news->url = "https://example.com/news";
  news->width = 8;
  news->height = 4;
  news->rect = New<imagestreaming::StreamableImageRect>();
  news->rect->x = 2;
  news->rect->width = 4;
  news->rect->height = 1;
  auto* picture = Make<StreamableImageUI>(
      R"("rawImage": "@Art", "aspectRatioFitter": "@Art")",
      R"({"name": "Art", "rect": {}, "components": [{"type": "RawImage"}, {"type": "AspectRatioFitter"}]})");
  auto* shown = Part<RawImage>("Art");
  EXPECT_FALSE(shown->Enabled());
  picture->Load(news);
  EXPECT_EQ(Part<AspectRatioFitter>("Art")->aspectRatio, 4);
  web->waiting(leaf);
  EXPECT_TRUE(shown->Enabled());
  EXPECT_EQ(shown->UvRect(), (Rect{0.25f, 0.75f, 0.5f, 0.25f})) << "the top row, as content counts from the top";

  int told = 0;
  picture->OnImageLoadComplete.Add({picture, [&told](StreamableImageUI*) { ++told; }});
  picture->Load(news);
  web->settings.LoadedCallbackBehaviour = LoadedCallbackBehaviourType::CallbackOnlyWhenLoading;
  picture->Load(news);
  EXPECT_EQ(told, 1);

  auto broken = New<imagestreaming::StreamableImage>();
  broken->id = "broken";
  picture->Load(broken);
  EXPECT_EQ(web->interest, 0) << "nobody looks at the first any more, and the second has no address";
  EXPECT_FALSE(shown->Enabled());
  broken->url = "https://example.com/broken";
  picture->Load(news);
  picture->Load(broken);
  web->waiting(nullptr);
  EXPECT_FALSE(shown->Enabled());
  picture->Load(broken);
  web->waiting(leaf);
  EXPECT_TRUE(shown->Enabled()) << "the next look at the page tries again";
}

TEST_F(PicturesTest, TheLatestOneCountsAndSleepsWithItsContext) {
  auto first = AddAsset("leaf", ""), second = AddAsset("moth", "");
  auto* picture = Make<DynamicContextImage>(
      R"("image": "@Art")", R"({"name": "Art", "rect": {}, "components": [{"type": "Image"}]})");
  auto* shown = Part<Image>("Art");
  Callback<Ref<EngineObject>> slow;
  picture->SetImage({.loadFunc = {picture, [&slow](const auto& bring) { slow = bring; }}});
  picture->SetImage({.imageAsset = first});
  picture->SetImage({.imageAsset = second});
  EXPECT_FALSE(shown->Owner()->ActiveSelf());
  Frames(5);
  slow(leaf);
  EXPECT_TRUE(shown->Owner()->ActiveSelf());
  EXPECT_EQ(shown->Picture()->picture, moth);

  session.Resolve<Signal<ContextDisabledEvent>>()->Dispatch({});
  EXPECT_FALSE(shown->Picture());
  session.Resolve<Signal<ContextEnabledEvent>>()->Dispatch({});
  Frames(5);
  EXPECT_EQ(shown->Picture()->picture, moth);
  picture->SetImage({.imageAsset = first});
  picture->CancelLoad();
  Frames(5);
  EXPECT_FALSE(shown->Owner()->ActiveSelf());
  picture->SetImage({.streamingImage = New<imagestreaming::StreamableImage>()});
  picture->CancelLoad();
  EXPECT_EQ(web->interest, 0) << "a streamed one will not appear either";
}

TEST_F(PicturesTest, OneThatIsSetAgainStaysAndOneThatIsMissingLeavesNoWhiteRectangle) {
  auto asset = AddAsset("leaf", ""), missing = AddAsset("gone", "");
  auto* picture = Make<DynamicContextImage>(
      R"("image": "@Art")", R"({"name": "Art", "rect": {}, "components": [{"type": "Image"}]})");
  auto* shown = Part<Image>("Art");
  int told = 0;
  const Callback<> onSet(picture, [&told] { ++told; });
  picture->SetImage({.imageAsset = asset}, onSet);
  Frames(5);
  picture->SetImage({.imageAsset = asset}, onSet);
  EXPECT_TRUE(shown->Owner()->ActiveSelf()) << "even in the frame in which it is set";
  EXPECT_EQ(shown->Picture()->picture, leaf);
  EXPECT_EQ(told, 2);
  picture->SetImage({.imageAsset = missing}, onSet);
  Frames(5);
  EXPECT_FALSE(shown->Owner()->ActiveSelf());
  EXPECT_EQ(told, 3) << "whoever waits for the picture goes on";
}

TEST_F(PicturesTest, ACoverWhosePlaceWasEmptyFadesIn) {
  Widgets::Provide();
  auto* picture = Make<DynamicContextImage>(
      R"("rawImage": "@Art")",
      R"({"name": "Art", "rect": {"sizeDelta": [99, 99]}, "components": [{"type": "Cover"}]})");
  auto* cover = Part<Cover>("Art");
  for (const char* asset : {"leaf", "moth"}) {
    picture->SetImage({.imageAsset = AddAsset(asset, "")});
    EXPECT_FALSE(cover->Owner()->ActiveSelf());
    for (int frame = 0; frame < 5 && !cover->Owner()->ActiveSelf(); ++frame) Frames(1);
    ASSERT_LT(cover->Light(), 1) << asset;
    MeshBuilder mesh;
    cover->PopulateMesh(mesh);
    EXPECT_EQ(mesh.vertices.front().color, (Color{1, 1, 1, cover->Light()})) << asset << " is not dark";
    Frames(50);
  }
}

}  // namespace lumaro
