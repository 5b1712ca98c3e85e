#include "core/Precompiled.h"

#include "engine/video/codec/VideoCodec.h"

#include <cstring>
#include <mutex>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace engine {

namespace {

constexpr const char* kAllowedCodecs = "h264,hevc,mpeg4,vp8,vp9,av1,libdav1d";
constexpr int kBytesPerPixel = 4;
constexpr int kMostSkippedFrames = 60;  // in one Read, so that a slow decoder still shows some pictures

// Frees an object of the library.
struct Free {
  void operator()(AVFormatContext* format) const {
    if (format->iformat) avformat_close_input(&format);
    else avformat_free_context(format);
  }
  void operator()(AVIOContext* io) const {
    av_freep(&io->buffer);
    avio_context_free(&io);
  }
  void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
  void operator()(AVPacket* packet) const { av_packet_free(&packet); }
  void operator()(AVFrame* frame) const { av_frame_free(&frame); }
  void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
template <class T> using Owned = std::unique_ptr<T, Free>;

void Check(int result, std::string_view attempt) {
  if (result >= 0) return;
  char reason[AV_ERROR_MAX_STRING_SIZE] = {};
  av_strerror(result, reason, sizeof reason);
  throw std::runtime_error("Cannot " + std::string(attempt) + " the video: " + reason);
}

// Check reports failures, so the library prints nothing.
void SilenceLibrary() {
  static std::once_flag once;
  std::call_once(once, av_log_set_level, AV_LOG_QUIET);
}

// Lets the library read and write a file in memory.
class MemoryFile {
 public:
  explicit MemoryFile(const Bytes& content) : content(content) { Open(); }
  explicit MemoryFile(Bytes* output) : content(*output), output(output) { Open(); }
  AVIOContext* Io() const { return io.get(); }

 private:
  void Open() {
    constexpr int kBufferSize = 32 * 1024;
    auto* buffer = static_cast<std::uint8_t*>(av_malloc(kBufferSize));
    io.reset(avio_alloc_context(buffer, kBufferSize, output != nullptr, this, &Read, &Write, &Seek));
  }
  static int Read(void* self, std::uint8_t* into, int wanted) {
    auto& file = *static_cast<MemoryFile*>(self);
    const std::int64_t count = std::min<std::int64_t>(wanted, std::ssize(file.content) - file.position);
    if (count <= 0) return AVERROR_EOF;
    std::memcpy(into, file.content.data() + file.position, count);
    file.position += count;
    return static_cast<int>(count);
  }
  template <typename Byte>  // const since FFmpeg 7
  static int Write(void* self, Byte* from, int count) {
    auto& file = *static_cast<MemoryFile*>(self);
    file.output->resize(std::max<std::size_t>(file.output->size(), file.position + count));
    std::memcpy(file.output->data() + file.position, from, count);
    file.position += count;
    return count;
  }
  static std::int64_t Seek(void* self, std::int64_t offset, int whence) {
    auto& file = *static_cast<MemoryFile*>(self);
    if (whence == AVSEEK_SIZE) return std::ssize(file.content);
    if ((whence & ~AVSEEK_FORCE) != SEEK_SET || offset < 0) return AVERROR(EINVAL);
    file.position = offset;
    return offset;
  }

  const Bytes& content;
  Bytes* output = nullptr;
  std::int64_t position = 0;
  Owned<AVIOContext> io;
};

// Detects the format by the first bytes. The library is never asked to guess it.
const AVInputFormat* FormatOf(const Bytes& file) {
  const std::string_view start(reinterpret_cast<const char*>(file.data()), std::min<std::size_t>(file.size(), 8));
  if (start.size() == 8 && start.ends_with("ftyp")) return av_find_input_format("mp4");
  if (start.starts_with("\x1A\x45\xDF\xA3")) return av_find_input_format("webm");
  throw std::runtime_error("The video is neither MP4 nor WebM");
}

int RefuseToOpen(AVFormatContext*, AVIOContext**, const char*, int, AVDictionary**) { return AVERROR(EPERM); }

Owned<AVFrame> NewFrame(AVPixelFormat format, int width, int height) {
  Owned<AVFrame> frame(av_frame_alloc());
  frame->format = format;
  frame->width = width;
  frame->height = height;
  Check(av_frame_get_buffer(frame.get(), /*align=*/0), "make a picture for");
  return frame;
}

void Convert(Owned<SwsContext>& scaler, const AVFrame& from, AVFrame& to) {
  scaler.reset(sws_getCachedContext(
      scaler.release(), from.width, from.height, static_cast<AVPixelFormat>(from.format), to.width, to.height,
      static_cast<AVPixelFormat>(to.format), SWS_BILINEAR, nullptr, nullptr, nullptr));
  if (!scaler) throw std::runtime_error("Cannot convert the pictures of the video");
  Check(sws_scale(scaler.get(), from.data, from.linesize, 0, from.height, to.data, to.linesize), "convert");
}

// Videos store the top row first.
std::uint8_t* RowFromBottom(const AVFrame& frame, int row) {
  return frame.data[0] + std::ptrdiff_t(frame.height - 1 - row) * frame.linesize[0];
}

class Pictures final : public VideoPictures {
 public:
  explicit Pictures(const Bytes& bytes) : file(bytes) {
    const AVInputFormat* kind = FormatOf(bytes);
    AVFormatContext* opened = avformat_alloc_context();
    opened->pb = file.Io();
    opened->io_open = &RefuseToOpen;
    Check(avformat_open_input(&opened, "", kind, nullptr), "open");  // frees the object after a failure
    format.reset(opened);

    const AVCodec* decoder = nullptr;
    track = av_find_best_stream(format.get(), AVMEDIA_TYPE_VIDEO, -1, -1, &decoder, 0);
    Check(track, "find pictures in");
    codec.reset(avcodec_alloc_context3(decoder));
    Check(avcodec_parameters_to_context(codec.get(), format->streams[track]->codecpar), "read the settings of");
    codec->codec_whitelist = av_strdup(kAllowedCodecs);
    codec->max_pixels = VideoDecoder::kMostPixels;
    Check(avcodec_open2(codec.get(), decoder, nullptr), "decode");
  }

  std::optional<VideoFrame> Read(double wantedTime, int width, int height) override;

  double Length() const override {
    const AVStream& stream = *format->streams[track];
    if (stream.duration > 0) return static_cast<double>(stream.duration) * av_q2d(stream.time_base);
    return format->duration > 0 ? static_cast<double>(format->duration) / AV_TIME_BASE : 0;
  }

 private:
  // Returns false at the end. `frame` then stays the same.
  bool DecodeNext() {
    const Owned<AVFrame> next(av_frame_alloc());
    int result = 0;
    while ((result = avcodec_receive_frame(codec.get(), next.get())) == AVERROR(EAGAIN))
      if (!SendPacket()) return false;
    if (result < 0) return false;
    av_frame_unref(frame.get());
    av_frame_move_ref(frame.get(), next.get());
    if (frame->best_effort_timestamp == AV_NOPTS_VALUE) return true;
    const double stamp = static_cast<double>(frame->best_effort_timestamp) * av_q2d(format->streams[track]->time_base);
    if (!firstStamp) firstStamp = stamp;
    time = stamp - *firstStamp;
    return true;
  }

  // After the last packet, the decoder returns the frames that it still holds.
  bool SendPacket() {
    const Owned<AVPacket> packet(av_packet_alloc());
    while (av_read_frame(format.get(), packet.get()) >= 0) {
      if (packet->stream_index == track) return avcodec_send_packet(codec.get(), packet.get()) >= 0;
      av_packet_unref(packet.get());
    }
    return avcodec_send_packet(codec.get(), nullptr) >= 0;
  }

  MemoryFile file;
  Owned<AVFormatContext> format;
  Owned<AVCodecContext> codec;
  Owned<SwsContext> scaler;
  Owned<AVFrame> frame{av_frame_alloc()};
  int track = -1;
  std::optional<double> firstStamp;  // seconds
  double time = 0;                   // of `frame`, in seconds
};

std::optional<VideoFrame> Pictures::Read(double wantedTime, int width, int height) {
  if (!DecodeNext()) return std::nullopt;
  for (int skipped = 0; time < wantedTime && skipped < kMostSkippedFrames; ++skipped)
    if (!DecodeNext()) break;

  const AVFrame& decoded = *frame;
  const bool keepsSize = width <= 0 || height <= 0;
  const Owned<AVFrame> converted =
      NewFrame(AV_PIX_FMT_RGBA, keepsSize ? decoded.width : width, keepsSize ? decoded.height : height);
  Convert(scaler, decoded, *converted);

  VideoFrame result{.width = converted->width, .height = converted->height, .time = time, .pixels = {}};
  result.pixels.resize(std::size_t(result.width) * result.height);
  for (int row = 0; row < result.height; ++row) {
    std::memcpy(&result.pixels[std::size_t(row) * result.width], RowFromBottom(*converted, row),
                std::size_t(result.width) * kBytesPerPixel);
  }
  return result;
}

Owned<AVCodecContext> OpenEncoder(const VideoRecipe& recipe) {
  constexpr double kBitsPerPixel = 0.25;
  const AVCodec* encoder =
      avcodec_find_encoder(recipe.format == VideoFormat::Mp4 ? AV_CODEC_ID_MPEG4 : AV_CODEC_ID_VP8);
  if (!encoder) throw std::runtime_error("This machine has no encoder for the video");
  Owned<AVCodecContext> codec(avcodec_alloc_context3(encoder));
  codec->width = recipe.width;
  codec->height = recipe.height;
  codec->pix_fmt = AV_PIX_FMT_YUV420P;
  codec->time_base = {1, recipe.framesPerSecond};
  codec->bit_rate = static_cast<std::int64_t>(kBitsPerPixel * recipe.width * recipe.height * recipe.framesPerSecond);
  codec->bit_rate_tolerance = static_cast<int>(codec->bit_rate);
  codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
  Check(avcodec_open2(codec.get(), encoder, nullptr), "encode");
  return codec;
}

// A null frame ends the video.
void WritePicture(AVFormatContext& format, AVCodecContext& codec, const AVFrame* picture) {
  Check(avcodec_send_frame(&codec, picture), "encode");
  const Owned<AVPacket> packet(av_packet_alloc());
  while (avcodec_receive_packet(&codec, packet.get()) >= 0) {
    packet->duration = 1;
    av_packet_rescale_ts(packet.get(), codec.time_base, format.streams[0]->time_base);
    Check(av_interleaved_write_frame(&format, packet.get()), "write");
  }
}

void Write(const VideoRecipe& recipe, Bytes& bytes) {
  const MemoryFile file(&bytes);
  AVFormatContext* created = nullptr;
  Check(avformat_alloc_output_context2(&created, nullptr, recipe.format == VideoFormat::Mp4 ? "mp4" : "webm", nullptr),
        "begin");
  const Owned<AVFormatContext> format(created);
  format->pb = file.Io();
  format->flags |= AVFMT_FLAG_BITEXACT;
  const Owned<AVCodecContext> codec = OpenEncoder(recipe);
  AVStream* track = avformat_new_stream(format.get(), nullptr);
  track->time_base = codec->time_base;
  Check(avcodec_parameters_from_context(track->codecpar, codec.get()), "describe");
  Check(avformat_write_header(format.get(), nullptr), "begin");

  Owned<SwsContext> scaler;
  const Owned<AVFrame> painted = NewFrame(AV_PIX_FMT_RGBA, recipe.width, recipe.height);
  for (int index = 0; index < recipe.frameCount; ++index) {
    const std::vector<std::uint32_t> pixels = recipe.paint(index);
    for (int row = 0; row < recipe.height; ++row) {
      std::memcpy(RowFromBottom(*painted, row), &pixels.at(std::size_t(row) * recipe.width),
                  std::size_t(recipe.width) * kBytesPerPixel);
    }
    const Owned<AVFrame> picture = NewFrame(codec->pix_fmt, recipe.width, recipe.height);
    Convert(scaler, *painted, *picture);
    picture->pts = index;
    WritePicture(*format, *codec, picture.get());
  }
  WritePicture(*format, *codec, nullptr);
  Check(av_write_trailer(format.get()), "finish");
}

}  // namespace
}  // namespace engine

engine::VideoPictures* OpenVideoPictures(const core::Bytes& file) {
  engine::SilenceLibrary();
  return new engine::Pictures(file);
}

void WriteVideo(const engine::VideoRecipe& recipe, core::Bytes& into) {
  engine::SilenceLibrary();
  engine::Write(recipe, into);
}
