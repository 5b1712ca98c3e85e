#include "engine/app/FrameTurns.h"

#include <array>

#include "engine/Single.h"

namespace engine {

namespace {
struct Turns {
  std::array<Signal<>, 7> signals;
};
}  // namespace

Signal<>& FrameTurns::At(Turn turn) { return Single<Turns>().signals.at(static_cast<std::size_t>(turn)); }

}  // namespace engine
