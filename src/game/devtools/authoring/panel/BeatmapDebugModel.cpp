#include "game/devtools/authoring/panel/BeatmapDebugModel.h"

#include "game/app/device/AudioInfoDataProvider.h"
#include "game/config/DeviceSettings.h"
#include "game/devtools/authoring/play/ReaperBeatmapChangedCommand.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

void BeatmapDebugModel::OnInjected() {
  if (beatmapUpdatedSignal) beatmapUpdatedSignal->Add(this, &BeatmapDebugModel::OnBeatmapUpdated);
}

void BeatmapDebugModel::OnDiDestroyed() { RestoreFlawless(); }

// ---- The beatmap

std::string BeatmapDebugModel::Id() const {
  const Ptr<config::BeatmapTemplate>& beatmap = beatmapInstance->BeatmapTemplate();
  return beatmap ? Concat(beatmap->Song_id, " : ", beatmap->idLabel) : " : ";
}

std::string BeatmapDebugModel::Description() const {
  return logic::GetDescription(beatmapInstance->BeatmapTemplate().get());
}

bool BeatmapDebugModel::IsDefaultBank() const {
  return beatmapInstance->SongTemplate() && beatmapInstance->SongTemplate()->audioAsset_id == DefaultAudioBank;
}

void BeatmapDebugModel::ViewEnabled() {
  FindCheckpoints();
  UpdateBpm();
  UpdateCalibrationDisplayValue();
  if (AllFlawlessChanged) AllFlawlessChanged(deviceSettings->DebugSettings_RhythmGameAllFlawless.Value());
}

void BeatmapDebugModel::OnBeatmapUpdated() {
  FindCheckpoints();
  UpdateBpm();
}

void BeatmapDebugModel::UpdateBpm() {
  const Ptr<config::SongTemplate>& song = beatmapInstance->SongTemplate();
  if (BeatsPerMinuteChanged) BeatsPerMinuteChanged(song ? song->BPM : 0);
}

// ---- Calibration

bool BeatmapDebugModel::HearsByBluetooth() const {
  return audioInfoDataProvider->AudioInfoData().AudioOutput == config::AudioOutputType::Bluetooth;
}

void BeatmapDebugModel::UpdateCalibrationDisplayValue() {
  const auto& calibration =
      HearsByBluetooth() ? deviceSettings->BluetoothAudioCalibrationSeconds
                         : deviceSettings->SpeakerAudioCalibrationSeconds;
  if (CalibrationChanged) CalibrationChanged(calibration.Value());
}

void BeatmapDebugModel::ChangeCalibration(float seconds) {
  const bool byBluetooth = HearsByBluetooth();
  auto& calibration =
      byBluetooth ? deviceSettings->BluetoothAudioCalibrationSeconds : deviceSettings->SpeakerAudioCalibrationSeconds;
  auto& isChanged = byBluetooth ? deviceSettings->BluetoothAudioCalibrationChangedByUser
                                : deviceSettings->SpeakerAudioCalibrationChangedByUser;
  calibration.SetValue(calibration.Value() + seconds);
  isChanged.SetValue(true);
  UpdateCalibrationDisplayValue();
}

// ---- All flawless

void BeatmapDebugModel::SwitchFlawless() {
  if (!AllFlawlessChanged) return;
  const bool isOn = flawlessBeforeJumps.value_or(deviceSettings->DebugSettings_RhythmGameAllFlawless.Value());
  flawlessBeforeJumps.reset();  // so that the end of a jump does not restore the old value
  deviceSettings->DebugSettings_RhythmGameAllFlawless.SetValue(!isOn);
  AllFlawlessChanged(!isOn);
}

void BeatmapDebugModel::Jump(double songTime) {
  auto& flawless = deviceSettings->DebugSettings_RhythmGameAllFlawless;
  if (!flawlessBeforeJumps) flawlessBeforeJumps = flawless.Value();
  if (!flawless.Value()) flawless.SetValue(true);
  songBreaks->SkipToTimeForBeatmapEditor(static_cast<float>(std::max(songTime, 0.0)));
  coroutineRunner->StartCoroutine(TurnFlawlessBackToPreviousState(++jumps));
}

Task<> BeatmapDebugModel::TurnFlawlessBackToPreviousState(int jump) {
  co_await Wait(1);
  if (jump == jumps) RestoreFlawless();
}

void BeatmapDebugModel::RestoreFlawless() {
  if (flawlessBeforeJumps) deviceSettings->DebugSettings_RhythmGameAllFlawless.SetValue(*flawlessBeforeJumps);
  flawlessBeforeJumps.reset();
}

// ---- Checkpoints

double BeatmapDebugModel::SongTime() const { return gameController->SongTime(); }

void BeatmapDebugModel::FindCheckpoints() {
  checkPoints = {0};
  for (const Ref<Interaction>& note : gameInteractionController->Interactions())
    if (note->IsCheckpoint()) checkPoints.push_back(note->Info().StartExecuteTime);
}

std::optional<double> BeatmapDebugModel::NextCheckpoint(const std::vector<double>& checkPoints, double songTime) {
  for (const double time : checkPoints)
    if (time > songTime) return time;
  return {};
}

// Within a second after a checkpoint this returns the one before it. So repeated presses go back checkpoint by
// checkpoint.
std::optional<double> BeatmapDebugModel::PreviousCheckpoint(const std::vector<double>& checkPoints, double songTime) {
  for (std::size_t i = checkPoints.size(); i-- > 0;) {
    if (i > 0 && std::abs(checkPoints[i] - songTime) < 1) return checkPoints[i - 1];
    if (checkPoints[i] < songTime) return checkPoints[i];
  }
  return {};
}

void BeatmapDebugModel::SkipToNextCheckpoint() {
  if (const std::optional<double> time = NextCheckpoint(checkPoints, SongTime())) Jump(*time);
}
void BeatmapDebugModel::SkipToPreviousCheckpoint() {
  if (const std::optional<double> time = PreviousCheckpoint(checkPoints, SongTime())) Jump(*time);
}

}  // namespace lumaro
