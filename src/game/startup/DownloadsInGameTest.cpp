#include <gtest/gtest.h>

#include "engine/assets/Resources.h"
#include "engine/render/Texture2D.h"
#include "game/app/device/DeviceProfile.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/assets/images/OnDeviceTextureCompression.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/shop/ShopScreenDynamicContentElement.h"
#include "game/frontend/songcollection/list/SongListItem.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/widgets/ProgressBar.h"
#include "logic/platform/VexorLogicVersions.h"
#include "model/liveopseventconfig.h"
#include "model/vantor.model.h"

namespace lumaro {
namespace {

bool IsPlaying() {
  if (!*DiSceneContext::Current) return false;
  DiContainer& scene = *(*DiSceneContext::Current)->Container();
  return scene.BindingExists<GameController>() &&
         scene.Resolve<GameController>()->CurrentState() == GameController::StateType::Playing;
}

// These tests download "lighthouse", a song that only the server has.
class Downloads : public OnlineGameTest {
 protected:
  SceneObject& RowOfSong() {
    for (SongListItem* row : FindComponents<SongListItem>())
      if (row->Config().Song == Beatmap("lighthouse")) return *row->Owner();
    throw Error("The song is not in the list");
  }
  template <class T> T* Make(const char* resource) {
    const Ref<T> prefab = Resources::Load<SceneObject>(resource)->GetComponent<T>();
    return Ask<EngineFactory>().InstantiateFromPrefab(prefab, Ask<GameCanvas>().HudLayer());
  }
  void ChooseSong() {
    Tap("Tabs/Songs");
    Tap(RowOfSong(), 0.2f);
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
    Wait(0.5f);
  }
  std::string PlayAndReadPopup() {
    Tap("Page/Play", 0);
    if (!Until([this] { return Shown<PopupScreen>() && Shown<PlaySongScreen>(); }, 60)) return "(no popup)";
    Wait(1);
    Picture("popup");
    const std::string text = Read("Sheet/Content/Text");
    Tap("Buttons/A");
    return text;
  }
  bool SongStartsWithItsNotes() {
    Tap("Page/Play", 0);
    return Until(&IsPlaying, 90) && Ask<GameInteractionController>().Interactions().size() > 50;
  }
};

TEST_F(Downloads, ASongIsQueuedShowsItsProgressInTheListAndPlays) {
  server->Control("bundles?how=Stall");
  Tap("Tabs/Songs", 0.6f);
  EXPECT_EQ(RowOfSong().GetComponentInChildren<ProgressBar>(), nullptr);
  EXPECT_EQ(FindAll("Download/Queued").size(), 1u);
  Picture("queued");

  server->Control("bundles?how=Whole");  // so that the cover can be downloaded
  ASSERT_TRUE(Until([this] { return !Ask<AppAssetBundleQueue>().HasItemsInQueue(); }));
  server->Control("bundles?how=Stall");
  Tap(RowOfSong(), 0.2f);
  ASSERT_TRUE(Until([] { return Read("Download/Loading") == "Downloading"; }));
  Wait(0.6f);
  Picture("home");
  Tap("Tabs/Songs", 0.6f);
  const ProgressBar* bar = RowOfSong().GetComponentInChildren<ProgressBar>();
  ASSERT_NE(bar, nullptr);
  EXPECT_TRUE(Until([bar] { return std::abs(bar->Value() - 0.5f) < 0.05f; })) << bar->Value();
  Picture("half");
  EXPECT_TRUE(Ask<DrovikAssetLoader>().AssetBundleManager().IsBundleOpen("lighthouse_atlas")) << "it holds the cover";

  server->Control("bundles?how=Whole");
  EXPECT_TRUE(Until([this] { return !RowOfSong().GetComponentInChildren<ProgressBar>(); }));
  PressBack();
  EXPECT_TRUE(SongStartsWithItsNotes());
  Picture("song");
}

TEST_F(Downloads, ASongThatDoesNotArriveIsExplainedAndPlaysOnceItDoes) {
  server->Control("bundles?how=Refuse");
  ChooseSong();
  for (const char* fault : {"Refuse", "CutOff", "Damaged"}) {
    server->Control(Concat("bundles?how=", fault));
    EXPECT_TRUE(PlayAndReadPopup().starts_with("It couldn’t be downloaded.")) << fault;
  }
  server->Control("bundles?how=Whole");
  EXPECT_TRUE(SongStartsWithItsNotes());
}

TEST_F(Downloads, WithoutRoomTheyPauseUntilThePlayerTriesAgain) {
  auto& isFull = Ask<DeviceSettings>().Debug_ForceNotEnoughSpaceToDownloadBundle;
  isFull.SetValue(true);
  ChooseSong();
  EXPECT_EQ(Read("Download/Paused"), "No room for this song");
  Picture("paused");
  EXPECT_TRUE(PlayAndReadPopup().starts_with("There’s no room for it"));
  Restart();
  EXPECT_EQ(Read("Download/Paused"), "No room for this song");

  isFull.SetValue(false);
  Tap("Download/Resume");
  EXPECT_TRUE(Until([this] { return !Ask<AppAssetBundleQueue>().HasItemsInQueue(); }));
  EXPECT_EQ(Read("Box/Download"), "");
}

TEST_F(Downloads, ARestartDuringASongsLoadLeavesNoLockAndNoOpenBundle) {
  server->Control("bundles?how=Stall");
  ChooseSong();
  Tap("Page/Play", 1.5f);
  Ask<Signal<RestartEvent>>().Dispatch({});
  server->Control("bundles?how=Whole");
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(3);
  EXPECT_FALSE(Ask<DrovikAssetLoader>().AssetBundleManager().IsBundleOpen("lighthouse_notes"));
  EXPECT_TRUE(SongStartsWithItsNotes());
}

TEST_F(Downloads, AnEmojiAndAnEventsBannerComeFromTheServerAndAreKept) {
  for (auto& event : Ask<liveopseventconfig::LiveOpsEventConfig>().LiveOpsEvents)
    if (event.idLabel.starts_with("fireflies") || event.idLabel.starts_with("lanterns")) {
      Make<EventHeaderElement>("Managed/events/Banner")->Setup(event);
      break;
    }
  EXPECT_TRUE(Until([this] { return server->Said("download images/event-"); }));

  auto* emoji = Make<StreamableEmoji>("Managed/profile/Emoji");
  for (auto& row : Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis)
    if (row.idLabel == "moon") emoji->Setup(&row);
  EXPECT_TRUE(Until([emoji] { return emoji->LoadState() == StreamableEmoji::State::Loaded; }));
  EXPECT_TRUE(std::filesystem::exists(Application::PersistentDataPath() + "/streamableemojis/moon-picture"));
}

using Compression = GameTest;

TEST_F(Compression, MakesASmallerCopyOfAPictureWhoseSidesAreMultiplesOfFour) {
  auto& compression = Ask<OnDeviceTextureCompression>();
  const Ref<Texture2D> odd = Texture2D::Create(8, 6);
  EXPECT_EQ(compression.Compress(odd, /*highQuality=*/true, "odd"), odd);
  const Ref<Texture2D> even = Texture2D::Create(8, 4);
  std::ranges::fill(even->Pixels(), 0xff336699);
  const Ref<Texture2D> smaller = compression.Compress(even, /*highQuality=*/true, "even");
  EXPECT_EQ(even->Format(), TextureFormat::RGBA8);
  EXPECT_EQ(smaller->Format(), TextureFormat::RGBA5551);
  EXPECT_NEAR(smaller->Pixels()[0] & 0xff, 0x99, 8);
}

using Device = GameTest;

TEST_F(Device, ACalibrationByHandCountsUntilItIsReset) {
  auto& settings = Ask<DeviceSettings>();
  auto& device = Ask<DeviceProfile>();
  const float usual = device.SpeakerAudioCalibration();
  settings.SpeakerAudioCalibrationSeconds.SetValue(usual + 0.25f);
  settings.SpeakerAudioCalibrationChangedByUser.SetValue(true);
  EXPECT_FLOAT_EQ(device.SpeakerAudioCalibration(), usual + 0.25f);
  device.ResetDeviceCalibrationToDefaults();
  EXPECT_FLOAT_EQ(device.SpeakerAudioCalibration(), usual);
}

using NewStart = GameTest;

TEST_F(NewStart, BetweenTwoFramesOfASongItEndsTheSongWithoutAnError) {
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until(&IsPlaying));
  Wait(1);
  Ask<Signal<RestartEvent>>().Dispatch({});
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_EQ(Ask<ErrorHandling>().ErrorDialogShownCount(), 0);
}

TEST_F(NewStart, ItEndsTheResultsWhileTheyComeInAndWhenTheyStand) {
  for (const float moment : {0.0f, 3.0f}) {
    Tap("Page/Play", 0);
    ASSERT_TRUE(Until(&IsPlaying));
    Ask<GameController>().SkipToEndOfSong();
    ASSERT_TRUE(Until([] { return !FindComponents<SongResultsScreen>().empty(); }));
    Wait(moment);
    Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
    Wait(3);
    EXPECT_EQ(Ask<ErrorHandling>().ErrorDialogShownCount(), 0) << moment;
  }
}

TEST_F(NewStart, AProfileOfAnOldVersionIsBroughtUpToDate) {
  for (const int version : {2, 10, 11, 17, 27}) {
    SCOPED_TRACE(version);
    Ask<vantor::model::MyProfileTO>().version = version;
    Reach("kites", 1);  // also saves the profile
    Restart();
    EXPECT_EQ(Ask<vantor::model::MyProfileTO>().version, logic::VexorProfileVersions::VERSION_LATEST);
    EXPECT_TRUE(CanTap("Page/Play"));
    EXPECT_EQ(Ask<ErrorHandling>().ErrorDialogShownCount(), 0);
  }
}

TEST_F(NewStart, AProfileOfANewerVersionIsCopiedOnceAndUsed) {
  const auto copies = [] {
    return std::ranges::count_if(
        std::filesystem::directory_iterator(Application::PersistentDataPath()),
        [](const auto& file) { return file.path().filename().string().starts_with("c_save_prod.version"); });
  };
  Ask<vantor::model::MyProfileTO>().version = logic::VexorProfileVersions::VERSION_LATEST + 1;
  Reach("kites", 1);  // also saves the profile
  Restart();
  Picture("save-of-newer-game");
  EXPECT_EQ(copies(), 1);
  Tap("Buttons/A");
  EXPECT_TRUE(CanTap("Page/Play"));
  Reach("kites", 2);
  Restart();
  EXPECT_EQ(copies(), 1);
  EXPECT_TRUE(CanTap("Page/Play")) << "there is no second message";
}

TEST_F(NewStart, AShopThatNeverStandsKeepsNobodyFromHome) {
  Tap("Tabs/Shop");
  auto* shelves = FindComponents<ShopScreenDynamicContentElement>().at(0);
  {
    TaskRunner stopped;
    stopped.StartCoroutine(shelves->UpdateItems());
  }
  ASSERT_FALSE(shelves->IsFinishedInitialising());
  Tap("Tabs/Play");
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until(&IsPlaying));
  Ask<Signal<GotoMainMenu_Event>>().Dispatch({.ComingFromSong = true});
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_FALSE(shelves->IsFinishedInitialising());
}

TEST_F(NewStart, APopupWithoutAnIncidentIsShownAtOnceAndItsButtonStartsAgain) {
  auto& errors = Ask<ErrorHandling>();
  errors.JustShowErrorPopup(New<LumaroErrorIncident>(777, "", ""), /*onlyShowIfSpecificExists=*/true);
  Wait(1);
  EXPECT_FALSE(Shown<PopupScreen>()) << "the content has no popup of its own for this error";
  errors.JustShowErrorPopup(New<LumaroErrorIncident>(777, "", ""), /*onlyShowIfSpecificExists=*/false);
  Wait(1);
  Picture("error");
  EXPECT_EQ(errors.ErrorDialogShownCount(), 1);
  errors.ResetErrorDialogShown();
  EXPECT_EQ(errors.ErrorDialogShownCount(), 0);
  Tap("Buttons/A", 0);
  ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
}

}  // namespace
}  // namespace lumaro
