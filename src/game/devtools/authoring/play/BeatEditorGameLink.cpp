#include "game/devtools/authoring/play/BeatEditorGameLink.h"

#include "game/config/DeveloperSettings.h"

namespace lumaro {

using EditorLink = BeatEditorGameLink;

bool EditorLink::BeatMappingMode() const { return deviceSettings->DebugSettings_BeatmappingMode.Value(); }
void EditorLink::SetBeatMappingMode(bool value) { deviceSettings->DebugSettings_BeatmappingMode.SetValue(value); }

bool EditorLink::AllFlawless() const { return deviceSettings->DebugSettings_RhythmGameAllFlawless.Value(); }
void EditorLink::SetAllFlawless(bool value) { deviceSettings->DebugSettings_RhythmGameAllFlawless.SetValue(value); }

bool EditorLink::InteractionSounds() const { return deviceSettings->DebugSettings_BeatmapperInteractionSounds.Value(); }
void EditorLink::SetInteractionSounds(bool value) {
  deviceSettings->DebugSettings_BeatmapperInteractionSounds.SetValue(value);
}

bool EditorLink::EngineAudioInteractionSound() const {
  return deviceSettings->DebugSettings_BeatmapEngineAudioInteractionSound.Value();
}
void EditorLink::SetEngineAudioInteractionSound(bool value) {
  deviceSettings->DebugSettings_BeatmapEngineAudioInteractionSound.SetValue(value);
}

bool EditorLink::HoldEndInteractionSound() const {
  return deviceSettings->DebugSettings_BeatmapHoldEndInteractionSound.Value();
}
void EditorLink::SetHoldEndInteractionSound(bool value) {
  deviceSettings->DebugSettings_BeatmapHoldEndInteractionSound.SetValue(value);
}

float EditorLink::InteractionSoundDelay() const {
  return deviceSettings->DebugSettings_BeatmapInteractionSoundDelay.Value();
}
void EditorLink::SetInteractionSoundDelay(float seconds) {
  deviceSettings->DebugSettings_BeatmapInteractionSoundDelay.SetValue(seconds);
}

}  // namespace lumaro
