#include "game/app/performance/reports/FileWriter.h"

#include "core/storage/Files.h"

namespace lumaro {

void WriteReportFile(const std::string& prefix, const std::string& eventName, const std::string& message) {
  std::string name = eventName;
  std::ranges::replace(name, '/', '_');
  try {
    WriteTextFile(Concat(prefix, name, ".json"), message);
  } catch (const Error&) {  // the disk may be full or the folder missing; the game continues without the report
  }
}

}  // namespace lumaro
