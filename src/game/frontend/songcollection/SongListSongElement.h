#pragma once
#include "game/ui/lists/BaseListItem.h"
#include "model/config.fwd.h"

namespace lumaro {

class EngineFactory;
class Face;
class SongRow;

// What one line of the song list shows: a song, or the title of those below it.
struct SongListEntry {
  config::BeatmapTemplate* Song = nullptr;  // none: a title
  std::string Title;                        // or what opens the song
  int Grade = 0;                            // 1 to 5; 0: never played
  bool IsOwned = false, IsChosen = false;
  bool operator==(const SongListEntry&) const = default;
};

class SongListSongElement final : public BaseListItem<SongListEntry> {
 public:
  void Refresh() override;
  void OnInjected() override;

 private:
  void ShowSong();
  void OnCover(EngineObject* cover, const config::BeatmapTemplate* song);

  Inject<EngineFactory> engineFactory;
  Ref<Face> face;
  Ref<SongRow> row;  // none on titles

 public:
  using Authored = Fields<BaseListItem<SongListEntry>, &SongListSongElement::face, &SongListSongElement::row>;
};

}  // namespace lumaro
