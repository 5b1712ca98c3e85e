#include "game/services/errors/VantorAppCrashDetection.h"

#include "game/app/lifecycle/AppState.h"
#include "game/services/errors/AppCrashDetection.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void VantorAppCrashDetection::OnInjected() { appStateChanged->Add(this, &VantorAppCrashDetection::OnAppStateChanged); }

void VantorAppCrashDetection::OnAppStateChanged(const Performance_AppStateChangedEvent& event) {
  const std::string song = event.Beatmap ? ":" + event.Beatmap->idLabel : "";
  appCrashDetection->MarkUserActivity(Concat(EnumName(event.CurrentStage), song));
}

}  // namespace lumaro
