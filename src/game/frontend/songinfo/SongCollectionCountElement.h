#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro::logic {
struct SongCollectionDataChanged;
}  // namespace lumaro::logic

namespace lumaro {

class SwayText;

// Shows how many songs the player owns, without tutorial songs.
class SongCollectionCountElement final : public UIElement {
 public:
  // A song with a deluxe chart counts once.
  static int NumOwnedSongs(const logic::UserBeatmaps& beatmaps);

  void OnStarted() override;

 private:
  void Refresh();

  Inject<Signal<logic::SongCollectionDataChanged>> collectionChanged;
  Inject<logic::UserBeatmaps> beatmaps;

  Ref<SwayText> text;

 public:
  using Authored = Fields<UIElement, &SongCollectionCountElement::text>;
};

}  // namespace lumaro
