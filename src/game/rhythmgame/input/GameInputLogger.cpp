#include "game/rhythmgame/input/GameInputLogger.h"

#include <array>

#include "engine/app/Screen.h"
#include "game/rhythmgame/input/InputControllerFactory.h"

namespace lumaro {

void GameInputLogger::SetupListeners() {
  deviceSettings->DebugSettings_VerboseInputGameLogging.AddListener(this, true);
  deviceSettings->DebugSettings_VerboseInputMoveLogging.AddListener(this, true);
  deviceSettings->DebugSettings_VerboseInputLogging.AddListener(this, true);
}

void GameInputLogger::CleanupListeners() {
  deviceSettings->DebugSettings_VerboseInputGameLogging.RemoveListener(this);
  deviceSettings->DebugSettings_VerboseInputMoveLogging.RemoveListener(this);
  deviceSettings->DebugSettings_VerboseInputLogging.RemoveListener(this);
}

void GameInputLogger::PlayerPrefChanged(PlayerPrefKeyItem<bool>&) {
  inputGameLogging = deviceSettings->DebugSettings_VerboseInputGameLogging.Value();
  inputMoveLogging = deviceSettings->DebugSettings_VerboseInputMoveLogging.Value();
  inputLogging = deviceSettings->DebugSettings_VerboseInputLogging.Value();
}

void GameInputLogger::SetupIfNecessary() {
  if (hasLog || !AnyLoggingEnabled()) return;
  log.reserve(kLogCapacity);
  hasLog = true;
}

void GameInputLogger::InputControllerBegan() {
  if (!AnyLoggingEnabled() || !hasLog) return;
  charArray.Clear();
  charArray.Write("InputType:").Write(EnumName(InputControllerFactory::GetInputImplementationOverride(deviceSettings->OverrideInputImplementationName.Value())));
  AddLine(charArray);
}

void GameInputLogger::AddLine(const CharArray& line) { log.append(line.ToString()).push_back('\n'); }

void GameInputLogger::AppendLane(CharArray& line, int lane) { line.Write(" [").WriteRaw(lane).Write("]"); }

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

}  // namespace lumaro
