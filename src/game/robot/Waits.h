#pragma once
#include "core/time/FrameClock.h"
#include "engine/assets/SceneManager.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class GameController;

// Functions with which automatic players wait. Each throws an Error when its time limit is over.

static constexpr float kPatience = 30;  // seconds to wait for a screen

template <class T>
T* FindScreen(ScreenState state = ScreenState::Active) {  // returns null when no screen of this class is in this state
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

Task<Ref<GameController>> WaitForSong(bool isPlaying);  // false: waits for the song's intro

}  // namespace lumaro
