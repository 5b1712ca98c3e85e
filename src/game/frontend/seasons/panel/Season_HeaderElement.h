#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro::logic {
class SeasonPassContents;
class UserSeasons;
struct SongCollectionDataChanged;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMotion;
class SongCarouselView;
class StreamableImageUI;
class SwayText;
class UIButton;

// A screen's options for the season header.
class Season_HeaderOptions final : public Component {
 public:
  bool ShowSongArtist = true, ShowSongTitle = true, SeasonBoxButtonEnabled = true;

  using Self = Season_HeaderOptions;
  using Authored = Fields<Component, &Self::ShowSongArtist, &Self::ShowSongTitle, &Self::SeasonBoxButtonEnabled>;
};

// Shows the season's picture, and its songs one after another. A tap can open the season's box. This is the root
// component of the asset `sharedHeaderPrefab` in the season settings: Managed/seasons/Header.
class Season_HeaderElement final : public UIElement {
 public:
  void Setup(const Season_HeaderOptions* options, Callback<> seasonBoxBtnCallback);
  SongCarouselView* GetSongCarousel() const;

  void OnCreated() override;
  void OnInjected() override;
  void OnEnabled() override;

 private:
  void ShowSongs();  // the songs that the player can still win

  Inject<logic::SeasonPassContents> passContents;
  Inject<logic::UserSeasons> userSeasons;
  Inject<Signal<logic::SongCollectionDataChanged>> songsChanged;

  Ref<SongCarouselView> songCarousel;
  std::vector<Ref<SceneObject>> songTitle, songArtist;
  Ref<SwayText> caption;
  Ref<UIButton> seasonBoxButton;
  Ref<StreamableImageUI> streamableImage;
  Ref<FlowMotion> loopingAnimation;  // plays while the header is visible; can be null

  Callback<> seasonBoxBtnClickCallback;
  std::optional<std::vector<config::BeatmapTemplate*>> songsShown;

 public:
  using Self = Season_HeaderElement;
  using Authored = Fields<UIElement, &Self::songCarousel, &Self::songTitle, &Self::songArtist, &Self::caption,
                          &Self::seasonBoxButton, &Self::streamableImage, &Self::loopingAnimation>;
};

}  // namespace lumaro
