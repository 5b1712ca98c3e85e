/*
 * Stores the name of a row of colours and, when it changes, redraws the surfaces below the object.
 */
#include "game/ui/widgets/OwnPapers.h"

#include "game/ui/widgets/Surface.h"

namespace lumaro {

void OwnPapers::SetPapers(std::string_view name) {
  if (name == papers) return;
  papers = name;
  for (Surface* surface : Owner()->GetComponentsInChildren<Surface>()) surface->MarkVerticesDirty();
}

}  // namespace lumaro
