#include "core/objects/CallStack.h"

#include <dlfcn.h>
#include <execinfo.h>

#include <cstdio>
#include <span>

namespace core {

CallStack CallStack::Record() {
  CallStack stack;
  stack.depth = backtrace(stack.addresses.data(), static_cast<int>(stack.addresses.size()));
  return stack;
}

// Addresses are relative to their program or library, because the absolute ones change at every start.
std::string CallStack::ToString() const {
  std::string text;
  for (void* address : std::span(addresses).first(depth)) {
    Dl_info library{};
    dladdr(address, &library);
    std::string_view file = library.dli_fname ? library.dli_fname : "?";
    char offset[32];
    std::snprintf(
        offset, sizeof offset, "+0x%tx\n", static_cast<char*>(address) - static_cast<char*>(library.dli_fbase));
    text += file.substr(file.rfind('/') + 1);
    text += offset;
  }
  return text;
}

}  // namespace core
