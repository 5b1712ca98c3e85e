#include "game/devtools/authoring/link/ReaperGameLink.h"

#include "game/config/DeveloperSettings.h"

namespace lumaro {

void ReaperGameLink::OnInjected() {
  *instance = this;
  connectionStateChangedSignal->Add(this, &ReaperGameLink::OnReaperConnectionStateChangedSignal);
}

void ReaperGameLink::Play() {
  reaperScrubSignal->Dispatch(0);
  reaperPlaySignal->Dispatch(0);
}

bool ReaperGameLink::EngineAudioInteractionSound() {
  return HasInstance() && Instance()->developerSettings->DebugSettings_BeatmapEngineAudioInteractionSound.Value();
}
void ReaperGameLink::SetEngineAudioInteractionSound(bool value) {
  if (HasInstance()) Instance()->developerSettings->DebugSettings_BeatmapEngineAudioInteractionSound.SetValue(value);
}

bool ReaperGameLink::InteractionSounds() {
  return HasInstance() && Instance()->developerSettings->DebugSettings_BeatmapperInteractionSounds.Value();
}
void ReaperGameLink::SetInteractionSounds(bool value) {
  if (HasInstance()) Instance()->developerSettings->DebugSettings_BeatmapperInteractionSounds.SetValue(value);
}

bool ReaperGameLink::HoldEndInteractionSound() {
  return HasInstance() && Instance()->developerSettings->DebugSettings_BeatmapHoldEndInteractionSound.Value();
}
void ReaperGameLink::SetHoldEndInteractionSound(bool value) {
  if (HasInstance()) Instance()->developerSettings->DebugSettings_BeatmapHoldEndInteractionSound.SetValue(value);
}

float ReaperGameLink::InteractionSoundDelay() {
  return HasInstance() ? Instance()->developerSettings->DebugSettings_BeatmapInteractionSoundDelay.Value() : 0;
}
void ReaperGameLink::SetInteractionSoundDelay(float seconds) {
  if (HasInstance()) Instance()->developerSettings->DebugSettings_BeatmapInteractionSoundDelay.SetValue(seconds);
}

}  // namespace lumaro
