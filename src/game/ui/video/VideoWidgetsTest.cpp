#include <gtest/gtest.h>

#include <filesystem>

#include "engine/EngineComponents.h"
#include "engine/app/Application.h"
#include "engine/assets/EngineFiles.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/RawImage.h"
#include "engine/video/VideoForTests.h"
#include "engine/video/VideoPlayer.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/widgets/ImageSequencePlayer.h"
#include "game/componentlibrary/widgets/VideoPlayerRenderTextureLink.h"
#include "game/ui/video/VideoFeature.h"
#include "game/ui/video/VideoPlayerElement.h"

namespace lumaro {

namespace {

using VideoState = VideoPlayerElement::VideoPlayerElementState;

// An app with the videos "wide", "small" and "cut" and the pictures frame00 to frame02. The pictures are 1, 2 and 3
// pixels wide.
class VideoWidgetsTest : public testing::Test {
 protected:
  void SetUp() override {
    const Bytes small = CountingVideo();
    Ship("resources/Shipped/wide.bytes", CountingVideo(VideoFormat::Mp4, 1920, 1080, /*frames=*/1));
    Ship("resources/Shipped/small.bytes", small);
    Ship("resources/Shipped/cut.bytes", {small.begin(), small.begin() + small.size() / 2});
    Ship("streaming/small.mp4", small);
    for (int frame = 0; frame < 3; ++frame)
      Ship(Concat("streaming/frame0", frame, ".png"), Texture2D::Create(frame + 1, 1)->EncodePng());
    ApplicationInfo app;
    app.contentFolder = folder;
    Application::Start(app);
    EngineFiles::Install();
    RegisterEngineComponents();
    VideoFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();

    std::vector<TemplateProblem> problems;
    const char* text = R"({"rect": {"sizeDelta": [600, 100]}, "components": [
        {"type": "RawImage"}, {"type": "VideoPlayer"}, {"type": "AspectRatioFitter"},
        {"type": "VideoPlayerElement", "fields": {"videoPlayer": "@.", "rawImage": "@.", "aspectRatioFitter": "@."}},
        {"type": "ImageSequencePlayer", "fields": {"image": "@.", "Path_Prefix": "frame", "Path_NumFormat": "00", "Path_Suffix": ".png"}}]})";
    widget = Instantiate(*ObjectTemplate::Read(text, "test", problems));
    ASSERT_TRUE(problems.empty());
  }
  void TearDown() override { std::filesystem::remove_all(folder); }

  void Ship(const std::string& name, const Bytes& bytes) {
    const std::filesystem::path path = Concat(folder, "/", name);
    std::filesystem::create_directories(path.parent_path());
    WriteFile(path, bytes);
  }
  template <class T> T& Part() { return *widget->GetComponent<T>(); }
  std::string Shown() {
    const Ref<Texture>& picture = Part<RawImage>().Picture();
    return picture ? Concat(picture->Width(), "x", picture->Height()) : "nothing";
  }
  VideoPlayerRenderTextureLink& AddLink() {
    auto* link = widget->AddComponent<VideoPlayerRenderTextureLink>();
    link->player = &Part<VideoPlayer>();
    link->image = &Part<RawImage>();
    link->fallbackImage = Texture2D::Create(7, 7);
    return *link;
  }

  const std::string folder = std::filesystem::path(testing::TempDir()) / Concat("video-test-", getpid());
  Ref<SceneObject> widget;
};

TEST_F(VideoWidgetsTest, TheElementSizesItsTextureOrEndsAsBroken) {
  const struct {
    std::string url;
    bool plays;
    float scale;
    VideoState state;
    const char* texture;
  } cases[] = {
      {"shipped://wide", false, 0.5f, VideoState::ReadyToPlay, "300x168"},
      {"shipped://small", true, 1, VideoState::Playing, "64x48"},
      {"shipped://small", true, 0, VideoState::Playing, "1x1"},
      {"shipped://cut", true, 1, VideoState::BrokenVideo, "nothing"},
      {"shipped://missing", true, 1, VideoState::BrokenVideo, "nothing"},
      {StreamingAssetUrl("small.mp4"), true, 1, VideoState::BrokenVideo, "nothing"},
      {"", true, 1, VideoState::BrokenVideo, "nothing"}};
  auto& element = Part<VideoPlayerElement>();
  for (const auto& c : cases) {
    element.SetVideo(c.url, c.plays, 200, 100, c.scale);
    EXPECT_EQ(Part<AspectRatioFitter>().aspectRatio, 2);
    ASSERT_TRUE(TickUntil([&] { return element.State() != VideoState::Preparing; })) << c.url;
    EXPECT_EQ(element.State(), c.state) << c.url;
    EXPECT_EQ(Shown(), c.texture) << c.url;
  }
}

TEST_F(VideoWidgetsTest, ASequenceShowsEveryFrameHoweverLateAndLoops) {
  Part<ImageSequencePlayer>().Play();
  std::string seen;
  for (int frame = 0; frame < 40 && seen.size() < 5; ++frame) {
    FrameLoop::Tick(0.3f);
    if (Shown() != "nothing" && !seen.ends_with(Shown()[0])) seen += Shown()[0];
  }
  EXPECT_EQ(seen, "12312");
}

TEST_F(VideoWidgetsTest, ASequenceWithoutItsFirstFrameShowsTheFallback) {
  auto& sequence = Part<ImageSequencePlayer>();
  sequence.Path_NumFormat = "D3";
  sequence.fallbackImage = Texture2D::Create(7, 7);
  sequence.Play();
  EXPECT_TRUE(TickUntil([&] { return Shown() == "7x7"; }));
}

TEST_F(VideoWidgetsTest, OnAndroidTheLinkPlaysItsSequence) {
  auto& link = AddLink();
  link.StreamingAssetPath = "small.mp4";
  link.fallbackSequencePlayer = &Part<ImageSequencePlayer>();
  EXPECT_TRUE(TickUntil([&] { return Shown() == "3x1"; }));
  EXPECT_FALSE(Part<VideoPlayer>().ActiveAndEnabled());
}

TEST_F(VideoWidgetsTest, TheLinkPlaysAVideoUntilAnErrorLeadsToTheFallback) {
  auto& link = AddLink();
  link.SetEnabled(false);  // otherwise OnStarted would start the fallback
  link.StreamingAssetPath = "small.mp4";
  link.PlayVideo();
  ASSERT_TRUE(TickUntil([&] { return Part<VideoPlayer>().IsPlaying(); }));
  EXPECT_EQ(Shown(), "240x320");

  Part<VideoPlayer>().Stop();
  link.StreamingAssetPath = "frame00.png";
  link.PlayVideo();
  EXPECT_TRUE(TickUntil([&] { return Shown() == "7x7"; }));
}

}  // namespace

}  // namespace lumaro
