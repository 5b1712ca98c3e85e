#include "engine/loop/MainLoop.h"

#include <SDL2/SDL.h>

#include <atomic>
#include <csignal>

#include "core/time/Clock.h"
#include "engine/app/Application.h"
#include "engine/app/BackgroundLoading.h"
#include "engine/app/EngineClock.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/assets/BundleRequest.h"
#include "engine/audio/AudioEngine.h"
#include "engine/input/Fingers.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Keystrokes.h"
#include "engine/input/TouchDevice.h"
#include "engine/input/TouchSource.h"
#include "engine/input/WindowFocus.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FramePace.h"
#include "engine/render/Display.h"
#include "engine/render/KeptPicture.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/Screen.h"
#include "engine/render/X11.h"

namespace engine {

namespace {

constexpr int kSoundFadeMs = 50;  // also the time in which the device plays what it has already received

constinit std::atomic<bool> shouldRaiseWindow = false, shouldQuit = false;

void OnEndSignal(int signal) {
  shouldQuit = true;
  std::signal(signal, SIG_DFL);
}

// From now on, a request of the system to end the program closes the app like its window. Otherwise the last second of
// play would not reach the server. A second request ends the program at once. This also holds after the main loop,
// while the window closes and the last files are not saved yet.
void CloseAtEndSignals() {
  shouldQuit = false;
  for (const int signal : {SIGINT, SIGTERM, SIGHUP}) {
    const bool isIgnored = std::signal(signal, &OnEndSignal) == SIG_IGN;  // for example after a start with nohup
    if (isIgnored) std::signal(signal, SIG_IGN);
  }
}

// Notices when there was no frame for more than a minute. The machine has slept then, or the desktop has not let the
// game draw.
class SleepWatch {
 public:
  bool HasSlept() {
    const core::DateTime now = clock.Now();
    return now - std::exchange(lastFrame, now) > core::TimeSpan::FromMinutes(1);
  }

 private:
  const core::DeviceClock clock;  // goes on while the machine sleeps
  core::DateTime lastFrame = clock.Now();
};

bool IsSignOfPlayer(const SDL_Event& event) {
  // A motion of the mouse is no sign. It may only cross the window while its owner plays on the phone.
  return event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEWHEEL || event.type == SDL_FINGERDOWN ||
         event.type == SDL_KEYDOWN || event.type == SDL_QUIT ||
         (event.type == SDL_TEXTEDITING && *event.edit.text) ||  // an input method keeps the key for itself
         (event.type == SDL_WINDOWEVENT &&
          (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED || event.window.event == SDL_WINDOWEVENT_RESTORED));
}

bool ShouldGoOn() { return !Application::IsQuitting() && !shouldQuit; }

double SecondsSinceStartup() {
  // Subtracted, because the counter started with the machine.
  static const std::uint64_t start = SDL_GetPerformanceCounter();
  return static_cast<double>(SDL_GetPerformanceCounter() - start) / static_cast<double>(SDL_GetPerformanceFrequency());
}

constexpr SDL_Keycode kFirstGreekLetter = 0x370;  // all Latin letters are before it

// Ctrl with a letter is a shortcut, and types nothing. Ctrl with Alt counts as AltGr, which types signs such as @.
bool IsShortcut(std::uint16_t modifiers) { return (modifiers & KMOD_CTRL) && !(modifiers & (KMOD_ALT | KMOD_MODE)); }

std::optional<Key> KeyOf(const SDL_Keysym& pressed) {
  static constexpr std::pair<SDL_Keycode, Key> keys[] = {
      {SDLK_ESCAPE, Key::Back},
      {SDLK_AC_BACK, Key::Back},
      {SDLK_RETURN, Key::Enter},
      {SDLK_KP_ENTER, Key::Enter},
      {SDLK_SPACE, Key::Space},
      {SDLK_TAB, Key::Tab},
      {SDLK_BACKSPACE, Key::Backspace},
      {SDLK_DELETE, Key::Delete},
      {SDLK_LEFT, Key::Left},
      {SDLK_RIGHT, Key::Right},
      {SDLK_UP, Key::Up},
      {SDLK_DOWN, Key::Down},
      {SDLK_HOME, Key::Home},
      {SDLK_END, Key::End},
      {SDLK_F1, Key::F1},
      {SDLK_F2, Key::F2},
      {SDLK_F3, Key::F3},
      {SDLK_F4, Key::F4},
      {SDLK_F5, Key::F5},
      {SDLK_LCTRL, Key::Ctrl},
      {SDLK_RCTRL, Key::Ctrl},
      {SDLK_LSHIFT, Key::Shift},
      {SDLK_RSHIFT, Key::Shift},
      {SDLK_LALT, Key::Alt},
      {SDLK_RALT, Key::Alt},
      {SDLK_BACKQUOTE, Key::BackQuote}};
  SDL_Keycode code = pressed.sym;
  // With other alphabets, such as Russian, a letter's place tells which shortcut is meant.
  const bool isOtherAlphabet = code >= kFirstGreekLetter && !(code & SDLK_SCANCODE_MASK);
  if (isOtherAlphabet && pressed.scancode >= SDL_SCANCODE_A && pressed.scancode <= SDL_SCANCODE_Z)
    code = SDLK_a + static_cast<int>(pressed.scancode) - static_cast<int>(SDL_SCANCODE_A);
  if (code >= SDLK_a && code <= SDLK_z) return static_cast<Key>(static_cast<int>(Key::A) + code - SDLK_a);
  if (code >= SDLK_0 && code <= SDLK_9) return static_cast<Key>(static_cast<int>(Key::Digit0) + code - SDLK_0);
  auto found = std::ranges::find(keys, code, &std::pair<SDL_Keycode, Key>::first);
  return found == std::end(keys) ? std::nullopt : std::optional(found->second);
}

void TellWheel(float notchesX, float notchesY) {
  int x = 0, y = 0;
  SDL_GetMouseState(&x, &y);
  const Display* display = Display::Current();
  if (!display) return;
  const Vec2 window = display->WindowSize(),
             pixels{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  const float notch = pixels.y / 12;
  Fingers::TellWheel(
      {{static_cast<float>(x) * pixels.x / window.x, pixels.y - static_cast<float>(y) * pixels.y / window.y},
       {notchesX * notch, notchesY * notch}});
}

}  // namespace

void MainLoop::Run(bool isPlayed) {
  CloseAtEndSignals();
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  if (display) Screen::Tell(*display);
  if (display) KeptPicture::Current().isOn = true;
  if (display) audio::Init({});  // Without a display there is no sound either, and the music's time follows the frames.
  *loadsInBackground = true;
  TouchDevice::Open();
  CallBeforeX11Ends([] {
    FrameLoop::Pause(true);  // saves and sends everything
    BundleRequest::KeepAllParts();
    WaitForIdleWorkers();
    EnginePlayerPrefsStorage::BlockUntilSaved();
  });
  EngineClock::Current().secondsSinceStartup = &SecondsSinceStartup;
  double last = SecondsSinceStartup();
  nextPicture = last;
  SleepWatch sleepWatch;
  while (ShouldGoOn()) {
    if (sleepWatch.HasSlept() && !paused) {
      paused = isAlone = true;
      SDL_PumpEvents();  // those from before the sleep are no sign of the player
      aloneSince = SDL_GetTicks();
      audio::Suspend();
      if (!isPlayed) EndSleep();
    }
    ReadEvents();
    double now = SecondsSinceStartup();
    if (paused) {
      if (isAlone) ShowAlone();
      SDL_WaitEventTimeout(nullptr, 100);
      last = now;
      continue;
    }
    KeptPicture::Current().isDue = !FramePace::Hurries(now) || now >= nextPicture + SecondsPerFrame();
    FrameLoop::Tick(static_cast<float>(now - last));
    last = now;
    Show();
  }
  CallBeforeX11Ends(nullptr);
  TouchDevice::Close();
  // The sound fades out while the game ends. If it stopped in the middle of a wave, the player would hear a click.
  audio::StopAll();
  FrameLoop::Quit();
  SDL_Delay(kSoundFadeMs);
  audio::Shutdown();
}

// A sleep counts like a time in the background, but the system has not told of it.
void MainLoop::EndSleep() {
  paused = isAlone = false;
  // The first touch or key only wakes the game, because it would act on a song's pause menu.
  TouchDevice::CancelAll();
  TouchSource::CancelTaps();
  FrameLoop::Pause(true);
  FrameLoop::Pause(false);
}

void MainLoop::RunAhead(float secondsPerFrame) {
  CloseAtEndSignals();
  if (display) Screen::Tell(*display);
  while (ShouldGoOn()) {
    FrameLoop::Tick(secondsPerFrame);
    if (display) display->Present();
  }
  FrameLoop::Quit();
}

void MainLoop::CloseWindow() {
  const bool staysOpen = *KeepsWindowOpen && (*KeepsWindowOpen)();
  if (!staysOpen) return Application::Quit();
  WindowFocus::Tell(/*hasFocus=*/false);
  AskToRaiseWindow();  // a minimised one shows no question
}

void MainLoop::AskToRaiseWindow() { shouldRaiseWindow = true; }

void MainLoop::ReadEvents() {
  if (shouldRaiseWindow.exchange(false) && display) display->Raise();
  for (SDL_Event event; SDL_PollEvent(&event);) {
    if (isAlone && event.common.timestamp > aloneSince && IsSignOfPlayer(event)) {
      EndSleep();
      if (event.type == SDL_KEYDOWN) continue;
    }
    bool nowPaused = paused;
    switch (event.type) {
      case SDL_QUIT: CloseWindow(); break;
      case SDL_APP_LOWMEMORY: Application::LowMemory().Dispatch(); break;
      case SDL_APP_WILLENTERBACKGROUND: nowPaused = true; break;
      case SDL_APP_DIDENTERFOREGROUND: nowPaused = false; break;
      case SDL_MOUSEWHEEL: TellWheel(event.wheel.preciseX, event.wheel.preciseY); break;
      case SDL_TEXTINPUT:
        if (!IsShortcut(modifiers)) Keyboard::TellWritten(event.text.text);
        break;
      case SDL_TEXTEDITING: TellComposed(event.edit.text); break;
      case SDL_TEXTEDITING_EXT:  // a longer text
        TellComposed(event.editExt.text);
        SDL_free(event.editExt.text);
        break;
      case SDL_KEYDOWN:
      case SDL_KEYUP:
        modifiers = event.key.keysym.mod;
        if (auto key = KeyOf(event.key.keysym)) Keyboard::Tell(*key, event.type == SDL_KEYDOWN);
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) nowPaused = true;
        if (event.window.event == SDL_WINDOWEVENT_RESTORED) nowPaused = false;
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) WindowFocus::Tell(/*hasFocus=*/false);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) WindowFocus::Tell(/*hasFocus=*/true);
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED && display) Screen::Tell(*display);
        if (event.window.event == SDL_WINDOWEVENT_DISPLAY_CHANGED && display)
          Screen::Tell(*display);  // its refresh rate
        if (event.window.event == SDL_WINDOWEVENT_EXPOSED) ++KeptPicture::Current().number;
        break;
      default: break;
    }
    if (nowPaused != std::exchange(paused, nowPaused)) FrameLoop::Pause(paused);
  }
}

double MainLoop::SecondsPerFrame() const {
  double refreshRate = Screen::RefreshRate() > 0 ? Screen::RefreshRate() : 60;
  int refreshes = QualitySettings::Current().vSyncCount, wanted = Application::TargetFrameRate();
  return refreshes > 0 ? refreshes / refreshRate : 1 / (wanted > 0 ? wanted : refreshRate);
}

// Except on X11, a touch gets its time when it is read from the system. While Present waits for the screen, no touches
// are read. So Present is called as late as possible.
void MainLoop::Show() {
  constexpr double kEarly = 0.003, kHeld = 0.001, kShortPause = 0.002;  // seconds
  int refreshes = QualitySettings::Current().vSyncCount;
  if (display && refreshes != std::exchange(verticalSync, refreshes)) display->SetVerticalSync(refreshes);
  if (int timeout = Screen::SleepTimeout(); timeout != std::exchange(sleepTimeout, timeout))
    timeout == -1 ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();

  if (!KeptPicture::Current().isDue) return ReadTouchesUntil(SecondsSinceStartup() + kShortPause);
  // If the frame was late, the next ones keep the normal distance.
  nextPicture = std::max(nextPicture + SecondsPerFrame(), SecondsSinceStartup());
  if (!display) return ReadTouchesUntil(nextPicture);
  if (!KeptPicture::Current().hasChanged) {
    constexpr int kFramesToRest = 30;
    changedFrames = 0;
    if (++unchangedFrames > kFramesToRest) nextPicture += SecondsPerFrame();
    return RestUntil(nextPicture);
  }
  if (++changedFrames > 1) unchangedFrames = 0;
  display->Submit();
  ReadTouchesUntil(refreshes > 0 ? nextPicture - kEarly : nextPicture);
  // Graphics drivers queue several pictures, and each of them would show the notes one frame later.
  while (display->IsBehind()) ReadTouchesUntil(SecondsSinceStartup() + kHeld);
  double asked = SecondsSinceStartup();
  display->Present();
  double shown = SecondsSinceStartup();
  if (refreshes > 0 && shown - asked > kHeld) nextPicture = shown;  // follows the screen's refresh
}

// Other windows can leave their remains in this one, and its size can change.
void MainLoop::ShowAlone() {
  const int number = KeptPicture::Current().number;
  if (!display || std::exchange(shownAlone, number) == number) return;
  KeptPicture::Current().isDue = true;
  FrameLoop::Draw();
  display->Present();
}

// The screen already shows the current picture. A touch or a key ends the rest, and its picture is shown at once.
void MainLoop::RestUntil(double time) {
  const int milliseconds = static_cast<int>((time - SecondsSinceStartup()) * 1000);
  if (milliseconds <= 0 || !SDL_WaitEventTimeout(nullptr, milliseconds)) return;
  if (SDL_HasEvent(SDL_MOUSEBUTTONDOWN) || SDL_HasEvent(SDL_FINGERDOWN) || SDL_HasEvent(SDL_KEYDOWN) ||
      SDL_HasEvent(SDL_MOUSEWHEEL)) {
    nextPicture = SecondsSinceStartup() - SecondsPerFrame();
    unchangedFrames = 0;
  } else {
    ReadTouchesUntil(time);
  }
}

void MainLoop::ReadTouchesUntil(double time) {
  while (SecondsSinceStartup() < time) {
    SDL_PumpEvents();
    SDL_Delay(1);
  }
}

}  // namespace engine
