#include "engine/render/Display.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <atomic>

#include "core/storage/Files.h"
#include "engine/Single.h"
#include "engine/app/FrameTurns.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/Camera.h"
#include "engine/render/ImageFile.h"
#include "engine/render/KeptPicture.h"
#include "engine/render/Texture2D.h"
#include "engine/render/X11.h"
#include "engine/render/gl/GlErrors.h"

namespace engine {

static std::atomic<Display*> current;  // set while a display exists; threads that decode pictures ask for it
static int contexts = 0;               // the number of contexts that were created so far

struct Display::Window {
  SDL_Window* handle = nullptr;
  SDL_GLContext context = nullptr;
  GLsync latest = nullptr, before = nullptr;  // mark the ends of the last two submitted pictures
  // The player's driver smooths the edges in the windows of all programs. OpenGL copies nothing into such a window.
  bool isSmooth = false;
};

Display* Display::Current() { return current; }
KeptPicture& KeptPicture::Current() { return Single<KeptPicture>(); }

static void TellSystemInfo() {
  auto textOf = [](GLenum name) {
    auto* text = reinterpret_cast<const char*>(glGetString(name));
    return std::string(text ? text : "");
  };
  auto numberOf = [](GLenum name) {
    GLint number = 0;
    glGetIntegerv(name, &number);
    return static_cast<int>(number);
  };
  SystemInfo::Graphics facts;
  facts.deviceName = textOf(GL_RENDERER);
  facts.deviceVendor = textOf(GL_VENDOR);
  facts.deviceVersion = textOf(GL_VERSION);
  facts.api = GraphicsApi::OpenGLES3;
  facts.shaderLevel = numberOf(GL_MINOR_VERSION) > 0 ? 45 : 35;
  facts.maxTextureSize = numberOf(GL_MAX_TEXTURE_SIZE);
  facts.maxCubemapSize = numberOf(GL_MAX_CUBE_MAP_TEXTURE_SIZE);
  SystemInfo::Tell(std::move(facts));
}

// Centres the window on the desktop, and scales it as the user has set it for the desktop. A window that is too large
// shrinks and keeps its proportions.
static SDL_Rect PlaceOnDesktop(int width, int height) {
  constexpr int kTitleBar = 48;  // an estimate: the real height is known only when the window is shown
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.h <= kTitleBar) return {0, 0, width, height};
  // Some window managers put the title bar above this position, others begin with it there. The middle suits both.
  room.y += kTitleBar / 2;
  room.h -= kTitleBar;
  const double wanted = SDL_GetCurrentVideoDriver() == std::string_view("x11") ? DesktopScale() : 1;
  const double scale = std::min({wanted, static_cast<double>(room.w) / width, static_cast<double>(room.h) / height});
  width = static_cast<int>(std::lround(width * scale));
  height = static_cast<int>(std::lround(height * scale));
  return {room.x + (room.w - width) / 2, room.y + (room.h - height) / 2, width, height};
}

std::unique_ptr<Display> Display::Open(const std::string& title, int width, int height) {
  if (current) throw InvalidOperationError("There is a display already");
  // Prefers X11, which also runs on a Wayland desktop, because only X11 tells when the player pressed (see
  // TouchDevice). The user's own SDL_VIDEODRIVER overrides this.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  // Screen::SetSleepTimeout decides. Otherwise the monitor would never turn off, even with the window minimised.
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // the first click into the window presses a button, too
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // more than ten Japanese letters can be composed
  // Desktops show this name beside the icon. Otherwise it is the program's, which is "play".
  setenv("SDL_VIDEO_X11_WMCLASS", title.c_str(), /*replace=*/0);
  setenv("SDL_VIDEO_WAYLAND_WMCLASS", title.c_str(), /*replace=*/0);
  bool first = !SDL_WasInit(SDL_INIT_VIDEO);
  if (first && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
    Logger::WarnCh("Render", "No screen, nothing will be seen:", SDL_GetError());
    return nullptr;
  }
  SDL_StopTextInput();  // a desktop begins with it; see TextInput
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  const bool isUnseen = driver == "offscreen" || driver == "dummy";
  if (driver == "x11") OutliveX11Errors();
  std::unique_ptr<Display> made(new Display);
  made->window = std::make_unique<Window>();
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  // Kept until the program ends, because drivers leak memory each time they are unloaded.
  if (first) SDL_GL_LoadLibrary(nullptr);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
  const SDL_Rect place = isUnseen ? SDL_Rect{0, 0, width, height} : PlaceOnDesktop(width, height);
  made->window->handle = SDL_CreateWindow(
      title.c_str(), place.x, place.y, place.w, place.h,
      SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!made->window->handle || !made->MakeContext()) {
    Logger::WarnCh("Render", "No OpenGL ES 3, nothing will be seen:", SDL_GetError());
    return nullptr;
  }
  current = made.get();
  TellSystemInfo();
  FrameTurns::At(Turn::Drawing).AddUnique(&Camera::RenderAll);
  return made;
}

Display::~Display() {
  if (current == this) current = nullptr;
  if (window->context) SDL_GL_DeleteContext(window->context);  // also deletes all objects of the context
  if (window->handle) SDL_DestroyWindow(window->handle);
}

bool Display::MakeContext() {
  window->context = SDL_GL_CreateContext(window->handle);
  if (!window->context) return false;
  EndTestsAtGlErrors();
  GLint windowSamples = 0;
  glGetIntegerv(GL_SAMPLES, &windowSamples);
  window->isSmooth = windowSamples > 0;
  contextNumber = ++contexts;
  picture = smooth = {};
  window->latest = window->before = nullptr;
  width = height = 0;
  // Some drivers only have windows that take colours for amounts of light, which would make the picture too bright.
  constexpr GLenum kConvertsColors = 0x8DB9;
  if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control")) glDisable(kConvertsColors);
  SDL_GL_SetSwapInterval(verticalSync);
  FitPicture();
  return true;
}

void Display::RenewContext() {
  if (window->context) SDL_GL_DeleteContext(window->context);
  if (!MakeContext())
    Logger::WarnCh(
        "Render", "The graphics context is lost, nothing is drawn until it can be had again:", SDL_GetError());
}

Vec2 Display::WindowSize() const {
  int across = 0, up = 0;
  SDL_GetWindowSize(window->handle, &across, &up);
  return {static_cast<float>(across), static_cast<float>(up)};
}

void Display::SetResolution(int newWidth, int newHeight) {
  wantedWidth = std::max(newWidth, 0);
  wantedHeight = std::max(newHeight, 0);
  FitPicture();
}

void Display::SetFullScreen(bool on) {
  SDL_SetWindowFullscreen(window->handle, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Display::SetIcon(const Texture2D& icon) {
  const std::span<const std::uint32_t> pixels = icon.Pixels();
  const int row = icon.Width();
  std::vector<std::uint32_t> fromTop;
  for (auto end = pixels.end(); end != pixels.begin(); end -= row) fromTop.insert(fromTop.end(), end - row, end);
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(fromTop.data(), row, icon.Height(), 32, row * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(window->handle, surface);
  SDL_FreeSurface(surface);
}

void Display::Raise() {
  if (SDL_GetWindowFlags(window->handle) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(window->handle);
  SDL_RaiseWindow(window->handle);
}

void Display::SetVerticalSync(int frames) {
  verticalSync = frames;
  SDL_GL_SetSwapInterval(frames);
}

float Display::RefreshRate() const {
  SDL_DisplayMode mode;  // the monitor's, because the window's own mode only counts in full screen
  const int monitor = std::max(SDL_GetWindowDisplayIndex(window->handle), 0);
  return SDL_GetCurrentDisplayMode(monitor, &mode) == 0 ? static_cast<float>(mode.refresh_rate) : 0;
}

float Display::Dpi() const {
  // A television has fewer, because it is watched from afar. But the hand that holds the mouse moves as at a monitor.
  constexpr float kLeast = 96;
  float diagonal = 0;
  const int monitor = std::max(SDL_GetWindowDisplayIndex(window->handle), 0);
  return SDL_GetDisplayDPI(monitor, &diagonal, nullptr, nullptr) == 0 ? std::max(diagonal, kLeast) : 0;
}

void Display::SetSamples(int wanted) {
  int most = 1;
  glGetIntegerv(GL_MAX_SAMPLES, &most);
  wanted = std::clamp(wanted, 1, most);
  if (std::exchange(samples, wanted) == wanted) return;
  width = height = 0;  // so that the buffers are created again
  FitPicture();
}

Display::Buffers Display::MakeBuffers(int width, int height, int samples, bool withDepth) {
  const int several = samples > 1 ? samples : 0;
  Buffers made;
  glGenFramebuffers(1, &made.framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, made.framebuffer);
  glGenRenderbuffers(1, &made.color);
  glBindRenderbuffer(GL_RENDERBUFFER, made.color);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, several, GL_RGBA8, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, made.color);
  if (!withDepth) return made;
  glGenRenderbuffers(1, &made.depth);
  glBindRenderbuffer(GL_RENDERBUFFER, made.depth);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, several, GL_DEPTH24_STENCIL8, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, made.depth);
  return made;
}

void Display::Free(Buffers& buffers) {
  if (buffers.framebuffer) glDeleteFramebuffers(1, &buffers.framebuffer);
  if (buffers.color) glDeleteRenderbuffers(1, &buffers.color);
  if (buffers.depth) glDeleteRenderbuffers(1, &buffers.depth);
  buffers = {};
}

// A picture with another size than the window's, or with several samples, is drawn into its own buffers. In a smooth
// window, every picture is drawn directly and in the window's size.
void Display::FitPicture() {
  int windowWidth = 0, windowHeight = 0;
  SDL_GL_GetDrawableSize(window->handle, &windowWidth, &windowHeight);
  const bool hasWantedSize = wantedWidth && wantedHeight && !window->isSmooth;
  int newWidth = hasWantedSize ? wantedWidth : windowWidth;
  int newHeight = hasWantedSize ? wantedHeight : windowHeight;
  KeptPicture& kept = KeptPicture::Current();
  if (window->isSmooth) kept.isDirect = true;
  const bool isScaled = newWidth != windowWidth || newHeight != windowHeight;
  const bool own = !window->isSmooth && (isScaled || samples > 1 || (kept.isOn && !kept.isDirect));
  if (newWidth == width && newHeight == height && own == (picture.framebuffer != 0)) return;
  width = newWidth;
  height = newHeight;
  ++kept.number;
  Free(picture);
  Free(smooth);
  if (own) picture = MakeBuffers(width, height, samples, /*withDepth=*/true);
  if (own && samples > 1) smooth = MakeBuffers(width, height, 1, /*withDepth=*/false);
}

unsigned Display::FinishedFramebuffer() const {
  if (!smooth.framebuffer) return picture.framebuffer;
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, picture.framebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, smooth.framebuffer);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  return smooth.framebuffer;
}

void Display::Submit() {
  if (!window->context) return;
  glDeleteSync(window->before);
  window->before = std::exchange(window->latest, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
  glFlush();
}

bool Display::IsBehind() const {
  return window->context && window->before && glClientWaitSync(window->before, 0, 0) == GL_TIMEOUT_EXPIRED;
}

void Display::Present() {
  if (!window->context) return RenewContext();
  if (picture.framebuffer) {
    int windowWidth = 0, windowHeight = 0;
    SDL_GL_GetDrawableSize(window->handle, &windowWidth, &windowHeight);
    const bool isSameSize = windowWidth == width && windowHeight == height;
    // Several samples for each pixel are combined first. OpenGL would refuse to do that on the way into the window,
    // whose pixels have another format, without opacity.
    const unsigned from = FinishedFramebuffer();
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(
        0, 0, width, height, 0, 0, windowWidth, windowHeight, GL_COLOR_BUFFER_BIT, isSameSize ? GL_NEAREST : GL_LINEAR);
  }
  SDL_GL_SwapWindow(window->handle);
  KeptPicture::Current().hasChanged = false;
  if (SDL_GL_GetCurrentContext() != window->context && SDL_GL_MakeCurrent(window->handle, window->context) != 0)
    RenewContext();
  FitPicture();
}

std::vector<std::uint32_t> Display::ReadPixels() const {
  std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * height);
  glBindFramebuffer(GL_FRAMEBUFFER, FinishedFramebuffer());
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  for (std::uint32_t& pixel : pixels) pixel |= 0xff000000;  // makes all pixels opaque
  return pixels;
}

void Display::SavePng(const std::string& path) const { WriteFile(path, EncodePng(ReadPixels(), width, height)); }

}  // namespace engine
