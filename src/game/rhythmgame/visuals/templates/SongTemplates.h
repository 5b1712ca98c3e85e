#pragma once

namespace lumaro {

// Everything that is seen of track and notes, as templates of the asset catalogue: Managed/note_tap and so on. Once,
// before the first song. Art must be there: ProvideSongArt().
void ProvideSongTemplates();

}  // namespace lumaro
