#pragma once
#include "game/app/contexts/DiSceneContext.h"

namespace lumaro {

// A service of the song that is played now; none in the menus. Ask anew for each use: songs come and go.
template <class T>
T* FromCurrentSong() {
  const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
  return scene && scene->Container() ? scene->Container()->Resolve<T>() : nullptr;
}

}  // namespace lumaro
