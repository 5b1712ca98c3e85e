#include "game/app/performance/reports/FileWriter.h"

#include "core/Files.h"

namespace lumaro {

static std::string FileNameOf(std::string_view eventName) {
  std::string name;
  for (const char letter : eventName) {
    const auto byte = static_cast<unsigned char>(letter);
    const bool stays = byte < 0x80 && (std::isalnum(byte) || letter == '-' || letter == '_');
    if (stays) name += letter;
    else name += Concat("%", "0123456789ABCDEF"[byte / 16], "0123456789ABCDEF"[byte % 16]);
  }
  return name;
}

void WriteReportFile(const std::string& prefix, const std::string& eventName, const std::string& message) {
  try {
    WriteTextFile(Concat(prefix, FileNameOf(eventName), ".json"), message);
  } catch (const Error&) {  // the disk may be full or the folder missing; the game continues without the report
  }
}

}  // namespace lumaro
