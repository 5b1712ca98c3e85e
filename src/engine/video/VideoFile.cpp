#include "engine/video/VideoFile.h"

#include <dlfcn.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

#include <filesystem>

#include "engine/video/codec/VideoCodec.h"

namespace engine {

namespace {

struct Codec {
  decltype(&OpenVideoPictures) open = nullptr;
  decltype(&WriteVideo) write = nullptr;

  Codec() {
#if __has_feature(address_sanitizer)
    // While they are loaded, some of the decoder's libraries allocate memory that the leak checker cannot find later.
    const __lsan::ScopedDisabler allowed;
#endif
    constexpr const char* kName = "libvideocodec.so";
    const std::string besideProgram = std::filesystem::read_symlink("/proc/self/exe").replace_filename(kName).string();
    void* library = dlopen(besideProgram.c_str(), RTLD_NOW | RTLD_LOCAL);
    // If the program was copied, the library is still in the build folder.
    if (!library) library = dlopen(kName, RTLD_NOW | RTLD_LOCAL);
    if (!library) throw Error(Concat("Videos cannot be used: ", std::string(dlerror())));
    open = reinterpret_cast<decltype(open)>(dlsym(library, "OpenVideoPictures"));
    write = reinterpret_cast<decltype(write)>(dlsym(library, "WriteVideo"));
  }
};

const Codec& TheCodec() {
  static const Codec codec;
  return codec;
}

template <class F>
auto WithOwnErrors(F work) {
  try {
    return work();
  } catch (const Error&) {
    throw;
  } catch (const std::runtime_error& error) {
    throw Error(error.what());
  }
}

}  // namespace

VideoDecoder::VideoDecoder(std::shared_ptr<const Bytes> file) : file(std::move(file)) { Rewind(); }
VideoDecoder::~VideoDecoder() = default;

void VideoDecoder::Rewind() {
  pictures.reset(WithOwnErrors([this] { return TheCodec().open(*file); }));
}

std::optional<VideoFrame> VideoDecoder::Read(double time, int width, int height) {
  return WithOwnErrors([&] { return pictures->Read(time, width, height); });
}

double VideoDecoder::Length() const { return pictures->Length(); }

Bytes EncodeVideo(const VideoRecipe& recipe) {
  Bytes file;
  WithOwnErrors([&] { TheCodec().write(recipe, file); });
  return file;
}

}  // namespace engine
