#include "engine/input/TouchDevice.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/extensions/XInput2.h>

#include <chrono>

#include "engine/input/FingerKeys.h"
#include "engine/input/TouchSource.h"

// Replaces SDL's function. These keys are in the places of A, S and D.
static std::array<SDL_Keycode, 3> standsOnKeys{};
extern "C" SDL_Keycode SDL_GetKeyFromScancode(SDL_Scancode place) {
  return place == SDL_SCANCODE_A   ? standsOnKeys[0]
         : place == SDL_SCANCODE_S ? standsOnKeys[1]
         : place == SDL_SCANCODE_D
             ? standsOnKeys[2]
             : SDLK_UNKNOWN;
}

// Replaces SDL's function. From 2.32.50 on, SDL 2 is an interface to SDL 3.
static Uint8 patchOfSdl = 0;
extern "C" void SDL_GetVersion(SDL_version* version) { *version = {2, 32, patchOfSdl}; }

namespace engine {
namespace {

TEST(TouchDevice, AKeyThatWaitedForALongFrameCountsFromWhenItWasPressed) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  TouchDevice::Open();
  FingerKeys::Start();
  const auto now = std::chrono::steady_clock::now().time_since_epoch();
  const double readAt = TouchSource::CurrentTouchTime();

  SDL_SysWMmsg message{};
  message.subsystem = SDL_SYSWM_X11;
  message.msg.x11.event.type = KeyPress;
  message.msg.x11.event.xkey.time =
      static_cast<Time>((now - std::chrono::milliseconds(2000)) / std::chrono::milliseconds(1));
  SDL_Event told{}, press{};
  told.type = SDL_SYSWMEVENT;
  told.syswm.msg = &message;
  SDL_PushEvent(&told);
  press.type = SDL_KEYDOWN;
  press.key.state = SDL_PRESSED;
  press.key.keysym.scancode = SDL_SCANCODE_A;
  SDL_PushEvent(&press);
  press.key.keysym.scancode = SDL_SCANCODE_S;
  SDL_PushEvent(&press);

  const std::vector<FingerKeyEvent> keys = FingerKeys::Take();
  ASSERT_EQ(keys.size(), 2u);
  EXPECT_NEAR(keys[0].timestamp, readAt - 2000, 50);
  EXPECT_NEAR(keys[1].timestamp, readAt, 50) << "the system did not tell its time";
  FingerKeys::Stop();
  TouchDevice::Close();
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

TEST(TouchDevice, ATouchThatWaitedForALongFrameCountsFromWhenItHappened) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  TouchDevice::Open();
  TouchSource::Start();
  const auto tellX11 = [](int kind, int age) {
    const auto happened = std::chrono::steady_clock::now().time_since_epoch() - std::chrono::milliseconds(age);
    XIDeviceEvent touch{};
    touch.time = static_cast<Time>(happened / std::chrono::milliseconds(1));
    SDL_SysWMmsg message{};
    message.subsystem = SDL_SYSWM_X11;
    message.msg.x11.event.type = GenericEvent;
    message.msg.x11.event.xcookie.evtype = kind;
    message.msg.x11.event.xcookie.data = &touch;
    SDL_Event told{};
    told.type = SDL_SYSWMEVENT;
    told.syswm.msg = &message;
    SDL_PushEvent(&told);
  };
  const auto tellSdl = [](SDL_EventType type, int finger) {
    SDL_Event told{};
    told.type = type;
    told.tfinger.fingerId = finger;
    SDL_PushEvent(&told);
  };
  for (const Uint8 patch : {10, 50}) {
    patchOfSdl = patch;
    const auto touch = [&](SDL_EventType type, int finger, int kind, int age) {
      if (patch == 50) tellX11(kind, age);
      tellSdl(type, finger);
      if (patch == 10) tellX11(kind, age);
    };
    const double now = TouchSource::CurrentTouchTime();
    touch(SDL_FINGERDOWN, 7, XI_TouchBegin, 2000);
    tellX11(XI_Motion, 1500);                          // of the mouse that X11 moves with the finger
    touch(SDL_FINGERMOTION, 8, XI_TouchUpdate, 1400);  // this finger was there before the window
    touch(SDL_FINGERUP, 7, XI_TouchEnd, 1000);
    tellSdl(SDL_FINGERDOWN, 9);  // as on Wayland, which tells no time
    std::vector<double> ages;
    for (TouchRecord record; TouchSource::ReadAndAdvance(record);) ages.push_back(now - record.timestamp);
    ASSERT_EQ(ages.size(), 3u);
    EXPECT_NEAR(ages[0], 2000, 50) << int(patch);
    EXPECT_NEAR(ages[1], 1000, 50) << int(patch);
    EXPECT_NEAR(ages[2], 0, 50) << int(patch);
    tellSdl(SDL_FINGERUP, 9);
    TouchSource::ClearCallbacks();
  }
  TouchSource::Stop();
  TouchDevice::Close();
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

TEST(TouchDevice, AKeyIsNamedByWhatStandsOnIt) {
  const struct {
    std::array<SDL_Keycode, 3> stands;
    const char* names;
    const char* layout;
  } cases[] = {
      {{'a', 's', 'd'}, "A S D", "German"},
      {{'q', 's', 'd'}, "Q S D", "French"},
      {{'a', 'o', 'e'}, "A O E", "Dvorak"},
      {{0x444, 0x44B, 0x432}, "Ф Ы В", "Russian"},
      {{}, "A S D", "none without a window"}};
  for (const auto& [stands, names, layout] : cases) {
    standsOnKeys = stands;
    const std::string told = Concat(
        TouchDevice::NameOf(FingerKey::LeftLane), " ", TouchDevice::NameOf(FingerKey::MiddleLane), " ",
        TouchDevice::NameOf(FingerKey::RightLane));
    EXPECT_EQ(told, names) << layout;
  }
}

}  // namespace
}  // namespace engine
