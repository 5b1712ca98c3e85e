#include "game/app/performance/CpuFrequencyReader.h"

#include <fstream>

#include "core/time/FrameClock.h"
#include "engine/app/SystemInfo.h"

namespace lumaro {

CpuFrequencyReader::CpuFrequencyReader(std::string currentFile, std::string maxFile)
    : currentPath(std::move(currentFile)), maxPath(std::move(maxFile)), canRead(std::ifstream(currentPath).good()) {}

int CpuFrequencyReader::ReadPath(const std::string& path) {
  std::ifstream file(path);
  int value = 0;
  std::string rest;
  const bool isOneNumber = (file >> value) && !(file >> rest);
  return isOneNumber ? value : 0;
}

int CpuFrequencyReader::GetCurrentHz(int failedValue) const {
  const int value = canRead ? ReadPath(currentPath) : 0;
  return value > 0 ? value : failedValue;
}

int CpuFrequencyReader::GetMaxHz() const {
  const int value = canRead ? ReadPath(maxPath) : 0;
  return value > 0 ? value : SystemInfo::ProcessorFrequency();
}

int CpuFrequencyReader::ReadWithSecondCache() {
  if (const double now = FrameClock::Current().Time(); now >= lastReadTime + 1) {
    lastReadValue = GetCurrentHz(/*failedValue=*/0);
    lastReadTime = now;
  }
  return lastReadValue;
}

int CpuFrequencyReader::GetMaxHzWithSecondCache() {
  if (const double now = FrameClock::Current().Time(); now >= lastReadMaxTime + 1) {
    lastReadMaxValue = GetMaxHz();
    lastReadMaxTime = now;
  }
  return lastReadMaxValue;
}

}  // namespace lumaro
