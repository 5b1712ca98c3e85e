#include "engine/input/TouchDevice.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/extensions/XInput2.h>

#include <chrono>
#include <optional>

#include "core/text/CharUtils.h"
#include "engine/input/TouchSource.h"
#include "engine/input/WindowFocus.h"

namespace engine {

namespace {

// The mouse's number. The window system numbers fingers from 0.
constexpr std::int64_t kMouse = -1;

struct Finger {
  std::int64_t device = 0;
  int id = 0;
  float x = 0, y = 0;
};

struct Device {
  bool open = false;
  bool touchedByFingers = false;   // the last touch came from a finger
  std::optional<double> happened;  // the time of the current event, if the system tells it
  bool isTouchNew = false;         // the last event was a recorded touch, and the system may still tell its time
  std::vector<Finger> down;

  Finger& Put(std::int64_t device) {
    int id = 0;
    auto taken = [&] {
      return std::any_of(down.begin(), down.end(), [&](const Finger& each) { return each.id == id; });
    };
    while (taken()) ++id;
    return down.emplace_back(Finger{device, id});
  }
};
Static<Device> device;

// The time in an event of a key, the mouse or a touch.
std::optional<Time> X11TimeOf(const XEvent& event) {
  // These events all begin with the same fields.
  if (event.type >= KeyPress && event.type <= MotionNotify) return event.xkey.time;
  const XGenericEventCookie& generic = event.xcookie;
  if (event.type != GenericEvent || !generic.data) return std::nullopt;
  const bool isKeyOrMouse = generic.evtype >= XI_KeyPress && generic.evtype <= XI_Motion;
  const bool isTouch = generic.evtype >= XI_TouchBegin && generic.evtype <= XI_TouchEnd;
  if (!isKeyOrMouse && !isTouch) return std::nullopt;
  return static_cast<const XIDeviceEvent*>(generic.data)->time;
}

// Events wait while a frame is calculated or shown, and SDL only knows when it read them. X11 also tells when they
// happened, in the milliseconds of this machine's clock.
std::optional<double> TimeOf(const XEvent& event) {
  using namespace std::chrono;
  constexpr std::uint32_t kMost = 5000;  // a window on another machine has another clock
  const std::optional<Time> happened = X11TimeOf(event);
  if (!happened) return std::nullopt;
  const auto now = duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
  const std::uint32_t waited = static_cast<std::uint32_t>(now) - static_cast<std::uint32_t>(*happened);
  return waited <= kMost ? std::optional(TouchSource::CurrentTouchTime() - waited) : std::nullopt;
}

// SDL passes on an event of X11 before its own event. Only SDL 2 does it the other way round for the generic ones, such
// as touches. From 2.32.50 on, SDL 2 is an interface to SDL 3.
bool AreGenericEventsLate() {
  SDL_version version;
  SDL_GetVersion(&version);
  return version.patch < 50;
}

void OnSystemEvent(const SDL_SysWMmsg& message) {
  device->happened.reset();
  const bool isTouchNew = std::exchange(device->isTouchNew, false);
  if (message.subsystem != SDL_SYSWM_X11) return;
  const XEvent& event = message.msg.x11.event;
  // SDL does not report it when another program takes the keys, only when the focus changes.
  if (event.type == FocusOut && event.xfocus.mode == NotifyGrab) WindowFocus::TellKeysTaken(/*taken=*/true);
  if (event.type == FocusIn) WindowFocus::TellKeysTaken(/*taken=*/false);
  const std::optional<double> time = TimeOf(event);
  if (event.type != GenericEvent || !AreGenericEventsLate()) device->happened = time;
  else if (isTouchNew && time) TouchSource::DateLast(*time);
}

double TimeOfEvent() { return device->happened.value_or(TouchSource::CurrentTouchTime()); }

// Returns false for a touch that began before the window received events.
bool Tell(std::int64_t from, TouchPhase phase, float x, float y, double time) {
  auto found =
      std::find_if(device->down.begin(), device->down.end(), [&](const Finger& each) { return each.device == from; });
  bool known = found != device->down.end();
  if (!known && phase != TouchPhase::Began) return false;
  if (known && phase == TouchPhase::Began) phase = TouchPhase::Moved;
  Finger& finger = known ? *found : device->Put(from);

  TouchRecord record;
  record.x = x;
  record.y = y;
  record.prevX = known ? finger.x : x;
  record.prevY = known ? finger.y : y;
  record.phase = phase;
  record.timestamp = time;
  record.pointerId = finger.id;
  record.nativelyGenerated = 1;
  TouchSource::Inject(record);

  finger.x = x;
  finger.y = y;
  if (phase == TouchPhase::Ended || phase == TouchPhase::Canceled)
    std::erase_if(device->down, [&](const Finger& each) { return each.device == from; });
  return true;
}

// The window's size in pixels, and the pixels per mouse unit.
struct WindowSize {
  int width = 1, height = 1;
  float scaleX = 1, scaleY = 1;
};
WindowSize Measure(Uint32 windowId) {
  WindowSize size;
  SDL_Window* window = SDL_GetWindowFromID(windowId);
  if (!window) return size;
  int unitsX = 1, unitsY = 1;
  SDL_GetWindowSize(window, &unitsX, &unitsY);
  SDL_GetWindowSizeInPixels(window, &size.width, &size.height);
  size.scaleX = static_cast<float>(size.width) / static_cast<float>(std::max(unitsX, 1));
  size.scaleY = static_cast<float>(size.height) / static_cast<float>(std::max(unitsY, 1));
  TouchSource::SetRealScreenResolution(size.width, size.height);
  return size;
}

void OnMouse(Uint32 windowId, Uint32 which, TouchPhase phase, int x, int y) {
  if (which == SDL_TOUCH_MOUSEID) return;  // the system also reports a finger as a mouse
  if (phase == TouchPhase::Began) device->touchedByFingers = false;
  WindowSize size = Measure(windowId);
  Tell(kMouse, phase, static_cast<float>(x) * size.scaleX, static_cast<float>(y) * size.scaleY, TimeOfEvent());
}

void OnFinger(const SDL_TouchFingerEvent& event, TouchPhase phase) {
  if (event.touchId == SDL_MOUSE_TOUCHID) return;
  device->touchedByFingers = true;
  WindowSize size = Measure(event.windowID);
  const float x = event.x * static_cast<float>(size.width), y = event.y * static_cast<float>(size.height);
  device->isTouchNew = Tell(event.fingerId, phase, x, y, TimeOfEvent());
}

// The keys are found by their position, whatever letters the keyboard layout has there.
constexpr std::pair<SDL_Scancode, FingerKey> kFingerKeys[] = {
    {SDL_SCANCODE_A, FingerKey::LeftLane},  {SDL_SCANCODE_S, FingerKey::MiddleLane},
    {SDL_SCANCODE_D, FingerKey::RightLane}, {SDL_SCANCODE_UP, FingerKey::Up},
    {SDL_SCANCODE_DOWN, FingerKey::Down},   {SDL_SCANCODE_LEFT, FingerKey::Left},
    {SDL_SCANCODE_RIGHT, FingerKey::Right}};

void OnKey(const SDL_KeyboardEvent& event) {
  if (event.repeat) return;
  for (const auto& [place, key] : kFingerKeys)
    if (place == event.keysym.scancode) FingerKeys::Tell({key, event.state == SDL_PRESSED, TimeOfEvent()});
}

// After this event of a pressed mouse, SDL captures the mouse, so that it can leave the window. X11 then tells no more
// about the fingers that are down, not even that they leave.
void KeepFingers() {
  const bool areFingersDown =
      std::ranges::any_of(device->down, [](const Finger& each) { return each.device != kMouse; });
  SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, areFingersDown ? "0" : "1");
}

int OnEvent(void*, SDL_Event* event) {
  switch (event->type) {
    case SDL_SYSWMEVENT: OnSystemEvent(*event->syswm.msg); return 0;
    case SDL_FINGERDOWN: OnFinger(event->tfinger, TouchPhase::Began); break;
    case SDL_FINGERMOTION: OnFinger(event->tfinger, TouchPhase::Moved); break;
    case SDL_FINGERUP: OnFinger(event->tfinger, TouchPhase::Ended); break;
    case SDL_MOUSEBUTTONDOWN:
      KeepFingers();
      if (event->button.button == SDL_BUTTON_LEFT)
        OnMouse(event->button.windowID, event->button.which, TouchPhase::Began, event->button.x, event->button.y);
      break;
    case SDL_MOUSEBUTTONUP:
      if (event->button.button == SDL_BUTTON_LEFT)
        OnMouse(event->button.windowID, event->button.which, TouchPhase::Ended, event->button.x, event->button.y);
      break;
    case SDL_MOUSEMOTION:
      OnMouse(event->motion.windowID, event->motion.which, TouchPhase::Moved, event->motion.x, event->motion.y);
      break;
    case SDL_KEYDOWN:
    case SDL_KEYUP: OnKey(event->key); break;
    case SDL_WINDOWEVENT:
      if (event->window.event == SDL_WINDOWEVENT_FOCUS_LOST) TouchDevice::CancelAll();
      break;
    default: break;
  }
  // The time belongs to one event of a key, the mouse or a finger. The next one may come without the system's event,
  // such as a key that an input method has read. Other events do not use up the time, because other threads push them,
  // too.
  const bool isInput =
      (event->type >= SDL_KEYDOWN && event->type <= SDL_MOUSEWHEEL) ||
      (event->type >= SDL_FINGERDOWN && event->type <= SDL_FINGERMOTION);
  if (isInput) device->happened.reset();
  return 0;
}

}  // namespace

bool TouchDevice::IsTouchedByFingers() { return device->touchedByFingers; }
void TouchDevice::ActAsTouchScreen() { device->touchedByFingers = true; }

std::string TouchDevice::NameOf(FingerKey key) {
  const SDL_Scancode place = std::ranges::find(kFingerKeys, key, &std::pair<SDL_Scancode, FingerKey>::second)->first;
  const std::string name = SDL_GetKeyName(SDL_GetKeyFromScancode(place));
  return name.empty() ? SDL_GetScancodeName(place) : ToUpper(name);  // without a window there is no layout
}

void TouchDevice::Open() {
  if (device->open) return;
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
  SDL_AddEventWatch(&OnEvent, nullptr);
  device->open = true;
}

void TouchDevice::Close() {
  if (!device->open) return;
  CancelAll();
  SDL_DelEventWatch(&OnEvent, nullptr);
  device->open = false;
}

void TouchDevice::CancelAll() {
  while (!device->down.empty()) {
    Finger finger = device->down.back();
    Tell(finger.device, TouchPhase::Canceled, finger.x, finger.y, TouchSource::CurrentTouchTime());
  }
}

}  // namespace engine
