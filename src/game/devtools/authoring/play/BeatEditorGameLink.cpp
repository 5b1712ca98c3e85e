/*
 * Gives a beat editor its reading and writing access to the authors' settings, which live in
 * DeveloperSettings. Each getter asks the setting anew and each setter passes its value straight
 * on, so the link holds no copy that could differ from the setting. The settings object is
 * injected, so the methods work only after injection; Instance() fits this rule, because the link
 * registers itself in OnInjected.
 */
#include "game/devtools/authoring/play/BeatEditorGameLink.h"

#include "game/config/DeveloperSettings.h"

namespace lumaro {

using EditorLink = BeatEditorGameLink;

bool EditorLink::BeatMappingMode() const { return developerSettings->DebugSettings_BeatmappingMode.Value(); }
void EditorLink::SetBeatMappingMode(bool value) { developerSettings->DebugSettings_BeatmappingMode.SetValue(value); }

bool EditorLink::AllFlawless() const { return developerSettings->DebugSettings_RhythmGameAllFlawless.Value(); }
void EditorLink::SetAllFlawless(bool value) { developerSettings->DebugSettings_RhythmGameAllFlawless.SetValue(value); }

bool EditorLink::InteractionSounds() const {
  return developerSettings->DebugSettings_BeatmapperInteractionSounds.Value();
}
void EditorLink::SetInteractionSounds(bool value) {
  developerSettings->DebugSettings_BeatmapperInteractionSounds.SetValue(value);
}

bool EditorLink::EngineAudioInteractionSound() const {
  return developerSettings->DebugSettings_BeatmapEngineAudioInteractionSound.Value();
}
void EditorLink::SetEngineAudioInteractionSound(bool value) {
  developerSettings->DebugSettings_BeatmapEngineAudioInteractionSound.SetValue(value);
}

bool EditorLink::HoldEndInteractionSound() const {
  return developerSettings->DebugSettings_BeatmapHoldEndInteractionSound.Value();
}
void EditorLink::SetHoldEndInteractionSound(bool value) {
  developerSettings->DebugSettings_BeatmapHoldEndInteractionSound.SetValue(value);
}

// The delay is in seconds and passes through in both directions without conversion or a range
// check in this class.
float EditorLink::InteractionSoundDelay() const {
  return developerSettings->DebugSettings_BeatmapInteractionSoundDelay.Value();
}
void EditorLink::SetInteractionSoundDelay(float seconds) {
  developerSettings->DebugSettings_BeatmapInteractionSoundDelay.SetValue(seconds);
}

}  // namespace lumaro
