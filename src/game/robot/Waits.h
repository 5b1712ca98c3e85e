#pragma once
#include "core/time/FrameClock.h"
#include "engine/scene/SceneManager.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class GameController;

// What automatic players wait with. Each wait has a limit, and then fails with the name of what has not come.

static constexpr float kPatience = 30;  // seconds: a screen that does not come by then never will

template <class T>
T* FindScreen(ScreenState state = ScreenState::Active) {  // none: there is none in this state
  for (T* screen : FindComponents<T>())
    if (screen->State() == state) return screen;
  return nullptr;
}

template <class T>
Task<Ref<T>> WaitForScreen(float patience = kPatience) {
  for (float waited = 0; waited < patience; waited += FrameClock::Current().DeltaTime()) {
    if (T* screen = FindScreen<T>()) co_return screen;
    co_await NextFrame();
  }
  throw Error(Concat("there is no ", ShortName(KeyOf<T>())));
}

Task<Ref<GameController>> WaitForSong(bool isPlaying);  // else: in its intro

}  // namespace lumaro
