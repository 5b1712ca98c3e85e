#include <fstream>

#include "data/ProtoOutput.h"
#include "engine/assets/Resources.h"
#include "engine/assets/SpriteAtlas.h"
#include "game/assets/streaming/AppAssetBundleQueueDebugGUI.h"
#include "game/assets/streaming/SongSelectDataDownloadScreen.h"
#include "game/assets/streaming/StreamingForTests.h"
#include "model/beatmapsconfig.h"
#include "model/config/beatmaps.h"
#include "model/config/notes.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

// Records one word for each update.
struct Listener final
    : Object,
      iAppAssetBundleQueueListener,
      iSongAudioDownloadListener,
      iEngineAssetLoadProgressListener {
  std::string told, last;
  Ref<EngineObject> object;
  void Note(std::string_view word) {
    if (std::exchange(last, word) != word) told += Concat(told.empty() ? "" : " ", word);
  }
  void AppAssetBundleQueueBundleDownloadUpdated(const AppAssetBundleDownloadData& data) override {
    Note(EnumName(data.State));
  }
  void SongAudioLoadUpdate(SongAudioLoadState state, const SongAudioLoadData&) override { Note(EnumName(state)); }
  void AssetBundleLoadUpdate(EngineAssetLoadState state, const EngineAssetLoadProgressData& data) override {
    Note(EnumName(state));
    object = data.LoadedObject;
  }
};

class SessionDownloadsTest : public StreamingTest {
 protected:
  Ref<Listener> listener = New<Listener>();
};

}  // namespace

TEST_F(SessionDownloadsTest, WhatMattersMostComesFirst) {
  auto a = AddBundle("a"), b = AddBundle("b"), c = AddBundle("c"), big = AddBundle("big");
  queue->PauseDownloads();
  // Otherwise the pause would end when the device is connected to Wi-Fi.
  settings->Debug_ForceNotEnoughSpaceToStart.SetValue(true);
  queue->LoadAssetBundle(a, 100);
  queue->LoadAssetBundle(b, 100);
  queue->LoadAssetBundle(c, 50);
  queue->LoadAssetBundle(a, 20);
  EXPECT_EQ(Queue(), "b100 a100 c50");
  EXPECT_EQ(queue->TotalQueuedToDownloadCount(), 3);
  const auto bytes = static_cast<std::int64_t>(a->SizeInBytes + b->SizeInBytes + c->SizeInBytes);
  EXPECT_EQ(queue->TotalQueuedToDownloadBytes(), bytes);
  queue->DownloadAndListenForSelectedSongDownload(c, listener.get(), /*notifyImmediately=*/true);
  queue->DownloadAndListenForSelectedSongDownload(big, listener.get(), /*notifyImmediately=*/true);
  EXPECT_EQ(Queue(), "big3000 b100 a100 c50");
  queue->DownloadAndListenForSelectedSongDownload(a, listener.get(), /*notifyImmediately=*/true);
  EXPECT_EQ(Queue(), "a3000 big400 b100 c50");
  EXPECT_EQ(listener->told, "QueuedForDownload");
  auto* view = AppAssetBundleQueueDebugGUI::Create(*container.Resolve<DiInjector>());
  EXPECT_EQ(view->Lines()[2], "1. Queued a  priority: 3000");

  big->SizeInBytes = 12'000'000;
  queue->LoadAssetBundle(big, 4000);
  settings->Debug_ForceNotEnoughSpaceToStart.SetValue(false);
  queue->ResumeDownloads();
  EXPECT_EQ(Queue(), "*big4000 a3000 b100 c50") << "the first one always, others only beside it";
  big->SizeInBytes = 100;
  queue->LoadAssetBundle(a, 1);
  EXPECT_EQ(Queue(), "*big4000 *a3000 b100 c50");
  WaitUntil([&] { return !queue->HasItemsInQueue(); });
  EXPECT_TRUE(listener->told.ends_with("DownloadComplete"));
  EXPECT_EQ(queue->TotalQueuedToDownloadCount(), 0);
  EXPECT_EQ(queue->TotalDownloadedBytes(), bytes + 100);
  EXPECT_FALSE(manager->IsBundleOpen("a")) << "on the device, and closed again";

  listener->told = listener->last = "";
  queue->DownloadAndListenForAssetBundleUpdates(a, 1, listener.get(), /*notifyImmediately=*/true);
  EXPECT_EQ(listener->told, "DownloadComplete");
  EXPECT_FALSE(queue->HasItemsInQueue());
}

TEST_F(SessionDownloadsTest, ProgressIncludesTheBundlesThatABundleNeeds) {
  auto shared = AddBundle("b"), song = AddBundle("a", {"b"});
  queue->LoadAssetBundle(shared, 1);
  WaitUntil([&] { return !queue->HasItemsInQueue(); });
  manager->Debug_DownloadsPaused = true;  // bundles on the device are opened all the same
  queue->LoadAssetBundle(song, 1);
  WaitUntil([&] { return manager->IsBundleOpen("b"); });
  EXPECT_EQ(queue->GetDownloadProgress(song), 0.5f) << "both have the same size";
  EXPECT_EQ(queue->GetDownloadedBytesOfActiveItems(), static_cast<std::int64_t>(song->SizeInBytes / 2));
  manager->Debug_DownloadsPaused = false;
  WaitUntil([&] { return !queue->HasItemsInQueue(); });
}

TEST_F(SessionDownloadsTest, WhatFailsAgainAndAgainWaitsLongerAndHoldsNobody) {
  auto a = AddBundle("a"), b = AddBundle("b");
  SetBroken("a", true);
  queue->LoadAssetBundle(a, 100);
  queue->LoadAssetBundle(b, 10);
  const auto waitForFailure = [&](int number) {
    WaitUntil([&] { return RequestsFor("a") == number && Queue() == "a100"; });
  };
  waitForFailure(1);
  FrameLoop::Tick(2);
  waitForFailure(2);
  for (const float seconds : {2.0f, 0.001f}) FrameLoop::Tick(seconds);
  EXPECT_EQ(Queue(), "a100") << "the second pause is longer";
  queue->TryAgainAtOnce();
  FrameLoop::Tick(0.001f);
  EXPECT_EQ(Queue(), "*a100");
  waitForFailure(3);
  SetBroken("a", false);
  FrameLoop::Tick(2);
  WaitUntil([&] { return !queue->HasItemsInQueue(); });
}

TEST_F(SessionDownloadsTest, AFullDeviceRestsUntilThereIsRoom) {
  settings->Debug_ForceNotEnoughSpaceToDownloadBundle.SetValue(true);
  const auto a = AddBundle("a");
  queue->LoadAssetBundle(a, 100);
  EXPECT_EQ(queue->ActiveState(), AppAssetBundleQueue::eActiveState::PausedStorageLow);
  FrameLoop::Tick(0.1f);
  EXPECT_EQ(Queue(), "a100");
  settings->Debug_ForceNotEnoughSpaceToDownloadBundle.SetValue(false);
  queue->ResumeDownloads();
  WaitUntil([&] { return !queue->HasItemsInQueue(); });

  const std::string outdated = BundleCache::PathOf("a", /*version=*/{});
  std::ofstream(outdated) << "old";
  settings->Debug_ForceNotEnoughSpaceToDownloadBundle.SetValue(true);
  queue->LoadAssetBundle(AddBundle("b"), 100);
  EXPECT_FALSE(std::filesystem::exists(outdated)) << "the catalogue no longer names it";
  EXPECT_TRUE(queue->IsAssetBundleOnDevice(a));

  game->AssetStreaming->StorageCheckEnabledAndroid = true;
  game->AssetStreaming->MinStorageRequiredToDownloadBundleBytes = 1ull << 60;
  EXPECT_FALSE(queue->EnoughStorageSpaceToStart());
}

TEST_F(SessionDownloadsTest, ASongIsFollowedUntilItCanPlay) {
  AddBundle("music");
  auto song = New<config::SongTemplate>(root);
  song->id = 1;
  song->set_audioAsset(AddAsset("music.txt", "music").get());
  auto* songs = container.Resolve<SongAssetLoader>();
  songs->RequestSongAudioDownloadUpdates(song, listener.get(), /*activateDownload=*/false, /*notifyImmediately=*/true);
  EXPECT_EQ(listener->told, "Unknown NotDownloading");
  EXPECT_FALSE(songs->HasDownloadedAudioForSong(song.get()));
  songs->RequestSongAudioDownloadUpdates(song, nullptr, /*activateDownload=*/true, /*notifyImmediately=*/false);
  WaitUntil([&] { return songs->HasDownloadedAudioForSong(song.get()); });
  FrameLoop::Tick(0.01f);
  EXPECT_EQ(listener->told, "Unknown NotDownloading Downloading AudioAvailable");
}

TEST_F(SessionDownloadsTest, WhoLeavesASongAndComesBackIsToldWhetherItArrivedMeanwhile) {
  const Ptr<assets::EngineAssetBundle> bundle = AddBundle("music");
  auto song = New<config::SongTemplate>(root);
  song->id = 1;
  song->set_audioAsset(AddAsset("music.txt", "music").get());
  auto* songs = container.Resolve<SongAssetLoader>();
  const auto look = [&] {
    songs->RequestSongAudioDownloadUpdates(
        song, listener.get(), /*activateDownload=*/false, /*notifyImmediately=*/false);
    songs->StopCaringAboutSongAudioDownload(song.get(), listener.get());
    return listener->last;
  };
  EXPECT_EQ(look(), "NotDownloading");
  queue->LoadAssetBundle(bundle, 1);
  WaitUntil([&] { return !queue->HasItemsInQueue(); });
  EXPECT_EQ(look(), "AudioAvailable");
}

TEST_F(SessionDownloadsTest, AnAssetStaysWhileSomebodyShowsIt) {
  AddBundle("cards");
  Ptr<assets::EngineAsset> card = AddAsset("cards.txt", "cards");
  auto* cards = container.Resolve<EngineAssetAssetLoader>();
  auto other = New<Listener>();
  cards->LoadEngineAsset<TextAsset>(card, listener.get(), 100, /*notifyImmediately=*/true);
  cards->LoadEngineAsset<TextAsset>(card, other.get(), 100, /*notifyImmediately=*/false);
  WaitUntil([&] { return bool(listener->object); });
  EXPECT_TRUE(listener->told.ends_with("Downloading LoadingObject ObjectLoaded")) << listener->told;
  EXPECT_EQ(other->object, listener->object);
  auto curious = New<Listener>();
  cards->NotifyCurrentEngineAssetDownloadUpdate<TextAsset>(card, curious.get());
  EXPECT_EQ(curious->told, "ObjectLoaded") << "told once, and not counted as a listener below";
  cards->StopCaringAboutEngineAssetDownload(card, listener.get());
  EXPECT_TRUE(manager->IsBundleOpen("cards"));
  cards->StopCaringAboutEngineAssetDownload(card, other.get());
  EXPECT_FALSE(manager->IsBundleOpen("cards"));

  cards->LoadEngineAsset<TextAsset>(card, other.get(), 100, /*notifyImmediately=*/false);
  cards->StopCaringAboutEngineAssetDownload(card, other.get());  // stops listening during the load
  for (int frame = 0; frame < 10; ++frame) FrameLoop::Tick(0.01f);
  EXPECT_FALSE(manager->IsBundleOpen("cards"));
}

Ptr<config::InteractionData> HoldOver(float beats) {
  auto note = New<config::InteractionData>();
  note->InteractionType = config::InteractionType::Drag;
  note->DragInteractionData = New<config::DragInteractionData>();
  for (const float beat : {0.f, beats}) {
    auto point = New<config::InteractionPoint>();
    point->BeatOffset = beat;
    note->DragInteractionData->InteractionPoints.Add(point);
  }
  return note;
}

TEST_F(SessionDownloadsTest, NotesArriveWithTheirSong) {
  DrovikRoot elsewhere;
  auto chart = New<beatmapsconfig::BeatmapInteractionsTemplate>(elsewhere);
  chart->id = 7;
  chart->idLabel = "kites";
  auto text = New<TextAsset>();
  text->bytes = std::make_shared<const Bytes>(kestrun::ToBytes(*chart));
  Resources::Provide("Managed/chart", text);
  New<beatmapsconfig::BeatmapsConfig>(root);
  auto variant = New<config::BeatmapVariant>(root);
  variant->InteractionsReference_id = 7;
  variant->set_InteractionsAsset(AddAsset("chart", "").get());
  auto* beatmaps = container.Resolve<BeatmapDataAssetsLoader>();
  EXPECT_TRUE(beatmaps->IsDataInAssetBundle(*variant));
  int called = 0;
  for (int twice = 0; twice < 2; ++twice)
    beatmaps->EnsureBeatmapDataLoaded(variant, {listener, [&called] { ++called; }});
  WaitUntil([&] { return called == 2; });
  EXPECT_EQ(variant->InteractionsReference()->idLabel, "kites");

  chart->id = 8;
  chart->InteractionData.Add(HoldOver(/*beats=*/20e6f));
  auto endless = New<TextAsset>();
  endless->bytes = std::make_shared<const Bytes>(kestrun::ToBytes(*chart));
  Resources::Provide("Managed/endless", endless);
  for (const char* asset : {"nowhere", "endless"}) {
    auto lost = New<config::BeatmapVariant>(root);
    lost->InteractionsReference_id = 8;
    lost->set_InteractionsAsset(AddAsset(asset, "").get());
    bool hasFailed = false;
    beatmaps->EnsureBeatmapDataLoaded(
        lost, {listener, [&called] { ++called; }}, {listener, [&hasFailed] { hasFailed = true; }});
    WaitUntil([&] { return hasFailed; });
    EXPECT_EQ(called, 2) << "a failure is not reported as a success";
  }
}

TEST_F(SessionDownloadsTest, ASongBeginsOnceAllOfItIsThere) {
  DrovikRoot elsewhere;
  auto text = New<TextAsset>();
  text->bytes =
      std::make_shared<const Bytes>(kestrun::ToBytes(*New<beatmapsconfig::BeatmapInteractionsTemplate>(elsewhere)));
  Resources::Provide("Managed/notes", text);
  New<beatmapsconfig::BeatmapsConfig>(root);
  AddBundle("music");
  AddBundle("cover");
  auto song = New<config::SongTemplate>(root);
  song->id = 1;
  song->set_audioAsset(AddAsset("music.txt", "music").get());
  song->set_CoverArtAsset(AddAsset("cover.txt", "cover").get());  // this asset is not a picture
  auto variant = New<config::BeatmapVariant>(root);
  variant->id = 1;
  variant->InteractionsReference_id = 7;
  variant->set_InteractionsAsset(AddAsset("notes", "").get());
  auto beatmap = New<config::BeatmapTemplate>(root);
  beatmap->set_Song(song.get());
  beatmap->set_BeatmapVariantReference(variant.get());

  auto* screen = SceneObject::Create("Downloads")->AddComponent<SongSelectDataDownloadScreen>();
  container.Inject(*screen);
  int completed = 0;
  screen->Setup({}, {listener, [&completed] { ++completed; }});
  EXPECT_EQ(completed, 1);
  SetBroken("music", true);
  screen->Setup({beatmap, nullptr}, {listener, [&completed] { ++completed; }});
  EXPECT_EQ(screen->GetDownloadProgress(), 0);
  WaitUntil([&] { return screen->GetDownloadProgress() > 0.66f; });
  EXPECT_FALSE(screen->DownloadComplete() || screen->HasFailed());
  for (int second = 0; second < 22; ++second) FrameLoop::Tick(1);
  EXPECT_TRUE(screen->HasFailed()) << "nothing has arrived for a long time";
  EXPECT_EQ(completed, 2);
  SetBroken("music", false);
  FrameLoop::Tick(2);
  WaitUntil([&] { return screen->DownloadComplete(); });
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Tick(0.01f);
  EXPECT_EQ(completed, 2);
  DestroyImmediate(screen->Owner());
}

TEST_F(SessionDownloadsTest, AtlasesComeFromBundlesThatAreOpenAnyway) {
  auto atlas = New<SpriteAtlas>();
  atlas->tag = "icons";
  Resources::Provide("Managed/icons", atlas);
  auto row = New<config::AtlasAssetTemplate>(root);
  row->tag = "icons";
  row->set_asset(AddAsset("icons", "").get());
  game->atlasAssets.Add(row);
  AddBundle("far");
  auto farRow = New<config::AtlasAssetTemplate>(root);
  farRow->tag = "far";
  farRow->set_asset(AddAsset("far.txt", "far").get());
  game->atlasAssets.Add(farRow);
  Ref<SpriteAtlas> given;
  for (const char* tag : {"unknown", "far", "icons"})
    SpriteAtlas::Requested().Dispatch(tag, {listener, [&given](const Ref<SpriteAtlas>& which) { given = which; }});
  for (int frame = 0; frame < 5; ++frame) FrameLoop::Tick(0.01f);
  EXPECT_EQ(given, atlas);
  EXPECT_EQ(RequestsFor("far"), 0);
}

}  // namespace lumaro
