#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "game/ui/widgets/Switch.h"

namespace lumaro {

class SongArtworkElement;

// Shows a song's cover, and fades to the next cover when that has loaded. Two images are used in turns.
class SmoothSwitchSongArtworkElement final : public UIElement {
 public:
  void Setup(const Ptr<config::SongTemplate>& song);
  // Loads the cover without showing it, so that Setup() can switch at once.
  void Preload(const Ptr<config::SongTemplate>& song);
  void Switch();
  bool Preloading() const { return preloadedSong != nullptr; }

  void OnCreated() override;

 private:
  void LoadNext(const Ptr<config::SongTemplate>& song);
  void OnLoaded();

  Ref<SongArtworkElement> artworkA, artworkB;
  Ref<CanvasGroup> artworkACanvasGroup, artworkBCanvasGroup;
  float fadeOutSecs = 0.1f, fadeInSecs = 0.2f;

  bool nextIsArtworkA = true;
  Ptr<config::SongTemplate> preloadedSong;

 public:
  using Self = SmoothSwitchSongArtworkElement;
  using Authored = Fields<UIElement, &Self::artworkA, &Self::artworkB, &Self::artworkACanvasGroup,
                          &Self::artworkBCanvasGroup, &Self::fadeOutSecs, &Self::fadeInSecs>;
};

}  // namespace lumaro
