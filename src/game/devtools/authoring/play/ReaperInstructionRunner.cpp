#include "game/devtools/authoring/play/ReaperInstructionRunner.h"

#include "game/app/lifecycle/AppState.h"
#include "game/devtools/authoring/link/ReaperInstruction.h"
#include "game/devtools/authoring/link/ReaperInstructionCache.h"
#include "game/devtools/authoring/play/ReaperDispatch.h"

namespace lumaro {

void ReaperInstructionRunner::OnInjected() {
  Logger::Log("Reaper", "ReaperCommandRunner");
  updater->AddUpdatable(this);
  stateChangedListener->Add(this, &ReaperInstructionRunner::OnAppStateChanged);
}

// Runs no instruction while the game changes between menus and song. A second track name would start a second song.
void ReaperInstructionRunner::OnAppStateChanged(const Performance_AppStateChangedEvent& event) {
  using enum Performance_AppStateChangedEvent::Stage;
  Running = event.CurrentStage == LoadedIntoMainMenu || event.CurrentStage == LoadedIntoRhythmGame;
}

void ReaperInstructionRunner::ProgressLoadInstructions() {
  const std::optional<std::string> next = reaperInstructionCache->GetNextInstruction();
  if (!next) return;
  if (const std::string mistake = ReaperInstruction::WhatIsWrong(*next); !mistake.empty()) {
    Logger::WarnCh("Reaper", Concat("The instruction '", next->substr(0, 40), "' was dropped: ", mistake));
    return reaperInstructionCache->RemoveFromBuffer(*next);
  }
  try {
    if (reaperDispatch->Dispatch(*next)) reaperInstructionCache->RemoveFromBuffer(*next);
  } catch (...) {
    reaperInstructionCache->RemoveFromBuffer(*next);  // otherwise the instruction would fail again in each frame
    throw;
  }
}

}  // namespace lumaro
