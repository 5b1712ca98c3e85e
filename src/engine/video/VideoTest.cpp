#include <gtest/gtest.h>

#include "engine/assets/AssetReader.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Texture2D.h"
#include "engine/video/VideoForTests.h"
#include "engine/video/VideoPlayer.h"

namespace engine {

static VideoDecoder DecoderOf(Bytes file) { return VideoDecoder(std::make_shared<const Bytes>(std::move(file))); }

TEST(VideoDecoder, GivesTheFramesOfBothFormatsUprightAndOnTime) {
  for (VideoFormat format : {VideoFormat::Mp4, VideoFormat::WebM}) {
    SCOPED_TRACE(EnumName(format));
    VideoDecoder decoder = DecoderOf(CountingVideo(format));
    const VideoFrame first = decoder.Read().value();
    EXPECT_EQ(Concat(first.width, "x", first.height), "64x48");
    EXPECT_GT(first.pixels.back() >> 16 & 255, 200u) << "blue at the top";

    const VideoFrame later = decoder.Read(0.45, 30, 22).value();
    EXPECT_EQ(CountedFrame(later.pixels), 5) << "late frames are left out";
    EXPECT_NEAR(later.time, 0.5, 0.001);
    EXPECT_EQ(later.pixels.size(), 30u * 22);

    EXPECT_EQ(CountedFrame(decoder.Read(60).value().pixels), 9);
    EXPECT_FALSE(decoder.Read());
    decoder.Rewind();
    EXPECT_EQ(CountedFrame(decoder.Read().value().pixels), 0);
  }
}

TEST(VideoClip, KnowsItsSizeAndLength) {
  VideoClip::RegisterReader();
  const Ref<EngineObject> asset = ReadAsset(CountingVideo(), "clip", ".mp4");
  const auto* clip = As<VideoClip>(asset.get());
  ASSERT_TRUE(clip);
  EXPECT_EQ(Concat(clip->width, "x", clip->height), "64x48");
  EXPECT_NEAR(clip->length, 1, 0.01);
}

TEST(VideoDecoder, RefusesOtherFilesAndSurvivesDamagedOnes) {
  const std::string playlist = "#EXTM3U\n#EXTINF:1,\nfile:///etc/passwd\n";
  EXPECT_THROW(DecoderOf({}), Error);
  EXPECT_THROW(DecoderOf({playlist.begin(), playlist.end()}), Error);

  const auto readAll = [](Bytes file) {
    try {
      VideoDecoder decoder = DecoderOf(std::move(file));
      while (decoder.Read()) continue;
    } catch (const Error&) {
      // Both are correct: refusing the file, and ending early.
    }
  };
  for (VideoFormat format : {VideoFormat::Mp4, VideoFormat::WebM}) {
    const Bytes whole = CountingVideo(format);
    for (std::size_t at = 0; at < whole.size(); at += 13) {
      readAll({whole.begin(), whole.begin() + at});
      Bytes flipped = whole;
      flipped[at] ^= 0xff;
      readAll(flipped);
    }
  }
}

class VideoPlayerTest : public testing::Test {
 protected:
  VideoPlayerTest() {
    player->clip = New<VideoClip>(CountingVideo());
    player->OnPrepareCompleted.Add({player, [this] { told += "prepared "; }});
    player->OnError.Add({player, [this](std::string) { told += "error "; }});
  }
  int Frame() const { return player->Picture() ? CountedFrame(player->Picture()->Pixels()) : -1; }

  Ref<VideoPlayer> player = SceneObject::Create("video")->AddComponent<VideoPlayer>();
  std::string told;
};

TEST_F(VideoPlayerTest, WaitsOnItsFirstFrameAndThenPlaysToTheEndInTheTargetsSize) {
  player->Prepare();
  ASSERT_TRUE(TickUntil([&] { return player->IsPrepared(); }));
  for (int frame = 0; frame < 20; ++frame) FrameLoop::Tick(0.1f);
  EXPECT_EQ(Frame(), 0);

  player->SetTargetTexture(RenderTexture::Create(32, 24));
  player->Play();
  ASSERT_TRUE(TickUntil([&] { return !player->IsPlaying(); }));
  EXPECT_EQ(Frame(), 9);
  EXPECT_EQ(player->Picture()->Width(), 32);
  EXPECT_EQ(told, "prepared ");

  player->Play();
  ASSERT_TRUE(TickUntil([&] { return player->IsPlaying(); }, /*secondsPerFrame=*/0));
  int frames = 0;
  ASSERT_TRUE(TickUntil([&] { return ++frames && !player->IsPlaying(); }, /*secondsPerFrame=*/0.0001f));
  EXPECT_GT(frames, 9000) << "it takes a second again";
}

TEST_F(VideoPlayerTest, ALoopingVideoBeginsAgain) {
  player->isLooping = true;
  player->Play();
  ASSERT_TRUE(TickUntil([&] { return Frame() == 9; }));
  EXPECT_TRUE(TickUntil([&] { return Frame() < 9; }, /*secondsPerFrame=*/0.0001f));
  EXPECT_TRUE(player->IsPlaying());
}

TEST_F(VideoPlayerTest, OnlyTheLatestPrepareIsAnswered) {
  player->Prepare();
  FrameLoop::Tick(0.01f);
  told.clear();  // a fast worker may be finished already
  player->url = "ftp://example.com/clip.mp4";
  player->Prepare();
  ASSERT_TRUE(TickUntil([&] { return !told.empty(); }));
  EXPECT_EQ(told, "error ");
  EXPECT_FALSE(player->IsPrepared());
}

}  // namespace engine
