/*
 * Registers the debug components in a single call. A new one needs its type in that list and its
 * header here.
 */
#include "game/devtools/qa/widgets/DebugWidgetsFeature.h"

#include "game/devtools/qa/widgets/DebugOverlayScreenElement.h"
#include "game/devtools/qa/widgets/DebugSongListEqualizer.h"
#include "game/devtools/qa/widgets/FlyingCurrenciesTestScreen.h"

namespace lumaro {

void DebugWidgetsFeature::RegisterTypes() {
  RegisterComponents<DebugSongListEqualizer, DebugOverlayScreenTextElement, FlyingCurrenciesTestScreen>();
}

}  // namespace lumaro
