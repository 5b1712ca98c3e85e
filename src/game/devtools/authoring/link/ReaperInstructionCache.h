#pragma once
#include <deque>

#include "game/devtools/authoring/link/ReaperInstructionParser.h"

namespace lumaro {

// Stores the workstation's instructions until they are executed, the oldest first.
// They are kept when the game changes between menus and song, because the menus cannot execute all of them.
class ReaperInstructionCache final : public Object {
 public:
  static constexpr std::size_t kMostInstructions = 256;  // when there are more, the oldest is removed

  void Cache(std::string_view text);  // text as the workstation sent it; it may end inside an instruction
  std::optional<std::string> GetNextInstruction() const;
  void RemoveFromBuffer(const std::string& instruction);  // removes the first equal instruction
  void RemoveAllBeforeTrackName();                        // removes nothing when there is no track name

 private:
  void Add(std::string instruction);

  Inject<ReaperInstructionParser> parser;
  std::deque<std::string> buffer;
};

}  // namespace lumaro
