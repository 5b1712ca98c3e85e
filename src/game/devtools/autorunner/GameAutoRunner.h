#pragma once
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/CoroutineRunners.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/SessionContext.h"
#include "game/robot/Waits.h"

namespace lumaro {

// The base of a script that plays the game unattended. The script uses the game's own screens and services. It looks
// them up for each use, so it continues after a restart of the session. Every wait has a time limit. A script that
// waits too long fails, and its error names the missing screen.
class GameAutoRunner : public Object {
 public:
  void Start();         // stops the current run first
  virtual void Stop();  // does nothing when there is no run
  bool Running() const { return running; }
  Signal<std::string> Ended;  // the value says why the script failed; it is empty when the script succeeded

 protected:
  static constexpr const char* kRunnerChannel = "RemoteControl";  // of the log

  virtual Task<> Run() = 0;  // the script

  // These functions return a service of the session (or of the app when there is no session), of the menus, and of the
  // song. They return null when there is no such service.
  template <class T> static T* Resolve() {
    if (SessionContext::Exists()) return SessionContext::CurrentContainer()->Resolve<T>();
    return AppContext::Exists() ? AppContext::Instance().Container()->Resolve<T>() : nullptr;
  }
  template <class T> static T* ResolveFromFrontendContext() {
    DiContainer* frontend = FrontendContainer();
    return frontend ? frontend->Resolve<T>() : nullptr;
  }
  template <class T> static T* ResolveFromRhythmGameContext() {
    DiContainer* song = RhythmGameContainer();
    return song ? song->Resolve<T>() : nullptr;
  }

  template <class T> static T* GetScreen() {  // may be closed; null when the screen is not loaded
    const std::vector<T*> screens = FindComponents<T>(/*includeInactive=*/true);
    return screens.empty() ? nullptr : screens.front();
  }
  template <class T> static Task<Ref<T>> WaitUntilScreenActive(float timeout = kPatience) {
    return WaitForScreen<T>(timeout);
  }
  template <class T> static Task<> WaitUntilScreenInactive(float timeout = kPatience) {
    for (float waited = 0; IsOpen<T>(); waited += FrameClock::Current().DeltaTime()) {
      if (waited > timeout) throw Error(Concat(ShortName(KeyOf<T>()), " does not close"));
      co_await NextFrame();
    }
  }
  // Waits for an object of this class for which testAction returns true. Without a testAction any object will do.
  template <class T> static Task<Ref<T>> WaitUntilObjectFoundAndPassesTest(
      std::function<bool(T&)> testAction = {}, float timeout = kPatience) {
    for (float waited = 0; waited < timeout; waited += FrameClock::Current().DeltaTime()) {
      for (T* found : FindComponents<T>())
        if (!testAction || testAction(*found)) co_return found;
      co_await NextFrame();
    }
    throw Error(Concat("there is no ", ShortName(KeyOf<T>())));
  }

  // Presses buttons of a screen until the screen has closed. buttonNames are the names of the buttons' objects; without
  // names it presses all buttons. It presses nothing while input is locked.
  static Task<> PressButtonsUntilScreenClosed(Ref<UIScreen> screen, std::vector<std::string> buttonNames = {});
  // false: none of these buttons can be pressed now.
  static bool PressButtons(UIScreen& screen, const std::vector<std::string>& buttonNames);
  // Presses the button that this field of the screen's template refers to.
  static void PressFieldButton(UIScreen& screen, std::string_view fieldName);

  static Task<> ShortPause() { return Wait(1); }

 private:
  template <class T> static bool IsOpen() {
    return std::ranges::any_of(FindComponents<T>(), [](T* screen) { return screen->State() != ScreenState::Inactive; });
  }
  static DiContainer* FrontendContainer();
  static DiContainer* RhythmGameContainer();
  Task<> RunToEnd();

  Inject<AppCoroutineRunner> tasks;  // a restart of the session stops the session's tasks, but not these
  bool running = false;
  TaskHandle runCoroutine;
};

}  // namespace lumaro
