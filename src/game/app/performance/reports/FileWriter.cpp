#include "game/app/performance/reports/FileWriter.h"

#include "core/storage/Files.h"
#include "core/text/PercentEncoded.h"

namespace lumaro {

void WriteReportFile(const std::string& prefix, const std::string& eventName, const std::string& message) {
  try {
    WriteTextFile(Concat(prefix, PercentEncoded(eventName, "-_"), ".json"), message);
  } catch (const Error&) {  // the disk may be full or the folder missing; the game continues without the report
  }
}

}  // namespace lumaro
