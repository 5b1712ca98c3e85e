#pragma once
#include "core/text/CharArray.h"

namespace lumaro {

// A developers' log of touches, kept in memory. It writes only while one of its switches is on.
class GameInputLogger final : public Object {
 public:
  bool AnyLoggingEnabled() const { return inputGameLogging || inputMoveLogging || inputLogging; }
  void SetupIfNecessary();
  void Cleanup() { log.clear(); }

  // Each line is composed in one scratch buffer, gets its lane at the end, and goes into the log.
  CharArray& Line() { return charArray; }
  void AddLine(const CharArray& line);
  static void AppendLane(CharArray& line, int lane);
  static int GetLaneForTouchX(float x);  // pixels

  std::string CreateLogCSV() const;  // a column for each lane

  bool inputGameLogging = false, inputMoveLogging = false, inputLogging = false;

 private:
  static constexpr std::size_t kLogCapacity = 1'000'000;
  std::string log;
  CharArray charArray{256};
};

}  // namespace lumaro
