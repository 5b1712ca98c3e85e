#include "core/callbacks/Unhandled.h"

#include <cstdio>
#include "core/objects/Error.h"

namespace core {

static void Print(const std::exception_ptr& error, const char* where) {
  std::fprintf(stderr, "Unhandled error in a %s: %s\n", where, MessageOf(error).c_str());
}

void ReportUnhandled(std::exception_ptr error, const char* where) {
  try {
    if (unhandledHandler->CanBeCalled()) return (*unhandledHandler)(error, where);
  } catch (...) {
    Print(std::current_exception(), "handler of unhandled errors");
  }
  Print(error, where);
}

}  // namespace core
