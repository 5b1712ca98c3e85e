#pragma once
#include "game/rhythmgame/notes/Interaction.h"

namespace lumaro {

// Sorts notes by their first beat. Notes on the same beat keep their order. It is called for each touch with the few
// visible notes, so it must not allocate memory.
struct InteractionComparer {
  static int Compare(const Interaction& x, const Interaction& y) {
    float a = x.Info().StartBeatIndex, b = y.Info().StartBeatIndex;
    return a < b ? -1 : a > b;
  }
  static void Sort(std::vector<Ref<Interaction>>& notes) {
    for (std::size_t i = 1; i < notes.size(); ++i)
      for (std::size_t j = i; j > 0 && Compare(*notes[j - 1], *notes[j]) > 0; --j) std::swap(notes[j - 1], notes[j]);
  }
};

}  // namespace lumaro
