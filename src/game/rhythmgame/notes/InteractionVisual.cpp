/*
 * Links a visual to its note by address, without copying the note.
 */
#include "game/rhythmgame/notes/InteractionVisual.h"

#include "game/rhythmgame/notes/Interaction.h"

namespace lumaro {

void InteractionVisual::SetupForInteraction(Interaction& note) { interaction = &note; }

}  // namespace lumaro
