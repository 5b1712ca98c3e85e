#pragma once
#include "logic/platform/VexorResult.h"

namespace lumaro::logic {

// What Require throws. CommandsExecuter runs each command with ResultOf, so its caller gets a result.
struct Refusal {
  VexorResult Result;
};

// Refuses the command if the condition does not hold. The profile must still be unchanged, because nothing is undone.
//   Require(song, ErrorCodes::NullObject, "audit.song is null ", audit.song_id);
// The parts of the text are also read when the condition holds, so they must exist.
template <class Condition, class... Text>
void Require(const Condition& condition, int error, const Text&... text) {
  if (!condition) throw Refusal{VexorResult::CreateFail(error, Concat(text...))};
}

// Refuses the command with the result of a check that failed.
inline void Require(VexorResult check) {
  if (!check.IsSuccessful()) throw Refusal{std::move(check)};
}

// Runs a function that returns a VexorResult. If it refuses, returns the refusal.
template <class Function>
VexorResult ResultOf(Function function) {
  try {
    return function();
  } catch (Refusal& refusal) {
    return std::move(refusal.Result);
  }
}

}  // namespace lumaro::logic
