#pragma once
#include <array>
#include <string>

namespace core {

// The return addresses of the running functions, the innermost first. Recording and copying allocate no memory.
class CallStack {
 public:
  static CallStack Record();

  bool IsEmpty() const { return depth == 0; }
  // Returns a line for each caller, such as "play+0x3f1c". Every start of a build gives the same text. tools/stacks
  // adds the functions and their lines.
  std::string ToString() const;

 private:
  std::array<void*, 32> addresses{};
  int depth = 0;
};

}  // namespace core
