#pragma once
#include <array>
#include <string>

namespace core {

// The return addresses of the running functions, innermost first. Recording and copying allocate nothing.
class CallStack {
 public:
  static CallStack Record();

  bool IsEmpty() const { return depth == 0; }
  // A line for each caller, "play+0x3f1c", which addr2line resolves. The text is the same at every start of one build.
  std::string ToString() const;

 private:
  std::array<void*, 32> addresses{};
  int depth = 0;
};

}  // namespace core
