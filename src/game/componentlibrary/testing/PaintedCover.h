#pragma once
#include "art/Covers.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

// A picture for exhibits: the cover of a song.
inline Ref<Texture2D> PaintedCover(int songId, int width, int height) {
  const Ref<Texture2D> cover = Texture2D::Create(width, height);
  std::ranges::copy(
      CoverOfSong(songId, AllPapers()[static_cast<std::size_t>(songId)]).Paint(width, height), cover->Pixels().begin());
  cover->Apply();
  return cover;
}

}  // namespace lumaro
