#pragma once
#include "game/rhythmgame/notes/IInteractionListener.h"

namespace lumaro {

// Ignores all results. It is used for notes that do not count, for example those for the thumbs before the song.
class IntroInteractionListener : public Object, public IInteractionListener {
 public:
  void OnNoteEvent(const NoteEvent&) override {}
  void CollectableCollected(const CollectableCollectionData&) override {}
  void CollectableMissed(const CollectableCollectionData&) override {}
};

}  // namespace lumaro
