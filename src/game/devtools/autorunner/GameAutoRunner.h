#pragma once
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/CoroutineRunners.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/SessionContext.h"
#include "game/robot/Waits.h"

namespace lumaro {

// The base of a script that plays the game unattended, through its own screens and services. It finds each of them
// anew, so it goes on after a restart of the session. Every wait has a limit: a script that gets stuck fails, and names
// the screen that it waited for.
class GameAutoRunner : public Object {
 public:
  void Start();         // ends a run that is under way
  virtual void Stop();  // does nothing when none is
  bool Running() const { return running; }
  Signal<std::string> Ended;  // with the reason, when the script has failed; else with an empty text

 protected:
  virtual Task<> Run() = 0;  // the script

  // Services of the session, where there is one, else of the app; of the menus; of the song. None where they are not.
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

  template <class T> static T* GetScreen() {  // also a closed one; none until it is loaded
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
  // Waits until the object has been found, and the test, if there is one, holds for it.
  template <class T> static Task<Ref<T>> WaitUntilObjectFoundAndPassesTest(
      std::function<bool(T&)> testAction = {}, float timeout = kPatience) {
    for (float waited = 0; waited < timeout; waited += FrameClock::Current().DeltaTime()) {
      for (T* found : FindComponents<T>())
        if (!testAction || testAction(*found)) co_return found;
      co_await NextFrame();
    }
    throw Error(Concat("there is no ", ShortName(KeyOf<T>())));
  }

  // Presses these buttons of a screen, by their objects' names, until it has closed. Without names: all of them.
  // Presses nothing while input is locked.
  static Task<> PressButtonsUntilScreenClosed(Ref<UIScreen> screen, std::vector<std::string> buttonNames = {});
  static bool PressButtons(UIScreen& screen, const std::vector<std::string>& buttonNames);  // false: there is none now
  // Presses a button that is named in a screen's template as one of its fields.
  static void PressFieldButton(UIScreen& screen, std::string_view fieldName);

  static Task<> ShortPause() { return Wait(1); }

 private:
  template <class T> static bool IsOpen() {
    return std::ranges::any_of(FindComponents<T>(), [](T* screen) { return screen->State() != ScreenState::Inactive; });
  }
  static DiContainer* FrontendContainer();
  static DiContainer* RhythmGameContainer();
  Task<> RunToEnd();

  Inject<AppCoroutineRunner> tasks;  // a restart stops those of the session
  bool running = false;
  TaskHandle runCoroutine;
};

}  // namespace lumaro
