// Plays the game in a window, as a person does: through the window system's events, with mouse, wheel, keys and
// fingers. The main loop runs in real time. The window belongs to an X server without a monitor, so this works on every
// machine.
#include <SDL2/SDL.h>

#include <cstring>
#include <fstream>

#include "core/storage/Files.h"
#include "engine/loop/MainLoop.h"
#include "engine/render/QualitySettings.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/play/PerfectLine.h"
#include "game/robot/GameForTests.h"
#include "game/robot/Waits.h"

// Replaces SDL's function. The display has a high density here: one unit of the mouse is two pixels.
static constexpr int kPixelsPerUnit = 2;
extern "C" void SDL_GetWindowSize(SDL_Window* window, int* width, int* height) {
  SDL_GetWindowSizeInPixels(window, width, height);
  *width /= kPixelsPerUnit;
  *height /= kPixelsPerUnit;
}

// Replaces SDL's function. Not every version lets a program push typed text as an event, so the test pushes an event of
// its own, which becomes the text here.
extern "C" int SDL_PollEvent(SDL_Event* event) {
  SDL_PumpEvents();
  const int found = SDL_PeepEvents(event, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT);
  if (found > 0 && event->type == SDL_USEREVENT) {
    const auto* typed = static_cast<const char*>(event->user.data1);
    event->text.type = SDL_TEXTINPUT;
    std::strcpy(event->text.text, typed);
  }
  return found;
}

namespace lumaro {

namespace {

class WindowTest : public GameTest {
 public:
  using GameTest::CanTap, GameTest::FindTouchable;
};

// The screen of an X server without a monitor. While this exists, windows open there.
class UnseenScreen {
 public:
  explicit UnseenScreen(const std::string& folder) : picture(folder + "/Xvfb_screen0") {
    std::filesystem::create_directories(folder);
    // The shell ends the server when the pipe closes, and so also after a crash of the test.
    const std::string command = Concat(
        "cd '", folder, "'; Xvfb -displayfd 1 -screen 0 ", kWidth, "x", kHeight,
        "x24 -fbdir . >number & read -r end; kill $!; wait");
    server = popen(command.c_str(), "w");
    int number = -1;
    for (int waits = 0; !(std::ifstream(folder + "/number") >> number); ++waits) {
      if (waits > 3000) throw Error("No X server has started");
      SDL_Delay(20);
    }
    setenv("DISPLAY", Concat(":", number).c_str(), /*replace=*/1);
    setenv("SDL_VIDEODRIVER", "x11", /*replace=*/1);
    // Keeps off the user's bus. Without any address, the library would try to start a bus, and leak memory.
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", /*replace=*/1);
  }
  ~UnseenScreen() { pclose(server); }
  UnseenScreen(const UnseenScreen&) = delete;

  // Whether the window shows what the game has drawn last.
  bool Shows(const Display& display, SDL_Window* window) const {
    const std::vector<std::uint32_t> drawn = display.ReadPixels();
    const Bytes file = ReadFile(picture).value();
    const std::uint8_t* screen = file.data() + file.size() - std::size_t{4} * kWidth * kHeight;  // after a header
    int left = 0, top = 0;
    SDL_GetWindowPosition(window, &left, &top);
    for (int y = 0; y < display.Height(); ++y) {
      for (int x = 0; x < display.Width(); ++x) {
        const std::uint32_t pixel = drawn[std::size_t(display.Height() - 1 - y) * display.Width() + x];
        const std::uint8_t* shown = screen + 4 * (std::size_t(top + y) * kWidth + left + x);  // blue comes first
        if (shown[2] != (pixel & 255) || shown[1] != (pixel >> 8 & 255) || shown[0] != (pixel >> 16 & 255))
          return false;
      }
    }
    return true;
  }

 private:
  static constexpr int kWidth = 400, kHeight = 400;
  const std::string picture;
  FILE* server = nullptr;
};

class PersonAtWindow final : public Object {
 public:
  void Start() {
    runner.StartCoroutine(Play(), {this, [this](std::exception_ptr reason) {
                                     failure = reason;
                                     Application::Quit();
                                   }});
  }
  bool HasClosedWindow = false;
  std::exception_ptr failure;

 private:
  Task<> Play() {
    co_await Wait(1);  // until the menus fit the window
    co_await LookAt("the home screen");
    co_await Click("Tabs/Songs");
    co_await WaitForScreen<SongCollectionScreen>();
    co_await Wait(1);
    co_await LookAt("the songs");
    SDL_WarpMouseInWindow(Window(), 45, 100);
    Tell<&SDL_Event::wheel>(SDL_MOUSEWHEEL, [](SDL_MouseWheelEvent& wheel) { wheel.preciseY = -1; });
    if (SDL_IsTextInputActive()) throw Error("An input method takes the keys, although nobody types");
    co_await Click("Songs/Search");
    if (!SDL_IsTextInputActive()) throw Error("An input method cannot help with the search");
    Type("kix");
    co_await Press(SDLK_BACKSPACE, SDL_SCANCODE_BACKSPACE);
    co_await Until("the search field takes what is typed", [] { return IsInField("ki"); });
    PlatformServices::Current().clipboard->Set("tes");
    co_await PasteWithRussianKeys();
    co_await Until("the search field takes what is pasted", [] { return IsInField("kites"); });
    co_await Press(SDLK_ESCAPE, SDL_SCANCODE_ESCAPE);
    if (SDL_IsTextInputActive()) throw Error("Escape does not end the typing");
    if (!WindowTest::CanTap("Songs/Search")) throw Error("Escape has also left the page");
    for (int escape = 0; escape < 4 && !WindowTest::CanTap("Page/Play"); ++escape)
      co_await Press(SDLK_ESCAPE, SDL_SCANCODE_ESCAPE);

    // Two thumbs start a song that was begun with a finger.
    co_await Touch("Page/Play");
    co_await WaitForScreen<RhythmGameIntroHUD>();
    co_await Wait(2);
    co_await Until("the loading screen no longer covers the track", [] {
      return EventSystem::Current()->RaycastAll(OuterLane(0)).empty();
    });
    for (int thumb : {0, 1}) Touch(SDL_FINGERDOWN, thumb, ShareOfWindow(OuterLane(thumb)));
    const Ref<GameController> song = co_await WaitForSong(/*isPlaying=*/true);
    co_await LookAt("the song");
    for (int thumb : {0, 1}) Touch(SDL_FINGERUP, thumb, ShareOfWindow(OuterLane(thumb)));
    for (const SDL_Scancode lane : {SDL_SCANCODE_A, SDL_SCANCODE_S, SDL_SCANCODE_D})
      co_await Press(SDL_GetKeyFromScancode(lane), lane);

    using enum GameController::StateType;
    Tell(SDL_WINDOWEVENT_FOCUS_LOST);
    co_await Until("a song pauses when another window is in front", [song] { return song->CurrentState() == Paused; });
    Tell(SDL_WINDOWEVENT_FOCUS_GAINED);
    co_await Click("Buttons/Resume");
    co_await Until("it goes on", [song] { return song->CurrentState() == Playing; });
    Tell(SDL_WINDOWEVENT_MINIMIZED);
    Tell(SDL_WINDOWEVENT_RESTORED);
    co_await Until("a minimised window pauses it, too", [song] { return song->CurrentState() == Paused; });
    SDL_SetWindowSize(Window(), 240, 320);
    co_await Until("the game fits a resized window", [] { return Screen::Width() == 240; });
    co_await Wait(0.5f);
    co_await Click("Buttons/Quit");
    co_await Click("Buttons/Yes");
    co_await WaitForScreen<SongResultsScreen>();
    co_await LookAt("the results");

    HasClosedWindow = true;
    SDL_Event close{};
    close.type = SDL_QUIT;
    SDL_PushEvent(&close);
  }

  // ---- What the person does
  Task<> Click(std::string pathEnd) {
    const Vec2 place = co_await Find(pathEnd);
    for (const std::uint32_t type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
      Tell<&SDL_Event::button>(type, [place](SDL_MouseButtonEvent& button) {
        button.button = SDL_BUTTON_LEFT;
        button.x = static_cast<int>(place.x * static_cast<float>(Screen::Width()) / kPixelsPerUnit);
        button.y = static_cast<int>(place.y * static_cast<float>(Screen::Height()) / kPixelsPerUnit);
      });
      co_await Wait(0.1f);
    }
  }
  Task<> Touch(std::string pathEnd) {
    const Vec2 place = co_await Find(pathEnd);
    Touch(SDL_FINGERDOWN, 0, place);
    co_await Wait(0.1f);
    Touch(SDL_FINGERUP, 0, place);
  }
  Task<> Press(SDL_Keycode key, SDL_Scancode position) {
    for (const std::uint32_t type : {SDL_KEYDOWN, SDL_KEYUP}) {
      Tell(type, key, position);
      co_await Wait(0.1f);
    }
    co_await Wait(0.5f);
  }
  Task<> PasteWithRussianKeys() {
    constexpr SDL_Keycode kLetterAtV = 0x43C;
    Tell(SDL_KEYDOWN, SDLK_LCTRL, SDL_SCANCODE_LCTRL, KMOD_LCTRL);
    Tell(SDL_KEYDOWN, kLetterAtV, SDL_SCANCODE_V, KMOD_LCTRL);
    Type("\u043C");
    co_await Wait(0.1f);
    Tell(SDL_KEYUP, kLetterAtV, SDL_SCANCODE_V, KMOD_LCTRL);
    Tell(SDL_KEYUP, SDLK_LCTRL, SDL_SCANCODE_LCTRL);
  }
  static void Type(const char* typed) {
    Tell<&SDL_Event::user>(SDL_USEREVENT, [typed](SDL_UserEvent& text) { text.data1 = const_cast<char*>(typed); });
  }
  static void Tell(std::uint32_t type, SDL_Keycode key, SDL_Scancode position, int modifiers = KMOD_NONE) {
    Tell<&SDL_Event::key>(type, [=](SDL_KeyboardEvent& event) {
      event.keysym.sym = key;
      event.keysym.scancode = position;
      event.keysym.mod = static_cast<std::uint16_t>(modifiers);
      event.state = type == SDL_KEYDOWN ? SDL_PRESSED : SDL_RELEASED;
    });
  }
  static void Touch(SDL_EventType type, int finger, Vec2 place) {  // the place is a share of the window
    Tell<&SDL_Event::tfinger>(type, [=](SDL_TouchFingerEvent& touch) {
      touch.touchId = 7;
      touch.fingerId = finger;
      touch.x = place.x;
      touch.y = place.y;
    });
  }
  static void Tell(SDL_WindowEventID what) {
    Tell<&SDL_Event::window>(SDL_WINDOWEVENT, [what](SDL_WindowEvent& event) { event.event = what; });
  }
  template <auto kPart> static void Tell(std::uint32_t type, auto describe) {
    SDL_Event event{};
    (event.*kPart).type = type;
    (event.*kPart).windowID = WindowId();
    describe(event.*kPart);
    SDL_PushEvent(&event);
  }

  // ---- What the person sees
  Task<> LookAt(std::string what) {
    co_await Until("the window shows " + what, [this] { return screen.Shows(*Display::Current(), Window()); });
  }
  static bool IsInField(std::string_view text) {
    return std::ranges::any_of(FindComponents<InputField>(), [=](InputField* field) { return field->Text() == text; });
  }
  // Waits until the object can be touched, and returns its place as a share of the window, from the top left.
  Task<Vec2> Find(std::string pathEnd) {
    co_await Until("there is " + pathEnd, [pathEnd] { return WindowTest::CanTap(pathEnd); });
    co_await Wait(0.5f);  // until its screen stands still
    const SceneObject* object = WindowTest::FindTouchable(pathEnd);
    if (!object) throw Error(pathEnd + " has gone");
    co_return ShareOfWindow(Finger::MiddleOf(*object));
  }
  static Vec2 OuterLane(int side) {  // in pixels; 0: left, 1: right
    auto& line = *(*DiSceneContext::Current)->Container()->Resolve<PerfectLine>();
    if (!line.Locate()) throw Error("The track cannot be seen");
    return line.PlaceOnScreen(line.SideOfLane(side * 2));
  }
  static Vec2 ShareOfWindow(Vec2 pixels) {
    return {pixels.x / static_cast<float>(Screen::Width()), 1 - pixels.y / static_cast<float>(Screen::Height())};
  }
  Task<> Until(std::string what, std::function<bool()> holds) {
    for (float waited = 0; !holds(); waited += FrameClock::Current().DeltaTime()) {
      if (waited > kPatience) throw Error(Concat("Not true: ", what));
      co_await NextFrame();
    }
  }
  static SDL_Window* Window() {
    for (std::uint32_t id = 1; id < 100; ++id)
      if (SDL_Window* window = SDL_GetWindowFromID(id)) return window;
    throw Error("There is no window");
  }
  static std::uint32_t WindowId() { return SDL_GetWindowID(Window()); }

  const UnseenScreen screen{Application::PersistentDataPath() + "/screen"};
  TaskRunner runner;
};

TEST_F(WindowTest, APersonPlaysWithMouseKeysAndFingersUntilTheWindowCloses) {
  setenv("SDL_AUDIODRIVER", "dummy", /*replace=*/1);
  const auto person = New<PersonAtWindow>();
  // Like some drivers, which only have windows that take colours for amounts of light. Mesa offers them through EGL.
  setenv("SDL_VIDEO_X11_FORCE_EGL", "1", /*replace=*/1);
  Display::Open("Test", 1, 1);  // SDL accepts attributes from now on
  SDL_GL_SetAttribute(SDL_GL_FRAMEBUFFER_SRGB_CAPABLE, 1);
  const std::unique_ptr<Display> window = Display::Open("Test", 180, 320);
  ASSERT_TRUE(window);
  ASSERT_EQ(QualitySettings::Current().antiAliasing, 4) << "as with a real graphics chip";
  person->Start();
  MainLoop(window.get()).Run();
  EXPECT_TRUE(person->HasClosedWindow);
  if (person->failure) std::rethrow_exception(person->failure);
}

// The X server can end first when the user logs out. On a phone, the pause saves and sends everything.
TEST_F(WindowTest, TheGamePausesBeforeX11EndsTheProgram) {
  struct Witness final : Component {
    void OnAppPause(bool paused) override { std::fputs(paused ? "Paused" : "Resumed", stderr); }
  };
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto playUntilServerEnds = [] {
    std::optional<UnseenScreen> screen(Application::PersistentDataPath() + "/screen");
    const std::unique_ptr<Display> window = Display::Open("Test", 180, 320);
    SceneObject::Create("Witness")->AddComponent<Witness>();
    screen.reset();
    MainLoop(window.get()).Run();
  };
  EXPECT_EXIT(playUntilServerEnds(), testing::ExitedWithCode(1), "Paused");
}

}  // namespace

}  // namespace lumaro
