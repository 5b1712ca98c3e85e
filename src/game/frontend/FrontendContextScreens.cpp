#include "game/frontend/FrontendContextScreens.h"

#include "game/frontend/playsong/PlaySongScreen.h"

namespace lumaro {

void FrontendContextScreens::OnInjected() {
  Define<PlaySongScreen>({.Layer = ScreenLayer::Bottom, .LayerIndex = 1});
  ContextScreens::OnInjected();
}

}  // namespace lumaro
