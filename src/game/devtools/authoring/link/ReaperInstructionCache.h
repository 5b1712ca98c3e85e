#pragma once
#include <deque>

#include "game/devtools/authoring/link/ReaperInstructionParser.h"

namespace lumaro {

// The workstation's instructions that wait to be executed, the oldest first.
// They outlive the menus and the song: what is sent in the menus can wait for the song.
class ReaperInstructionCache final : public Object {
 public:
  static constexpr std::size_t kMostInstructions = 256;  // beyond that the oldest is dropped

  void Cache(std::string_view text);  // as it was received
  std::optional<std::string> GetNextInstruction() const;
  void RemoveFromBuffer(const std::string& instruction);  // the first that equals it
  void RemoveAllBeforeTrackName();                        // nothing, when no track name waits

 private:
  void Add(std::string instruction);

  Inject<ReaperInstructionParser> parser;
  std::deque<std::string> buffer;
};

}  // namespace lumaro
