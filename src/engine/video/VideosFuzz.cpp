// Decodes the videos of advertisements, news and songs: MP4 and WebM.
#include "core/testing/Fuzz.h"
#include "engine/video/VideoForTests.h"

using namespace engine;

void Prepare(FuzzSeeds& seeds) {
  for (const VideoFormat format : {VideoFormat::Mp4, VideoFormat::WebM}) seeds.Add(CountingVideo(format));
}

void Try(FuzzInput input) {
  VideoDecoder decoder(std::make_shared<const Bytes>(input.begin(), input.end()));
  decoder.Length();
  for (int frame = 0; frame < 6; ++frame) {
    const int size = frame % 2 ? 32 : 0;  // 0: that of the video
    if (!decoder.Read(frame * 0.2, size, size)) break;
  }
}
