#include "engine/input/TouchDevice.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>

#include <chrono>

#include "engine/input/FingerKeys.h"
#include "engine/input/TouchSource.h"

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

}  // namespace
}  // namespace engine
