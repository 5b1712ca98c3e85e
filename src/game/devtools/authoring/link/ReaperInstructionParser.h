#pragma once

namespace lumaro {

// Cuts the received text into instructions. Each stands between the two markers: !rs!pl:12.5!re!
// A marker or an instruction may arrive in several pieces. Text outside the markers is dropped.
class ReaperInstructionParser final : public Object {
 public:
  static constexpr std::string_view START = "!rs!";
  static constexpr std::string_view END = "!re!";
  static constexpr std::size_t kLongestInstruction = 1 << 20;  // bytes; a longer one is dropped

  void GetData(std::string_view rawData, const std::function<void(std::string)>& processor);

 private:
  void Drop(std::string_view why);

  std::string inBuffer;  // what no marker has ended yet
  std::size_t searched = 0;
  bool isInside = false;  // of an instruction
};

}  // namespace lumaro
