#pragma once

namespace lumaro {

// Splits the received text into instructions. Each instruction is between two markers: !rs!pl:12.5!re!
// Markers and instructions can arrive in several pieces. Text outside the markers is ignored.
class ReaperInstructionParser final : public Object {
 public:
  static constexpr std::string_view START = "!rs!";
  static constexpr std::string_view END = "!re!";
  static constexpr std::size_t kLongestInstruction = 1 << 20;  // bytes; longer instructions are ignored

  void GetData(std::string_view rawData, const std::function<void(std::string)>& processor);

 private:
  void Drop(std::string_view why);

  std::string inBuffer;  // received text that no end marker has followed yet
  std::size_t searched = 0;
  bool isInside = false;  // true while inBuffer starts inside an instruction
};

}  // namespace lumaro
