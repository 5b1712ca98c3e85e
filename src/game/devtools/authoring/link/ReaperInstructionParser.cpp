#include "game/devtools/authoring/link/ReaperInstructionParser.h"

namespace lumaro {

void ReaperInstructionParser::GetData(std::string_view rawData, const std::function<void(std::string)>& processor) {
  inBuffer += rawData;
  std::size_t begin = 0;  // start of the current instruction, or of the text outside
  while (true) {
    const std::size_t marker = inBuffer.find("!r", std::max(searched, begin));
    if (marker == std::string::npos || marker + START.size() > inBuffer.size()) {
      searched = marker == std::string::npos ? inBuffer.size() : marker;
      break;
    }
    const std::string_view found = std::string_view(inBuffer).substr(marker, START.size());
    searched = marker + 1;
    if (found == START) {
      if (isInside) Drop("its end is missing");
      isInside = true;
      begin = marker + START.size();
    } else if (found == END && isInside) {
      isInside = false;
      processor(inBuffer.substr(begin, marker - begin));
      begin = marker + END.size();
    }
  }

  if (isInside && inBuffer.size() - begin > kLongestInstruction) {
    Drop("it is too long");
    isInside = false;
  }
  // Outside an instruction, only the first three letters of a marker need to be kept.
  if (!isInside) begin = std::max(begin, inBuffer.size() - std::min(inBuffer.size(), START.size() - 1));
  inBuffer.erase(0, begin);
  searched = std::max(searched, begin) - begin;
  if (searched > 0) --searched;  // the last letter may be the start of a marker
}

void ReaperInstructionParser::Drop(std::string_view why) {
  Logger::WarnCh("Reaper", "An instruction was dropped:", why);
}

}  // namespace lumaro
