#include "game/rhythmgame/input/GameInputLogger.h"

#include <array>

#include "engine/input/TouchSource.h"
#include "engine/render/Screen.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/input/InputControllerFactory.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionUtils.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "game/services/errors/BugReport.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void GameInputLogger::SetupListeners() {
  developerSettings->DebugSettings_VerboseInputGameLogging.AddListener(this, /*fireImmediately=*/true);
  developerSettings->DebugSettings_VerboseInputMoveLogging.AddListener(this, /*fireImmediately=*/true);
  developerSettings->DebugSettings_VerboseInputLogging.AddListener(this, /*fireImmediately=*/true);
}

void GameInputLogger::CleanupListeners() {
  developerSettings->DebugSettings_VerboseInputGameLogging.RemoveListener(this);
  developerSettings->DebugSettings_VerboseInputMoveLogging.RemoveListener(this);
  developerSettings->DebugSettings_VerboseInputLogging.RemoveListener(this);
}

void GameInputLogger::PlayerPrefChanged(PlayerPrefKeyItem<bool>&) {
  inputGameLogging = developerSettings->DebugSettings_VerboseInputGameLogging.Value();
  inputMoveLogging = developerSettings->DebugSettings_VerboseInputMoveLogging.Value();
  inputLogging = developerSettings->DebugSettings_VerboseInputLogging.Value();
  *InteractionUtils::VerboseInputLogging = inputLogging;
  SetupIfNecessary();
}

void GameInputLogger::SetupIfNecessary() {
  if (hasLog || !AnyLoggingEnabled()) return;
  log.reserve(kLogCapacity);
  hasLog = true;
}

void GameInputLogger::InputControllerBegan() {
  if (!AnyLoggingEnabled() || !hasLog) return;
  charArray.Clear();
  charArray.Write("InputType:")
      .Write(EnumName(InputControllerFactory::GetInputImplementationOverride(
          developerSettings->OverrideInputImplementationName.Value())));
  AddLine(charArray);
}

void GameInputLogger::GotoRhythmGame(const logic::GameSetup* setup) {
  if (!hasLog || !AnyLoggingEnabled()) return;
  log.clear();
  const config::BeatmapTemplate* beatmap = setup ? setup->BeatMap.get() : nullptr;
  charArray.Clear();
  if (beatmap)
    charArray.Write("GotoRhythmGame Beatmap:").Write(beatmap->idLabel).Write("(").WriteRaw(beatmap->id).Write(")");
  else charArray.Write("GotoRhythmGame with null gamesetup/Beatmap");
  AddLine(charArray);
}

// ---- Touches from the device

static bool IsMove(int phase) {
  return phase == static_cast<int>(TouchPhase::Moved) || phase == static_cast<int>(TouchPhase::Stationary);
}

static CharArray& WritePhase(CharArray& line, int phase) {
  return line.Write(" phase:").Write(EnumName(static_cast<TouchPhase>(phase)));
}

static CharArray& WritePosition(CharArray& line, Vec3 position) {
  return line.Write(" pos(").WriteRaw(position.x).Write(" ").WriteRaw(position.y).Write(")");
}

void GameInputLogger::TouchReceivedAtImplementation(
    int touchId, int phase, int finger, Vec2 position, double timestamp) {
  if (!hasLog || !(IsMove(phase) ? inputMoveLogging : inputLogging)) return;
  charArray.Clear();
  charArray.Write("IMP TouchReceived ID:").WriteRaw(touchId);
  WritePhase(charArray, phase).Write(" finger:").WriteRaw(finger);
  WritePosition(charArray, position).Write(" time:").Write(Concat(timestamp));
  AddLine(charArray);
}

void GameInputLogger::TouchAtImplementation(Stage stage, int phase, const TouchInput& touch, bool touchWasActive) {
  if (!hasLog || !(stage == Stage::Moved ? inputMoveLogging : inputLogging)) return;
  charArray.Clear();
  charArray.Write("IMP Touch").Write(EnumName(stage)).Write(" finger:").WriteRaw(touch.FingerId);
  WritePhase(charArray, phase);
  WritePosition(charArray, touch.LastPosition);
  if (stage == Stage::Started) charArray.Write(" startedOverUI:").Write(touch.StartedOnUI ? "true" : "false");
  else if (!touchWasActive) charArray.Write(" TOUCH WAS NOT ACTIVE BUT SHOULD HAVE BEEN");
  AddLine(charArray);
}

void GameInputLogger::MoreTouchesRemovedThanAddedAtImplementation() {
  if (!hasLog || !inputLogging) return;
  charArray.Clear();
  AddLine(charArray.Write("ActiveTouchCount is negative...more touches removed than added...WTF?"));
}

// ---- Touches in the song

void GameInputLogger::WriteNote(const Interaction& note) {
  const InteractionInfo& info = note.Info();
  charArray.WriteRaw(info.Id)
      .Write(" with Type:")
      .Write(EnumName(info.InteractionType))
      .Write(" with StartBeatIndex:")
      .WriteRaw(info.StartBeatIndex);
  charArray.Write(" on lane:").WriteRaw(info.FirstLaneIndex());
}

void GameInputLogger::AboutTouch(const TouchInput& touch, int lane, std::string_view what, const Interaction* note) {
  if (!hasLog || !inputGameLogging) return;
  charArray.Clear();
  charArray.Write("Touch with Finger:").WriteRaw(touch.FingerId).Write(" on lane:").WriteRaw(lane).Write(what);
  if (note) WriteNote(*note);
  AppendLane(charArray, lane);
  AddLine(charArray);
}

void GameInputLogger::TouchBeforeInteraction(const TouchInput& touch, std::string_view state, int lane,
                                             float splineProgress, float highestInteractionSplineProgress) {
  if (!hasLog || !inputGameLogging) return;
  charArray.Clear();
  charArray.Write("Touch with Finger:").WriteRaw(touch.FingerId).Write(" on lane:").WriteRaw(lane);
  charArray.Write(" is at spline point:").WriteRaw(splineProgress);
  charArray.Write(" but interaction highest point is ")
      .WriteRaw(highestInteractionSplineProgress)
      .Write(" so ignoring");
  AppendTouch(charArray, touch);
  AppendGameState(charArray, state);
  AppendLane(charArray, lane);
  AddLine(charArray);
}

void GameInputLogger::GameTouchLog(const TouchInput& touch, const Interaction& note, std::string_view text) {
  if (hasLog && inputGameLogging) AboutNote(Concat("Touch with Finger:", touch.FingerId, text), note);
}

void GameInputLogger::AboutNote(std::string_view what, const Interaction& note) {
  if (!hasLog || !inputGameLogging) return;
  charArray.Clear();
  charArray.Write(what);
  WriteNote(note);
  AppendLane(charArray, note.Info().FirstLaneIndex());
  AddLine(charArray);
}

void GameInputLogger::GameStateChanged(std::string_view state) {
  if (!hasLog || !inputGameLogging) return;
  charArray.Clear();
  AddLine(charArray.Write("GameState Changed to:").Write(state));
}

// ---- The log

void GameInputLogger::AddLine(const CharArray& line) { log.append(line.ToString()).push_back('\n'); }

void GameInputLogger::AppendLane(CharArray& line, int lane) { line.Write(" [").WriteRaw(lane).Write("]"); }

void GameInputLogger::AppendTouch(CharArray& line, const TouchInput& touch) {
  line.Write(" finger:").WriteRaw(touch.FingerId);
  WritePosition(line.Write(" start"), touch.StartPosition);
  WritePosition(line.Write(" last"), touch.LastPosition);
}

void GameInputLogger::AppendGameState(CharArray& line, std::string_view state) {
  if (!state.empty()) line.Write(" game state:").Write(state);
}

int GameInputLogger::GetLaneForTouchX(float x) {
  const float place = x / static_cast<float>(Screen::Width());
  return place < 0.36f ? 0 : place > 0.64f ? 2 : 1;
}

std::string GameInputLogger::CreateLogCSV() const {
  if (log.empty()) return "NO LOGS";
  std::string csv;
  for (std::size_t begin = 0; begin <= log.size();) {
    const std::size_t end = std::min(log.find('\n', begin), log.size());
    std::string_view text = std::string_view(log).substr(begin, end - begin);
    std::size_t lane = 0;
    if (text.size() >= 4) {
      std::string_view mark = text.substr(text.size() - 4);
      if (mark.starts_with(" [") && mark[2] >= '0' && mark[2] <= '9' && mark[3] == ']') {
        lane = static_cast<std::size_t>(mark[2] - '0');
        text.remove_suffix(4);
      }
    }
    std::array<std::string_view, 4> columns;
    if (lane < columns.size()) columns[lane] = text;
    if (begin > 0) csv += '\n';
    csv += Concat(columns[0], ",", columns[1], ",", columns[2], ",", columns[3]);
    begin = end + 1;
  }
  return csv;
}

void GameInputLogger::ShareOutput() {
  if (!hasLog) return;
  auto report = New<Report>();
  report->fileData = {{"InputLogs", log.empty() ? "NO LOGS" : log}, {"InputLogsCSV", CreateLogCSV()}};
  report->body = "GameInputLogger Logs (See Attached)";
  coroutineRunner->StartCoroutine(BugReport::Prepare(report, /*shareWhenReady=*/true));
}

}  // namespace lumaro
