#pragma once
#include "game/app/contexts/DiSceneContext.h"

namespace lumaro {

// Returns a service of the current song, or null in the menus. Call this for each use, because the song can end at any
// time.
template <class T>
T* FromCurrentSong() {
  const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
  return scene && scene->Container() ? scene->Container()->Resolve<T>() : nullptr;
}

}  // namespace lumaro
