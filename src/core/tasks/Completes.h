#pragma once
#include "core/callbacks/Callback.h"
#include "core/tasks/Waiting.h"

namespace core {

// Turns a completion into a callback, for a task that waits for a call:
//   Completion<> closed;
//   dialog->Close(Completes(closed));
//   co_await closed;
inline Callback<> Completes(Completion<> completion) {
  struct Waiting final : Object {};
  return {New<Waiting>(), [completion]() mutable { completion.Set(); }};
}

}  // namespace core
